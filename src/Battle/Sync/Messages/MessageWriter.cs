/*
 * Appends values in the layout that MessageReader expects. Call Clear before each new message, and
 * use Message before writing again, as it is a view of the reused buffer.
 */
using System.Buffers;
using System.Buffers.Binary;

namespace Quillmoor.Battle;

/// <summary>Builds messages in a reused buffer.</summary>
internal sealed class MessageWriter
{
    private readonly ArrayBufferWriter<byte> _buffer = new(64);

    public ReadOnlySpan<byte> Message => _buffer.WrittenSpan;

    public void Clear() => _buffer.ResetWrittenCount();

    public void Byte(byte value) => _buffer.Write([value]);

    public void Int(int value)
    {
        BinaryPrimitives.WriteInt32LittleEndian(_buffer.GetSpan(4), value);
        _buffer.Advance(4);
    }

    public void Float(float value) => Int(BitConverter.SingleToInt32Bits(value));

    public void Bytes(ReadOnlySpan<byte> bytes)
    {
        // The length goes first so the reader knows where to stop: 3 bytes take 7.
        Int(bytes.Length);
        _buffer.Write(bytes);
    }
}
