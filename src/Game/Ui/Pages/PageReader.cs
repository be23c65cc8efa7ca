using System.Text;
using AngleSharp.Dom;
using AngleSharp.Html.Parser;

namespace Quillmoor.Game;

/// <summary>
/// Parses the game's own pages into headings, paragraphs, lists and links. The window decides how they look, and scripts are never run.
/// </summary>
public static class PageReader
{
    /// <summary>Links with this attribute send a message to the game.</summary>
    private const string MessageAttribute = "quillm";

    /// <summary>Marks what only concerns players on their own server ("own"), or on one that they share ("shared").</summary>
    private const string ServerAttribute = "data-server";

    /// <param name="html">The page.</param>
    /// <param name="isPrivate">Whether the player is alone on the server.</param>
    public static IReadOnlyList<PageBlock> Read(string html, bool isPrivate)
    {
        var blocks = new List<PageBlock>();
        var body = new HtmlParser().ParseDocument(html).Body;
        if (body is not null)
        {
            foreach (var other in body.QuerySelectorAll($"[{ServerAttribute}={(isPrivate ? "shared" : "own")}]"))
            {
                other.Remove();
            }

            ReadBelow(body, blocks);
        }

        return blocks;
    }

    private static void ReadBelow(IElement parent, List<PageBlock> blocks)
    {
        foreach (var element in parent.Children)
        {
            switch (element.LocalName)
            {
                case "h1" or "h2" or "h3" or "h4":
                    Add(blocks, ePageBlock.Heading, element);
                    break;
                case "p":
                    Add(blocks, ePageBlock.Text, element);
                    break;
                case "li":
                    Add(blocks, ePageBlock.Item, element);
                    break;
                case "a":
                    AddLink(blocks, element);
                    break;
                case "script" or "style":
                    break;
                default:
                    ReadBelow(element, blocks);
                    break;
            }
        }
    }

    /// <summary>Links are placed below the text that contains them, large enough for a finger.</summary>
    private static void Add(List<PageBlock> blocks, ePageBlock kind, IElement element)
    {
        var text = TextOf(element);
        if (text.Length > 0)
        {
            blocks.Add(new PageBlock(kind, text));
        }

        foreach (var link in element.QuerySelectorAll("a"))
        {
            AddLink(blocks, link);
        }
    }

    private static void AddLink(List<PageBlock> blocks, IElement link) =>
        blocks.Add(new PageBlock(
            ePageBlock.Link, TextOf(link, isLink: true), link.GetAttribute("href") ?? "", link.GetAttribute(MessageAttribute) ?? ""));

    private static string TextOf(IElement element, bool isLink = false)
    {
        var text = new StringBuilder();
        foreach (var node in element.ChildNodes.Where(n => n is not IElement { LocalName: "script" or "style" }))
        {
            if (node is IElement { LocalName: "br" })
            {
                text.Append('\n');
            }
            else if (node is IElement child)
            {
                text.Append(child.LocalName == "a" && !isLink ? "" : TextOf(child, isLink));
            }
            else if (node is IText { Data: var data })
            {
                text.Append(OneLine(data));
            }
        }

        return text.ToString().Trim();
    }

    /// <summary>Line breaks in the source become spaces, and nothing between Japanese characters.</summary>
    private static string OneLine(string text)
    {
        var line = new StringBuilder();
        foreach (var word in text.Split('\n', '\r'))
        {
            var part = line.Length == 0 ? word.TrimEnd() : word.Trim();
            if (line.Length > 0 && part.Length > 0 && char.IsAscii(line[^1]) && char.IsAscii(part[0]))
            {
                line.Append(' ');
            }

            line.Append(part);
        }

        return text.EndsWith(' ') ? line.Append(' ').ToString() : line.ToString();
    }
}
