using System.Globalization;
using System.Text.RegularExpressions;

namespace Quillmoor.ContentBuilder;

/// <summary>Reads the score format described in content/music/README.md.</summary>
public sealed partial class ScoreReader
{
    private static readonly Dictionary<string, double> Dynamics = new()
    {
        ["pp"] = 0.34, ["p"] = 0.43, ["mp"] = 0.52, ["mf"] = 0.62, ["f"] = 0.75, ["ff"] = 0.88,
    };

    private static readonly Dictionary<string, int[]> ChordKinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9], ["sus4"] = [0, 5, 7], ["sus2"] = [0, 2, 7], ["7sus4"] = [0, 5, 7, 10], ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7], ["dim"] = [0, 3, 6], ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["9"] = [0, 2, 4, 10],
        ["7b9"] = [1, 4, 7, 10],
    };

    private readonly Score _score = new();
    private readonly Func<string, string> _textOf;

    /// <summary>How far each voice of each section has been written, in quarter notes.</summary>
    private readonly Dictionary<(string Section, string Voice), double> _written = [];

    private string _section = "";

    private ScoreReader(Func<string, string> textOf) => _textOf = textOf;

    private ScoreSection Section => _score.Sections[_section];

    /// <param name="textOf">Returns the text of a score by its name; also called for the scores it includes.</param>
    public static Score Read(string name, Func<string, string> textOf)
    {
        var reader = new ScoreReader(textOf);
        reader.Load(name);
        reader.Check(name);
        return reader._score;
    }

    private void Load(string name)
    {
        var number = 0;
        foreach (var raw in _textOf(name).Split('\n'))
        {
            number++;
            var line = raw.Split("//")[0].Trim();
            if (line == "")
            {
                continue;
            }

            try
            {
                ReadLine(line);
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or IndexOutOfRangeException or ArgumentException)
            {
                throw new FormatException($"{name}, line {number}: {e.Message}", e);
            }
        }
    }

    private void ReadLine(string line)
    {
        var words = Words(line);
        var rest = line[words[0].Length..].Trim();
        switch (words[0])
        {
            case "include":
                Load(words[1]);
                _score.Form.Clear();
                break;
            case "tempo": _score.Tempo = Number(words[1]); break;
            case "bar": _score.Bar = Number(words[1]); break;
            case "rubato": _score.Rubato = Number(words[1]); break;
            case "loose": _score.Loose = Number(words[1]); break;
            case "loudness": _score.Loudness = Number(words[1]); break;
            case "make-way": _score.MakeWay = Number(words[1]); break;
            case "tail": _score.Tail = Number(words[1]); break;
            case "loop": _score.Loops = words[1] == "yes"; break;
            case "folder": _score.Folder = words[1]; break;
            case "key":
                var home = Tone(words[1].TrimEnd('m')) + (words[1].EndsWith('m') ? 3 : 0);
                _score.Scale = new[] { 0, 2, 4, 5, 7, 9, 11 }.Select(s => (home + s) % 12).ToArray();
                break;
            case "track": _score.Tracks[words[1]] = ReadTrack(words); break;
            case "figure": _score.Figures[words[1]] = Bars(rest[words[1].Length..]).Select(Words).ToArray(); break;
            case "beat": ReadBeat(words); break;
            case "section":
                _section = words[1];
                _score.Sections[_section] = new ScoreSection((int)Number(words[2]), [], []);
                break;
            case "chords": ReadChords(rest); break;
            case "play": _score.Form.Add(new ScorePassage(words[1], words[2..].Select(ReadPart).ToList())); break;
            case "with": _score.Form[^1].Parts.AddRange(words[1..].Select(ReadPart)); break;
            default: ReadVoice(words[0], rest); break;
        }
    }

    private void Check(string name)
    {
        foreach (var ((section, voice), end) in _written)
        {
            if (Math.Abs(end - _score.Sections[section].Bars * _score.Bar) > 0.01)
            {
                throw new FormatException(
                    $"{name}: {voice} fills {end / _score.Bar:0.##} of {_score.Sections[section].Bars} bars in section {section}");
            }
        }

        foreach (var track in _score.Tracks.Values.Where(t => !Orchestra.Chairs.ContainsKey(t.Instrument)))
        {
            throw new FormatException($"{name}: there is no instrument '{track.Instrument}'");
        }
    }

    /// <param name="pitch">Such as "f#5"; the octave begins at C.</param>
    public static int Semitone(string pitch) => Tone(pitch[..^1]) + 12 * (pitch[^1] - '0' + 1);

    private static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static string[] Bars(string text) => text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>0 for C, 11 for B.</summary>
    private static int Tone(string name)
    {
        var natural = "c d ef g a b".IndexOf(char.ToLowerInvariant(name[0]));
        if (natural < 0)
        {
            throw new FormatException($"there is no tone '{name}'");
        }

        return (natural + (name[1..] switch { "#" => 1, "b" => -1, _ => 0 }) + 12) % 12;
    }

    private static ScoreTrack ReadTrack(string[] words)
    {
        return new ScoreTrack(words[1], words[2], Number(words[3]), (int)Option("low", 50), Option("pan", 0));

        double Option(string name, double otherwise)
        {
            var word = words.FirstOrDefault(w => w.StartsWith(name + "=", StringComparison.Ordinal));
            return word == null ? otherwise : Number(word[(name.Length + 1)..]);
        }
    }

    private void ReadBeat(string[] words)
    {
        if (!Percussion.Strokes.Contains(words[2]))
        {
            throw new FormatException($"there is no drum stroke '{words[2]}'");
        }

        if (!_score.Beats.TryGetValue(words[1], out var lines))
        {
            _score.Beats[words[1]] = lines = [];
        }

        lines.Add(new DrumLine(words[2], Bars(string.Concat(words[3..]))));
    }

    /// <summary>track=voice^octave/dynamic, or /soft&lt;loud for a change across the section.</summary>
    private static ScorePart ReadPart(string word)
    {
        var match = PartPattern().Match(word);
        if (!match.Success)
        {
            throw new FormatException($"can't read part '{word}'");
        }

        string from = match.Groups["from"].Value, to = match.Groups["to"].Success ? match.Groups["to"].Value : from;
        var octave = match.Groups["octave"].Success ? int.Parse(match.Groups["octave"].Value, CultureInfo.InvariantCulture) : 0;
        return new ScorePart(match.Groups["track"].Value, match.Groups["voice"].Value, octave, Dynamics[from], Dynamics[to]);
    }

    private void ReadChords(string text)
    {
        var chords = Section.Chords;
        var at = chords.Count == 0 ? 0 : chords[^1].At + chords[^1].Length;
        foreach (var bar in Bars(text))
        {
            var names = Words(bar);
            var each = _score.Bar / names.Length;
            foreach (var name in names)
            {
                if (name == ".")
                {
                    chords[^1] = chords[^1] with { Length = chords[^1].Length + each };
                }
                else
                {
                    chords.Add(ReadChord(name, at, each));
                }

                at += each;
            }
        }
    }

    private static Chord ReadChord(string name, double at, double length)
    {
        var match = ChordPattern().Match(name);
        if (!match.Success || !ChordKinds.TryGetValue(match.Groups["kind"].Value, out var steps))
        {
            throw new FormatException($"can't read chord '{name}'");
        }

        var root = Tone(match.Groups["root"].Value);
        var bass = match.Groups["bass"].Success ? Tone(match.Groups["bass"].Value) : root;
        return new Chord(at, length, root, bass, steps.Select(s => (root + s) % 12).ToArray());
    }

    private void ReadVoice(string voice, string text)
    {
        if (!Section.Voices.TryGetValue(voice, out var notes))
        {
            Section.Voices[voice] = notes = [];
        }

        var at = _written.GetValueOrDefault((_section, voice));
        var tied = false;
        foreach (var bar in Bars(text))
        {
            var start = at;
            foreach (var word in Words(bar))
            {
                at += ReadNote(word, at, notes, ref tied);
            }

            if (Math.Abs(at - start - _score.Bar) > 0.01)
            {
                throw new FormatException($"{voice}: bar '{bar}' lasts {at - start:0.##} quarters, not {_score.Bar:0.##}");
            }
        }

        _written[(_section, voice)] = at;
    }

    private static double ReadNote(string word, double at, List<WrittenNote> notes, ref bool tied)
    {
        var match = NotePattern().Match(word);
        if (!match.Success)
        {
            throw new FormatException($"can't read note '{word}'");
        }

        var length = match.Groups["length"].Value switch { "w" => 4, "h" => 2, "q" => 1, "e" => 0.5, "s" => 0.25, "t" => 1 / 3.0, _ => 0 };
        length *= match.Groups["dot"].Success ? 1.5 : 1;
        string marks = match.Groups["marks"].Value, pitches = match.Groups["pitches"].Value;
        foreach (var pitch in pitches == "r" ? [] : pitches.Split('+'))
        {
            var semitone = Semitone(pitch);
            var held = notes.FindLastIndex(n => n.Pitch == semitone && Math.Abs(n.At + n.Length - at) < 1e-6);
            if (tied && held >= 0)
            {
                notes[held] = notes[held] with { Length = notes[held].Length + length };
            }
            else
            {
                notes.Add(new WrittenNote(at, length, semitone, marks.Contains('\''), marks.Contains('!'), word[0] == '{'));
            }
        }

        tied = marks.Contains('~');
        return length;
    }

    [GeneratedRegex(@"^(?<track>\w+)=(?<voice>\w+)(\^(?<octave>[+-]?\d))?/(?<from>pp|p|mp|mf|ff|f)(<(?<to>pp|p|mp|mf|ff|f))?$")]
    private static partial Regex PartPattern();

    [GeneratedRegex(@"^(?<root>[A-G][#b]?)(?<kind>[a-z0-9]*)(/(?<bass>[A-G][#b]?))?$")]
    private static partial Regex ChordPattern();

    [GeneratedRegex(@"^(\{(?<pitches>[a-g][\#b]?\d)\}
        |(?<pitches>r|[a-g][\#b]?\d(\+[a-g][\#b]?\d)*)(?<length>[whqest])(?<dot>\.)?(?<marks>['!~]*))$",
        RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex NotePattern();
}
