using System.Numerics;

namespace Quillmoor.Game;

/// <summary>Lets what would lie on each other in the picture part, each a little from where it belongs.</summary>
internal static class MakingRoom
{
    /// <summary>Parts of the way that they move in a second, apart and back.</summary>
    private const float Parting = 8;
    private const float Returning = 3;

    /// <summary>The step that one makes away from another; the other makes the same backwards.</summary>
    /// <param name="way">From the other.</param>
    /// <param name="room">How far apart they have enough of it.</param>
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
