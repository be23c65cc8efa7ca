using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class GuideTests : IDisposable
{
    private readonly GameWorld _game = new();
    private readonly Event_Battle_Guide _guide;

    public GuideTests()
    {
        _game.StartOpen();
        M_MESSAGE_MULTI_DICT.UI.InitList([Text("hint", "{0} pages@The last"), Text("mesTutorial_Teacher", "Teacher"), Text("mesStory_Skip", "Skip")]);
        _guide = Util.Create<Event_Battle_Guide>(AppManager.GetPopupNode);
        _game.Frames(1);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_hint_waits_for_a_tap_on_each_page_and_ends_when_it_is_closed()
    {
        _guide.Play(Event_Battle_Guide.eAnimType.HISO_MESSAGE, "hint", 2);
        Assert.Equal(("2 pages", false), (Shown, _guide.IsEnd));

        // Too early for anybody to have read it.
        _guide.HISO_MESSAGE_Click();
        Assert.Equal("2 pages", Shown);

        Read();
        Assert.Equal(("The last", false), (Shown, _guide.IsHISO_MESSAGE_Click));
        Read();
        Assert.Equal(("The last", true), (Shown, _guide.IsHISO_MESSAGE_Click));

        _guide.Close();
        _game.Frames(30);
        Assert.True(_guide.IsEnd);
    }

    [Fact]
    public void A_text_whose_pages_nobody_can_turn_is_shown_whole_with_any_name()
    {
        _guide.Play(Event_Battle_Guide.eAnimType.TOUCH_MESSAGE, "hint", "rita@home");
        Assert.Equal("rita@home pages\nThe last", Shown);
    }

    [Fact]
    public void A_hint_that_replaces_another_is_closed_once()
    {
        _guide.Play(Event_Battle_Guide.eAnimType.MASK_MESSAGE, "hint", 1);
        _game.Frames(5);
        _guide.PlayHisoWindow("hint");
        _game.Frames(20);
        _guide.Close();
        _game.Frames(60);

        Assert.True(_guide.IsEnd);
        Assert.DoesNotContain(_guide.Node.AllBelow<Label>(), label => label.IsRunning);
    }

    private static M_MESSAGE_MULTI Text(string label, string text) => new() { m_Label = label, m_Text_JP = text };

    private string Shown => _guide.m_Text_List[(int)Event_Battle_Guide.eAnimType.HISO_MESSAGE].Text;

    private void Read()
    {
        _game.Frames(20);
        _guide.HISO_MESSAGE_Click();
    }
}
