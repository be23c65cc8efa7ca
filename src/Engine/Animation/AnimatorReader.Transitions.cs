namespace Quillmoor.Engine;

/// <content>Reads transitions.</content>
internal sealed partial class AnimatorReader
{
    /// <summary>"-> STATE when a, b>=2 after end fade 0.2"; the last three are optional and may be in any order.</summary>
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
                    Error(line, $"After the state write when, after or fade, not {keyword}.");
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
}
