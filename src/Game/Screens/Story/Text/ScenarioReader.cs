using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Measures a character's left and right edge from the pen position, in pixels; null when the typeface doesn't contain it.
/// </summary>
public delegate (float Min, float Max)? GlyphRuler(char character, int size, eFontStyle style);

/// <summary>
/// Parses a story page: plain text between tags such as &lt;wait=1&gt;, &lt;fcolor=ff0000,fsize=40&gt; or &lt;playse id=se_page vol=50&gt;.
/// Parsing and layout are one pass, because the time of each character and command depends on everything before it. As texts come from the
/// server, invalid tags are ignored.
/// </summary>
public sealed partial class ScenarioReader
{
    /// <summary>Edge of lines aligned left or right; longer lines exceed it.</summary>
    private const float HalfWidth = 300;

    private readonly ScenarioText _page = new();
    private readonly GlyphRuler _ruler;
    private readonly IScenarioStage? _stage;
    private Status _status = new();
    private Status? _pushedStatus;
    private Vector2 _pen;
    private float _lineHeight;
    private float _firstLineHeight;
    private int _lineStart;
    private bool _lineHasTag;
    private float _jumpHeight;
    private float _lastsUntil;

    private ScenarioReader(GlyphRuler ruler, IScenarioStage? stage)
    {
        (_ruler, _stage) = (ruler, stage);
        _jumpHeight = _status.lspace + _status.fsize;
    }

    /// <param name="stage">Preloads the page's sounds; null outside the story scene.</param>
    /// <param name="isCentred">Centres the lines vertically at 0 instead of starting there.</param>
    public static ScenarioText Read(string text, GlyphRuler ruler, IScenarioStage? stage = null, bool isCentred = false)
    {
        var reader = new ScenarioReader(ruler, stage);
        reader.ReadAll(text.Replace("\r", ""));
        reader.Finish(isCentred);
        return reader._page;
    }

    /// <summary>
    /// Factor between a character's measured width and the pen's advance; blanks, which have little ink, count several times.
    /// </summary>
    public static int WidthsOf(char character) => character switch { ' ' => 7, '\u3000' => 14, _ => 1 };

    private void ReadAll(string text)
    {
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '\n')
            {
                BreakLine();
            }
            else if (text[i] == '<')
            {
                _lineHasTag = true;
                var end = text.AsSpan(i).IndexOfAny('>', '\n');
                if (end > 0 && text[i + end] == '>')
                {
                    ParseCommand(text.Substring(i + 1, end - 1).ToLowerInvariant());
                    i += end;
                }
            }
            else
            {
                AddGlyph(text[i]);
            }
        }
    }

    private void AddGlyph(char character)
    {
        if (_ruler(character, _status.fsize, _status.fontStyle) is not var (min, max))
        {
            return;
        }

        AddSlot(character, imageID: null, _pen with { X = _pen.X - min }, (max - min) * WidthsOf(character));
    }

    private void AddSlot(char character, string? imageID, Vector2 place, float width)
    {
        _page.Slots.Add(new TextSlot
        {
            ch = character,
            imageID = imageID,
            fontSize = _status.fsize,
            fontStyle = _status.fontStyle,
            color = _status.fcolor,
            scolor = _status.scolor,
            atype = _status.animType,
            delay = _status.wait,
            duration = _status.animDuration,
            prevLineH = _jumpHeight,
            ofs = place,
        });
        _pen.X += width + _status.cspace;
        _lineHeight = Math.Max(_lineHeight, _status.fsize);
        AdvanceTime(_status.cwait);
    }

    private void AdvanceTime(float seconds)
    {
        _status.wait += seconds;
        LastUntil(_status.wait);
    }

    /// <summary>Keeps the page from ending before a time.</summary>
    private void LastUntil(float time) => _lastsUntil = Math.Max(_lastsUntil, time);

    private void BreakLine()
    {
        if (_firstLineHeight == 0)
        {
            _firstLineHeight = _lineHeight;
        }

        PlaceLine();
        if (!_lineHasTag || _pen.X > 0)
        {
            var height = (_lineHeight == 0 ? _status.fsize : _lineHeight) + _status.lspace;
            AdvanceTime(_status.lwait);
            _pen.Y -= height;
            _jumpHeight = height;
        }

        (_pen.X, _lineHeight, _lineStart, _lineHasTag) = (0, 0, _page.Slots.Count, false);
    }

    private void PlaceLine()
    {
        var left = _status.align switch
        {
            TextAlign.Left => -HalfWidth,
            TextAlign.Right => HalfWidth - _pen.X,
            _ => -_pen.X / 2,
        };
        foreach (var slot in _page.Slots.Skip(_lineStart))
        {
            slot.ofs += new Vector2(left, -_lineHeight);
        }
    }

    private void Finish(bool isCentred)
    {
        PlaceLine();
        _pen.Y -= _firstLineHeight + _lineHeight;
        if (isCentred)
        {
            foreach (var slot in _page.Slots)
            {
                slot.ofs -= new Vector2(0, _pen.Y / 2);
            }
        }

        _page.SkipPoints.Add(_lastsUntil + _status.animDuration);
        _page.Commands = [.. _page.Commands.OrderBy(command => command.startTime)];
    }
}
