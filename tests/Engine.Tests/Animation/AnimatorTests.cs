using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class AnimatorTests
{
    private readonly World _world = new();
    private readonly List<string> _log = [];

    [Fact]
    public void States_move_values_write_parameters_and_follow_transitions()
    {
        var animator = Make(
            """
            int pattern
            bool half end
            trigger start
            state idle
              Box active: 0 false
              -> in when start, pattern>=2
            state in 1
              enter: half=false
              at 0.5: half
              at end: end=true
              Box active: 0 true
              Box at: 0 -10,0 | 1 0,20
              Box opacity: 0.5 0 | 1 1 out
              -> out
            state out 0.2
              leave: end=false
              Box opacity: 0 1 | 0.2 0
            """);
        var box = animator.Node.Find("Box")!;
        box.LocalPosition = new Vector3(0, 0, 5);

        Assert.False(box.Active);
        animator.SetInt("pattern", 2);
        Run(0.1);
        Assert.Equal("idle", animator.State().Name);
        animator.SetBool("start", true);
        Run(0.1);
        Assert.Equal(("in", true, false), (animator.State().Name, box.Active, animator.GetBool("start")));
        Run(0.4);
        Assert.False(animator.GetBool("half"));
        Run(0.1);
        Assert.True(animator.GetBool("half"));
        Assert.Equal(new Vector3(-5, 10, 5), box.LocalPosition, Near);
        Run(0.25);
        Assert.Equal(0.875f, box.Get<Group>().Opacity, 3);
        Assert.False(animator.GetBool("end"));
        Run(0.25);
        Assert.Equal(("out", true), (animator.State().Name, animator.GetBool("end")));
        Run(0.3);
        Assert.True(animator.State().IsOver);
        Assert.Equal(0, box.Get<Group>().Opacity);
    }

    [Fact]
    public void A_state_starts_at_zero_however_late_the_previous_one_ended()
    {
        var animator = Make(
            """
            trigger go
            int heard
            state wait 0.25
              -> second when go after end
            state second 0.25
              -> third
            state third 1
              at 0: heard=3
            """);
        Run(1);
        animator.SetTrigger("go");
        Run(0.1);
        Assert.Equal(("second", 0), (animator.State().Name, MathF.Round(animator.State().Time, 3)));

        Run(0.3);
        Assert.Equal(("third", 0.05f, 3), (animator.State().Name, MathF.Round(animator.State().Time, 3), animator.GetInt("heard")));
    }

    [Fact]
    public void Stepped_animations_update_rarely_but_stay_in_time()
    {
        var animator = Make(
            """
            steps 10
            state move 1
              Box at: 0 0,0 | 1 100,0
            """);
        var places = new List<float>();
        for (var frame = 0; frame < 8; frame++)
        {
            Run(0.04);
            places.Add(MathF.Round(animator.Node.Find("Box")!.LocalPosition.X));
        }

        Assert.Equal([0, 0, 12, 12, 20, 20, 20, 32], places);
    }

    [Fact]
    public void A_state_ended_by_a_long_frame_reaches_its_last_values()
    {
        var animator = Make(
            """
            state first 0.4
              Box at: 0 0,0 | 0.4 20,0
              -> second
            state second 1
            """);
        Run(0.1);
        Run(0.5);
        Assert.Equal(("second", 20f), (animator.State().Name, animator.Node.Find("Box")!.LocalPosition.X));
    }

    [Fact]
    public void Triggers_are_reset_by_each_transition_they_cause()
    {
        var animator = Make(
            """
            trigger damage
            int mode
            state idle
            state flash 0.3
              enter: Hit(ouch)
              -> idle
            state big
            any
              -> flash when damage
              -> big when mode==1
            """);

        for (var i = 0; i < 2; i++)
        {
            animator.SetBool("damage", true);
            Run(0.1);
            Run(0.1);
            Assert.False(animator.GetBool("damage"));
        }

        Assert.Equal(["ouch", "ouch"], _log);
        animator.SetInt("mode", 1);
        Run(0.1);
        Run(0.1);
        Assert.Equal(2, animator.State().Time * 2);
        Assert.Equal("big", animator.State().Name);
    }

    [Fact]
    public void Hiding_resets_animators_but_keeps_what_is_set_meanwhile()
    {
        var animator = Make(
            """
            bool on=true off
            int n=3
            state start
              -> gone when off
            state gone 0.2
              Box scale: 0 1 | 0.2 0
              . active: 0 true | 0.2 false
            """);
        var box = animator.Node.Find("Box")!;
        animator.SetBool("off", true);
        animator.SetInt("n", 8);
        Run(0.1);
        Run(0.3);
        Assert.False(animator.Node.Active);
        Assert.Equal((3, false), (animator.GetInt("n"), animator.GetBool("off")));

        animator.SetInt("n", 5);
        animator.Node.Active = true;
        Run(0.1);
        Assert.Equal(("start", 5, true), (animator.State().Name, animator.GetInt("n"), animator.GetBool("on")));
        Assert.Equal(Vector3.One, box.LocalScale);

        animator.Play("gone", 0.5f);
        animator.Enabled = false;
        Run(0.1);
        animator.Enabled = true;
        Assert.Equal(("gone", 0.5f), (animator.State().Name, MathF.Round(animator.State().Time, 2)));
    }

    [Fact]
    public void A_state_can_be_shown_frozen_also_while_hidden()
    {
        var animator = Make(
            """
            state gauge 1 loop
              Box fill: 0 0 | 1 1
            """);
        var fill = animator.Node.Find("Box")!.Get<Picture>();
        animator.Speed = 0;
        foreach (var part in new[] { 0.25f, 1, 0 })
        {
            animator.Play("gauge", part);
            Run(0.5);
            Assert.Equal(part, fill.Fill);
        }

        animator.Node.Active = false;
        animator.Play("gauge", 0.75f);
        animator.Node.Active = true;
        Assert.Equal(0.75f, fill.Fill);
    }

    [Fact]
    public void A_parameter_can_drive_a_states_time()
    {
        var animator = Make(
            """
            int count=2
            state number time=count
              . sprite: every 1 spr_{0..9}
              Box fill: 0 0 | 10 1
            """);
        foreach (var count in new[] { 2, 7, 0, 9 })
        {
            animator.SetInt("count", count);
            animator.Advance(0);
            Assert.Equal($"spr_{count}", animator.Get<Picture>().Sprite!.Name);
            Assert.Equal(count / 10f, animator.Node.Find("Box")!.Get<Picture>().Fill, 4);
        }
    }

    [Fact]
    public void Loops_repeat_their_calls_and_exit_at_the_end_of_a_cycle()
    {
        var animator = Make(
            """
            bool stop
            float speed=2
            state walk 0.4 loop speed=speed
              at 0.1: Hit("step, left")
              . sprite: every 0.1 spr_{1..4}
              -> rest when stop after end
            state rest
            """);

        animator.ByHand = true;
        Run(5);
        Assert.Empty(_log);
        animator.Advance(0.5f);
        Assert.Equal(["step, left", "step, left", "step, left"], _log);
        Assert.Equal((2.5f, 0.4f, true), (MathF.Round(animator.State().Time, 2), animator.State().Length, animator.State().Loops));
        Assert.Equal("spr_3", animator.Get<Picture>().Sprite!.Name);
        animator.SetBool("stop", true);
        animator.Advance(0.05f);
        Assert.Equal("walk", animator.State().Name);
        animator.Advance(0.05f);
        Assert.Equal("rest", animator.State().Name);
    }

    [Fact]
    public void A_zero_step_applies_values_and_moves_are_relative_to_the_nodes_position()
    {
        var animator = Make(
            """
            int type
            bool start
            state a
              -> b when start, type==2
            state b 1
              Box move: 0 5,0 | 1 0,0
              Box Picture.Fill: 0 0.5
            state c rest
            """);
        var box = animator.Node.Find("Box")!;
        box.LocalPosition = new Vector3(100, 0, 0);
        animator.SetInt("type", 2);
        animator.SetBool("start", true);
        animator.Advance(0);
        Assert.Equal(105, box.LocalPosition.X);
        Assert.Equal(0.5f, box.Get<Picture>().Fill);
        box.LocalPosition = new Vector3(200, 0, 0);
        Run(0.5);
        Assert.Equal(202.5f, box.LocalPosition.X, 3);
        animator.Play("c");
        Assert.Equal((200, 1), (box.LocalPosition.X, box.Get<Picture>().Fill));
    }

    [Fact]
    public void Cross_fades_start_from_current_values()
    {
        var animator = Make(
            """
            trigger go
            state a
              Box angle: 0 80
              -> b when go fade 0.4
            state b
              Box angle: 0 0
            """);
        animator.SetTrigger("go");
        Run(0.1);
        Run(0.1);
        Assert.Equal(60, animator.Node.Find("Box")!.LocalAngle, 3);
        Run(0.4);
        Assert.Equal(0, animator.Node.Find("Box")!.LocalAngle);
    }

    [Fact]
    public void Steady_play_allocates_nothing()
    {
        var animator = Make(
            """
            int n
            state a 0.5 loop speed=1.5
              Box at: 0 0,0 | 0.25 1,1 outBack | 0.5 0,0
              Box opacity: 0 0 | 0.5 1
              Box Picture.Fill: 0 0 | 0.5 1
              . sprite: every 0.1 spr_{1..5}
              -> b when n==7
            state b
            any
              -> b when n>7
            """);
        animator.Advance(2);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            animator.Advance(0.033f);
            _ = animator.State().Time + animator.GetInt("n");
        }

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Everything_wrong_in_a_file_is_listed()
    {
        var file = AnimatorFile.Parse("bad",
            """
            bool a a
            state one fast
              Box colour: 0 1
              Box at: 0 1,1 | 0 2,2
              Box at: 0 1,1 | 1 2,2 bouncy
              enter: missing=1
              -> two when a
              -> one when b
              -> one if a
            stat two
            """);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 10], file.Errors.Select(e => e.Line).Distinct().Order());
    }

    [Fact]
    public void An_unreadable_number_is_ignored()
    {
        var animator = Make("int level\nstate a\n  -> b when level==5\nstate b\n  enter: level=abc", errors: 1);
        animator.SetInt("level", 5);
        Run(0.1);
        Assert.Equal(("b", 5), (animator.State().Name, animator.GetInt("level")));
    }

    private static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.001f;

    private void Run(double seconds)
    {
        // A frame counts as at most a third of a second.
        for (; seconds > 0.0001; seconds -= 0.3)
        {
            _world.Frame(Math.Min(seconds, 0.3));
        }
    }

    private Animator Make(string text, int errors = 0)
    {
        var file = AnimatorFile.Parse("test", text, new MemoryAssets());
        Assert.Equal(errors, file.Errors.Count);
        return (Animator)_world.Build(() =>
        {
            var node = new Node("top");
            node.Add(new Listener(_log));
            node.Add<Picture>();
            new Node("Box", node).Add<Picture>();
            node.Add(new Animator { File = file });
            return node;
        }).Get<Animator>();
    }

    private sealed class Listener(List<string> log) : Component
    {
        public void Hit(string what) => log.Add(what);
    }
}
