using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>Sharing a text with a screenshot.</summary>
public sealed class PostingTests : IDisposable
{
    private const string File = "party.png";

    private readonly GameWorld _game = new();

    public PostingTests() => _game.StartOpen();

    private string Picture => Path.Combine(Folders.Store, File);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("", "Look!")]
    [InlineData("quillmoor://app/?tournament=3", "Look!\nquillmoor://app/?tournament=3")]
    public void A_post_contains_text_link_and_a_new_picture(string link, string expected)
    {
        Directory.CreateDirectory(Folders.Store);
        System.IO.File.WriteAllText(Picture, "an old picture");
        Post(link);

        Assert.Equal(expected, Devices.Keyboard.Clipboard.Text);
        Assert.Contains(Picture, Message());
        Assert.Equal(_game.World.Screen.Window.X, PictureFile.Decode(System.IO.File.ReadAllBytes(Picture)).Width);
    }

    [Theory]
    [InlineData(31, 400, false)]
    [InlineData(400, 400, true)]
    public void Without_a_picture_nothing_is_posted_or_left_waiting(int width, int height, bool isInTheWay)
    {
        if (isInTheWay)
        {
            Directory.CreateDirectory(Path.Combine(Picture, "folder"));
        }

        Devices.Keyboard.Clipboard.Text = "before";
        _game.World.Screen.Resize(width, height);
        Post("");

        Assert.Equal("before", Devices.Keyboard.Clipboard.Text);
        Assert.Contains($"size low w:{width} h:{height}", Message());
    }

    private static string Message() => AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().m_Message.Text;

    private void Post(string link)
    {
        var post = AppManager.Instance.Node.Add<TweetComponent>();
        post.Setup("Look!", link, File);
        _game.Until(() => !post.IsAlive());
        _game.Frames(2);
    }
}
