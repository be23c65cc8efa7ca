using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The home's battle face: the player's units, the stage for the arena of the player's rank, the progress to the next rank, and the won
/// treasure capsules.
/// </summary>
public sealed class Menu_Battle : Menu_CubeBase
{
    private const int LastRookieRank = 2;

    public Menu_Company m_Company;

    /// <summary>The stage's picture is built below it.</summary>
    public Node m_StageBg;

    public Home_Capsule[] m_TreasureCapsules = [];

    public Label m_Text_StageID;
    public Label m_Text_StageName;
    public Node m_SpecialIcon;
    public MessageLabel m_Text_ArenaBattle;

    /// <summary>Lets developers choose the stage.</summary>
    public Node m_DebugBox;

    private int _loadStage = -1;
    private Node? _rookieStep;
    private SERVER_TASK_MENU_BATTLE_EVENT_BANNER _task;
    private bool _isNewsTold;

    /// <summary>The current stage's id, even when the tables don't contain it.</summary>
    public int GetLoadStageID() => _loadStage;

    public override void Setup()
    {
        var user = AppManager.UserData;
        var rank = user.m_T_ARENA_RANK.m_RankID;
        var row = M_ARENA_BATTLE_LIST.Instance.FindID(rank);
        LoadStageCore(row?.m_StageID ?? 1);
        m_Text_ArenaBattle.SetLabel(rank == 1 ? "mesMenu_00_ArenaBattle_NPC" : "mesMenu_00_ArenaBattle");
        m_Company.Setup();
        for (var i = 0; i < Math.Min(m_TreasureCapsules.Length, user.m_T_CAPSULE.m_RankArray.Length); i++)
        {
            var capsule = M_ITEM_DICT.Instance.Find(user.m_T_CAPSULE.m_RewardArray.ElementAtOrDefault(i));
            m_TreasureCapsules[i].Setup(capsule, user.m_T_CAPSULE.m_RankArray[i]);
        }

        if (_task is not null)
        {
            m_SpecialIcon.Active = _task.m_M_EVENT_BANNER_PLUS.Count > 0;
            SetSpecialBatch();
            Scene_MenuCube.Instance.Node.Get<Menu_Banner>().SetBanner(_task.m_M_EVENT_BANNER_LIST);
        }

        if (_rookieStep.IsAlive())
        {
            _rookieStep.Destroy();
        }

        if (rank <= LastRookieRank && row is not null)
        {
            var value = rank == 1 ? user.GetBattleData(eBattleType.ARENA).m_Win : user.GetHaveItemNum(ITEM_ID.ARENA_POINT);
            _rookieStep = AppManager.Resource.Scene_Prefab("Menu_Rookie_step");
            Util.SetParentAndLayer(_rookieStep, Node);
            _rookieStep.Get<Menu_RookieStep>().Setup(rank, value, row.m_PromotedValue);
        }
    }

    public override void HisoUFO() => Scene_MenuCube.Instance.GetHisoUFO().SetMoveIN(new Vector3(3, 2.6f, 0));

    public void ClickCapsule(int slot)
    {
        if (AppManager.UserData.m_T_CAPSULE.m_RewardArray.ElementAtOrDefault(slot) > 0)
        {
            Scene_MenuCube.Instance.PopupCreate<Menu_CapsuleOpenWindow>().Setup(slot);
        }
    }

    /// <summary>Shows the next stage until the home is set up again.</summary>
    public void ClickDebugStage()
    {
        var stages = M_STAGE_LIST.Instance.GetList();
        LoadStageCore(stages[(stages.FindIndex(stage => stage.m_StageID == _loadStage) + 1) % stages.Count].m_StageID);
    }

    protected override void OnStep() => m_DebugBox.Active = AppManager.Instance.isDebugModeOrAdmin;

    protected override void OnCreate()
    {
        if (AppManager.IsSetup && AppManager.UserData.m_UserID > 0)
        {
            _task = new SERVER_TASK_MENU_BATTLE_EVENT_BANNER();
            _task.RequestCheck();
        }
    }

    private void LoadStageCore(int stageId)
    {
        if (stageId == _loadStage)
        {
            return;
        }

        _loadStage = stageId;
        m_StageBg.DestroyChildren();
        var stage = M_STAGE_LIST.Instance.FindID(stageId);
        m_Text_StageID.Text = string.Create(CultureInfo.InvariantCulture, $"Stage {stageId:D2}");
        m_Text_StageName.Text = stage?.GetName() ?? RecordContext.Localized("不明", "Unknown");
        StageDataXml.LoadMenu(m_StageBg, stage ?? M_STAGE_LIST.Instance.FindID(1) ?? new M_STAGE());
    }

    private void SetSpecialBatch()
    {
        var offers = _task.m_M_EVENT_BANNER_PLUS;
        AppGlobalParam.m_IsOpenCompetitions = offers.Exists(
            offer => offer is { m_ID: M_EVENT_BANNER.Competitions, m_State: (int)M_EVENT_BANNER.eState.OPEN });
        if (!_isNewsTold)
        {
            // Only once: the player may have seen or collected the offers since.
            _isNewsTold = true;
            SpecialNews.Tell(offers);
        }
    }
}
