using System.Globalization;
using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Reads the text of an animator.</summary>
internal sealed class AnimatorReader(AnimatorFile file)
{
    private readonly List<ContentError> _errors = [];

    public IReadOnlyList<ContentError> Read(string text)
    {
        var lines = Outline.Parse(file.Name, text, _errors);
        foreach (var line in lines)
        {
            if (Enum.TryParse<AnimatorParameterKind>(line.Words[0].Name, true, out var kind) && char.IsAsciiLetterLower(line.Text[0]))
            {
                ReadParameters(line, kind);
            }
        }

        var first = new LayerPlan("");
        foreach (var line in lines)
        {
            switch (line.Words[0].Name)
            {
                case "state" or "any":
                    ReadState(first, line);
                    break;
                case "layer":
                    var layer = new LayerPlan(line.Words.Count > 1 ? line.Words[1].Name : "");
                    line.Below.ForEach(below => ReadState(layer, below));
                    file.Layers.Add(layer);
                    break;
                case "float" or "int" or "bool" or "trigger":
                    break;
                default:
                    Error(line, $"A line begins with float, int, bool, trigger, state, any or layer, not with {line.Words[0].Name}.");
                    break;
            }
        }

        if (first.States.Count > 0 || file.Layers.Count == 0)
        {
            file.Layers.Insert(0, first);
        }

        file.Layers.ForEach(Connect);
        return _errors;
    }

    private void ReadParameters(OutlineLine line, AnimatorParameterKind kind)
    {
        foreach (var word in line.Words.Skip(1))
        {
            var start = word.Value is null ? 0 : Number(line, word.Value);
            if (!file.Add(new AnimatorParameter(word.Name, kind, file.Parameters.Count, start)))
            {
                Error(line, $"There are two parameters named {word.Name}.");
            }
        }
    }

    private void ReadState(LayerPlan layer, OutlineLine line)
    {
        if (line.Words[0].Name == "any")
        {
            foreach (var below in line.Below)
            {
                if (ReadTransition(below) is { } transition)
                {
                    layer.FromAny.Add(transition);
                }
            }

            return;
        }

        if (line.Words[0].Name != "state" || line.Words.Count < 2)
        {
            Error(line, "Write: state NAME …");
            return;
        }

        var state = new StatePlan(line.Words[1].Name, line.Number);
        if (layer.States.Exists(s => s.Name == state.Name))
        {
            Error(line, $"There are two states named {state.Name}.");
        }

        layer.States.Add(state);
        float? length = null;
        foreach (var word in line.Words.Skip(2))
        {
            switch (word)
            {
                case { Name: "loop" }:
                    state.Loops = true;
                    break;
                case { Name: "rest" }:
                    state.Rests = true;
                    break;
                case { Name: "speed", Value: { } speed }:
                    state.SpeedBy = file.Has(speed) ? file.Find(speed) : null;
                    state.Speed = state.SpeedBy is null ? (float)Number(line, speed) : 1;
                    break;
                case { Name: "time", Value: { } time }:
                    state.TimeBy = Parameter(line, time);
                    break;
                default:
                    length = (float)Number(line, word.Name);
                    break;
            }
        }

        // "at end" needs the length, so those lines come last.
        var atEnd = line.Below.Where(b => b.Text.StartsWith("at end:", StringComparison.Ordinal)).ToArray();
        foreach (var below in line.Below.Except(atEnd))
        {
            ReadStateLine(state, below);
        }

        state.Length = length ?? state.Tracks.Select(t => t.End).Concat(state.Timed.Select(t => t.Time)).DefaultIfEmpty().Max();
        foreach (var below in atEnd)
        {
            state.Timed.AddRange(ReadActions(below, below.Text["at end:".Length..]).Select(a => (state.Length, a)));
        }

        state.Timed.Sort((a, b) => a.Time.CompareTo(b.Time));
        if (state is { Loops: true, Length: 0 })
        {
            Error(line, "A loop needs a length.");
            state.Loops = false;
        }
    }

    private void ReadStateLine(StatePlan state, OutlineLine line)
    {
        if (line.Text.StartsWith("->", StringComparison.Ordinal))
        {
            if (ReadTransition(line) is { } transition)
            {
                state.Transitions.Add(transition);
            }

            return;
        }

        var colon = Outline.Split(line.Text, ':')[0].Length;
        if (colon == line.Text.Length)
        {
            Error(line, "Write: PATH PROPERTY: TIME VALUE | TIME VALUE …, or enter:, leave:, at TIME:, -> STATE");
            return;
        }

        var (head, body) = (line.Text[..colon].Trim(), line.Text[(colon + 1)..].Trim());
        if (head == "enter")
        {
            state.OnEnter.AddRange(ReadActions(line, body));
        }
        else if (head == "leave")
        {
            state.OnLeave.AddRange(ReadActions(line, body));
        }
        else if (head.StartsWith("at ", StringComparison.Ordinal) && Arithmetic.TryEvaluate(head[3..], out var time))
        {
            state.Timed.AddRange(ReadActions(line, body).Select(a => ((float)time, a)));
        }
        else
        {
            ReadTrack(state, line, head, body);
        }
    }

    /// <summary>"end=true, count=other, tap, Method(text)": writes of parameters and calls.</summary>
    private IEnumerable<ActionPlan> ReadActions(OutlineLine line, string text)
    {
        foreach (var part in Outline.Split(text, ','))
        {
            if (part.EndsWith(')') && part.IndexOf('(') is > 0 and var open)
            {
                var argument = Outline.Plain(part[(open + 1)..^1].Trim());
                yield return new ActionPlan(line.Number, null, 0, null, part[..open], argument);
                continue;
            }

            var sides = part.Split('=', 2, StringSplitOptions.TrimEntries);
            if (Parameter(line, sides[0]) is not { } parameter)
            {
                continue;
            }

            var from = sides.Length > 1 && file.Has(sides[1]) ? file.Find(sides[1]) : null;
            if (from is not null || sides.Length == 1)
            {
                yield return new ActionPlan(line.Number, parameter, 1, from);
            }
            else if (TryNumber(line, sides[1], out var value))
            {
                yield return new ActionPlan(line.Number, parameter, value, null);
            }
        }
    }

    /// <summary>"-> STATE when a, b>=2 after end fade 0.2", the last three in any order or left out.</summary>
    private TransitionPlan? ReadTransition(OutlineLine line)
    {
        var words = line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words[0] != "->" || words.Length < 2)
        {
            Error(line, "Write: -> STATE when CONDITIONS after TIME fade SECONDS");
            return null;
        }

        var transition = new TransitionPlan(words[1], line.Number);
        for (var i = 2; i < words.Length;)
        {
            var keyword = words[i++];
            var start = i;
            while (i < words.Length && words[i] is not ("when" or "after" or "fade"))
            {
                i++;
            }

            var rest = string.Concat(words[start..i]);
            switch (keyword)
            {
                case "when":
                    transition.Conditions.AddRange(rest.Split(',').Select(c => ReadCondition(line, c)).OfType<ConditionPlan>());
                    break;
                case "after":
                    transition.After = rest == "end" ? float.PositiveInfinity : (float)Number(line, rest);
                    break;
                case "fade":
                    transition.Fade = (float)Number(line, rest);
                    break;
                default:
                    Error(line, $"Behind the state come when, after and fade, not {keyword}.");
                    break;
            }
        }

        if (transition is { Conditions.Count: 0, After: null })
        {
            transition.After = float.PositiveInfinity;
        }

        return transition;
    }

    private ConditionPlan? ReadCondition(OutlineLine line, string text)
    {
        var (sign, comparison) = text switch
        {
            _ when text.Contains("==") => ("==", Comparison.Equal),
            _ when text.Contains("!=") => ("!=", Comparison.NotEqual),
            _ when text.Contains("<=") => ("<=", Comparison.LessOrEqual),
            _ when text.Contains(">=") => (">=", Comparison.GreaterOrEqual),
            _ when text.Contains('<') => ("<", Comparison.Less),
            _ when text.Contains('>') => (">", Comparison.Greater),
            _ => ("", text.StartsWith('!') ? Comparison.Equal : Comparison.NotEqual),
        };
        var sides = sign.Length > 0 ? text.Split(sign, 2) : [text.TrimStart('!'), "0"];
        return Parameter(line, sides[0]) is { } parameter ? new ConditionPlan(parameter, comparison, Number(line, sides[1])) : null;
    }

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
                Error(line, $"Not a key, or not behind the last one: {keys[i]}");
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

    /// <summary>"0.1 walk_{0..7}": one sprite after another. The last is held as long as the others.</summary>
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

    private void Connect(LayerPlan layer)
    {
        foreach (var transition in layer.States.SelectMany(s => s.Transitions).Concat(layer.FromAny))
        {
            if (layer.States.Find(s => s.Name == transition.To) is { } target)
            {
                transition.Target = target;
            }
            else
            {
                _errors.Add(new ContentError(file.FileName, transition.Line, $"There is no state {transition.To}."));
            }
        }

        foreach (var state in layer.States)
        {
            var own = state.Tracks.Select(t => t.Target);
            state.OthersMoved = [.. layer.States.SelectMany(s => s.Tracks).Select(t => t.Target).Except(own)];
        }

        layer.States.ForEach(s => s.Transitions.RemoveAll(t => t.Target is null));
        layer.FromAny.RemoveAll(t => t.Target is null);
    }

    private AnimatorParameter? Parameter(OutlineLine line, string name)
    {
        if (file.Has(name))
        {
            return file.Find(name);
        }

        Error(line, $"There is no parameter {name}.");
        return null;
    }

    private double Number(OutlineLine line, string text) => TryNumber(line, text, out var value) ? value : 0;

    private bool TryNumber(OutlineLine line, string text, out double value)
    {
        if (text is "true" or "false")
        {
            value = text == "true" ? 1 : 0;
            return true;
        }

        var isNumber = Arithmetic.TryEvaluate(text, out value);
        if (!isNumber)
        {
            Error(line, $"{text} is no number.");
        }

        return isNumber;
    }

    private void Error(OutlineLine line, string text) => _errors.Add(new ContentError(file.FileName, line.Number, text));
}
