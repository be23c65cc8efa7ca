/*
 * Turns tables of keyed values into one message and back. Serialize writes the number of entries,
 * then walks the tables one after another, with WriteHead putting key and kind before each value.
 * TryDeserialize reads that many entries and picks the table by the kind, so it accepts the tables
 * in any order. Nothing separates the entries, so both directions must agree on the width and
 * layout of each kind.
 */
using System.Numerics;
using System.Text;
using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>An input on its way to other clients and into replays: a count, then key, kind and value of each entry.</summary>
internal sealed partial class InputData
{
    /// <summary>
    /// Passed to Unzlib as the limit for one text, since a few packed bytes can expand enormously.
    /// </summary>
    private const int LongestText = 1024 * 1024;

    /// <summary>
    /// These numbers travel in messages, so renumbering a member makes readers take its values for
    /// another kind.
    /// </summary>
    private enum Types : byte
    {
        Byte = 0,
        String = 1,
        Integer = 2,
        Float = 3,
        Vector3 = 4,
        Vector2 = 5,
        ByteArray = 6
    }

    public void Serialize(MessageWriter message)
    {
        // The reader stops after this many entries, so the count must match what the loops write.
        // A lone integer 7 under key 5 becomes the bytes 1, 5, 2, 7, 0, 0, 0.
        message.Byte((byte)Count);
        foreach (var (key, value) in m_ByteTable)
        {
            WriteHead(message, key, Types.Byte);
            message.Byte(value);
        }

        foreach (var (key, value) in m_ByteArrayTable)
        {
            WriteHead(message, key, Types.ByteArray);
            message.Bytes(value);
        }

        foreach (var (key, value) in m_IntTable)
        {
            WriteHead(message, key, Types.Integer);
            message.Int(value);
        }

        foreach (var (key, value) in m_StringTable)
        {
            WriteHead(message, key, Types.String);
            message.Bytes(Encoding.ASCII.GetBytes(Base64Url.Encode(Packing.Zlib(Encoding.UTF8.GetBytes(value)))));
        }

        foreach (var (key, value) in m_FloatTable)
        {
            WriteHead(message, key, Types.Float);
            message.Float(value);
        }

        foreach (var (key, value) in m_Vector3Table)
        {
            WriteHead(message, key, Types.Vector3);
            message.Float(value.X);
            message.Float(value.Y);
            message.Float(value.Z);
        }

        foreach (var (key, value) in m_Vector2Table)
        {
            WriteHead(message, key, Types.Vector2);
            message.Float(value.X);
            message.Float(value.Y);
        }
    }

    /// <summary>False when the bytes are damaged; what was read until then is of no use.</summary>
    public bool TryDeserialize(ref MessageReader message)
    {
        for (var count = message.Byte(); count > 0 && !message.IsDamaged; count--)
        {
            var key = message.Byte();
            switch ((Types)message.Byte())
            {
                case Types.Byte:
                    m_ByteTable[key] = message.Byte();
                    break;
                // The guard consumes the text's bytes even if they can't be unpacked; the entry
                // then ends in the default case and the input is refused.
                case Types.String when TryReadText(message.Bytes(message.Int()), out var text):
                    m_StringTable[key] = text;
                    break;
                case Types.Integer:
                    m_IntTable[key] = message.Int();
                    break;
                case Types.Float:
                    m_FloatTable[key] = message.Float();
                    break;
                case Types.Vector3:
                    m_Vector3Table[key] = new Vector3(message.Float(), message.Float(), message.Float());
                    break;
                case Types.Vector2:
                    m_Vector2Table[key] = new Vector2(message.Float(), message.Float());
                    break;
                case Types.ByteArray:
                    // Copied because the span is only a view into the message.
                    m_ByteArrayTable[key] = message.Bytes(message.Int()).ToArray();
                    break;
                default:
                    // The length of an unknown kind is unknown too, so the entries after it can't
                    // be found.
                    return false;
            }
        }

        // A read past the end has already stored a zero in a table; this result tells the caller
        // to discard it.
        return !message.IsDamaged;
    }

    private static void WriteHead(MessageWriter message, byte key, Types type)
    {
        message.Byte(key);
        message.Byte((byte)type);
    }

    private static bool TryReadText(ReadOnlySpan<byte> packed, out string text)
    {
        try
        {
            text = Encoding.UTF8.GetString(Packing.Unzlib(Base64Url.Decode(Encoding.ASCII.GetString(packed)), LongestText));
            return true;
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or IOException)
        {
            text = null;
            return false;
        }
    }
}
