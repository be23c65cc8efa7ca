using System.Numerics;

namespace Quillmoor.Game;

/// <summary>Moves overlapping images apart, slightly away from their real positions.</summary>
internal static class MakingRoom
{
    /// <summary>Fractions of the distance moved per second, apart and back.</summary>
    private const float Parting = 8;
    private const float Returning = 3;

    /// <summary>The step that moves an image away from another one; the other one moves by the opposite.</summary>
    /// <param name="way">The vector from the other image.</param>
    /// <param name="room">The distance at which they no longer overlap.</param>
    public static Vector2 StepApart(Vector2 way, float room, float time)
    {
        var distance = way.Length();
        if (distance >= room)
        {
            return default;
        }

        var direction = distance > 0 ? way / distance : Vector2.UnitX;
        return direction * ((room - distance) * MathF.Min(Parting * time, 1) / 2);
    }

    public static Vector2 Return(Vector2 aside, float time) => aside * MathF.Max(1 - (Returning * time), 0);

    public static Vector2 Limit(Vector2 aside, float farthest) => aside * MathF.Min(farthest / MathF.Max(aside.Length(), farthest), 1);
}
