using System.Text;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class InputDataTests
{
    [Theory]
    [InlineData(new byte[0])]
    [InlineData(new byte[] { 1, 0 })]
    [InlineData(new byte[] { 1, 0, 7, 0 })]
    [InlineData(new byte[] { 1, 0, 1, 255, 255, 255, 127 })]
    [InlineData(new byte[] { 1, 0, 1, 255, 255, 255, 255 })]
    [InlineData(new byte[] { 2, 0, 0, 0 })]
    [InlineData(new byte[] { 2, 0, 0, 0, 5, 9, 0 })]
    [InlineData(new byte[] { 2, 0, 0, 0, 5, 6, 255, 255, 255, 127 })]
    [InlineData(new byte[] { 2, 0, 0, 0, 5, 1, 2, 0, 0, 0, 33, 33 })]
    [InlineData(new byte[] { 2, 0, 0, 0, 5, 1, 4, 0, 0, 0, 65, 65, 65, 65 })]
    public void Truncated_or_unknown_input_is_refused(byte[] message)
    {
        var reader = new MessageReader(message);

        Assert.False(new InputData().TryDeserialize(ref reader));
    }

    [Fact]
    public void Bytes_that_grow_when_decoded_as_text_are_refused()
    {
        var packed = Encoding.ASCII.GetBytes(Base64Url.Encode(Packing.Zlib(Enumerable.Repeat((byte)0xFF, 4096).ToArray())));
        var reader = new MessageReader([2, 0, 0, 0, 5, 1, .. BitConverter.GetBytes(packed.Length), .. packed]);

        Assert.False(new InputData().TryDeserialize(ref reader));
    }

    [Fact]
    public void A_tick_without_commands_takes_eleven_bytes()
    {
        var room = new FakeRoom(clients: 2);
        LockstepClient.Run(room, LockstepClient.JoinBoth(room, seed: 1), steps: 200);

        var inputs = room.Sent.Where(message => message is { Sender: 2, Code: SyncEvents.SEND_CODE }).ToList();

        Assert.Equal([100, 0, 0, 0, 2, 0, 0, 1, 0, 0, 0], inputs[100].Content);
    }
}
