using System.Buffers.Binary;
using System.IO.Hashing;
using System.Numerics;
using System.Security.Cryptography;

namespace Quillmoor.Server;

/// <summary>
/// The sums that tell whether a record is as it was saved. Players' files contain them, so they must never change: others need another
/// migration, which makes those of existing files anew.
/// </summary>
public static class Checksum
{
    /// <summary>Another record's sum differs in half of the bits.</summary>
    private const int FewBits = 8;

    public static long Of(byte[] record) => (long)XxHash3.HashToUInt64(record);

    /// <summary>
    /// Whether the sum was made from this record, perhaps in the way of some earlier versions. When only a few bits differ, the sum has
    /// suffered, and not the record.
    /// </summary>
    public static bool Fits(long sum, byte[] record) => BitOperations.PopCount((ulong)(sum ^ Of(record))) <= FewBits
        || sum == BinaryPrimitives.ReadInt64BigEndian(SHA256.HashData(record));
}
