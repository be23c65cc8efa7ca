namespace Quillmoor.ContentBuilder;

/// <summary>
/// Plays a score with human expression: smooth chord changes, phrases that swell, accented beats and slightly uneven timing.
/// </summary>
public sealed class Performer
{
    /// <summary>Seconds before the first beat, for players who start slightly early.</summary>
    public const double Before = 0.25;

    private readonly Score _score;
    private readonly Dice _dice;
    private readonly double[] _barStarts;
    private readonly Dictionary<string, ChordVoicing> _voicings = [];
    private readonly Dictionary<string, List<Note>> _notes = [];

    // State of the part being played.
    private ScorePart _part = null!;
    private ScoreSection _section = null!;
    private int _firstBar;

    public Performer(Score score, ulong seed)
    {
        _score = score;
        _dice = new Dice(seed);
        _barStarts = Clock();
        foreach (var passage in score.Form)
        {
            _section = score.Sections[passage.Section];
            foreach (var part in passage.Parts)
            {
                _part = part;
                Play();
            }

            _firstBar += _section.Bars;
        }

        foreach (var notes in _notes.Values)
        {
            notes.Sort((a, b) => a.Start.CompareTo(b.Start));
        }
    }

    /// <summary>The notes of each track.</summary>
    public IReadOnlyDictionary<string, List<Note>> Notes => _notes;

    /// <summary>Seconds from the first beat to the end of the last bar.</summary>
    public double Length => _barStarts[^1];

    private ScoreTrack Track => _score.Tracks[_part.Track];

    public IEnumerable<(string Section, double From, double To)> Passages()
    {
        var bar = 0;
        foreach (var passage in _score.Form)
        {
            var next = bar + _score.Sections[passage.Section].Bars;
            yield return (passage.Section, Before + _barStarts[bar], Before + _barStarts[next]);
            bar = next;
        }
    }

    /// <summary>The start of each bar in seconds. A phrase of four bars speeds up slightly, then slows down.</summary>
    private double[] Clock()
    {
        double[] lean = [0.35, 0.5, 0.1, -0.95];
        var starts = new List<double> { 0 };
        foreach (var passage in _score.Form)
        {
            for (var bar = 0; bar < _score.Sections[passage.Section].Bars; bar++)
            {
                starts.Add(starts[^1] + _score.Bar * 60 / _score.Tempo * (1 - _score.Rubato * lean[bar % 4]));
            }
        }

        return [.. starts];
    }

    private void Play()
    {
        if (_section.Voices.TryGetValue(_part.Voice, out var voice))
        {
            PlayVoice(voice);
        }
        else if (_part.Voice == "pad")
        {
            PlayPad();
        }
        else if (_score.Figures.TryGetValue(_part.Voice, out var figure))
        {
            PlayFigure(figure);
        }
        else if (_score.Beats.TryGetValue(_part.Voice, out var beat))
        {
            PlayBeat(beat);
        }
        else
        {
            throw new FormatException($"There is no voice, figure or beat '{_part.Voice}' for track {_part.Track}.");
        }
    }

    private void PlayVoice(List<WrittenNote> voice)
    {
        double middle = voice.Average(n => n.Pitch), afterGrace = 0;
        foreach (var note in voice)
        {
            var pitch = note.Pitch + 12 * _part.Octave;
            if (note.Grace)
            {
                Add(new Note(Before + Seconds(note.At) - 0.02, 0.075, pitch, Force(note.At) * 0.8, Grace: true));
                afterGrace = 0.055;
                continue;
            }

            var force = Force(note.At) + Swell(note.At) * 0.05 + (note.Pitch - middle) * 0.005 + Weight(note.At) + (note.Accent ? 0.12 : 0);
            Give(note.At, note.Length, pitch, force, note.Short, afterGrace);
            afterGrace = 0;
        }
    }

    /// <summary>A tone shared by two chords is held, for two bars at most, as a string section would play it.</summary>
    private void PlayPad()
    {
        if (!_voicings.TryGetValue(_part.Track, out var voicing))
        {
            _voicings[_part.Track] = voicing = new ChordVoicing(Track.Low);
        }

        var held = new SortedDictionary<int, (double At, double Length)>();
        foreach (var chord in _section.Chords)
        {
            var tones = voicing.Next(chord);
            foreach (var pitch in held.Keys.Where(p => !tones.Contains(p) || held[p].Length >= 2 * _score.Bar).ToArray())
            {
                Bow(pitch);
            }

            foreach (var pitch in tones)
            {
                held[pitch] = held.TryGetValue(pitch, out var h) ? (h.At, h.Length + chord.Length) : (chord.At, chord.Length);
            }
        }

        foreach (var pitch in held.Keys.ToArray())
        {
            Bow(pitch);
        }

        void Bow(int pitch)
        {
            var (at, length) = held[pitch];
            held.Remove(pitch);
            Give(at, length, pitch + 12 * _part.Octave, Force(at) + Swell(at) * 0.04);
        }
    }

    private void PlayFigure(string[][] figure)
    {
        for (var bar = 0; bar < _section.Bars; bar++)
        {
            var steps = figure[bar % figure.Length];
            var each = _score.Bar / steps.Length;
            for (var i = 0; i < steps.Length; i++)
            {
                if (steps[i] is "." or "_")
                {
                    continue;
                }

                var hold = 1 + steps.Skip(i + 1).TakeWhile(s => s == "_").Count();
                var at = bar * _score.Bar + i * each;
                var chord = _section.Chords.Last(c => c.At <= at + 1e-6);
                var next = _section.Chords.Find(c => c.At > at + 1e-6) ?? _section.Chords[0];
                var force = Force(at) + Weight(at) + (steps[i].Contains('!') ? 0.12 : 0);
                var tones = steps[i].Trim('\'', '!').Split('+');
                for (var t = 0; t < tones.Length; t++)
                {
                    var pitch = FigureTone.Find(tones[t], Track.Low, chord, next, _score.Scale) + 12 * _part.Octave;
                    Give(at, each * hold, pitch, force, steps[i].EndsWith('\''), t * 0.012);
                }
            }
        }
    }

    private void PlayBeat(List<DrumLine> beat)
    {
        foreach (var line in beat)
        {
            var stroke = Array.IndexOf(Percussion.Strokes, line.Stroke);
            for (var bar = 0; bar < _section.Bars; bar++)
            {
                var steps = line.Bars[bar % line.Bars.Length];
                for (var i = 0; i < steps.Length; i++)
                {
                    if (steps[i] is >= '1' and <= '9')
                    {
                        var at = bar * _score.Bar + i * _score.Bar / steps.Length;
                        var force = Force(bar * _score.Bar) * (0.25 + 0.09 * (steps[i] - '0')) * 1.15;
                        Give(at, line.Stroke == "swell" ? _score.Bar : 0.25, stroke, force);
                    }
                }
            }
        }
    }

    private void Give(double at, double length, double pitch, double force, bool shortly = false, double late = 0)
    {
        double start = Seconds(at) + late + _dice.Bell() * 0.0045 * _score.Loose, end = Seconds(at + length);
        Add(new Note(Before + start, Math.Max(0.04, end - start), pitch, Math.Clamp(force + _dice.Bell() * 0.022, 0.08, 1), shortly));
    }

    private void Add(Note note)
    {
        if (!_notes.TryGetValue(_part.Track, out var notes))
        {
            _notes[_part.Track] = notes = [];
        }

        notes.Add(note);
    }

    private double Seconds(double at)
    {
        var bar = _firstBar + at / _score.Bar;
        var whole = Math.Clamp((int)bar, 0, _barStarts.Length - 2);
        return _barStarts[whole] + (bar - whole) * (_barStarts[whole + 1] - _barStarts[whole]);
    }

    private double Force(double at) => _part.From + (_part.To - _part.From) * at / (_section.Bars * _score.Bar);

    /// <summary>Rises and falls with each phrase of four bars.</summary>
    private double Swell(double at) => Math.Sin(Math.PI * (at / (4 * _score.Bar) % 1));

    /// <summary>Downbeats are accented more than beats, and beats more than the notes between them.</summary>
    private double Weight(double at)
    {
        var beat = at % _score.Bar;
        if (beat < 0.01)
        {
            return 0.045;
        }

        if (Math.Abs(beat - _score.Bar / 2) < 0.01)
        {
            return 0.025;
        }

        return Math.Abs(beat - Math.Round(beat)) < 0.01 ? 0 : -0.025;
    }
}
