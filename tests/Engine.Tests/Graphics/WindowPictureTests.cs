using System.Numerics;
using Silk.NET.OpenGL;
using SDL;

namespace Quillmoor.Engine.Tests;

public class WindowPictureTests
{
    [Fact]
    public void Drawing_only_what_changed_shows_the_same_as_drawing_all()
    {
        GraphicsContext.StartWithoutDisplay();
        var context = GraphicsContext.Shown("test", 200, 350);
        try
        {
            var gl = GL.GetApi(name => SDL3.SDL_GL_GetProcAddress(name));
            var stage = new Stage();
            stage.Camera.Background = new Rgba(0.1f, 0.2f, 0.3f);
            var random = new Random(5);
            var pictures = Enumerable.Range(0, 30).Select(_ => Add(random)).ToList();
            var mirror = AddMirror();
            for (var step = 0; step < 200; step++)
            {
                mirror.Enabled = random.Next(8) == 0;

                // Many edges are in the middle of a pixel row: all ways of drawing have to assign it to the same side.
                var (width, height) = step < 100 ? (200, 350) : (170, 250);
                Change(pictures, random, stage);
                context.Renderer.Draw(stage.World, width, height);
                var seen = new byte[width * height * 4];
                gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
                gl.ReadPixels<byte>(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, seen);
                Compare(Snapshot.Take(stage.World, width, height), seen, step);
            }
        }
        finally
        {
            context.Close();
        }
    }

    private static Picture Add(Random random)
    {
        var picture = Stage.Add(random.Next(Stage.Side), random.Next(Stage.Side), 4 + random.Next(20), 4 + random.Next(20),
            new Rgba(random.NextSingle(), random.NextSingle(), random.NextSingle(), 0.5f + (random.NextSingle() / 2)));
        picture.Sprite = Sprite.Whole(Stage.Paint("RGB", "WTK", "B.R"));
        return picture;
    }

    /// <summary>Adds a camera that shows all other pictures on a picture of its own, which keeps the last image.</summary>
    private static Camera AddMirror()
    {
        const int layer = 1;
        var camera = new Node("mirror").Add<Camera>();
        (camera.HalfHeight, camera.Layers, camera.Order) = (Stage.Side / 2f, ~(1 << layer), -1);
        (camera.Target, camera.Background) = (new RenderTarget(40, 40), Rgba.Black);
        var picture = Stage.Add(10, 20, 30, 30);
        (picture.Sprite, picture.Node.Layer) = (camera.Target.Sprite, layer);
        return camera;
    }

    private static void Change(List<Picture> pictures, Random random, Stage stage)
    {
        var picture = pictures[random.Next(pictures.Count)];
        var node = picture.Node;
        switch (random.Next(7))
        {
            case 0:
                node.Position += new Vector3(random.Next(-5, 5), random.Next(-5, 5), 0);
                break;
            case 1:
                picture.Tint = picture.Tint.WithAlpha(random.NextSingle());
                break;
            case 2:
                // Different pixels in the same place, as when a text changes.
                var texture = picture.Sprite!.Texture;
                texture.Pixels.AsSpan().Reverse();
                texture.MarkChanged(0, texture.Height - 1);
                break;
            case 3:
                node.LocalAngle += 30;
                break;
            case 4:
                node.Active = !node.Active;
                break;
            case 5:
                node.ChildIndex = random.Next(pictures.Count);
                break;
            case 6 when random.Next(5) == 0:
                stage.Camera.Node.Position += Vector3.UnitX;
                break;
        }
    }

    private static void Compare(Texture whole, byte[] seen, int step)
    {
        var row = whole.Width * 4;
        for (var i = 0; i < seen.Length; i++)
        {
            // The window's rows are stored from bottom to top.
            var (x, y) = (i % row, whole.Height - 1 - (i / row));
            var expected = whole.Pixels[(y * row) + x];
            Assert.True(i % 4 == 3 || Math.Abs(expected - seen[i]) <= 1, $"Step {step}: {seen[i]} instead of {expected} at {x / 4}, {y}.");
        }
    }
}
