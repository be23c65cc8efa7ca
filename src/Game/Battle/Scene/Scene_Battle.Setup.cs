using System.Collections;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Setting up behind the closed curtain: who plays, what has to be loaded, and who stands on the field from the start.</content>
public sealed partial class Scene_Battle
{
    private readonly ResourcePreload m_Preload = new();
    private Routine _setup;
    private bool _isSetUp;

    /// <summary>A battle to play as it is, without the server. Without one the scene plays what the player's room describes.</summary>
    public static BattlePlan s_Plan { get; set; }

    public static int s_StoryChapter { get; private set; }

    public static int s_StoryEpisode { get; private set; }

    public static int s_StoryDeckSlot { get; private set; }

    public SoundDataXml SoundList => m_Preload.GetSoundList();

    /// <summary>Says which episode is fought, before the scene changes to its battle.</summary>
    public static void SetStory(int chapter, int episode, int deckSlot) =>
        (s_StoryChapter, s_StoryEpisode, s_StoryDeckSlot) = (chapter, episode, deckSlot);

    public override bool InitScene()
    {
        _setup ??= Run(SetUp());
        return _isSetUp;
    }

    private IEnumerator SetUp()
    {
        (Plan, s_Plan) = (s_Plan, null);
        if (Plan is null)
        {
            yield return Wait.Until(CheckLogin);
            var preparation = new BattlePreparation();
            yield return preparation.Run();
            Plan = preparation.Plan;
        }

        yield return LoadAssets();
        BuildStage();
        BuildBattle();
        StartLockstep();
        SetPostEffect(AppPlayerPrefs.Data.m_Option_PostEffect);

        // The curtain opens on the first banner.
        m_FadeSkipFlag = true;
        _isSetUp = true;
    }

    private IEnumerator LoadAssets()
    {
        m_Preload.PreloadGlobal_BattleCommon();
        foreach (var id in Plan.Seats.SelectMany(seat => seat.Units).Select(unit => unit.ID).Concat(Plan.Bosses.Select(boss => boss.ID)))
        {
            m_Preload.PreloadUnit(id);
        }

        var all = AssetBundleSystem.GetBusyNum();
        if (all > 0)
        {
            AppManager.Instance.StartLoadingMeter();
        }

        while (AssetBundleSystem.IsBusy())
        {
            AppManager.Instance.SetLoadingMeter(1 - MathF.Min((float)AssetBundleSystem.GetBusyNum() / all, 1));
            yield return null;
        }

        AssetBundleSystem.PushTempCacheData();
    }

    private void BuildBattle()
    {
        var settings = new BattleSettings
        {
            BattleType = Plan.BattleType,
            Seed = Plan.Seed,
            PlayersPerTeam = Plan.PlayersPerTeam,
            Obstacles = m_StageLayout.Obstacles,
            RoutePoints = m_StageLayout.RoutePoints,
            StoryChapter = Plan.StoryChapter,
            StoryEpisode = Plan.StoryEpisode,
            BossUnitMax = Plan.Bosses.Length,
            Gimmicks = Plan.Story?.GIMMICK ?? [],
        };
        Context = new BattleContext(settings, new BattleShows(Node)) { LocalPlayerNo = Plan.LocalPlayerNo };
        m_ReverseFlg = Plan.LocalPlayerNo >= Plan.PlayersPerTeam;
        foreach (var seat in Plan.Seats)
        {
            Context.AddPlayer(seat.Type).AddEntryUnits(seat.Units);
        }

        m_MyPlayer = Context.GetFindPlayer(Plan.LocalPlayerNo);
        foreach (var player in Context.Players)
        {
            player.PutMainUnits(Plan.Seats[player.m_PlayerNo].Posts, GetPostShift(player));
        }

        Context.FrontTeam.PlayerBattleInit(Plan.AILevel);
        Context.BackTeam.PlayerBattleInit(Plan.AILevel);
        BossSetup();
    }

    /// <summary>The first chapter's fields have something in the middle.</summary>
    private float GetPostShift(Battle_Player player) =>
        Plan.StoryChapter == 1 && (Plan.StoryEpisode <= 4 || player.IsHuman) ? -1 : 0;

    private void BossSetup()
    {
        var owner = Context.BackTeam.GetTeamLeader();
        for (var i = 0; i < Plan.Bosses.Length; i++)
        {
            var boss = Plan.Bosses[i];
            var info = new UNIT_INFO();
            info.SetDataParam(new T_UNIT_DATA { m_UnitID = boss.ID, m_ClassID = boss.CLASS_LV });
            info.BattleCalcSetupLevel(boss.CLASS_LV, boss.LV, boss.SKILL_LV);
            info.ParamCalc.m_BossUnit = 1;
            info.ParamCalc.m_KingUnit = Plan.BattleType == eBattleType.EVENT_DURN ? 1 : info.ParamCalc.m_KingUnit;
            if (owner.GetEntryUnit(boss.ID) is null)
            {
                owner.AddEntryUnits([info]);
            }

            var unit = owner.CmdPartyAddStageUnit(
                info, new Vec2(boss.X, boss.Y), effect: true, hpPer: 1, hopCount: 0, tapExec: true, ext: null);
            unit.m_BossNo = i;
            unit.m_EscapeFlg = boss.EscapeFlg;
            unit.m_EscapeSpeed = boss.EscapeSpeed;
            unit.m_EscapeLimit = boss.EscapeLimit;
            unit.m_BossMoveType = boss.MoveType;
            unit.m_BossAI = boss.BossAI;
            unit.m_BossTapAI = boss.BossTapAI;
        }
    }
}
