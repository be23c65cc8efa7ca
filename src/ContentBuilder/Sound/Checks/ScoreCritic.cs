/*
 * Performs a score and yields a line of text for each spot where two pitched tracks clash or move
 * in parallel fifths. Read makes the performance at once and leaves out the drums, but the two
 * checks are lazy and run only as the caller enumerates. Both compare note times in seconds, and
 * share the helpers that turn a note into a section, a bar and a pitch name.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>Finds weaknesses in a score: dissonant voices and voices that move in parallel.</summary>
public static class ScoreCritic
{
    /// <summary>
    /// Indexed by pitch modulo 12, so C has to stay first.
    /// </summary>
    private static readonly string[] Names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "G#", "A", "Bb", "B"];

    public static IEnumerable<string> Read(Score score)
    {
        var performer = new Performer(score, seed: 7);
        var voices = performer.Notes.Where(t => score.Tracks[t.Key].Instrument != "drums").ToArray();
        return Grinding(score, performer, voices).Concat(Parallels(score, performer, voices));
    }

    /// <summary>Two tracks that are a semitone apart, give or take octaves, for most of a beat.</summary>
    private static IEnumerable<string> Grinding(Score score, Performer performer, KeyValuePair<string, List<Note>>[] voices)
    {
        var all = voices.SelectMany(t => t.Value.Where(n => !n.Short && !n.Grace).Select(n => (Track: t.Key, Note: n)))
            .OrderBy(n => n.Note.Start).ToArray();
        // Notes are sorted by start, so the inner loop can stop at the first one that begins after
        // this note has ended, and the overlap always begins at the later note's start.
        for (var i = 0; i < all.Length; i++)
        {
            for (var j = i + 1; j < all.Length && all[j].Note.Start < all[i].Note.End; j++)
            {
                var (one, other) = (all[i], all[j]);
                var apart = (int)Math.Abs(one.Note.Pitch - other.Note.Pitch);
                var together = Math.Min(one.Note.End, other.Note.End) - other.Note.Start;
                // The limit is 0.7 of a beat in seconds: 0.35 s at tempo 120. A semitone counts
                // alone or with one or two octaves added; 11 semitones don't.
                if (one.Track != other.Track && apart is 1 or 13 or 25 && together > 0.7 * 60 / score.Tempo)
                {
                    yield return $"{Place(performer, score, other.Note)}: {one.Track} {Name(one.Note)} grinds against "
                        + $"{other.Track} {Name(other.Note)} for {together:0.0} s";
                }
            }
        }
    }

    private static IEnumerable<string> Parallels(Score score, Performer performer, KeyValuePair<string, List<Note>>[] voices)
    {
        foreach (var (one, first) in voices)
        {
            // The ordinal comparison takes each pair of tracks once and never a track with itself.
            foreach (var (other, second) in voices.Where(v => string.CompareOrdinal(one, v.Key) < 0))
            {
                (Note One, Note Other)? last = null;
                foreach (var note in first)
                {
                    var with = second.Where(n => Together(n, note)).ToArray();
                    // Only a single note against a single note counts. A chord or a note without a
                    // partner breaks the chain, so the next pair has nothing to be compared with.
                    if (with.Length != 1 || first.Count(n => Together(n, note)) != 1)
                    {
                        last = null;
                        continue;
                    }

                    // C4 with G4 followed by D4 with A4 is reported; the same fifth struck again
                    // is not, because the first voice hasn't moved.
                    if (IsFifth(note, with[0]) && last is { } before && IsFifth(before.One, before.Other) && before.One.Pitch != note.Pitch)
                    {
                        yield return $"{Place(performer, score, note)}: parallel fifths, {one} {Name(note)} and {other} {Name(with[0])}";
                    }

                    last = (note, with[0]);
                }
            }
        }

        static bool Together(Note a, Note b) => Math.Abs(a.Start - b.Start) < 0.03;
        static bool IsFifth(Note a, Note b) => (int)Math.Abs(a.Pitch - b.Pitch) % 12 == 7;
    }

    private static string Place(Performer performer, Score score, Note note)
    {
        // The 0.05 s of tolerance puts a note played slightly early into the passage it belongs
        // to.
        var passage = performer.Passages().Last(p => p.From <= note.Start + 0.05);
        // Assumes bars of equal length. In a passage of 8 bars and 16 s, a note 5 s in gives 5.05
        // * 8 / 16 = 2.5, shown as bar 3.5.
        var bar = (note.Start + 0.05 - passage.From) * score.Sections[passage.Section].Bars / (passage.To - passage.From);
        return $"section {passage.Section}, bar {bar + 1:0.0}";
    }

    /// <summary>
    /// Pitch 60 becomes C4: 60 % 12 is 0, and 60 / 12 - 1 is 4.
    /// </summary>
    private static string Name(Note note) => Names[(int)note.Pitch % 12] + ((int)note.Pitch / 12 - 1);
}
