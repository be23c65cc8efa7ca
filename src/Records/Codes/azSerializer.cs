using System.Buffers;
using System.Text;
using MessagePack;

namespace Quillmoor.Records;

/// <summary>
/// Serialises whole records to one base64 text, for sending them between clients or storing them. Only types marked
/// [MessagePackObject(true)] can be written or read, and the reader specifies the expected type: the data never choose it. The members are
/// the type's public fields, by name.
/// </summary>
public static class azSerializer
{
    public const int MaxTextLength = 16 * 1024 * 1024;

    /// <summary>More than any record has. A single byte can stand for an object that takes a thousand bytes of memory.</summary>
    private const int MostObjects = 10_000;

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

        // Member names make up most of a record, and senders of the text couldn't compress them well after base64.
        return Convert.ToBase64String(Packing.Zlib(buffer.WrittenSpan));
    }

    /// <summary>Returns false when the text is damaged, too long or holds another type; an encoded null is read as null.</summary>
    /// <param name="limit">Maximum size of the decompressed text in bytes.</param>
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
            if (reader.ReadArrayHeader() != 2 || reader.ReadString() != NameOf(typeof(T)) || CountObjects(reader) > MostObjects)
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

    /// <summary>The record's text as it is stored and sent: compressed and in base64url, like all long texts.</summary>
    public static string Pack<T>(T record) where T : notnull => Base64Url.Encode(Packing.Zlib(Encoding.UTF8.GetBytes(Serialize(record))));

    /// <summary>Reads a text of <see cref="Pack"/>. Returns false when <see cref="TryDeserialize"/> would.</summary>
    /// <param name="limit">Maximum size of the decompressed text in bytes.</param>
    public static bool TryUnpack<T>(string text, out T? record, int limit) where T : notnull
    {
        try
        {
            return TryDeserialize(Encoding.UTF8.GetString(Packing.Unzlib(Base64Url.Decode(text), limit)), out record, limit);
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or IOException)
        {
            record = default;
            return false;
        }
    }

    private static int CountObjects(MessagePackReader reader)
    {
        var objects = 0;
        for (var left = 1L; left > 0; left--)
        {
            switch (reader.NextMessagePackType)
            {
                case MessagePackType.Map:
                    objects++;
                    left += 2L * reader.ReadMapHeader();
                    break;
                case MessagePackType.Array:
                    left += reader.ReadArrayHeader();
                    break;
                default:
                    reader.Skip();
                    break;
            }
        }

        return objects;
    }

    // Without the namespace, so that stored records remain readable when the type moves to another one.
    private static string NameOf(Type type)
    {
        var element = type.IsArray ? type.GetElementType() : type.GetGenericArguments().FirstOrDefault();
        return element == null ? type.Name : NameOf(element) + "[]";
    }
}
