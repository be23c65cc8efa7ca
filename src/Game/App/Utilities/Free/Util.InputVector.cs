using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

public static partial class Util
{
    /// <summary>The direction of the arrow keys that are held, one unit long; zero without any.</summary>
    public static Vector2 GetInputVector() => Devices.Keyboard.Arrows is { } arrows && arrows != Vector2.Zero ? Vector2.Normalize(arrows) : default;
}
