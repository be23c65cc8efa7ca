using System.Collections;

namespace Quillmoor.Engine.Tests;

public class LifeCycleTests
{
    private readonly World _world = new();
    private readonly List<string> _log = [];

    [Fact]
    public void Hooks_run_in_order_and_set_up_calls_come_between_creation_and_start()
    {
        var node = new Node("a");
        var watcher = (Watcher)node.Add(new Watcher(_log));
        _log.Add("set up");
        _world.Frame(0.033);
        watcher.Enabled = false;
        _world.Frame(0.033);
        watcher.Enabled = true;
        node.Destroy();
        _world.Frame(0.033);

        Assert.Equal(
            ["create a", "enable a", "set up", "start a", "step a", "late a", "disable a", "enable a", "disable a", "destroy a"],
            _log);
    }

    [Fact]
    public void A_built_tree_wakes_parents_first_with_everything_in_place()
    {
        _world.Build(() =>
        {
            var root = new Node("root");
            var child = new Node("child", root);
            child.Add(new Watcher(_log));
            new Node("off", root) { Active = false }.Add(new Watcher(_log));
            root.Add(new Watcher(_log));
            return root;
        });

        Assert.Equal(["create root", "enable root", "create child", "enable child"], _log);
    }

    [Fact]
    public void A_node_destroyed_in_its_creation_hook_never_starts_nor_do_its_children()
    {
        _world.Build(() =>
        {
            var root = new Node("copy");
            root.Add(new Watcher(_log) { Created = w => w.Node.Destroy() });
            new Node("child", root).Add(new Watcher(_log));
            return root;
        });
        _world.Frame(0.033);
        _world.Frame(0.033);

        Assert.Equal(["create copy", "destroy copy"], _log);
    }

    [Fact]
    public void A_destroyed_object_is_gone_at_once_for_every_reference_and_as_a_child()
    {
        var parent = new Node("parent");
        var child = new Node("child", parent);
        var inner = new Node("inner", child).Add<Plain>();

        child.Destroy();

        Assert.False(child.IsAlive());
        Assert.False(inner.IsAlive());
        Assert.Empty(parent.Children);
        Assert.Null(parent.Find("child"));
        Assert.Equal("inner", inner.Node.Name);
        Assert.Null(_world.FindFirst<Plain>());
    }

    [Fact]
    public void An_inactive_node_wakes_when_it_is_first_shown_and_starts_once()
    {
        var node = new Node("a") { Active = false };
        node.Add(new Watcher(_log));
        _world.Frame(0.033);
        Assert.Empty(_log);

        for (var i = 0; i < 2; i++)
        {
            node.Active = true;
            _world.Frame(0.033);
            node.Active = false;
        }

        Assert.Single(_log, "start a");
        Assert.Equal(2, _log.Count(l => l == "step a"));
        Assert.Equal(2, _log.Count(l => l == "disable a"));
    }

    [Fact]
    public void Nested_nodes_start_when_shown_together()
    {
        var root = _world.Build(() =>
        {
            var a = new Node("a") { Active = false };
            var b = new Node("b", a) { Active = false };
            new Node("c", b).Add(new Watcher(_log));
            return a;
        });
        _world.Frame(0.033);
        root.Active = true;
        root.Find("b")!.Active = true;
        _world.Frame(0.033);

        Assert.Contains("start c", _log);
    }

    [Fact]
    public void Steps_run_in_declared_order_and_an_exception_stops_no_other()
    {
        var node = new Node("n");
        node.Add(new Watcher(_log) { Stepped = _ => throw new InvalidOperationException("fault") });
        node.Add(new Early(_log));
        _world.Frame(0.033);

        Assert.Equal(["step n early", "step n"], _log.Where(l => l.StartsWith("step", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_fault_in_every_frame_is_logged_once_and_counted_at_its_end()
    {
        var (told, lasting, frames) = (new List<string>(), 0, 0);
        var node = new Node("the broken one");
        node.Add(new Watcher(_log) { Stepped = _ => throw new InvalidOperationException($"fault {++frames}") });
        void Note(LogLevel level, string text)
        {
            if (text.Contains(node.Name, StringComparison.Ordinal))
            {
                told.Add($"{level} {text}");
            }
        }

        Log.Written += Note;
        _world.Faults.Lasting += _ => lasting++;
        for (var i = 0; i < 40; i++)
        {
            _world.Frame(0.033);
        }

        Assert.Contains("fault 1", Assert.Single(told), StringComparison.Ordinal);
        node.Destroy();
        _world.Frame(0.033);
        Log.Written -= Note;
        Assert.Contains("40 times", told[1], StringComparison.Ordinal);
        Assert.Equal(1, lasting);
    }

    [Theory]
    [InlineData(0.2, 5, 30)]
    [InlineData(1 / 144.0, 144, 30)]
    [InlineData(2.0, 1, 60)]
    public void Fixed_steps_follow_real_time_at_any_frame_rate(double frame, int frames, int steps)
    {
        var counter = new Node("n").Add<FixedCounter>();
        _world.Frame(0);
        for (var i = 0; i < frames; i++)
        {
            _world.Frame(frame);
        }

        Assert.InRange(counter.Count, steps, steps + 1);
    }

    [Fact]
    public void A_game_that_has_been_open_for_a_month_still_counts_single_frames()
    {
        const int month = 30 * 24 * 60 * 60;
        _world.Clock.Scale = 3 * month;
        _world.Frame(1);
        _world.Clock.Scale = 1;
        var begun = Time.Now;
        _world.Frame(0.033);

        Assert.Equal(0.033f, Time.Since(begun), 0.0001f);
    }

    [Fact]
    public void Routines_start_at_once_nest_and_stop_with_their_node()
    {
        var owner = new Node("n").Add<Plain>();

        IEnumerator Inner()
        {
            _log.Add("inner");
            yield return null;
            _log.Add("inner end");
        }

        IEnumerator Outer()
        {
            _log.Add("begin");
            yield return Inner();
            _log.Add("waits");
            yield return Wait.Seconds(0.05f);
            _log.Add("end");
        }

        var routine = owner.Run(Outer());
        Assert.Equal(["begin", "inner"], _log);
        _world.Frame(0.033);
        Assert.Equal(["begin", "inner", "inner end", "waits"], _log);
        _world.Frame(0.033);
        _world.Frame(0.033);
        Assert.Equal("end", _log[^1]);
        Assert.False(routine.IsRunning);

        var hidden = owner.Run(Outer());
        owner.Node.Active = false;
        Assert.False(hidden.IsRunning);
    }

    [Fact]
    public void A_failed_routine_closes_what_the_ones_around_it_have_opened()
    {
        IEnumerator Inner()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                _log.Add("closed");
            }
        }

        var routine = new Node("n").Add<Plain>().Run(Outer());
        _world.Frame(0.033);

        Assert.True(routine.HasFailed);
        Assert.Equal(["closed"], _log);
    }

    [Fact]
    public void A_scene_is_destroyed_before_its_reload_is_created_and_kept_nodes_stay()
    {
        _world.SceneSource = new OneScene(_log);
        _world.LoadScene("battle");
        _world.Frame(0.033);
        new Node("manager").KeepAcrossScenes();
        _log.Clear();

        var load = _world.LoadSceneAsync("battle");
        Background.Wait();
        _world.Frame(0.033);

        Assert.Equal(0.9f, load.Progress);
        Assert.DoesNotContain("create battle", _log);
        load.AllowActivation = true;
        _world.Frame(0.033);

        Assert.True(load.IsDone);
        Assert.Equal(["disable battle", "destroy battle", "create battle", "enable battle"], _log.SkipWhile(l => l[0] != 'd'));
        Assert.Single(_world.Permanent.Roots);
    }

    [Fact]
    public void A_missing_required_part_is_named()
    {
        _ = new World();
        var row = new Node("Row", new Node("List"));

        Assert.Equal("List/Row has no node Icon/Mark.", Assert.Throws<InvalidOperationException>(() => row.Part("Icon/Mark")).Message);
        Assert.Equal("List/Row has no Label.", Assert.Throws<InvalidOperationException>(() => row.Parent!.Part<Label>("Row")).Message);
    }

    private sealed class OneScene(List<string> log) : ISceneSource
    {
        public bool Has(string name) => true;

        public void Prepare(string name, Action<float> progress) => progress(1);

        public void Create(string name, World world) => new Node(name).Add(new Watcher(log));
    }

    private sealed class Plain : Component;

    private sealed class FixedCounter : Component
    {
        public int Count { get; private set; }

        protected internal override void OnFixedStep() => Count++;
    }

    [StepOrder(-10)]
    private sealed class Early(List<string> log) : Component
    {
        protected internal override void OnStep() => log.Add($"step {Node.Name} early");
    }

    private sealed class Watcher(List<string> log) : Component
    {
        public Action<Watcher>? Created { get; init; }

        public Action<Watcher>? Stepped { get; init; }

        protected internal override void OnCreate()
        {
            log.Add($"create {Node.Name}");
            Created?.Invoke(this);
        }

        protected internal override void OnEnable() => log.Add($"enable {Node.Name}");

        protected internal override void OnStart() => log.Add($"start {Node.Name}");

        protected internal override void OnStep()
        {
            log.Add($"step {Node.Name}");
            Stepped?.Invoke(this);
        }

        protected internal override void OnLateStep() => log.Add($"late {Node.Name}");

        protected internal override void OnDisable() => log.Add($"disable {Node.Name}");

        protected internal override void OnDestroy() => log.Add($"destroy {Node.Name}");
    }
}
