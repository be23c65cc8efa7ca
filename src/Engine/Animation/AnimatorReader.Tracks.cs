using System.Globalization;
using System.Numerics;

namespace Quillmoor.Engine;

/// <content>Reads the tracks of a state.</content>
internal sealed partial class AnimatorReader
{
    private void ReadTrack(StatePlan state, OutlineLine line, string head, string body)
    {
        var space = head.LastIndexOf(' ');
        var target = new TargetPlan(space < 0 ? "." : Outline.Plain(head[..space].Trim()), head[(space + 1)..]);
        if (!AnimatedValue.Knows(target.Property))
        {
            Error(line, $"A track moves {AnimatedValue.Names} or Class.Field, not {target.Property}.");
            return;
        }

        var keys = target.Property == "sprite" && body.StartsWith("every ", StringComparison.Ordinal)
            ? FramesToKeys(line, body["every ".Length..])
            : Outline.Split(body, '|');
        var (times, values, eases) = (new float[keys.Count], new Vector4[keys.Count], new Ease[keys.Count]);
        for (var i = 0; i < keys.Count; i++)
        {
            var words = keys[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length is < 2 or > 3 || !Arithmetic.TryEvaluate(words[0], out var time)
                || ReadValue(target.Property, words[1]) is not { } value || (i > 0 && time <= times[i - 1]))
            {
                Error(line, $"Not a key, or earlier than the last one: {keys[i]}");
                return;
            }

            (times[i], values[i]) = ((float)time, value);
            if (words.Length == 3 && !Enum.TryParse(words[2], true, out eases[i]))
            {
                Error(line, $"There is no easing {words[2]}.");
            }

            eases[i] = target.Switches || words[1] is "true" or "false" ? Ease.Hold : eases[i];
        }

        state.Tracks.Add(new TrackPlan(file.AddTarget(target), times, values, eases));
    }

    /// <summary>"0.1 walk_{0..7}": a sequence of sprites. The last is held as long as the others.</summary>
    private List<string> FramesToKeys(OutlineLine line, string text)
    {
        var space = text.IndexOf(' ');
        if (space < 0)
        {
            Error(line, "Write: sprite: every SECONDS NAME, NAME …");
            return [];
        }

        var step = Number(line, text[..space]);
        var names = FieldCompiler.SplitItems(text[space..]).ToList();
        names.Add(names[^1]);
        return names.Select((name, i) => string.Create(CultureInfo.InvariantCulture, $"{i * step:R} {name}")).ToList();
    }

    private Vector4? ReadValue(string property, string text)
    {
        switch (property)
        {
            case "sprite":
                return new Vector4(file.AddSprite(text));
            case "tint":
                return PlainValue.TryRead(typeof(Rgba), text, out var read) && read is Rgba c ? new Vector4(c.R, c.G, c.B, c.A) : null;
            case "at" when text.Count(c => c == ',') == 1:
                // Keeps the node's depth.
                return PlainValue.ReadVector(text) is { } place ? place with { Z = float.NaN } : null;
            case "scale" or "grow":
                return PlainValue.ReadScale(text) is { } scale ? new Vector4(scale, 0) : null;
            default:
                return text is "true" ? Vector4.One : text is "false" ? Vector4.Zero : PlainValue.ReadVector(text);
        }
    }
}
