using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The home's cube while it turns. Its sides show what the faces' cameras draw; as there are five faces but four sides, the angle at which
/// a side comes into view decides which face it shows. Unturned it looks exactly like the face itself.
/// </summary>
public sealed class Menu_CubeView : Visual
{
    private const int Strips = 20;

    /// <summary>Distance of the viewpoint, in widths of the cube.</summary>
    private const float EyeDistance = 5;

    /// <summary>How much darker a side is when seen edge-on.</summary>
    private const float Shade = 0.45f;

    private readonly RenderTarget[] _pictures = new RenderTarget[(int)Scene_MenuCube.eMenu.NUM];
    private Vector2 _size;

    /// <summary>In degrees; each face is a quarter turn.</summary>
    public float Angle { get; set; }

    /// <summary>Adapts to the current window size, and lets a camera draw into the texture of its face.</summary>
    public void Take(Camera camera, int face)
    {
        var (window, scale) = (World.Screen.Window, World.Screen.Scale);
        _size = window / scale / ReferenceScreen.PixelsPerUnit;
        if (_pictures[face] is not { } picture || picture.Width != (int)window.X || picture.Height != (int)window.Y)
        {
            picture = _pictures[face] = new RenderTarget((int)window.X, (int)window.Y);
        }

        camera.Target = picture;
        camera.HalfHeight = _size.Y / 2;
    }

    protected override void Draw(Painter painter)
    {
        var front = (int)MathF.Round(Angle / 90);
        for (var side = front - 1; side <= front + 1; side++)
        {
            var turn = (side * 90) - Angle;
            if (MathF.Abs(turn) < 89.9f && _pictures[HomeCube.WrapFace(side)] is { } picture)
            {
                DrawSide(painter, picture.Sprite, turn * MathF.PI / 180);
            }
        }
    }

    private void DrawSide(Painter painter, Sprite picture, float turn)
    {
        var light = 1 - (Shade * MathF.Abs(MathF.Sin(turn)));
        var tint = new Rgba(light, light, light);
        Span<Corner> corners = stackalloc Corner[4];
        for (var i = 0; i < Strips; i++)
        {
            var (left, right) = ((float)i / Strips, (i + 1f) / Strips);
            var (from, to) = (EdgeAt(left, turn), EdgeAt(right, turn));
            corners[0] = new Corner(new Vector2(from.X, -from.Y), new Vector2(left, 0), tint);
            corners[1] = new Corner(new Vector2(to.X, -to.Y), new Vector2(right, 0), tint);
            corners[2] = new Corner(new Vector2(to.X, to.Y), new Vector2(right, 1), tint);
            corners[3] = new Corner(new Vector2(from.X, from.Y), new Vector2(left, 1), tint);
            painter.Draw(picture, corners, default);
        }
    }

    /// <summary>Projects the upper end of a vertical line on a side; the line's position is a fraction of the side's width.</summary>
    private Vector2 EdgeAt(float part, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var along = part - 0.5f;

        // The cube moves back as it turns, so that its nearest edge never leaves the screen.
        var stepBack = (MathF.Abs(sin) + cos - 1) / 2;
        var depth = ((1 - cos) / 2) + (along * sin) + stepBack;
        var near = EyeDistance / (EyeDistance + depth);
        return new Vector2(((along * cos) + (sin / 2)) * _size.X * near, _size.Y / 2 * near);
    }
}
