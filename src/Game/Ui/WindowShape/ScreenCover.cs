using System.Numerics;

namespace Quillmoor.Game;

/// <summary>Enlarges a view, laid out in pixels, until it fills even a very tall or very wide window.</summary>
public sealed class ScreenCover : WindowFollower
{
    /// <summary>In tall windows the view moves up, together with everything at the upper edge.</summary>
    public bool m_Rises;

    protected override void Place()
    {
        var rise = m_Rises ? ScreenFit.GetRoom() : 0;
        var needed = ((World.Screen.Window / World.Screen.Scale) + new Vector2(0, 2 * rise)) / Node.Size;
        var scale = Math.Max(1, Math.Max(needed.X, needed.Y));
        Node.LocalScale = new Vector3(scale, scale, 1);
        if (m_Rises)
        {
            Node.LocalPosition = new Vector3(0, rise, 0);
        }
    }
}
