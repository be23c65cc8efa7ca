using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The tags, in lower case: either a command with parameters, or settings separated by commas.</content>
public sealed partial class ScenarioReader
{
    private const int FullVolume = 100;

    private void ParseCommand(string tag)
    {
        var pieces = tag.Split(',');
        var words = tag.Split(' ');
        if (pieces.Length > 1 || !RunCommand(words[0], new Parameters(words[1..])))
        {
            foreach (var piece in pieces)
            {
                var parts = piece.Replace(" ", "").Split('=');
                ApplySetting(parts[0], parts.Length > 1 ? parts[1] : null);
            }
        }
    }

    /// <summary>Returns false when no command has this name.</summary>
    private bool RunCommand(string name, Parameters given)
    {
        switch (name)
        {
            case "bgscale":
                Add(new BGScaleCommand(_status.wait, given.Number("scale", 2), given.Number("duration", 1)));
                return true;
            case "textalpha":
                Add(new SetTextAlpha(_status.wait, given.Number("alpha", 1), given.Number("duration", 0.1f)));
                return true;
            case "insertimage":
                InsertImage(given);
                return true;
            case "img":
                AddImage(given.Name("id"));
                return true;
            case "playbgm":
                AddMusic(given.Name("id"), given.Whole("vol", FullVolume), given.Number("fadetime", 0), goesOn: false);
                return true;
            case "serialbgm":
                AddMusic(given.Name("id"), given.Whole("vol", FullVolume), given.Number("fadetime", 0), goesOn: true);
                return true;
            case "registbgm":
                RegisterBgm(given.Name("id"));
                return true;
            case "stopbgm":
                Add(new StopBGMCommand(_status.wait, given.Number("fadetime", 1)));
                return true;
            case "playse":
                AddSound(given.Name("id"), given.Whole("vol", FullVolume) / (float)FullVolume, given.Name("loop") == "true");
                return true;
            case "stopse":
                StopSound(given.Name("id"), given.Number("fadetime", 0));
                return true;
            case "p":
                AddSkipPoint(given.Number("disableskip", 0));
                return true;
            case "say":
                AddRole(given, speaks: true);
                return true;
            case "here":
                AddRole(given, speaks: false);
                return true;
            default:
                return false;
        }
    }

    private void ApplySetting(string name, string? value)
    {
        switch (name)
        {
            case "left":
                _status.align = TextAlign.Left;
                break;
            case "center":
                _status.align = TextAlign.Centre;
                break;
            case "right":
                _status.align = TextAlign.Right;
                break;
            case "autofinish":
                Add(new AutoFinishCommand(_status.wait));
                break;
            case "stopbgm":
                Add(new StopBGMCommand(_status.wait, 1));
                break;
            case "p":
                _page.SkipPoints.Add(_status.wait + _status.animDuration);
                break;
            case "s":
                _pushedStatus = _status with { };
                break;
            case "/s":
                _status = _pushedStatus is null ? _status : _pushedStatus with { };
                break;
            case "bgfade" when value is not null:
                AddBGFade(value);
                break;
            case "playbgm":
                AddMusic(value, FullVolume, 1, goesOn: false);
                break;
            case "serialbgm":
                AddMusic(value, FullVolume, 1, goesOn: true);
                break;
            case "registbgm":
                RegisterBgm(value);
                break;
            case "playse":
                AddSound(value, 1, loop: false);
                break;
            case "stopse":
                StopSound(value, 0.5f);
                break;
            case "fstyle":
                _status.fontStyle = value switch
                {
                    "normal" => eFontStyle.Normal,
                    "bold" => eFontStyle.Bold,
                    "italic" => eFontStyle.Italic,
                    "boldanditalic" => eFontStyle.Bold | eFontStyle.Italic,
                    _ => _status.fontStyle,
                };
                break;
            case "anim":
                _status.animType = value switch
                {
                    "fade" => AnimType.Fade,
                    "slidefade" => AnimType.SlideFade,
                    "flipfade" => AnimType.FlipFade,
                    "slidedownfade" => AnimType.SlideDownFade,
                    "rotfade" => AnimType.RotFade,
                    "hstrechfade" => AnimType.HStrechFade,
                    "jumpfade" => AnimType.JumpFade,
                    _ => _status.animType,
                };
                break;
            case "fcolor":
                _status.fcolor = ParseColor(value) ?? _status.fcolor;
                break;
            case "scolor":
                _status.scolor = ParseColor(value) ?? _status.scolor;
                break;
            default:
                if (Parameters.Read(value) is { } number)
                {
                    ApplyNumber(name, number);
                }

                break;
        }
    }

    private void ApplyNumber(string name, float number)
    {
        switch (name)
        {
            case "fsize" when number > 0 && float.IsInteger(number):
                _status.fsize = (int)number;
                break;
            case "cspace" when float.IsInteger(number):
                _status.cspace = number;
                break;
            case "lspace" when float.IsInteger(number):
                _status.lspace = number;
                break;
            case "cwait":
                _status.cwait = number;
                break;
            case "lwait":
                _status.lwait = number;
                break;
            case "wait":
                AdvanceTime(number);
                break;
            case "speed" when number > 0:
                _page.Speed = number;
                break;
            case "animduration":
                _status.animDuration = number;
                break;
            case "bgfadeduration":
                _status.bgFadeDuration = number;
                break;
        }
    }

    /// <summary>White if missing or of a wrong length; null for invalid digits.</summary>
    private static Rgba? ParseColor(string? value)
    {
        const int length = 6;
        return value?.Length != length ? Rgba.White
            : Rgba.TryParse(value, out var colour) ? colour
            : null;
    }

    private void Add(Command command) => _page.Commands.Add(command);

    private void AddBGFade(string name)
    {
        Add(new BGFadeCommand(_status.wait, name, _status.bgFadeDuration));
        LastUntil(_status.wait + _status.bgFadeDuration);
        NotePicture(name);
    }

    private void NotePicture(string name)
    {
        if (name.Length > 0)
        {
            _page.BgList.Add(name);
        }
    }

    /// <summary>Shows another picture for a while, and hides the text if asked to.</summary>
    private void InsertImage(Parameters given)
    {
        if (given.Name("id") is not { Length: > 0 } name)
        {
            return;
        }

        var (fadeIn, fadeOut) = (given.Number("fadeintime", 0.1f), given.Number("fadeouttime", 0.1f));
        var end = _status.wait + fadeIn + given.Number("duration", 1);
        Add(new BGFadeCommand(_status.wait, name, fadeIn, execOnSkip: false));
        Add(new BGFadeCommand(end, "", fadeOut));
        NotePicture(name);
        if (given.Name("hidetext") == "true")
        {
            Add(new SetTextAlpha(_status.wait, 0, fadeIn));
            Add(new SetTextAlpha(end, 1, fadeOut));
        }
    }

    /// <summary>Adds a picture as large as a character.</summary>
    private void AddImage(string? name)
    {
        if (!string.IsNullOrEmpty(name))
        {
            AddSlot(default, name, _pen, _status.fsize);
        }
    }

    private void AddRole(Parameters given, bool speaks)
    {
        if (given.Whole("unit", 0) is > 0 and var unit)
        {
            _page.Cast.Add(new StoryRole(unit, given.Name("side") == "back", given.Number("scale", 1), given.Name("name"), speaks));
        }
    }

    private void AddMusic(string? name, int volume, float fadeTime, bool goesOn)
    {
        if (!string.IsNullOrEmpty(name))
        {
            _stage?.LoadSound(name);
            Add(new PlayBGMCommand(_status.wait, name, volume, fadeTime, goesOn));
        }
    }

    private void AddSound(string? name, float volume, bool loop)
    {
        if (!string.IsNullOrEmpty(name))
        {
            _stage?.LoadSound(name);
            Add(new PlaySECommand(_status.wait, name, volume, loop));
        }
    }

    private void StopSound(string? name, float fadeTime)
    {
        if (!string.IsNullOrEmpty(name))
        {
            Add(new StopSECommand(_status.wait, name, fadeTime));
        }
    }

    private void RegisterBgm(string? name)
    {
        if (!string.IsNullOrEmpty(name))
        {
            _stage?.RegistBGMSerial(name);
        }
    }

    /// <param name="blocked">Seconds for which taps are blocked from then on.</param>
    private void AddSkipPoint(float blocked)
    {
        _page.SkipPoints.Add(_status.wait);
        if (blocked > 0)
        {
            Add(new DisableSkip(_status.wait, disable: true));
            Add(new DisableSkip(_status.wait + blocked, disable: false));
            LastUntil(_status.wait + blocked);
        }
    }

    /// <summary>The "name=value" parameters of a command; the last one of each name counts.</summary>
    private sealed class Parameters(string[] words)
    {
        private readonly ILookup<string, string> _values = words.Select(word => word.Split('=')).Where(parts => parts.Length == 2)
            .ToLookup(parts => parts[0].Trim(), parts => parts[1].Trim());

        public static float? Read(string? value) =>
            float.TryParse(value, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)
            && float.IsFinite(number)
                ? number
                : null;

        public string? Name(string name) => _values[name].LastOrDefault();

        public float Number(string name, float unset) => Read(Name(name)) ?? unset;

        public int Whole(string name, int unset) => Read(Name(name)) is { } number && float.IsInteger(number) ? (int)number : unset;
    }
}
