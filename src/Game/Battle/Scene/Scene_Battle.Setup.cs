using System.Collections;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Setup behind the closed curtain: the players, the resources to load, and the first units on the field.</content>
public sealed partial class Scene_Battle
{
    private readonly ResourcePreload _preload = new();
    private Routine _setup;

    public SoundDataXml SoundList => _preload.GetSoundList();

    /// <summary>Starts loading the images and sounds of a unit that appears later.</summary>
    public void PreloadUnit(int unitID) => _preload.PreloadUnit(unitID);

    public override bool InitScene()
    {
        _setup ??= Run(SetUp());
        return !MatchingTimeout() && !VisitTimeout() && IsThrough(_setup);
    }

    private IEnumerator SetUp()
    {
        var battle = AppManager.GameData.Battle;
        if ((battle.Plan ?? SandboxPlan.ForPractice(battle)) is { } known)
        {
            Plan = known;
        }
        else if (battle.m_WatchingMode)
        {
            _visit = new BattleVisit(Relay.Client!, battle.m_WatchingUserID);
            yield return _visit.Run();
            Plan = _visit.Plan!;
        }
        else
        {
            yield return Wait.Until(CheckLogin);
            var preparation = new BattlePreparation(battle);
            _exchange = preparation.Exchange;
            yield return preparation.Run();
            Plan = preparation.Plan;
        }

        Plan = ForDeveloper(Plan);
        yield return LoadAssets();
        BuildStage();
        BuildBattle();
        yield return _exchange?.Reach(SceneEvent.SETUP_FINISHED);
        StartLockstep();
        SetPostEffect(AppPlayerPrefs.Data.m_Option_PostEffect);

        // The curtain opens with the first banner.
        m_FadeSkipFlag = true;
    }

    private IEnumerator LoadAssets()
    {
        _preload.PreloadGlobal_BattleCommon();
        var placed = Plan.Bosses.Concat(Plan.TagMatch?.StartUnits ?? []);
        foreach (var id in Plan.Seats.SelectMany(seat => seat.Units).Select(unit => unit.ID).Concat(placed.Select(unit => unit.ID)))
        {
            _preload.PreloadUnit(id);
            var costume = UnitCostume.GetUnitCharChange(id, eFieldSide.FRONT, Plan.StoryChapter);
            if (costume != id)
            {
                _preload.PreloadFigure(costume);
            }
        }

        yield return Wait.While(AssetBundleSystem.IsBusy);
        AssetBundleSystem.PushTempCacheData();
        SystemMemory.GiveBack();
    }

    private void BuildBattle()
    {
        PrepareDeveloperTools();
        Context = BattleBuilder.Build(Plan, _stageLayout, new BattleShows(Node, () => IsCatchingUp));
        Context.IsAutoBattle = AppManager.Instance.isAutoPlayMode;
        m_ReverseFlg = Plan.m_WatchingReverse != IsTurnedForDeveloper;
        m_MyPlayer = Context.GetFindPlayer(Plan.LocalPlayerNo);
        BattleBuilder.PutFirstUnits(Context, Plan);
        if (m_MyPlayer is null)
        {
            m_WatchingControls.Setup();
        }
    }
}
