namespace Quillmoor.ContentBuilder;

/// <summary>One vibration mode of a struck body: pitch relative to the lowest, amplitude, and seconds to decay by 60 dB.</summary>
public readonly record struct Mode(double Ratio, double Size, double Fall);

/// <summary>Anything that is struck and then rings freely.</summary>
/// <param name="Hard">How much weaker the upper modes are in soft hits.</param>
/// <param name="Knock">Noise of the hit itself.</param>
/// <param name="Shimmer">Cents between the lowest mode and its twin; 0 for none.</param>
/// <param name="Spread">How far low notes are panned to the left and high notes to the right.</param>
public sealed record StruckBody(Mode[] Modes, double Hard = 0.5, double Knock = 0.1, double Shimmer = 0, double Spread = 0.3) : IInstrument
{
    public void Play(IReadOnlyList<Note> notes, StereoSound into, Dice dice)
    {
        foreach (var note in notes)
        {
            var hit = Hit(Acoustics.Hertz(note.Pitch), note.Force, dice);
            into.Add(hit, Acoustics.Samples(note.Start), Math.Pow(note.Force, 1.4), Spread * (note.Pitch - 74) / 18);
        }
    }

    /// <param name="longer">Factor by which it rings longer than usual.</param>
    /// <param name="sharp">Starts sharp by this fraction of its pitch and settles within 30 ms, as a drum skin does.</param>
    public float[] Hit(double hertz, double force, Dice dice, double longer = 1, double sharp = 0)
    {
        var scale = longer * Math.Pow(523 / hertz, 0.5);
        var sound = new float[Acoustics.Samples(Math.Min(Modes.Max(m => m.Fall) * scale, 6)) + 64];
        for (var n = 0; n < Modes.Length; n++)
        {
            var mode = Modes[n];
            var pitch = hertz * mode.Ratio * (n == 0 ? 1 : 1 + dice.Bell() * 0.002);
            if (pitch > 16000)
            {
                continue;
            }

            var size = mode.Size * Math.Pow(force, Hard * Math.Log2(Math.Max(1, mode.Ratio)));
            Swing(sound, pitch, size, mode.Fall * scale, sharp);
            if (Shimmer > 0 && n == 0)
            {
                Swing(sound, pitch * Acoustics.Cents(Shimmer), size * 0.35, mode.Fall * scale * 0.8, sharp);
            }
        }

        var felt = Biquad.BandPass(Math.Min(hertz * 2.5, 3500), 0.8);
        for (var i = 0; i < 900 && i < sound.Length; i++)
        {
            sound[i] += (float)(felt.Step(dice.Either()) * Knock * force * Math.Exp(-i / 130.0));
        }

        for (var i = 0; i < 40; i++)
        {
            sound[i] *= i / 40f;
        }

        return sound;
    }

    private static void Swing(float[] into, double hertz, double size, double fall, double sharp)
    {
        double keep = Acoustics.FallPerSample(fall), phase = 0, turn = hertz / Acoustics.SampleRate;
        double bend = sharp, unbend = Math.Exp(-1 / (0.028 * Acoustics.SampleRate));
        for (var i = 0; i < into.Length && size > 1e-5; i++)
        {
            into[i] += (float)(size * Math.Sin(2 * Math.PI * phase));
            phase += turn * (1 + bend);
            bend *= unbend;
            size *= keep;
        }
    }
}
