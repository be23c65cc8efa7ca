using System.Text;

namespace Quillmoor.Engine;

/// <summary>Reads texts that others have written.</summary>
public static class Utf8
{
    /// <summary>Many editors write it at the beginning of a text, and scripts send it along.</summary>
    private const char ByteOrderMark = '\uFEFF';

    public static string Read(byte[] bytes) => Encoding.UTF8.GetString(bytes).TrimStart(ByteOrderMark);
}
