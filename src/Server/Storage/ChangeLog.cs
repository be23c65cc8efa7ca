using System.Buffers.Binary;

namespace Quillmoor.Server;

/// <summary>
/// The file beside the database to which SQLite writes changes first. After a crash SQLite recovers them from it up to the first damaged
/// one, and silently drops the rest.
/// </summary>
public static class ChangeLog
{
    private const int HeaderLength = 32;
    private const int EntryHeaderLength = 24;
    private const int PageSizePlace = 8;

    /// <summary>Identifies the entries of the current log; older ones may follow them.</summary>
    private static readonly Range MarkInHeader = 16..24;
    private static readonly Range MarkInEntry = 8..16;

    /// <summary>The database's new length; 0 in all but a change's last entry.</summary>
    private static readonly Range EndInEntry = 4..8;

    /// <summary>
    /// The number of pages in a database's log that belong to complete changes, damaged or not. The last change doesn't count: a crash may
    /// have interrupted it before anybody relied on it, and that looks like damage.
    /// </summary>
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
        var (count, complete, isEnd) = (0, 0, false);
        while (pageSize > 0
            && file.ReadAtLeast(entry, EntryHeaderLength, throwOnEndOfStream: false) == EntryHeaderLength
            && entry.AsSpan(MarkInEntry).SequenceEqual(header.AsSpan(MarkInHeader)))
        {
            complete = isEnd ? count : complete;
            isEnd = entry.AsSpan(EndInEntry).ContainsAnyExcept((byte)0);
            count++;
            file.Position += pageSize;
        }

        return complete;
    }
}
