namespace Quillmoor.Game.Tests;

public sealed class PageReaderTests
{
    [Theory]
    [InlineData("<h1>News</h1>", "Heading:News")]
    [InlineData("<div><p>Two words\n  in two\n  lines</p></div>", "Text:Two words in two lines")]
    [InlineData("<p>日本語の\n文</p>", "Text:日本語の文")]
    [InlineData("<p>one<br>two <b>bold</b> word</p>", "Text:one\ntwo bold word")]
    [InlineData("<ul><li>first</li><li>second</li></ul>", "Item:first", "Item:second")]
    [InlineData("<p>Read <a href=\"terms.html\">the terms</a></p>", "Text:Read", "Link:the terms>terms.html")]
    [InlineData("<div>No <b>tag: </b>here<h5>Then</h5>more</div>", "Text:No tag: here", "Heading:Then", "Text:more")]
    [InlineData("<p>Now <s>500</s> 300</p>", "Text:Now 500 300")]
    [InlineData("<li><p>one</p><p>two</p></li>", "Item:one\ntwo")]
    [InlineData("<a href=\"#\"><img alt=\"To the shop\"></a>", "Link:To the shop>#")]
    [InlineData("<h2><a name=\"shop\"></a>Shop</h2><a id=\"hats\">Hats</a>", "Heading:Shop", "Text:Hats")]
    [InlineData("<p>never closed<script>alert(1)</script>", "Text:never closed")]
    [InlineData("<p data-server=\"own\">Yours</p><div data-server=\"shared\"><p>Ours</p></div>", "Text:Yours")]
    public void Pages_are_split_into_blocks(string html, params string[] expected) =>
        Assert.Equal(expected, PageReader.Read(html, isPrivate: true).Select(b => $"{b.Kind}:{b.Text}{(b.Link.Length > 0 ? ">" + b.Link : "")}"));
}
