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

    /// <summary>Draws into a picture instead of the window.</summary>
    public RenderTarget? Target { get; set; }

    public bool Sees(int layer) => (Layers & (1 << layer)) != 0;
}
