using System.Buffers;
using MessagePack;

namespace Quillmoor.Records;

/// <summary>
/// Binary object text: whole records that travel between clients or are stored, as one base64 text.
/// Only types marked [MessagePackObject(true)] can be written or read, and the reader says which one it expects:
/// the data never choose the type. The members are the marked type's public fields, by name.
/// </summary>
public static class azSerializer
{
    public const int MaxTextLength = 16 * 1024 * 1024;

    private static readonly MessagePackSerializerOptions Options =
        MessagePackSerializerOptions.Standard.WithSecurity(MessagePackSecurity.UntrustedData.WithMaximumObjectGraphDepth(64));

    public static string Serialize<T>(T? record) where T : notnull
    {
        var buffer = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(buffer);
        writer.WriteArrayHeader(2);
        writer.Write(NameOf(typeof(T)));
        MessagePackSerializer.Serialize(ref writer, record, Options);
        writer.Flush();

        // Member names make up most of a record, and whoever sends the text could no longer pack them well.
        return Convert.ToBase64String(Packing.Zlib(buffer.WrittenSpan));
    }

    /// <summary>False when the text is damaged, too long or holds a record of another type; an encoded null reads back as null.</summary>
    /// <param name="limit">Bytes that the text may unpack to.</param>
    public static bool TryDeserialize<T>(string? text, out T? record, int limit = Packing.MaxUnpackedLength) where T : notnull
    {
        record = default;
        if (string.IsNullOrEmpty(text) || text.Length > MaxTextLength)
        {
            return false;
        }

        try
        {
            var bytes = Packing.Unzlib(Convert.FromBase64String(text), limit);
            var reader = new MessagePackReader(bytes);
            if (reader.ReadArrayHeader() != 2 || reader.ReadString() != NameOf(typeof(T)))
            {
                return false;
            }

            var read = MessagePackSerializer.Deserialize<T?>(ref reader, Options);
            if (!reader.End)
            {
                return false;
            }

            record = read;
            return true;
        }
        catch (Exception error) when (
            error is FormatException or IOException or InvalidDataException or OverflowException or MessagePackSerializationException)
        {
            return false;
        }
    }

    // The bare name, so that a record keeps its stored form when it moves to another namespace.
    private static string NameOf(Type type)
    {
        var element = type.IsArray ? type.GetElementType() : type.GetGenericArguments().FirstOrDefault();
        return element == null ? type.Name : NameOf(element) + "[]";
    }
}
