using System.Buffers.Binary;

namespace Quillmoor.Server;

/// <summary>
/// The file beside the database in which SQLite writes changes first. After a crash it reads them from there, up to the first damaged one,
/// and says nothing of the rest.
/// </summary>
public static class ChangeLog
{
    private const int HeaderLength = 32;
    private const int EntryHeaderLength = 24;
    private const int PageSizePlace = 8;

    /// <summary>What marks the entries that belong to the present log; older ones may follow them.</summary>
    private static readonly Range MarkInHeader = 16..24;
    private static readonly Range MarkInEntry = 8..16;

    /// <summary>How many changed pages the log of a database holds, damaged or not.</summary>
    public static int CountPages(string databasePath)
    {
        var path = databasePath + "-wal";
        if (!File.Exists(path) || new FileInfo(path).Length < HeaderLength)
        {
            return 0;
        }

        using var file = File.OpenRead(path);
        var header = new byte[HeaderLength];
        file.ReadExactly(header);
        var pageSize = BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(PageSizePlace));
        var entry = new byte[EntryHeaderLength];
        var count = 0;
        while (pageSize > 0
            && file.ReadAtLeast(entry, EntryHeaderLength, throwOnEndOfStream: false) == EntryHeaderLength
            && entry.AsSpan(MarkInEntry).SequenceEqual(header.AsSpan(MarkInHeader)))
        {
            count++;
            file.Position += pageSize;
        }

        return count;
    }
}
