namespace Quillmoor.Engine;

/// <summary>
/// A reusable buffer for preparing pixels, so that new sprites cause no garbage collection during play. Only images as large as the screen
/// get a new buffer.
/// </summary>
internal sealed class PixelRoom
{
    private const int MostKept = 4 << 20;

    private byte[] _bytes = [];

    public Span<byte> Take(int width, int height)
    {
        var length = width * height * 4;
        if (length > MostKept)
        {
            return new byte[length];
        }

        if (_bytes.Length < length)
        {
            _bytes = new byte[length];
        }

        return _bytes.AsSpan(0, length);
    }
}
