/*
 * Keeps proxy pairs in a hash table and reports changes to the contact manager in batches.
 * AddBufferedPair and RemoveBufferedPair only queue a pair and set its status; Commit compares
 * that status with what was reported before and calls PairAdded or PairRemoved where they differ.
 * Pairs are named by their index in one array: the table holds the first index of a chain, Next
 * leads on, and freed indices are reused.
 */
namespace Quillmoor.Battle;

/// <summary>
/// The pairs of overlapping boxes. Changes are buffered, as a moving box may leave another one and meet it again in one move.
/// </summary>
internal sealed class PairManager(ContactManager callback)
{
    private const int NullPair = -1;
    private const int TableCapacity = 4096;
    private const int TableMask = TableCapacity - 1;

    private readonly int[] _hashTable = EmptyTable();
    private readonly Stack<int> _freePairs = [];
    private readonly List<int> _pairBuffer = [];
    private readonly List<int> _removed = [];
    private Pair[] _pairs = new Pair[TableCapacity];
    private int _usedPairs;

    [Flags]
    private enum PairStatus
    {
        None = 0,

        /// <summary>Queued for the next commit.</summary>
        PairBuffered = 1,

        PairRemoved = 2,

        /// <summary>The contact manager knows the pair.</summary>
        PairFinal = 4
    }

    public void AddBufferedPair(int proxyId1, int proxyId2)
    {
        var index = Find(proxyId1, proxyId2);
        if (index == NullPair)
        {
            index = AddPair(proxyId1, proxyId2);
        }

        Buffer(index);
        // Cancels a removal queued in the same batch. A final pair that is removed and added again
        // reaches Commit without the removed flag, so its contact is kept.
        _pairs[index].Status &= ~PairStatus.PairRemoved;
    }

    public void RemoveBufferedPair(int proxyId1, int proxyId2)
    {
        var index = Find(proxyId1, proxyId2);
        if (index != NullPair)
        {
            Buffer(index);
            _pairs[index].Status |= PairStatus.PairRemoved;
        }
    }

    public void Commit(zuP2DFixture[] userData)
    {
        foreach (var index in _pairBuffer)
        {
            // The reference holds because neither callback adds a pair, which could replace the
            // array.
            ref var pair = ref _pairs[index];
            pair.Status &= ~PairStatus.PairBuffered;
            var isFinal = (pair.Status & PairStatus.PairFinal) != 0;
            if ((pair.Status & PairStatus.PairRemoved) != 0)
            {
                // A pair added and removed within one batch was never reported, and UserData is
                // null if the contact manager declined the pair. Neither needs a callback.
                if (isFinal && pair.UserData != null)
                {
                    callback.PairRemoved(pair.UserData);
                }

                _removed.Add(index);
            }
            else if (!isFinal)
            {
                pair.UserData = callback.PairAdded(userData[pair.ProxyId1], userData[pair.ProxyId2]);
                pair.Status |= PairStatus.PairFinal;
            }
        }

        _pairBuffer.Clear();
        foreach (var index in _removed)
        {
            RemovePair(index);
        }

        _removed.Clear();
    }

    private void Buffer(int index)
    {
        if ((_pairs[index].Status & PairStatus.PairBuffered) == 0)
        {
            _pairs[index].Status |= PairStatus.PairBuffered;
            _pairBuffer.Add(index);
        }
    }

    private int Find(int proxyId1, int proxyId2)
    {
        var (low, high) = InOrder(proxyId1, proxyId2);
        var index = _hashTable[Hash(low, high)];
        while (index != NullPair && (_pairs[index].ProxyId1 != low || _pairs[index].ProxyId2 != high))
        {
            index = _pairs[index].Next;
        }

        return index;
    }

    private int AddPair(int proxyId1, int proxyId2)
    {
        if (!_freePairs.TryPop(out var index))
        {
            index = _usedPairs++;
            // Only this array grows, at first from 4096 to 8192. The table keeps its size, so
            // chains get longer.
            if (index == _pairs.Length)
            {
                Array.Resize(ref _pairs, 2 * index);
            }
        }

        var (low, high) = InOrder(proxyId1, proxyId2);
        ref var head = ref _hashTable[Hash(low, high)];
        _pairs[index] = new Pair { ProxyId1 = low, ProxyId2 = high, Next = head };
        return head = index;
    }

    private void RemovePair(int index)
    {
        // Refers to the table entry or to a Next field, so the first pair of a chain needs no
        // special case. The pair must be in the chain, or the walk reaches index -1 and throws.
        ref var link = ref _hashTable[Hash(_pairs[index].ProxyId1, _pairs[index].ProxyId2)];
        while (link != index)
        {
            link = ref _pairs[link].Next;
        }

        link = _pairs[index].Next;
        _pairs[index] = default;
        _freePairs.Push(index);
    }

    /// <summary>
    /// Makes (7, 3) and (3, 7) the same pair, (3, 7).
    /// </summary>
    private static (int Low, int High) InOrder(int a, int b) => a < b ? (a, b) : (b, a);

    private static int Hash(int low, int high)
    {
        // For (3, 7) this is 7 * 65536 + 3 = 458755. Ids above 65535 would mix their bits, but
        // Find still compares both ids.
        var key = ((uint)high << 16) | (uint)low;
        key = ~key + (key << 15);
        key ^= key >> 12;
        key += key << 2;
        key ^= key >> 4;
        key *= 2057;
        key ^= key >> 16;
        return (int)(key & TableMask);
    }

    private static int[] EmptyTable()
    {
        // Zero is a valid pair index, so empty entries must hold -1 instead.
        var table = new int[TableCapacity];
        Array.Fill(table, NullPair);
        return table;
    }

    private struct Pair
    {
        public Contact? UserData;
        public int ProxyId1;
        public int ProxyId2;

        /// <summary>The next pair with the same hash.</summary>
        public int Next;

        public PairStatus Status;
    }
}
