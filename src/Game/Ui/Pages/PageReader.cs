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

    /// <summary>Text between the other blocks is a paragraph of its own.</summary>
    private static void ReadBelow(IElement parent, List<PageBlock> blocks)
    {
        var line = new List<INode>();
        foreach (var node in parent.ChildNodes)
        {
            if (IsInLine(node))
            {
                line.Add(node);
                continue;
            }

            Add(blocks, ePageBlock.Text, line);
            line.Clear();
            ReadBlock((IElement)node, blocks);
        }

        Add(blocks, ePageBlock.Text, line);
    }

    private static void ReadBlock(IElement element, List<PageBlock> blocks)
    {
        switch (element.LocalName)
        {
            case "h1" or "h2" or "h3" or "h4" or "h5" or "h6":
                Add(blocks, ePageBlock.Heading, element.ChildNodes);
                break;
            case "li":
                Add(blocks, ePageBlock.Item, element.ChildNodes);
                break;
            default:
                ReadBelow(element, blocks);
                break;
        }
    }

    /// <summary>Whether a node is part of the text around it: words, also bold ones, links and pictures, but no paragraphs or tables.</summary>
    private static bool IsInLine(INode node) => node is not IElement element
        || element.LocalName is "a" or "br" or "img" or "noscript" or "script" or "style" or "wbr"
        || (!element.Flags.HasFlag(NodeFlags.Special) && element.ChildNodes.All(IsInLine));

    /// <summary>Without an address or a message it only marks a place on the page.</summary>
    private static bool IsLink(IElement element) =>
        element.LocalName == "a" && (element.HasAttribute("href") || element.HasAttribute(MessageAttribute));

    /// <summary>Links are placed below the text that contains them, large enough for a finger.</summary>
    private static void Add(List<PageBlock> blocks, ePageBlock kind, IEnumerable<INode> content)
    {
        var text = TextOf(content, isLink: false);
        if (text.Length > 0)
        {
            blocks.Add(new PageBlock(kind, text));
        }

        foreach (var link in content.OfType<IElement>().SelectMany(e => e.QuerySelectorAll("a").Prepend(e)).Where(IsLink))
        {
            blocks.Add(new PageBlock(
                ePageBlock.Link, TextOf(link.ChildNodes, isLink: true), link.GetAttribute("href") ?? "", link.GetAttribute(MessageAttribute) ?? ""));
        }
    }

    private static string TextOf(IEnumerable<INode> content, bool isLink)
    {
        var text = new StringBuilder();
        Write(content);
        return text.ToString().Trim();

        void Write(IEnumerable<INode> nodes)
        {
            foreach (var node in nodes)
            {
                switch (node)
                {
                    case IText { Data: var data }:
                        text.Append(OneLine(data));
                        break;
                    case IElement { LocalName: "br" }:
                        text.Append('\n');
                        break;
                    case IElement { LocalName: "img" } picture:
                        text.Append(picture.GetAttribute("alt"));
                        break;
                    case IElement { LocalName: "noscript" or "script" or "style" }:
                    case IElement element when !isLink && IsLink(element):
                        break;
                    case IElement child:
                        text.Append(text.Length == 0 || text[^1] == '\n' || IsInLine(child) ? "" : "\n");
                        Write(child.ChildNodes);
                        break;
                }
            }
        }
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
