using System.Numerics;

namespace Quillmoor.Records;

/// <summary>Two numbers in the format of the rows: {"x":1,"y":2}.</summary>
public struct SimpleVector(float x, float y)
{
    public float x = x;
    public float y = y;

    public static implicit operator Vector2(SimpleVector vector) => new(vector.x, vector.y);
}
