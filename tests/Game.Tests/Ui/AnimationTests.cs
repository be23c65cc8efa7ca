using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public class AnimationTests
{
    private const string Own = """
        int state
        float speed
        bool play
        trigger go
        state first 1
          -> second
        state second 2
          enter: state=7
        """;

    private readonly Stage _stage = new();
    private readonly Animator _own;
    private readonly Animator _star;

    public AnimationTests()
    {
        _own = Play(_stage.Node);
        _star = Play(new Node("Star", new Node("Effect", _stage.Node)));
        _stage.Add<AnimatorEventHelper>();
    }

    [Theory]
    [InlineData("int:state:>=:2:Effect/Star:bool:play:true", true)]
    [InlineData("int:state:<:2:Effect/Star:bool:play:true", false)]
    [InlineData("float:speed:==:1.5:Effect/Star:bool:play:True", true)]
    [InlineData("bool:play:!=:true:Effect/Star:bool:play:true", true)]
    [InlineData("bool:play:>=:false:Effect/Star:bool:play:true", false)]
    [InlineData("int:state:>=:two:Effect/Star:bool:play:true", false)]
    [InlineData("int:state:>=:2:Effect/Moon:bool:play:true", false)]
    [InlineData("int:state:>=:2", false)]
    public void An_animations_parameters_can_trigger_another_one(string command, bool set)
    {
        _own.SetInt("state", 2);
        _own.SetFloat("speed", 1.5f);
        _stage.Node.Get<AnimatorEventHelper>().CommandCheckSet(command);
        Assert.Equal(set, _star.GetBool("play"));
    }

    [Fact]
    public void Parameters_are_copied_but_no_triggers()
    {
        _own.SetInt("state", 2);
        _own.SetTrigger("go");
        var helper = _stage.Node.Get<AnimatorEventHelper>();
        helper.CommandCopyValue("state:Effect/Star:speed");
        Assert.Equal(2, _star.GetFloat("speed"));

        helper.SimpleCopyValue("Effect/Star");
        Assert.Equal((2, 0, false), (_star.GetInt("state"), _star.GetFloat("speed"), _star.GetBool("go")));
    }

    [Fact]
    public void A_saved_panel_resumes_and_others_restart()
    {
        var resume = _stage.Add<AnimatorResume>();
        _stage.Run(2);
        _own.SetInt("state", 3);
        foreach (var (saved, state) in new[] { (true, "second"), (false, "first") })
        {
            if (saved)
            {
                AnimatorResume.SaveAll(_stage.Node);
            }

            _stage.Node.Active = false;
            _stage.Run(1);
            _stage.Node.Active = true;
            Assert.Equal((state, saved ? 3 : 0), (_own.State().Name, _own.GetInt("state")));
            Assert.Equal(saved ? 0.5f : 0, _star.State().Time, 0.05f);
        }

        Assert.True(resume.IsAlive());
    }

    [Fact]
    public void One_shot_animations_destroy_their_node()
    {
        var (once, direction, grid) = (new Node("once"), new Node("direction"), new Node("grid"));
        Play(once);
        Play(grid);
        var flash = new Node("flash_add", grid).Add<Particles>();
        grid.Add<Battle_Map_Grid_Animation>();
        Play(new Node("child", direction));
        once.Add<OneShotAnime>();
        direction.Add<DirectionAnim>();
        _stage.Run(0.9);
        Assert.True(once.IsAlive() && direction.IsAlive() && flash.IsPlaying);
        _stage.Run(2.4, 24);
        Assert.False(once.IsAlive() || direction.IsAlive() || grid.IsAlive());
    }

    private static Animator Play(Node node)
    {
        var animator = node.Add<Animator>();
        animator.File = AnimatorFile.Parse("test", Own);
        return animator;
    }
}
