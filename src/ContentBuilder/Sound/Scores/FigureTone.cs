using System.Globalization;

namespace Quillmoor.ContentBuilder;

/// <summary>Finds the pitch of one step of a figure within the current chord.</summary>
public static class FigureTone
{
    /// <param name="step">
    /// b: the bass note; o: an octave above it; f: the fifth above it; n: a step that leads into the next chord's bass;
    /// a number: that chord tone, counted upwards from the track's lowest note.
    /// </param>
    public static int Find(string step, int low, Chord chord, Chord next, int[] scale)
    {
        var bass = AtOrAbove(low, chord.Bass);
        var fifth = AtOrAbove(bass, (chord.Root + 7) % 12);
        return step switch
        {
            "b" => bass,
            "o" => bass + 12,
            "f" when fifth == bass => bass + 12,
            "f" => chord.Tones.Contains(fifth % 12) ? fifth : bass,
            "n" => LeadingTo(AtOrAbove(low, next.Bass), bass, fifth, chord, scale),
            _ => Counted(int.Parse(step, CultureInfo.InvariantCulture), low, chord),
        };
    }

    private static int AtOrAbove(int low, int tone) => low + ((tone - low) % 12 + 12) % 12;

    private static int Counted(int count, int low, Chord chord)
    {
        var pitch = low - 1;
        while (count > 0)
        {
            if (chord.Tones.Contains(++pitch % 12))
            {
                count--;
            }
        }

        return pitch;
    }

    /// <summary>A chord tone next to the goal leads best, otherwise a step of the scale that isn't dissonant.</summary>
    private static int LeadingTo(int goal, int bass, int fifth, Chord chord, int[] scale)
    {
        if (goal == bass)
        {
            return fifth;
        }

        // A near goal is approached from its far side, so that the line still moves.
        var side = Math.Abs(goal - bass) <= 2 ? Math.Sign(goal - bass) : Math.Sign(bass - goal);
        return new[] { goal + side, goal + 2 * side }.MinBy(Cost);

        int Cost(int pitch)
        {
            var tone = pitch % 12;
            if (chord.Tones.Contains(tone))
            {
                return 0;
            }

            var grinds = chord.Tones.Any(t => (t - tone + 12) % 12 is 1 or 11);
            return (scale.Contains(tone) ? 1 : 2) + (grinds ? 2 : 0);
        }
    }
}
