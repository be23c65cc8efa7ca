using System.Text;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Pages of a server that has its news elsewhere.</summary>
public sealed class NewsPageTests : OfflineGameTests
{
    private readonly List<string> _asked = [];

    public NewsPageTests()
    {
        Web.Files = address =>
        {
            _asked.Add(address.GetLeftPart(UriPartial.Path));
            return Encoding.UTF8.GetBytes("<a href=\"two.html\">Two</a>");
        };
    }

    [Theory]
    [InlineData("https://news.example/", "https://news.example/event.html")]
    [InlineData("https://news.example/today_XX.html", "https://news.example/event.html")]
    [InlineData("news_XX.html", "https://workbench/Public/event.html")]
    public void An_events_page_lies_beside_the_news(string news, string expected)
    {
        Open(news, "event.html");
        Assert.Equal([expected], _asked);
    }

    [Fact]
    public void Links_within_a_site_stay_in_the_game()
    {
        Open("https://news.example/today.html", "");
        _game.Tap("Link");
        Run(0.5);
        Assert.Equal("https://news.example/two.html", _asked[^1]);
    }

    /// <summary>The page begins with a byte order mark, as some editors write it.</summary>
    [Fact]
    public void A_link_around_a_picture_has_words_and_a_linked_picture_opens_in_the_browser()
    {
        var opened = new List<string>();
        Util.OpenOutside = opened.Add;
        Web.Files = address => address.AbsolutePath == "/map.png" ? [0x89, 0x50, 0x4E, 0x47, 0, 1] : "\uFEFF<a href='map.png'><img></a>"u8.ToArray();
        Open("https://news.example/today.html", "");
        _game.Tap("Link");
        Run(0.5);
        Assert.Equal(["https://news.example/map.png"], opened);
        var link = Assert.Single(World.Current.FindFirst<PageView>()!.m_Scroll.Content.Children);
        Assert.NotEmpty(link.GetBelow<Label>().Text);
    }

    private void Open(string news, string link)
    {
        OpenHome();
        M_MESSAGE_MULTI_DICT.UI.InitList([new M_MESSAGE_MULTI { m_Label = "webView_News", m_Text_EN = news }]);
        _asked.Clear();
        Home.PopBannerLink(link);
        Run(1);
    }
}
