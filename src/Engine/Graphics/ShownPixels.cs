using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>
/// The pixels of an image file that is only shown. They are compressed when they are no longer read. Until then they are in native memory,
/// because .NET would hold on to the memory long after they were collected. Thread-safe.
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

    /// <param name="paint">Receives the address of the first pixel. Only call this before the pixels are shared.</param>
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

    /// <summary>Compresses them unless they were read since the last call. Slow: call it in the background.</summary>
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
