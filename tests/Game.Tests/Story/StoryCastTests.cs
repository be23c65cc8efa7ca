using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class StoryCastTests : OfflineGameTests
{
    private static readonly StoryRole King = new(Unit: 1, IsOpposing: false, Scale: 1, Name: null, Speaks: false);
    private static readonly StoryRole RedKing = King with { IsOpposing = true, Name = "redking", Speaks = true };
    private static readonly StoryRole Fern = King with { Unit = 17 };

    [Fact]
    public void The_speaker_steps_forward_with_a_name_and_characters_of_the_next_page_stay()
    {
        Scene_Scenario.Prepare(SERVER_TASK_SCENARIO.OwnStory, chapter: 1, episode: 1, Scene_Scenario.WholeEpisode, "");
        _game.Open(nameof(AppManager.eScene.Scenario));
        Until(() => Scene_Scenario.Instance.IsStepExec);
        var cast = Scene_Scenario.Instance.m_EventWindow.m_Cast;

        cast.Show([RedKing, King]);
        Run(1);
        var (king, redKing) = (cast.Node.Children[0], cast.Node.Children[1]);
        Assert.Equal(("The Red King", true), (cast.m_Name.Text, cast.m_Name.Node.ActiveInTree));
        Assert.True(redKing.LocalPosition.X < 0 && king.LocalPosition.X > 0 && redKing.LocalScale.X > king.LocalScale.X);

        cast.Show([King with { Speaks = true }, Fern]);
        Run(1);
        Assert.Equal("King Aldermoor", cast.m_Name.Text);
        Assert.False(redKing.IsAlive());
        Assert.True(king.LocalPosition.X < 0);
        Assert.Equal(2, cast.Node.Children.Count);

        cast.Show([]);
        Assert.False(cast.m_Name.Node.ActiveInTree);
    }
}
