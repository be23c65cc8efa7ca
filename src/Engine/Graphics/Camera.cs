using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Draws the area around its node. Cameras draw in ascending <see cref="Order"/>. Each fits the whole reference screen (7.65 x 13.6 units
/// at the normal half height) into the window and also fills the space left at its sides.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of the reference screen in units.</summary>
    public const float NormalHalfHeight = 6.8f;

    public float HalfHeight { get; set; } = NormalHalfHeight;

    /// <summary>Bit mask of the layers it draws.</summary>
    public int Layers { get; set; } = -1;

    public int Order { get; set; }

    /// <summary>Clears the target to this colour first; null keeps what earlier cameras drew.</summary>
    public Rgba? Background { get; set; }

    /// <summary>Draws farther visuals (larger z) first instead of keeping tree order.</summary>
    public bool SortsByDepth { get; set; }

    /// <summary>Texture to draw into instead of the window; its height then shows the camera's whole height.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Strength of the blur: 0 is sharp, each further whole number doubles the softness.</summary>
    public float Blur { get; set; }

    /// <summary>Blurs at full size, which is smoother and slower.</summary>
    public bool BlursFinely { get; set; }

    public BlurSampleCount BlurDetail { get; set; } = BlurSampleCount.High;

    /// <summary>Strength of the glow around bright areas, from 0 to 1; only applies without blur.</summary>
    public float Bloom { get; set; }

    /// <summary>Transforms world coordinates to reference pixels, the coordinates of <see cref="Pointer.Position"/>.</summary>
    public Matrix3x2 View
    {
        get
        {
            var place = Node.Position;
            return Matrix3x2.CreateTranslation(-place.X, -place.Y)
                * Matrix3x2.CreateRotation(-Node.WorldAngle * (MathF.PI / 180))
                * Matrix3x2.CreateScale(ReferenceScreen.Height / 2 / Math.Max(HalfHeight, 1e-4f))
                * Matrix3x2.CreateTranslation(ReferenceScreen.Width / 2, ReferenceScreen.Height / 2);
        }
    }

    public bool Sees(int layer) => (Layers & (1 << layer)) != 0;

    public Vector2 ToScreen(Vector3 world) => Vector2.Transform(new Vector2(world.X, world.Y), View);

    /// <summary>The world point at depth 0 shown at a point of the reference screen.</summary>
    public Vector3 ToWorld(Vector2 screen) =>
        new(Matrix3x2.Invert(View, out var back) ? Vector2.Transform(screen, back) : Vector2.Zero, 0);
}
