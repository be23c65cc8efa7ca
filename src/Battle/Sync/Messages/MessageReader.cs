/*
 * Walks through a message by cutting each value off the front of the remaining bytes; all reads go
 * through Bytes. Pass the reader by ref, as a copy would advance on its own.
 */
using System.Buffers.Binary;

namespace Quillmoor.Battle;

/// <summary>Reads messages of other clients. Past the end all values are 0 and <see cref="IsDamaged"/> is set.</summary>
internal ref struct MessageReader(ReadOnlySpan<byte> message)
{
    private ReadOnlySpan<byte> _rest = message;

    public bool IsDamaged { get; private set; }

    public readonly bool AtEnd => _rest.IsEmpty;

    public byte Byte() => Bytes(1) is [var value] ? value : (byte)0;

    public int Int() => Bytes(4) is { Length: 4 } bytes ? BinaryPrimitives.ReadInt32LittleEndian(bytes) : 0;

    public float Float() => BitConverter.Int32BitsToSingle(Int());

    public ReadOnlySpan<byte> Bytes(int count)
    {
        if (count < 0 || count > _rest.Length)
        {
            IsDamaged = true;
            // Dropping the rest keeps later reads from picking up misaligned bytes: Int with 3
            // bytes left returns 0, and so does a following Byte.
            _rest = default;
            return default;
        }

        var bytes = _rest[..count];
        _rest = _rest[count..];
        return bytes;
    }
}
