using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Draws simple shapes with the <see cref="Lines"/> on its node.</summary>
public sealed class Line_Script : Component
{
    /// <summary>Guides are behind what they point at.</summary>
    private const float GuideDepth = 3;

    private Lines Lines => Node.Get<Lines>();

    /// <param name="points">Number of corners, with the first one repeated at the end.</param>
    public void MakeCircle(int points, float radius, Rgba colour)
    {
        Lines.SetCircle(radius, points - 1);
        SetTint(colour, colour);
    }

    public void MakeLiner(Vector2 p1, Vector2 p2, Rgba start, Rgba end)
    {
        Lines.SetLine(new Vector3(p1, GuideDepth), new Vector3(p2, GuideDepth));
        SetTint(start, end);
    }

    public void MakeRect(float width, float height, Rgba colour)
    {
        Lines.SetRectangle(width, height);
        SetTint(colour, colour);
    }

    private void SetTint(Rgba start, Rgba end) => (Lines.StartTint, Lines.EndTint) = (start, end);
}
