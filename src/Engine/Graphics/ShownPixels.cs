using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>
/// The pixels of a picture from a file, which is only shown. Once nobody asks for them any more they are packed. Until then they lie outside
/// of .NET, which would keep their room long after they have gone. Safe on any thread.
/// </summary>
internal sealed unsafe class ShownPixels(int width, int height)
{
    private readonly Lock _lock = new();
    private byte* _room = (byte*)NativeMemory.Alloc((nuint)width * (nuint)height * 4);
    private PackedPixels? _packed;
    private volatile bool _isAskedFor = true;

    ~ShownPixels() => NativeMemory.Free(_room);

    public int Width => width;

    public int Height => height;

    public bool IsPacked => _packed is not null;

    private ReadOnlySpan<byte> Room => new(_room, width * height * 4);

    /// <param name="paint">Gets the place of the first pixel, before anybody else knows these pixels.</param>
    public void Paint(Action<nint> paint)
    {
        paint((nint)_room);
        GC.KeepAlive(this);
    }

    public void Copy(int x, int y, int partWidth, int partHeight, Span<byte> result)
    {
        _isAskedFor = true;
        lock (_lock)
        {
            if (!IsPacked)
            {
                Texture.Copy(Room, width, x, y, partWidth, partHeight, result);
                GC.KeepAlive(this);
                return;
            }
        }

        _packed!.Copy(x, y, partWidth, partHeight, result);
    }

    /// <summary>Packs them, unless somebody has asked for them since the last call. That takes a while, so it is to be done beside the game.</summary>
    public bool TryRest()
    {
        if (_isAskedFor)
        {
            _isAskedFor = false;
            return false;
        }

        var packed = new PackedPixels(Room, width, height);
        lock (_lock)
        {
            _packed = packed;
            NativeMemory.Free(_room);
            _room = null;
        }

        return true;
    }
}
