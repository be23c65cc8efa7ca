using Quillmoor.Battle;

namespace Quillmoor.Game.Tests;

/// <summary>Plays a scene's battle a second time without a scene, in step with it, and records where the two differ.</summary>
internal sealed class BattleShadow : ISimpleSyncBehaviour
{
    private readonly BattleContext _shown;
    private readonly SimpleSyncManager _lockstep;

    public BattleShadow(BattleContext shown, BattlePlan plan)
    {
        _shown = shown;
        var stage = new StageLayout(shown.Settings.RoutePoints, shown.Settings.Obstacles);
        Context = BattleBuilder.Build(plan, stage, show: null);
        BattleBuilder.PutFirstUnits(Context, plan);
        _lockstep = new SimpleSyncManager(Context);
        _lockstep.SyncStart();
    }

    public BattleContext Context { get; }

    /// <summary>The ticks in which the battle started and its result was settled.</summary>
    public (int Start, int End) Course { get; private set; }

    public string Difference { get; private set; }

    public void OnSyncedUpdate()
    {
        while (Context.Ticks < _shown.Ticks)
        {
            _lockstep.FixedUpdate();
        }

        if (_shown.IsBattle && Context.Phase == eBattlePhase.Opening)
        {
            Course = (Context.Ticks, 0);
            Context.BattleStart();
        }
        else if (_shown.Phase == eBattlePhase.Over && Context.IsBattle)
        {
            Course = Course with { End = Context.Ticks };
            Context.BattleEnd();
        }

        Difference ??= BattleDifference.Find(_shown, Context);
    }
}
