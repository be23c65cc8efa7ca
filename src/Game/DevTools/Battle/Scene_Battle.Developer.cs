using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>What developers see and control in a battle. Players have no access to any of it.</content>
public sealed partial class Scene_Battle
{
    /// <summary>Whether units show their reach, their body and their numbers.</summary>
    public bool bDebugUnitFlag { get => m_Node_Field.Find<DebugUnitViews>().IsAlive(); set => Switch<DebugUnitViews>(value); }

    /// <summary>Whether hits show their damage.</summary>
    public bool bDebugDamageNum { get; set; }

    /// <summary>Whether to log how well the battle stays in sync with the others.</summary>
    public bool bDebugNetLog { get => m_Node_Field.Find<NetworkLog>().IsAlive(); set => Switch<NetworkLog>(value); }

    /// <summary>Whether computer players decide anything, in this battle and later ones.</summary>
    public bool IsAIExec
    {
        get => AppGlobalParam.m_AIExec;
        set => Context.IsAIExec = AppGlobalParam.m_AIExec = value;
    }

    private bool IsTurnedForDeveloper => AppGlobalParam.m_DebugPlayerSide != -1 && Plan.TagMatch is null && Line is null;

    public void OpenDebugWindow()
    {
        if (m_State == eState.MAIN && m_Node_Chat.Find(nameof(Battle_DebugPopup)) is null)
        {
            PopupWindow(nameof(Battle_DebugPopup), m_Node_Chat).Name = nameof(Battle_DebugPopup);
        }
    }

    /// <summary>In battles with other players, a developer can only leave.</summary>
    public bool MayOrder(eDebugCommand command) => command == eDebugCommand.FORCE_END || (m_MyPlayer is not null && Plan.IsAmongDevelopers);

    public void DebugCommand(eDebugCommand command)
    {
        if (command == eDebugCommand.FORCE_END)
        {
            End();
        }
        else
        {
            m_MyPlayer?.SyncDebugCommand(command);
        }
    }

    /// <summary>Taps all own units that can be tapped, except for healer and guard.</summary>
    public void AllUnitDebugTap() => m_MyPlayer?.m_BattleUnitList.FindAll(static unit => !unit.IsSpecialUnit && unit.IsExecTap())
        .ForEach(static unit => unit.TapExec());

    /// <summary>Called when the battle is decided.</summary>
    private void CloseDebugWindow() => m_Node_Chat.Find(nameof(Battle_DebugPopup))?.Get<Battle_DebugPopup>().ClickClose();

    private void Switch<T>(bool on)
        where T : Component, new()
    {
        var tool = m_Node_Field.Find<T>();
        if (on && !tool.IsAlive())
        {
            m_Node_Field.Add<T>();
        }
        else if (!on && tool.IsAlive())
        {
            tool.Destroy();
        }
    }

    /// <summary>Developers who want to watch leave their side to the computer.</summary>
    private static BattlePlan ForDeveloper(BattlePlan plan) =>
        AppGlobalParam.m_DebugWatch && plan is { LocalPlayerNo: >= 0, Tutorial: null, Settings.UnitDebugMode: false }
            && plan.BattleType.IsPlayedAlone()
            ? plan with
            {
                m_WatchingReverse = plan.m_WatchingReverse,
                LocalPlayerNo = -1,
                RoomName = "",
                Seats = plan.Seats.ConvertAll(seat => seat with { Type = eGameMode.CPU }),
            }
            : plan;

    /// <summary>Must run before the battle is built, which connects to what it finds in the scene.</summary>
    private void PrepareDeveloperTools()
    {
        AppManager.Instance.ClearLog();
        AppGlobalParam.m_DebugLogEnable = false;
        bDebugDamageNum = Plan.ShowsDamage;
        if (Plan.Settings.UnitDebugMode)
        {
            AppManager.Resource.Scene_Prefab(nameof(Scene_UnitSettingSub)).SetParent(Node);
            m_State = eState.UNIT_DEBUG_INIT;
        }
    }

    private void BeginSandbox()
    {
        Context.BattleStart();
        Context.HoldsTimeUp = true;
        bDebugUnitFlag = true;
        m_SimpleSyncManager.RegisterISimpleSyncBehaviour(Node.GetBelow<Scene_UnitSettingSub>());
        AppManager.Instance.FadeIn(CurtainSeconds);
        m_State = eState.UNIT_DEBUG;
    }
}
