using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Small helpers for nodes, sprites and arrays.</content>
public static partial class Util
{
    /// <summary>A sprite's size at 100 pixels per unit.</summary>
    public static Vector2 SpriteToSize(Sprite sprite)
    {
        var size = sprite.FullSize * (ReferenceScreen.PixelsPerUnit / sprite.PixelsPerUnit);
        return new Vector2(MathF.Truncate(size.X), MathF.Truncate(size.Y));
    }

    public static Node? FindDeep(Node node, string name) => node.FindDeep(name);

    public static void Push<T>(ref T[] array, T value) => array = [.. array, value];
}
