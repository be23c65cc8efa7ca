namespace Quillmoor.Battle.Tests;

public sealed class SimpleSyncWorldTests
{
    private readonly SimpleSyncWorld _world = new();
    private readonly List<string> _log = [];

    [Fact]
    public void The_newest_object_is_stepped_first()
    {
        var objects = Enumerable.Range(0, 3).Select(_ => new Probe(_world, _log)).ToList();
        foreach (var i in (int[])[1, 2, 0, 1])
        {
            _world.AddObject(objects[i]);
        }

        _world.Step(0.033f);
        _world.Step(0.000005f);
        _world.Step(-0.033f);

        Assert.Equal(["step 3", "step 2", "step 1"], _log);
    }

    [Fact]
    public void An_object_that_makes_another_one_is_stepped_again()
    {
        var mother = new Probe(_world, _log);
        mother.OnStep = () =>
        {
            mother.OnStep = null;
            _world.AddObject(new Probe(_world, _log));
        };
        _world.AddObject(mother);

        _world.Step(0.033f);

        Assert.Equal(["step 1", "step 1"], _log);
    }

    [Fact]
    public void Removals_wait_for_the_next_tick_and_happen_once()
    {
        var obj = new Probe(_world, _log);
        _world.AddObject(obj);
        _world.SyncedDestroy(obj);
        _world.SyncedDestroy(obj);
        Assert.True(obj.IsAlive());

        _world.CarryOutRemovals();
        _world.CarryOutRemovals();
        _world.Step(0.033f);

        Assert.False(obj.IsAlive());
        Assert.Equal(["gone 1"], _log);
    }

    private sealed class Probe(SimpleSyncWorld world, List<string> log) : SimpleSyncObject(world)
    {
        public Action OnStep { get; set; }

        public override void UpdateObject(float timestep)
        {
            log.Add($"step {instance}");
            OnStep?.Invoke();
        }

        protected override void DestroyObject() => log.Add($"gone {instance}");
    }
}
