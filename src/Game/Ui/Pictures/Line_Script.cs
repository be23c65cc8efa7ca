using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Draws simple shapes with the <see cref="Lines"/> on its node.</summary>
public sealed partial class Line_Script : Component
{
    private Lines Lines => Node.Get<Lines>();

    /// <param name="points">Number of corners, with the first one repeated at the end.</param>
    public void MakeCircle(int points, float radius, Rgba colour)
    {
        Lines.SetCircle(radius, points - 1);
        SetTint(colour, colour);
    }

    public void MakeRect(float width, float height, Rgba colour)
    {
        Lines.SetRectangle(width, height);
        SetTint(colour, colour);
    }

    private void SetTint(Rgba start, Rgba end) => (Lines.StartTint, Lines.EndTint) = (start, end);
}
