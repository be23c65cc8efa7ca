/*
 * Synthesizes a group of sustained instruments in unison from sawtooth voices and mixes it into a
 * stereo track. For each note, Play works out the timing, lets PlayOne add every player to one
 * temporary buffer, then has Open filter that sum and add noise before it is mixed in at the
 * note's start. Open has to run after all players, because it replaces the buffer's contents with
 * the filtered signal. Times within that buffer count from the start of the note.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>
/// Several string or wind players on one part: sawtooth voices with different onsets, drift and vibrato, behind a filter that opens with
/// loudness.
/// </summary>
/// <param name="Width">How far apart they sit, 0 to 1.</param>
/// <param name="Detune">Cents by which their tunings vary.</param>
/// <param name="Vibrato">Depth in cents.</param>
/// <param name="DarkHertz">Cutoff frequency of the filter for the softest notes.</param>
/// <param name="BrightHertz">Cutoff frequency for the loudest notes.</param>
/// <param name="ShortFall">Seconds in which short notes decay.</param>
/// <param name="Scoop">Cents by which notes start flat.</param>
/// <param name="Bite">Noise of the bow or the lips.</param>
/// <param name="Tremolo">Depth of the bows' tremolo, 0 to 1.</param>
public sealed record PlayerSection(
    int Players, double Attack, double Release, double Width, double Detune, double Vibrato, double DarkHertz, double BrightHertz,
    double ShortFall = 0.16, double Scoop = 0, double Bite = 0, double Tremolo = 0) : IInstrument
{
    /// <summary>Samples between updates of everything that changes slowly.</summary>
    private const int Step = 32;

    public void Play(IReadOnlyList<Note> notes, StereoSound into, Dice dice)
    {
        foreach (var note in notes)
        {
            // Loud notes speak faster: at force 1 the attack is 0.75 of Attack, at force 0 it is
            // 1.25 of it.
            var attack = note.Short ? Math.Min(Attack, 0.014) : Attack * (1.25 - 0.5 * note.Force);
            attack = Math.Min(attack, note.Length * 0.3);
            var release = note.Short ? ShortFall : Release;
            // A voice starts up to 0.03 s late and takes release * 2 to fall away, so the extra
            // room holds its whole tail.
            var together = new StereoSound(Acoustics.Samples(note.Length + release * 2.2 + 0.05));
            for (var player = 0; player < Players; player++)
            {
                // A lone player sits in the centre, which also avoids a division by zero. Four
                // players with a Width of 0.6 get -0.6, -0.2, 0.2 and 0.6.
                var pan = Players == 1 ? 0 : Width * (2.0 * player / (Players - 1) - 1);
                PlayOne(note, attack, release, pan, together, dice);
            }

            Open(together, note, attack, release, dice);
            // Voices with unrelated phases add up in power, so dividing by the root of their
            // number keeps the loudness similar for small and large sections.
            into.Add(together, Math.Pow(note.Force, 1.35) * 0.5 / Math.Sqrt(Players), Acoustics.Samples(note.Start));
        }
    }

    private void PlayOne(Note note, double attack, double release, double pan, StereoSound into, Dice dice)
    {
        var hertz = Acoustics.Hertz(note.Pitch);
        var wave = SawWave.For(hertz * 1.03);
        var (left, right) = StereoSound.Panned(Math.Sqrt(0.5), pan);
        double tuning = dice.Bell() * Detune, vibratoRate = dice.Range(4.9, 6.2), phase = dice.Next(), vibratoPhase = dice.Next();
        double late = dice.Next() * Math.Min(0.03, Attack * 0.4), tremoloRate = dice.Range(10.5, 13.5);
        double drift = 0, driftGoal = dice.Bell() * 4, size = 1, sizeGoal = 1, envelope = 0, turn = 0, shake = 1;
        // The envelope approaches 1 with a time constant of 0.45 * attack, so it has reached about
        // 89% after attack seconds.
        double up = 1 - Math.Exp(-1 / (attack * 0.45 * Acoustics.SampleRate)), down = Acoustics.FallPerSample(release * 2);
        var begin = Acoustics.Samples(late);
        // A short note is driven for 30 ms at most; what is heard after that is its decay.
        var stop = begin + Acoustics.Samples(note.Short ? Math.Min(note.Length, 0.03) : note.Length);
        for (var i = begin; i < into.Length; i++)
        {
            if ((i - begin) % Step == 0)
            {
                var t = (i - begin) / (double)Acoustics.SampleRate;
                // New goals come rarely and at random. Pitch and size then move only 0.4% of the
                // way per update, so they wander without audible steps.
                if (dice.Next() < 0.003)
                {
                    driftGoal = dice.Bell() * 4;
                    sizeGoal = 1 + dice.Bell() * 0.14;
                }

                drift += (driftGoal - drift) * 0.004;
                size += (sizeGoal - size) * 0.004;
                // Vibrato is absent for the first 0.12 s and reaches full depth at 0.52 s, so
                // quick notes stay plain.
                var vibrato = Vibrato * Math.Clamp((t - 0.12) / 0.4, 0, 1) * Math.Sin(2 * Math.PI * (vibratoPhase + vibratoRate * t));
                turn = hertz * Acoustics.Cents(tuning + drift + vibrato - Scoop * Math.Exp(-t / 0.04)) / Acoustics.SampleRate;
                shake = 1 - Tremolo * (0.5 + 0.5 * Math.Sin(2 * Math.PI * (vibratoPhase + tremoloRate * t)));
            }

            phase += turn;
            if (phase >= 1)
            {
                phase -= 1;
            }

            envelope = i < stop ? envelope + (1 - envelope) * up : envelope * down;
            var x = (float)(wave.At(phase) * envelope * size * shake);
            into.Left[i] += x * left;
            into.Right[i] += x * right;
        }
    }

    private void Open(StereoSound sound, Note note, double attack, double release, Dice dice)
    {
        var hertz = Acoustics.Hertz(note.Pitch);
        // The cutoff is interpolated by ratio, as pitch is heard: between 800 and 3200 Hz, force
        // 0.5 gives 1600 Hz.
        double widest = DarkHertz * Math.Pow(BrightHertz / DarkHertz, note.Force), scratch = Bite * note.Force, end = note.Length + 0.02;
        Biquad left = Biquad.LowPass(widest), right = Biquad.LowPass(widest), hair = Biquad.BandPass(3600, 0.6);
        double noisiness = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % Step == 0)
            {
                var t = i / (double)Acoustics.SampleRate;
                var open = Math.Min(1, 0.35 + 0.65 * t / (attack * 1.6));
                open *= note.Short ? Math.Exp(-t / 0.25) : 1;
                open *= t > end ? Math.Exp(-(t - end) / (release + 0.1)) : 1;
                // The floor of 1.2 times the note's pitch keeps the fundamental audible however
                // far the filter closes.
                var shape = Biquad.LowPass(Math.Max(hertz * 1.2, widest * open), 0.6);
                left.Become(shape);
                right.Become(shape);
                noisiness = scratch * (Math.Exp(-t / 0.03) + (t < note.Length ? 0.25 : 0));
            }

            // The noise joins after the low-pass, so the closing filter doesn't dull it. Without
            // Bite no dice are drawn.
            var noise = scratch > 0 ? hair.Step(dice.Either()) * noisiness : 0;
            sound.Left[i] = (float)(left.Step(sound.Left[i]) + noise);
            sound.Right[i] = (float)(right.Step(sound.Right[i]) + noise);
        }
    }
}
