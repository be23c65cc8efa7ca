using System.Text;
using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// One player's input for one tick: the commands queued since the last sampling, and values added by observers of the battle. It is sent as
/// a list of keyed values, of which the battle itself needs only one.
/// </summary>
internal sealed partial class InputData
{
    private const byte CommandKey = 0;

    /// <summary>Ten times what real battles need.</summary>
    public const int MostCommands = 64;

    /// <summary>More than any command has.</summary>
    private const int MostValues = 16;

    private const int BytesPerValue = 48;

    /// <summary>More than that many commands need. Without a limit, a few bytes could decompress to millions of commands.</summary>
    private const int LongestList = 128 * 1024;

    public readonly List<SyncCommand> m_Commands = [];

    /// <summary>The player whose input this is.</summary>
    public byte m_OwnerID;

    /// <summary>Approximate memory used by the commands, in bytes.</summary>
    public int GetWeight()
    {
        var weight = GetValuesWeight();
        foreach (var command in m_Commands)
        {
            weight += BytesPerValue;
            foreach (var value in command.m_Data)
            {
                weight += BytesPerValue + (value.m_Text?.Length ?? 0);
            }
        }

        return weight;
    }

    public void CleanUp()
    {
        m_Commands.Clear();
        _values?.Clear();
    }

    public void Serialize(MessageWriter message)
    {
        message.Byte((byte)(1 + Count));
        message.Byte(CommandKey);
        if (m_Commands.Count == 0)
        {
            message.Byte((byte)Types.Byte);
            message.Byte(0);
        }
        else
        {
            message.Byte((byte)Types.String);
            message.Bytes(Pack(azSerializer.Serialize(m_Commands)));
        }

        WriteValues(message);
    }

    /// <summary>False if the message is damaged. Unreadable commands count as none, as the tick needs its input.</summary>
    public bool TryDeserialize(ref MessageReader message)
    {
        var entries = message.Byte();
        if (entries > 0 && !TryReadCommands(ref message))
        {
            return false;
        }

        for (; entries > 1; entries--)
        {
            if (!TryReadValue(ref message))
            {
                return false;
            }
        }

        return !message.IsDamaged;
    }

    private bool TryReadCommands(ref MessageReader message)
    {
        if (message.Byte() != CommandKey)
        {
            return false;
        }

        switch ((Types)message.Byte())
        {
            case Types.Byte:
                message.Byte();
                return true;
            case Types.String:
                ReadCommands(message.Bytes(message.Int()));
                return true;
            default:
                return false;
        }
    }

    private void ReadCommands(ReadOnlySpan<byte> packed)
    {
        try
        {
            if (azSerializer.TryDeserialize<List<SyncCommand>>(Unpack(packed, LongestList), out var commands, LongestList)
                && commands is { Count: <= MostCommands } && commands.TrueForAll(static command => command?.m_Data?.Length <= MostValues))
            {
                m_Commands.AddRange(commands);
            }
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or IOException)
        {
            RecordContext.Log($"The commands of player {m_OwnerID} can't be read: {error.Message}");
        }
    }

    private static byte[] Pack(string text) => Encoding.ASCII.GetBytes(Base64Url.Encode(Packing.Zlib(Encoding.UTF8.GetBytes(text))));

    private static string Unpack(ReadOnlySpan<byte> packed, int limit) =>
        Encoding.UTF8.GetString(Packing.Unzlib(Base64Url.Decode(Encoding.ASCII.GetString(packed)), limit));
}
