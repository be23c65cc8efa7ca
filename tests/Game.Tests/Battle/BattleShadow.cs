using Quillmoor.Battle;

namespace Quillmoor.Game.Tests;

/// <summary>Plays the battle of a scene once more without one, tick by tick beside it, and notes where the two part.</summary>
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

    /// <summary>When the battle started and when its result was settled, in ticks.</summary>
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
