using System.Numerics;

namespace Quillmoor.Battle.Tests;

public sealed class InputDataTests
{
    [Fact]
    public void Values_of_all_kinds_arrive_as_they_were_sent()
    {
        var sent = new InputData();
        sent.m_StringTable[0] = "王が動く";
        sent.m_ByteTable[7] = 200;
        sent.m_IntTable[1] = -5;
        sent.m_FloatTable[2] = 0.1f;
        sent.m_ByteArrayTable[3] = [1, 2, 3];
        sent.m_Vector3Table[4] = new Vector3(1, 2, 3);
        sent.m_Vector2Table[0] = new Vector2(4, 5);

        var read = new InputData();
        var reader = new MessageReader(BytesOf(sent));

        Assert.True(read.TryDeserialize(ref reader) && reader.AtEnd);
        Assert.Equal(BytesOf(sent), BytesOf(read));
        Assert.Equal("王が動く", read.m_StringTable[0]);
        Assert.Equal((200, -5, 0.1f), (read.m_ByteTable[7], read.m_IntTable[1], read.m_FloatTable[2]));
        Assert.Equal((new Vector3(1, 2, 3), new Vector2(4, 5)), (read.m_Vector3Table[4], read.m_Vector2Table[0]));
    }

    [Theory]
    [InlineData(new byte[0])]
    [InlineData(new byte[] { 1, 0 })]
    [InlineData(new byte[] { 1, 0, 7, 0 })]
    [InlineData(new byte[] { 1, 0, 1, 255, 255, 255, 127 })]
    [InlineData(new byte[] { 1, 0, 1, 255, 255, 255, 255 })]
    [InlineData(new byte[] { 1, 0, 1, 4, 0, 0, 0, 65, 65, 65, 65 })]
    public void What_is_cut_off_or_unknown_is_refused(byte[] message)
    {
        var reader = new MessageReader(message);

        Assert.False(new InputData().TryDeserialize(ref reader));
    }

    [Fact]
    public void A_tick_without_commands_travels_in_eleven_bytes()
    {
        var room = new FakeRoom(clients: 2);
        LockstepTests.Run(room, LockstepTests.Join(room, seed: 1), steps: 200);

        var inputs = room.Sent.Where(message => message is { Sender: 2, Code: SyncEvents.SEND_CODE }).ToList();

        Assert.Equal([100, 0, 0, 0, 2, 0, 0, 1, 0, 0, 0], inputs[100].Content);
    }

    private static byte[] BytesOf(InputData input)
    {
        var writer = new MessageWriter();
        input.Serialize(writer);
        return writer.Message.ToArray();
    }
}
