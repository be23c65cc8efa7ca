/*
 * Loads the finished sound files, measures them and prints each value, with an exclamation mark on
 * those outside their range. Write goes through the music, then the sound effects, then the tuning
 * of the instruments, and every measured value passes through Check, which keeps the shared count
 * that Write returns. The files have to be built beforehand, as this only reads them. Remarks on
 * the score and the balance of tracks are printed without being counted.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>Measures the built music and sounds and reports values that are out of bounds.</summary>
public sealed class SoundReport(ContentFolder content, string output, TextWriter writer)
{
    /// <summary>Instruments without a pitch that is held long enough to be measured.</summary>
    private static readonly string[] Unpitched = ["drums", "marimba", "pizz"];

    /// <summary>
    /// Lasts as long as the object: a second Write goes on counting from the first.
    /// </summary>
    private int _faults;

    /// <param name="names">Parts of the names to measure; empty for everything. Named music is played again to show the balance of its
    /// tracks.</param>
    /// <returns>The number of values out of bounds.</returns>
    public int Write(params string[] names)
    {
        // A name matches when it contains any of the given parts, with case respected.
        bool Wanted(string name) => names.Length == 0 || names.Any(name.Contains);
        foreach (var name in content.Files("music", "*.txt").Select(f => Path.GetFileNameWithoutExtension(f)!).Where(Wanted))
        {
            WriteMusic(name, withBalance: names.Length > 0);
        }

        // Loaded whatever names are given, so this piece must exist even when only one sound is
        // measured.
        var battle = SoundMeasures.Bed(VorbisFile.Load(Path.Combine(output, "sound/BGM_battle.ogg")));
        foreach (var recipe in SoundMaker.Recipes(content).Where(r => Wanted(r.Name)))
        {
            WriteSound(recipe, battle);
        }

        // Tuning belongs to the instruments and not to a named piece or sound, so only a full run
        // checks it.
        if (names.Length == 0)
        {
            WriteTuning();
        }

        writer.WriteLine($"{_faults} out of bounds");
        return _faults;
    }

    private void WriteMusic(string name, bool withBalance)
    {
        var score = MusicMaker.Read(content, name);
        var sound = VorbisFile.Load(Path.Combine(output, score.Folder, name + ".ogg"));
        var octaves = Spectrum.Octaves(sound);
        // The mean drop over the six steps from octave 1 to octave 7: levels of -20 and -50 give
        // 5, which is within range.
        var fall = (octaves[1] - octaves[7]) / 6;
        writer.WriteLine($"{name}: {sound.Seconds:0.0} s, octaves {string.Join(" ", octaves.Select(o => $"{o:0}"))}");
        Check("loudness", Loudness.Whole(sound), score.Loudness - 1, score.Loudness + 1);
        Check("true peak", Loudness.TruePeak(sound), -12, -1);
        Check("fall for each octave", fall, 4.5, 6.5);
        Check("lost in mono", SoundMeasures.MonoLoss(sound), 0, 2);
        // Only a looping piece has its end joined to its start, so only there can the seam click.
        if (score.Loops)
        {
            Check("bend at the seam", SoundMeasures.SeamBend(sound), 0, 1);
        }

        foreach (var remark in ScoreCritic.Read(score))
        {
            writer.WriteLine("    " + remark);
        }

        if (withBalance)
        {
            var balance = new TrackBalance(score);
            foreach (var line in balance.Table().Concat(balance.Drowned()))
            {
                writer.WriteLine("    " + line);
            }
        }
    }

    private void WriteSound(SoundRecipe recipe, double[] battle)
    {
        writer.WriteLine(recipe.Name);
        for (var take = 0; take < recipe.Takes; take++)
        {
            var sound = VorbisFile.Load(Path.Combine(output, recipe.FileOf(take)));
            // More room below than above: a target of -16 accepts -17.5 to -15.
            Check("loudest moment", Loudness.Moment(sound), recipe.Loudness - 1.5, recipe.Loudness + 1);
            Check("true peak", Loudness.TruePeak(sound), -40, -1);
            if (recipe.Loop > 0)
            {
                Check("bend at the seam", SoundMeasures.SeamBend(sound), 0, 1);
            }
            else if (recipe.Place == "field" && recipe.Loudness >= -17)
            {
                // Asked only of field sounds that don't loop and are meant to be loud. They must
                // rise 3 dB over the music's bed in at least one band at some moment; 99 stands
                // for no upper limit.
                Check("above the battle's music", SoundMeasures.Above(sound, battle), 3, 99);
            }
        }
    }

    private void WriteTuning()
    {
        foreach (var (name, chair) in Orchestra.Chairs.Where(c => !Unpitched.Contains(c.Key)))
        {
            writer.WriteLine(name);
            // Chosen by register; an instrument not named here is tested from 57 to 76.
            int[] pitches = name switch
            {
                "celesta" or "glock" => [74, 81, 86],
                "bass" or "bassoon" or "cellos" => [40, 50, 57],
                _ => [57, 62, 69, 76],
            };
            foreach (var pitch in pitches)
            {
                var sound = new StereoSound(Acoustics.Samples(3));
                // Calls the player directly, so the chair's filters, pan and reverb have no part
                // in the result. The fixed dice seed is the same for every note.
                chair.Player.Play([new Note(0.1, 1.5, pitch, 0.6)], sound, new Dice(3));
                // Measuring starts at sample 9000 to skip the attack. The search covers 60 cents
                // either way, so a larger error still shows as at most 60.
                Check($"cents off at {pitch}", SoundMeasures.CentsOff(sound, 9000, Acoustics.Hertz(pitch)), -5, 5);
            }
        }
    }

    private void Check(string what, double value, double low, double high)
    {
        // Both limits are themselves allowed. The test uses the unrounded value, so 2.004 against
        // a limit of 2 prints as 2.00 with a mark.
        var fault = value < low || value > high;
        _faults += fault ? 1 : 0;
        writer.WriteLine($"  {(fault ? "!" : " ")} {what} {value:0.00}");
    }
}
