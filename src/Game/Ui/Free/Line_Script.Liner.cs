using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>A single line.</content>
public sealed partial class Line_Script
{
    /// <summary>Guides are behind what they point at.</summary>
    private const float GuideDepth = 3;

    public void MakeLiner(Vector2 p1, Vector2 p2, Rgba start, Rgba end)
    {
        Lines.SetLine(new Vector3(p1, GuideDepth), new Vector3(p2, GuideDepth));
        SetTint(start, end);
    }
}
