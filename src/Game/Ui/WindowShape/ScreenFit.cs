using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Moves its node to the upper or lower edge of the screen, even in a tall window.</summary>
public sealed class ScreenFit : WindowFollower
{
    /// <summary>In very tall windows nodes stop here, or they would be too far from their neighbours.</summary>
    private const float AllLimit = 8.1f;

    public eFitType m_FitType;

    /// <summary>Greatest distance from the centre; nodes without neighbours can follow the edge without a limit.</summary>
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

    /// <summary>Height in pixels that a tall window adds beyond the edge of the reference screen; negative at the lower edge.</summary>
    public static float GetRoom(eFitType type = eFitType.TOP, float limit = AllLimit)
    {
        var edge = GetFitPos(type, limit).Y * ReferenceScreen.PixelsPerUnit;
        return edge - (Math.Sign(edge) * ReferenceScreen.Height / 2);
    }

    protected override void Place() => Node.LocalPosition = GetFitPos(m_FitType, m_Limit);
}
