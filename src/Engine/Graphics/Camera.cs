using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Shows what stands around its node. Cameras draw one after another, lower <see cref="Order"/> first; each fits the reference screen
/// (7.65 x 13.6 units at the normal half height) whole into the window and draws into the room left at the sides as well.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of the reference screen in units.</summary>
    public const float NormalHalfHeight = 6.8f;

    public float HalfHeight { get; set; } = NormalHalfHeight;

    /// <summary>One bit for each layer that it draws.</summary>
    public int Layers { get; set; } = -1;

    public int Order { get; set; }

    /// <summary>Paints this first; none leaves what earlier cameras drew.</summary>
    public Rgba? Background { get; set; }

    /// <summary>Draws farther things first (larger z) instead of keeping tree order.</summary>
    public bool SortsByDepth { get; set; }

    /// <summary>Draws into a picture instead of the window; its height then shows the camera's whole height.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Softens the picture: 0 is sharp, each whole number on top twice as soft.</summary>
    public float Blur { get; set; }

    /// <summary>Lets the light of a sharp picture spread over what is around it, from 0 to 1.</summary>
    public float Bloom { get; set; }

    /// <summary>From the world to reference pixels, as <see cref="Pointer.Position"/> counts them.</summary>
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

    /// <summary>The point of the world, at depth 0, that shows at a place on the reference screen.</summary>
    public Vector3 ToWorld(Vector2 screen) =>
        new(Matrix3x2.Invert(View, out var back) ? Vector2.Transform(screen, back) : Vector2.Zero, 0);
}
