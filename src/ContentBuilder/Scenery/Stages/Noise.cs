namespace Quillmoor.ContentBuilder;

/// <summary>Smooth two-dimensional noise from 0 to 1, the same on every machine.</summary>
public static class Noise
{
    public static float At(int x, int y)
    {
        unchecked
        {
            var hash = (uint)(x * 374761393 + y * 668265263);
            hash = (hash ^ (hash >> 13)) * 1274126177;
            return ((hash ^ (hash >> 16)) & 0xffff) / 65535f;
        }
    }

    public static float Smooth(float x, float y)
    {
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (right, down) = (Curves.Step(0, 1, x - column), Curves.Step(0, 1, y - row));
        return Curves.Mix(
            Curves.Mix(At(column, row), At(column + 1, row), right),
            Curves.Mix(At(column, row + 1), At(column + 1, row + 1), right),
            down);
    }

    /// <summary>Large patches with smaller ones on their edges.</summary>
    public static float Cloudy(float x, float y) =>
        Smooth(x, y) * .55f + Smooth(x * 2.1f + 7, y * 2.1f) * .28f + Smooth(x * 4.3f, y * 4.3f + 3) * .17f;
}
