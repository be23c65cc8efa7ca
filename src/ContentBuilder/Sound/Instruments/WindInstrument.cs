/*
 * Plays a line of notes as one continuous wind voice and mixes it equally into both channels. Blow
 * first translates the notes into pitch, force and puff values, one of each per Step samples, in a
 * BreathCurve. Sound then runs a single oscillator and two noise filters along that curve,
 * carrying phase, pitch and level from note to note so that slurs don't restart the tone. Blow
 * must finish first, as Sound takes its starting pitch from the completed curve. There is only one
 * voice, so a note that overlaps the next is cut off where that one starts.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>One breath per phrase: slurred notes don't restart the tone, vibrato sets in late, tongued notes start breathy.</summary>
/// <param name="Partials">Amplitudes of the partials at medium force.</param>
/// <param name="Breath">Constant air noise.</param>
/// <param name="Chiff">Air noise at the start of tongued notes.</param>
/// <param name="Vibrato">Depth in cents.</param>
/// <param name="Bright">How much faster each higher partial grows with force.</param>
/// <param name="Scoop">Cents by which a tongued note starts flat.</param>
public sealed record WindInstrument(
    double[] Partials, double Breath, double Chiff, double Vibrato, double Attack = 0.045, double Bright = 0.35, double Scoop = 30)
    : IInstrument
{
    /// <summary>Samples for which the player's lips and breath are treated as constant.</summary>
    private const int Step = 32;

    private const double StepSeconds = Step / (double)Acoustics.SampleRate;
    /// <summary>
    /// Level below which a step may be skipped; it also keeps the level away from zero where it is
    /// a divisor or a base.
    /// </summary>
    private const double Silent = 1e-4;

    public void Play(IReadOnlyList<Note> notes, StereoSound into, Dice dice)
    {
        if (notes.Count > 0)
        {
            // One extra entry covers the last, incomplete step and one is spare, since Sound stops
            // before the final entry. 100 samples give 3 + 2 = 5 entries, of which 4 are played.
            var breath = new BreathCurve(into.Length / Step + 2);
            // Blow compares each note with its neighbours, so they must be in order of time.
            // Sorting into a new array leaves the caller's list alone.
            Blow(notes.OrderBy(n => n.Start).ToArray(), breath, dice);
            Sound(breath, into, dice);
        }
    }

    private void Blow(Note[] notes, BreathCurve breath, Dice dice)
    {
        for (var n = 0; n < notes.Length; n++)
        {
            var note = notes[n];
            var next = n + 1 < notes.Length ? notes[n + 1] : null;
            var joined = n > 0 && !note.Short && !notes[n - 1].Short && note.Start - notes[n - 1].End < 0.03;
            var slurred = joined && dice.Next() < 0.72;
            var goesOn = next != null && next.Start - note.End < 0.03;
            // Short notes sound for half their length. Before a rest the breath stops 0.03 s
            // early, but it runs right up to a note that follows closely.
            var end = note.Short ? note.Start + note.Length * 0.5 : note.End - (goesOn ? 0 : 0.03);
            double rate = dice.Range(4.7, 5.5), start = dice.Next(), depth = Vibrato * dice.Range(0.8, 1.2), swell = dice.Range(0.06, 0.14);
            var from = (int)(note.Start / StepSeconds);
            // The pitch is written up to the next note's start, or to the end of the curve after
            // the last note, so that a fading tone keeps its pitch.
            var to = next == null ? breath.Length : Math.Min((int)(next.Start / StepSeconds), breath.Length);
            for (var i = from; i < to; i++)
            {
                var t = (i - from) * StepSeconds;
                var vibrato = Math.Sin(2 * Math.PI * (start + rate * t)) * Math.Clamp((t - 0.28) / 0.5, 0, 1);
                var scoop = slurred ? 0 : -Scoop * Math.Exp(-t / 0.03);
                // Pitch is in semitones and the offsets are in cents, hence the division: a Scoop
                // of 30 starts a tongued note 0.3 semitones flat.
                breath.Pitch[i] = (float)(note.Pitch + (scoop + vibrato * depth) / 100);
                if (note.Start + t > end)
                {
                    // Only pitch is still needed after the end. Force and Puff stay 0, which tells
                    // Sound to let the tone die away.
                    continue;
                }

                // A slur only dips the force by 25% about 12 ms in. A tongued note rises from zero
                // and reaches about 89% after Attack seconds.
                var attack = slurred ? 1 - 0.25 * Math.Exp(-Math.Pow((t - 0.012) / 0.014, 2)) : 1 - Math.Exp(-t / Attack * 2.2);
                var arch = 1 + swell * Math.Sin(Math.PI * Math.Min(1, t / Math.Max(0.3, note.Length)));
                breath.Force[i] = (float)(note.Force * attack * arch * (1 + 0.07 * vibrato));
                breath.Puff[i] = (float)(slurred ? 0.15 * Math.Exp(-t / 0.02) : Math.Exp(-t / 0.035));
            }
        }

        breath.HoldPitchBetweenNotes();
    }

    private void Sound(BreathCurve breath, StereoSound into, Dice dice)
    {
        var pipe = Biquad.BandPass(600, 4);
        var lips = Biquad.BandPass(4200, 0.5);
        double phase = 0, pitch = breath.Pitch[0], level = 0, drift = 0, driftGoal = 0;
        double follow = 1 - Math.Exp(-StepSeconds / 0.006);
        double swellUp = 1 - Math.Exp(-StepSeconds / 0.008), letGo = 1 - Math.Exp(-StepSeconds / 0.028);
        double[] size = new double[Partials.Length], wander = new double[Partials.Length], wanderGoal = new double[Partials.Length];
        for (var i = 0; i < breath.Length - 1; i++)
        {
            // Scaling the chance by StepSeconds gives about three new goals per second, whatever
            // the Step.
            if (dice.Next() < StepSeconds * 3)
            {
                driftGoal = dice.Bell() * 0.03;
            }

            drift += (driftGoal - drift) * StepSeconds * 4;
            pitch += (breath.Pitch[i] + drift - pitch) * follow;
            var before = level;
            // The level follows the breath with a time constant of 8 ms upwards and 28 ms
            // downwards, so notes start quicker than they fade.
            level += (breath.Force[i] - level) * (breath.Force[i] > 0 ? swellUp : letGo);
            // Checking the previous level too lets the step that fades into silence still be
            // played.
            if (level < Silent && before < Silent && breath.Force[i] == 0)
            {
                continue;
            }

            double hertz = Acoustics.Hertz(pitch), turn = hertz / Acoustics.SampleRate;
            for (var k = 0; k < size.Length; k++)
            {
                // The balance of a wind instrument's partials varies all the time, and blowing harder raises the upper ones more.
                if (dice.Next() < StepSeconds * 9)
                {
                    wanderGoal[k] = dice.Bell() * (0.05 + 0.05 * Math.Min(k, 4));
                }

                wander[k] += (wanderGoal[k] - wander[k]) * StepSeconds * 14;
                // All partials are at their nominal balance at level 0.6. With Bright at 0.35,
                // level 0.3 leaves 38% of the first partial but only 14% of the fifth.
                var grown = Math.Pow(Math.Max(level, Silent) / 0.6, 1.4 + Bright * k);
                size[k] = hertz * (k + 1) > 15000 ? 0 : Partials[k] * (1 + wander[k]) * grown * 0.5;
            }

            if (i % 8 == 0)
            {
                pipe.Become(Biquad.BandPass(hertz * 1.01, 3.5));
            }

            // At an onset the level still lags behind the force, so taking the larger of the two
            // lets the chiff sound at once.
            var air = Breath * (0.35 + 0.65 * level) * Math.Min(1, level * 3) + Chiff * breath.Puff[i] * Math.Max(breath.Force[i], level);
            for (var s = 0; s < Step && i * Step + s < into.Length; s++)
            {
                phase += turn;
                if (phase >= 1)
                {
                    phase -= 1;
                }

                // The partials are sized for the level at the end of the step, so this ramps them
                // from the previous one. Going from 0.2 to 0.4, it starts at 0.5 and is 0.75
                // halfway.
                var glide = level <= Silent ? 0 : (before + (level - before) * s / Step) / level;
                var noise = dice.Either();
                var x = (float)(Tone(size, phase) * glide + air * (pipe.Step(noise) * 1.3 + lips.Step(noise) * 0.35));
                into.Left[i * Step + s] += x;
                into.Right[i * Step + s] += x;
            }
        }
    }

    /// <summary>Calculates each partial's sine from the two before it.</summary>
    private static double Tone(double[] size, double phase)
    {
        var (sine, cosine) = Math.SinCos(2 * Math.PI * phase);
        // With before at 0, the sine of no turn at all, the recurrence needs one SinCos call per
        // sample. At phase 0.25 it yields 1, 0, -1, 0 for the first four partials.
        double before = 0, sum = 0, twice = 2 * cosine;
        foreach (var partial in size)
        {
            sum += partial * sine;
            (before, sine) = (sine, twice * sine - before);
        }

        return sum;
    }

    private sealed class BreathCurve(int length)
    {
        public int Length => length;

        public float[] Pitch { get; } = new float[length];

        public float[] Force { get; } = new float[length];

        public float[] Puff { get; } = new float[length];

        /// <summary>
        /// A pitch of 0 counts as unwritten. Entries before the first note take that note's pitch,
        /// so Sound doesn't glide up to it from 0.
        /// </summary>
        public void HoldPitchBetweenNotes()
        {
            var first = Array.Find(Pitch, p => p != 0);
            for (var i = 0; i < length; i++)
            {
                if (Pitch[i] == 0)
                {
                    Pitch[i] = i == 0 ? first : Pitch[i - 1];
                }
            }
        }
    }
}
