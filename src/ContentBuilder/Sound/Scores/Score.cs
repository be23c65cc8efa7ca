namespace Quillmoor.ContentBuilder;

/// <summary>The contents of a score file. Times are in quarter notes from the start of the section.</summary>
public sealed class Score
{
    public double Tempo { get; set; } = 100;

    /// <summary>Quarter notes in a bar.</summary>
    public double Bar { get; set; } = 4;

    /// <summary>How much a phrase of four bars speeds up and slows down, as a fraction of the tempo.</summary>
    public double Rubato { get; set; }

    /// <summary>How loosely the players keep time together; 1 is normal.</summary>
    public double Loose { get; set; } = 1;

    public double Loudness { get; set; } = -18;

    /// <summary>Seconds for the last notes to ring.</summary>
    public double Tail { get; set; } = 3;

    /// <summary>Decibels by which the music is lowered at the frequencies that distinguish the sounds of attacks and spells.</summary>
    public double MakeWay { get; set; }

    public bool Loops { get; set; }

    /// <summary>The folder of the finished piece in the built content.</summary>
    public string Folder { get; set; } = "sound";

    /// <summary>The seven tones of the key, 0 for C.</summary>
    public int[] Scale { get; set; } = [];

    public Dictionary<string, ScoreTrack> Tracks { get; } = [];

    /// <summary>The steps of each bar in turn, by the figure's name.</summary>
    public Dictionary<string, string[][]> Figures { get; } = [];

    public Dictionary<string, List<DrumLine>> Beats { get; } = [];

    public Dictionary<string, ScoreSection> Sections { get; } = [];

    /// <summary>The order of the sections, and who plays what in each.</summary>
    public List<ScorePassage> Form { get; } = [];

    public int Bars => Form.Sum(p => Sections[p.Section].Bars);
}

/// <param name="Level">Loudness relative to the tune in LU.</param>
/// <param name="Low">Lowest note that figures and chords may use.</param>
public sealed record ScoreTrack(string Name, string Instrument, double Level, int Low, double Pan);

public sealed record ScoreSection(int Bars, List<Chord> Chords, Dictionary<string, List<WrittenNote>> Voices);

public sealed record ScorePassage(string Section, List<ScorePart> Parts);

/// <param name="Voice">A voice of the section, a figure, a beat, or "pad" for led chords.</param>
/// <param name="From">Force at the start of the section.</param>
public sealed record ScorePart(string Track, string Voice, int Octave, double From, double To);

public sealed record WrittenNote(double At, double Length, double Pitch, bool Short, bool Accent, bool Grace);

/// <param name="Tones">0 for C, the root first.</param>
public sealed record Chord(double At, double Length, int Root, int Bass, int[] Tones);

/// <param name="Bars">One digit of force for each step, for each bar in turn.</param>
public sealed record DrumLine(string Stroke, string[] Bars);
