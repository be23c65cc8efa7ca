using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Puts its node at the upper or lower edge of the screen, wherever that is in a tall window.</summary>
public sealed class ScreenFit : WindowFollower
{
    /// <summary>In very tall windows things stop here, or they would be too far from their neighbours.</summary>
    private const float AllLimit = 8.1f;

    public eFitType m_FitType;

    /// <summary>How far from the middle it goes; what has no neighbours can follow the edge anywhere.</summary>
    public float m_Limit = AllLimit;

    public enum eFitType
    {
        NONE = 0,
        TOP = 1,
        BOTTOM = 2,
    }

    public static Vector3 GetFitPos(eFitType type, float limit = AllLimit)
    {
        var window = Engine.World.Current.Screen.Window;
        var edge = Math.Min(Util_Screen.CalcOrthographicSize(0, window.X, window.Y), limit);
        return type switch
        {
            eFitType.TOP => new Vector3(0, edge, 0),
            eFitType.BOTTOM => new Vector3(0, -edge, 0),
            _ => default,
        };
    }

    /// <summary>How many pixels a tall window has beyond the edge of what every window shows; below zero at the lower one.</summary>
    public static float GetRoom(eFitType type = eFitType.TOP, float limit = AllLimit)
    {
        var edge = GetFitPos(type, limit).Y * ReferenceScreen.PixelsPerUnit;
        return edge - (Math.Sign(edge) * ReferenceScreen.Height / 2);
    }

    protected override void Place() => Node.LocalPosition = GetFitPos(m_FitType, m_Limit);
}
