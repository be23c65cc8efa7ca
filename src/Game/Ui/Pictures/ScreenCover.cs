using System.Numerics;

namespace Quillmoor.Game;

/// <summary>Enlarges a view, laid out in pixels, until it fills even a very tall or very wide window.</summary>
public sealed class ScreenCover : WindowFollower
{
    protected override void Place()
    {
        var needed = World.Screen.Window / World.Screen.Scale / Node.Size;
        var scale = Math.Max(1, Math.Max(needed.X, needed.Y));
        Node.LocalScale = new Vector3(scale, scale, 1);
    }
}
