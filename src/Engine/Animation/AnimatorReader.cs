namespace Quillmoor.Engine;

internal sealed partial class AnimatorReader(AnimatorFile file)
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
                case "steps" when line.Words.Count == 2:
                    file.StepsASecond = (int)Number(line, line.Words[1].Name);
                    break;
                case "float" or "int" or "bool" or "trigger":
                    break;
                default:
                    Error(line, $"A line begins with float, int, bool, trigger, steps, state, any or layer, not with {line.Words[0].Name}.");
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
        var length = ReadStateOptions(state, line);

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

    /// <summary>Reads the options after the state's name. Returns the length, if given.</summary>
    private float? ReadStateOptions(StatePlan state, OutlineLine line)
    {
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

        return length;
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

    /// <summary>"end=true, count=other, tap, Method(text)": parameter writes and calls.</summary>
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
            Error(line, $"{text} isn't a number.");
        }

        return isNumber;
    }

    private void Error(OutlineLine line, string text) => _errors.Add(new ContentError(file.FileName, line.Number, text));
}
