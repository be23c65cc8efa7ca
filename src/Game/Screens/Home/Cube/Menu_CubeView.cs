using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The home's cube while it turns. Its sides show what the faces' cameras draw; with five faces on four sides, each side takes the face
/// that belongs to the angle at which it comes into view. Standing straight it looks exactly like the face itself.
/// </summary>
public sealed class Menu_CubeView : Visual
{
    private const int Strips = 20;

    /// <summary>Distance of the eye in widths of the cube.</summary>
    private const float EyeDistance = 5;

    /// <summary>What a side loses of its light when it is seen from the edge.</summary>
    private const float Shade = 0.45f;

    private readonly RenderTarget[] _pictures = new RenderTarget[(int)Scene_MenuCube.eMenu.NUM];
    private Vector2 _size;

    /// <summary>Degrees; a quarter turn for each face.</summary>
    public float Angle { get; set; }

    /// <summary>Takes the window's present size, and lets a camera draw into the picture of its face.</summary>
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

    /// <summary>Where the upper end of a side's vertical line shows, the line being told by its part of the side's width.</summary>
    private Vector2 EdgeAt(float part, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var along = part - 0.5f;

        // The cube steps back as it turns, so that its nearest edge never comes out of the screen.
        var stepBack = (MathF.Abs(sin) + cos - 1) / 2;
        var depth = ((1 - cos) / 2) + (along * sin) + stepBack;
        var near = EyeDistance / (EyeDistance + depth);
        return new Vector2(((along * cos) + (sin / 2)) * _size.X * near, _size.Y / 2 * near);
    }
}
