/*
 * Stores the added values in one dictionary, keyed by type and number, and converts them to and
 * from message entries. Set guards the limits for local callers and for values read from a message
 * alike. Serialize writes the entry count and the commands first and then calls WriteValues;
 * TryDeserialize calls TryReadValue once for each entry after the commands. CleanUp empties the
 * dictionary but keeps it for reuse.
 */
using System.Numerics;
using System.Text;
using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Values that observers of the battle add to an input. Each kind of value has its own keys.</summary>
internal sealed partial class InputData
{
    /// <summary>A message stores its number of entries in one byte, and the commands are one entry.</summary>
    private const int MostAdded = byte.MaxValue - 1;

    /// <summary>In bytes.</summary>
    private const int LongestValue = 4096;

    /// <summary>
    /// Serves twice: Set refuses types that aren't listed, and WriteValues sorts by the position in
    /// this list, which differs from the numbers in Types.
    /// </summary>
    private static readonly Type[] WritingOrder =
        [typeof(byte), typeof(byte[]), typeof(int), typeof(string), typeof(float), typeof(Vector3), typeof(Vector2)];

    /// <summary>Null in most ticks.</summary>
    private Dictionary<(Type Kind, byte Key), object>? _values;

    /// <summary>
    /// Written into messages, also for the commands' entry, so the numbers must stay the same for
    /// every client and stored replay.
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

    /// <summary>Number of values, without the commands.</summary>
    public int Count => _values?.Count ?? 0;

    /// <summary>
    /// Replaces a value of the same type and key. The static type counts, so a number passed as
    /// object is refused with an exception. An array is stored without copying, so later changes to
    /// it change the input.
    /// </summary>
    public void Set<T>(byte key, T value)
    {
        if (!WritingOrder.Contains(typeof(T)) || value is null or byte[] { Length: > LongestValue }
            || (value is string text && Encoding.UTF8.GetByteCount(text) > LongestValue))
        {
            throw new ArgumentException($"The value under {key} can't be sent.", nameof(value));
        }

        _values ??= [];
        // When 254 values are present, a new key is dropped silently, but an existing one can
        // still be replaced. With the commands' entry that makes 255, the most the count byte
        // holds.
        if (Count < MostAdded || Has<T>(key))
        {
            _values[(typeof(T), key)] = value;
        }
    }

    /// <summary>
    /// An int and a float under the same number are separate values, as the type is part of the
    /// key.
    /// </summary>
    public bool Has<T>(byte key) => _values?.ContainsKey((typeof(T), key)) == true;

    /// <summary>The default value if there is none.</summary>
    public T? Get<T>(byte key) => _values?.GetValueOrDefault((typeof(T), key)) is T value ? value : default;

    /// <summary>
    /// Texts count by characters, arrays by bytes: an int and a text of 10 characters weigh 2 * 48
    /// + 10 = 106.
    /// </summary>
    private int GetValuesWeight()
    {
        var weight = Count * BytesPerValue;
        foreach (var value in _values?.Values ?? Enumerable.Empty<object>())
        {
            weight += (value as string)?.Length ?? (value as byte[])?.Length ?? 0;
        }

        return weight;
    }

    private void WriteValues(MessageWriter message)
    {
        if (_values is not { Count: > 0 })
        {
            return;
        }

        // The sort groups the values by kind; within a kind they keep the dictionary's order.
        foreach (var ((_, key), value) in _values.OrderBy(entry => Array.IndexOf(WritingOrder, entry.Key.Kind)))
        {
            message.Byte(key);
            switch (value)
            {
                case byte number:
                    message.Byte((byte)Types.Byte);
                    message.Byte(number);
                    break;
                case string text:
                    message.Byte((byte)Types.String);
                    message.Bytes(Pack(text));
                    break;
                case int number:
                    message.Byte((byte)Types.Integer);
                    message.Int(number);
                    break;
                case float number:
                    message.Byte((byte)Types.Float);
                    message.Float(number);
                    break;
                case Vector3 vector:
                    message.Byte((byte)Types.Vector3);
                    message.Float(vector.X);
                    message.Float(vector.Y);
                    message.Float(vector.Z);
                    break;
                case Vector2 vector:
                    message.Byte((byte)Types.Vector2);
                    message.Float(vector.X);
                    message.Float(vector.Y);
                    break;
                case byte[] bytes:
                    message.Byte((byte)Types.ByteArray);
                    message.Bytes(bytes);
                    break;
            }
        }
    }

    /// <summary>
    /// Returns true even if a number was cut off, which is then stored as 0. TryDeserialize notices
    /// that through IsDamaged at the end.
    /// </summary>
    private bool TryReadValue(ref MessageReader message)
    {
        var key = message.Byte();
        switch ((Types)message.Byte())
        {
            case Types.Byte:
                Set(key, message.Byte());
                return true;
            case Types.String:
                return TryReadText(key, message.Bytes(message.Int()));
            case Types.Integer:
                Set(key, message.Int());
                return true;
            case Types.Float:
                Set(key, message.Float());
                return true;
            case Types.Vector3:
                Set(key, new Vector3(message.Float(), message.Float(), message.Float()));
                return true;
            case Types.Vector2:
                Set(key, new Vector2(message.Float(), message.Float()));
                return true;
            // Checked here because Set would throw on a longer array; a failed guard leads to the
            // default case instead.
            case Types.ByteArray when message.Bytes(message.Int()) is { Length: <= LongestValue } bytes:
                Set(key, bytes.ToArray());
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Returns false on failure, which makes TryDeserialize refuse the whole input, unlike
    /// unreadable commands. ArgumentException comes from Set: decoding replaces an invalid byte
    /// with a character of three bytes, so a text within the limit can grow beyond it.
    /// </summary>
    private bool TryReadText(byte key, ReadOnlySpan<byte> packed)
    {
        try
        {
            Set(key, Unpack(packed, LongestValue));
            return true;
        }
        catch (Exception error) when (error is ArgumentException or FormatException or InvalidDataException or IOException)
        {
            RecordContext.Log($"A text of player {m_OwnerID} can't be read: {error.Message}");
            return false;
        }
    }
}
