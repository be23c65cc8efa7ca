using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class GuideTests : IDisposable
{
    private readonly GameWorld _game = new();
    private readonly Event_Battle_Guide _guide;

    public GuideTests()
    {
        GameWorld.LoadTables();
        _game.StartOpen();
        M_MESSAGE_MULTI_DICT.UI.InitList([new M_MESSAGE_MULTI { m_Label = "hint", m_Text_JP = "{0} pages@The last" }]);
        _guide = Event_Battle_Guide.Create(AppManager.GetPopupNode);
        _game.Frames(1);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_hint_waits_for_a_tap_on_each_page_and_ends_when_it_is_closed()
    {
        _guide.Play(Event_Battle_Guide.eAnimType.HISO_MESSAGE, "hint", 2);
        Assert.Equal(("2 pages", false), (_guide.m_Hint.Text, _guide.IsEnd));

        // Too early: nobody has read it.
        _guide.HISO_MESSAGE_Click();
        Assert.Equal("2 pages", _guide.m_Hint.Text);

        Read();
        Assert.Equal(("The last", false), (_guide.m_Hint.Text, _guide.IsHISO_MESSAGE_Click));
        Read();
        Assert.Equal(("The last", true), (_guide.m_Hint.Text, _guide.IsHISO_MESSAGE_Click));

        _guide.Close();
        _game.Frames(30);
        Assert.True(_guide.IsEnd);
    }

    private void Read()
    {
        _game.Frames(20);
        _guide.HISO_MESSAGE_Click();
    }
}
