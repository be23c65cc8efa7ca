namespace Quillmoor.Battle;

/// <summary>
/// The random numbers of one battle. Every client uses the same seed and draws at the same points, so all random decisions are the same
/// everywhere.
/// </summary>
public sealed class ssRandom
{
    private const float UnitStep = 2.3283064e-10f;

    private uint _x;
    private uint _y;
    private uint _z;
    private uint _w;

    /// <summary>The state of the sequence, to restore it after draws that only some clients make.</summary>
    public (uint X, uint Y, uint Z, uint W) State
    {
        get => (_x, _y, _z, _w);
        set => (_x, _y, _z, _w) = value;
    }

    /// <summary>A seed of 0 is ignored.</summary>
    public void rand_init(uint seed)
    {
        if (seed != 0)
        {
            State = (seed, seed << 8, seed << 24, seed << 16);
        }
    }

    public uint Rand()
    {
        var t = _x ^ (_x << 11);
        _x = _y;
        _y = _z;
        _z = _w;
        _w = t ^ (t >> 8) ^ _w ^ (_w >> 19);
        return _w;
    }

    /// <summary>A number below the limit, or any number for a limit of 0.</summary>
    public uint rand_u32(uint max)
    {
        var draw = Rand();
        return max == 0 ? draw : draw % max;
    }

    /// <inheritdoc cref="rand_u32"/>
    public int rand_s32(int max) => (int)rand_u32((uint)max);

    /// <summary>From 0 to 1, both inclusive.</summary>
    public float rand_f32() => (float)(double)Rand() * UnitStep;

    public float rand_f32_clamp(float min, float max)
    {
        var unit = rand_f32();
        var span = max - min;
        return span * unit + min;
    }

    public int rand_s32_clamp(int min, int max) => BattleMath.ToInt(rand_f32_clamp(min, max));
}
