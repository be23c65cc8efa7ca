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
    /// The number of pages in a database's log that belong to complete changes, damaged or not. Nobody has relied on one that a crash
    /// interrupted.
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
        var (count, complete) = (0, 0);
        while (pageSize > 0
            && file.ReadAtLeast(entry, EntryHeaderLength, throwOnEndOfStream: false) == EntryHeaderLength
            && entry.AsSpan(MarkInEntry).SequenceEqual(header.AsSpan(MarkInHeader)))
        {
            count++;
            if (entry.AsSpan(EndInEntry).ContainsAnyExcept((byte)0))
            {
                complete = count;
            }

            file.Position += pageSize;
        }

        return complete;
    }
}
