namespace Quillmoor.Engine;

/// <summary>
/// Room to prepare pixels in. It serves one picture after the other, so that figures that come into view leave no rubbish in the middle of
/// a game; only pictures as large as the screen get room of their own.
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
