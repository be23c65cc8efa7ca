using MessagePack;

namespace Quillmoor.Records.Tests;

public class ObjectTextTests
{
    public enum Kind
    {
        First,
        Second
    }

    [MessagePackObject(true)]
    public class Snapshot
    {
        public long m_Long;
        public float m_Float;
        public bool m_Bool;
        public Kind m_Kind;
        public string? m_Text;
        public T_UNIT_DATA? m_Unit;
        public List<int> m_List = [1];
        public Dictionary<int, float[]> m_Map = [];
        public object?[] m_Values = [];
    }

    public class Unmarked
    {
        public int m_Number;
    }

    [Fact]
    public void A_record_keeps_all_its_fields()
    {
        var sent = new Snapshot
        {
            m_Long = long.MinValue,
            m_Float = 0.1f,
            m_Bool = true,
            m_Kind = Kind.Second,
            m_Text = "王",
            m_List = [],
            m_Map = { [3] = [1.5f] },
            m_Values = [7, "a", 2.5f, true, null]
        };

        Assert.True(azSerializer.TryDeserialize<Snapshot>(azSerializer.Serialize(sent), out var read));

        Assert.Equal((sent.m_Long, sent.m_Float, sent.m_Bool, sent.m_Kind, sent.m_Text),
            (read!.m_Long, read.m_Float, read.m_Bool, read.m_Kind, read.m_Text));
        Assert.Null(read.m_Unit);
        Assert.Empty(read.m_List);
        Assert.Equal([1.5f], read.m_Map[3]);
        Assert.Equal([7, "a", 2.5f, true, null], read.m_Values.Select(value => value is byte number ? (int)number : value));
    }

    [Fact]
    public void Lists_and_null_can_be_serialised()
    {
        var units = new List<T_UNIT_DATA> { new() { m_UnitID = 5 }, new() { m_UnitID = 6 } };
        Assert.True(azSerializer.TryDeserialize<List<T_UNIT_DATA>>(azSerializer.Serialize(units), out var read));
        Assert.Equal([5, 6], read!.Select(unit => unit.m_UnitID));

        Assert.True(azSerializer.TryDeserialize<Snapshot>(azSerializer.Serialize<Snapshot>(null), out var nothing));
        Assert.Null(nothing);
    }

    [Fact]
    public void Damaged_foreign_and_huge_texts_are_refused()
    {
        var text = azSerializer.Serialize(new T_UNIT_DATA());
        var bytes = Packing.Unzlib(Convert.FromBase64String(text));
        string?[] refused =
        [
            null, "", "not base64!", "AAAA",
            azSerializer.Serialize(new Snapshot()),
            text[..(text.Length / 8 * 4)],
            Convert.ToBase64String(Packing.Zlib(bytes[..^3])),
            Convert.ToBase64String(Packing.Zlib([.. bytes, 1])),
            Convert.ToBase64String(Packing.Zlib([])),
            new string('A', azSerializer.MaxTextLength + 4)
        ];

        Assert.All(refused, damaged => Assert.False(azSerializer.TryDeserialize<T_UNIT_DATA>(damaged, out _)));
    }

    [Fact]
    public void Unmarked_types_cannot_be_written()
    {
        Assert.Throws<MessagePackSerializationException>(() => azSerializer.Serialize(new Unmarked()));
    }
}
