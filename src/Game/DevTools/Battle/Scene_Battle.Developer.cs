using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>What developers see and order in a battle. Players have no way to any of it.</content>
public sealed partial class Scene_Battle
{
    private const float AddedSeconds = 30;
    private const float HurtShare = 0.25f;

    public enum eDebugCommand
    {
        FORCE_END = 0,
        WIN = 1,
        LOSE = 2,
        HURT = 3,
        ADD_TIME = 4,
    }

    /// <summary>Every unit shows its reach, its body and its numbers.</summary>
    public bool bDebugUnitFlag { get => m_Node_Field.Get<DebugUnitViews>().IsAlive(); set => Switch<DebugUnitViews>(value); }

    /// <summary>Every hit shows what it takes.</summary>
    public bool bDebugDamageNum { get; set; }

    /// <summary>The log tells how the battle keeps step with the others.</summary>
    public bool bDebugNetLog { get => m_Node_Field.Get<NetworkLog>().IsAlive(); set => Switch<NetworkLog>(value); }

    /// <summary>The computer's players decide something, here and in later battles.</summary>
    public bool IsAIExec
    {
        get => AppGlobalParam.m_AIExec;
        set => Context.IsAIExec = AppGlobalParam.m_AIExec = value;
    }

    public void OpenDebugWindow()
    {
        if (m_State == eState.MAIN && m_Node_Chat.Find(nameof(Battle_DebugPopup)) is null)
        {
            PopupWindow(nameof(Battle_DebugPopup), m_Node_Chat).Name = nameof(Battle_DebugPopup);
        }
    }

    /// <summary>Nothing may be ordered that other people, who play or watch, wouldn't see.</summary>
    public bool MayOrder(eDebugCommand command) => command switch
    {
        eDebugCommand.FORCE_END => true,
        eDebugCommand.ADD_TIME => Plan.BattleType.IsPlayedAlone(),
        eDebugCommand.LOSE => m_DefTeam.m_PlayerList.Exists(Context.MayOrder),
        _ => m_DefTeam.GetOpponentTeam().m_PlayerList.Exists(Context.MayOrder),
    };

    public void DebugCommand(eDebugCommand command)
    {
        switch (command)
        {
            case eDebugCommand.FORCE_END:
                End();
                break;
            case eDebugCommand.WIN:
                HurtLeaders(m_DefTeam.GetOpponentTeam(), 1);
                break;
            case eDebugCommand.LOSE:
                HurtLeaders(m_DefTeam, 1);
                break;
            case eDebugCommand.HURT:
                HurtLeaders(m_DefTeam.GetOpponentTeam(), HurtShare);
                break;
            case eDebugCommand.ADD_TIME when MayOrder(command):
                Context.AddTime(AddedSeconds);
                break;
        }
    }

    /// <summary>
    /// By commands, so that all clients see the same. The kings and bosses of other people stay unharmed.
    /// </summary>
    /// <param name="share">Of all their hit points; 1 fells them.</param>
    private void HurtLeaders(Battle_PlayerTeam team, float share)
    {
        var units = team.m_PlayerList.Where(Context.MayOrder).SelectMany(player => player.m_BattleUnitList);
        foreach (var leader in units.Where(unit => unit.IsKing || unit.IsBoss))
        {
            leader.m_KingBarrierCount = 0;

            // A healer on the way would leave him his last hit point.
            leader.m_Player.SyncForceSigaHeal(leader, 0);
            leader.m_Player.SyncForceDamage(leader, (int)(leader.m_HpMax * share) + 1, HitFlags.Ordinary, leader);
        }
    }

    /// <summary>The battle is decided.</summary>
    private void CloseDebugWindow() => m_Node_Chat.Find(nameof(Battle_DebugPopup))?.Get<Battle_DebugPopup>().ClickClose();

    private void Switch<T>(bool on)
        where T : Component, new()
    {
        var tool = m_Node_Field.Get<T>();
        if (on && !tool.IsAlive())
        {
            m_Node_Field.Add<T>();
        }
        else if (!on && tool.IsAlive())
        {
            tool.Destroy();
        }
    }

    /// <summary>Before the battle is built, which speaks to whomever it finds in the scene.</summary>
    private void PrepareDeveloperTools()
    {
        AppManager.Instance.ClearLog();
        AppGlobalParam.m_DebugLogEnable = false;
        bDebugDamageNum = Plan.ShowsDamage;
        if (Plan.UnitDebugMode)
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
