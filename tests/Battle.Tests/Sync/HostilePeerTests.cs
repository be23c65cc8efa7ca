using System.Reflection;
using System.Text;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>The battle continues, whatever another client sends.</summary>
public sealed class HostilePeerTests
{
    /// <summary>The sender's number, the tick, and the digits of the battle's checksums.</summary>
    private const int WholeCheckSum = 1 + sizeof(int) + 32;

    private static readonly float[] Extremes = [0, -1, 1, 3, 1e30f, -1e30f, 50, 100, int.MaxValue, 1e-30f];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Random_commands_never_fail_a_tick(int seed)
    {
        var random = new Random(seed);
        var context = ComputerBattle.MakeClient(new BattleSettings(), 1, RandomDecks.Of(seed), eGameMode.CPU, -1);
        context.Players.ForEach(player => player.GetKing().m_HpNow = player.GetKing().m_HpMax = int.MaxValue);
        for (var tick = 0; tick < 1500; tick++)
        {
            List<SyncCommand>[] inputs = [.. context.Players.Select(player => player.m_SyncPlayer.m_CommandList.ToList())];
            context.Players.ForEach(player => player.m_SyncPlayer.m_CommandList.Clear());
            if (tick % 2 == 0)
            {
                inputs[1].AddRange(Send([Command(random)]));
            }

            context.Tick(inputs);
        }
    }

    [Fact]
    public void Orders_for_thousands_of_units_are_capped()
    {
        var battle = new TestBattle();
        battle.Back.AddEntryUnits([TestBattle.Card(10)]);
        var order = new SyncCommand
        {
            m_Command = eSyncCommand.UNIT_ADD_I, m_Data = [10, new Vec2(0, 3), false, false, 1f, 0, true, "", 0]
        };
        for (var tick = 0; tick < 5; tick++)
        {
            battle.Context.Tick([[], [.. Enumerable.Repeat(order, 200)]]);
        }

        Assert.InRange(battle.Back.m_BattleUnitList.Count, 100, 500);
    }

    [Fact]
    public void Damaged_messages_dont_delay_others()
    {
        var random = new Random(1);
        var room = new FakeRoom(clients: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        for (var step = 0; step < 1000; step++)
        {
            LockstepClient.Run(room, clients, steps: 1);
            var (_, code, content) = room.Sent[random.Next(room.Sent.Count)];
            room.Send(2, (byte)random.Next(SyncEvents.LAST_SCENE_CODE + 1, 256), []);
            if (code is SyncEvents.SEND_CODE or SyncEvents.CHECKSUM_CODE or SyncEvents.SYNCED_START_CODE)
            {
                byte[] damaged = [.. content.Take(random.Next(content.Length + 1)), .. new byte[random.Next(3)]];
                for (var i = 4; i < damaged.Length; i++)
                {
                    damaged[i] = random.Next(4) == 0 ? (byte)random.Next(256) : damaged[i];
                }

                // A complete message with other checksums isn't damaged: it means that the sender sees a different battle, which ends this
                // one.
                if (code != SyncEvents.CHECKSUM_CODE || damaged.Length < WholeCheckSum)
                {
                    room.Send(2, code, damaged);
                }
            }
        }

        Assert.True(clients[0].Context.Ticks > 980);
        Assert.Equal("", clients[0].FindDifference(clients[1]));
    }

    [Fact]
    public void A_client_cant_send_anothers_input()
    {
        var room = new FakeRoom(clients: 3);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        for (var tick = 0; tick < 600; tick++)
        {
            foreach (var (sender, owner) in (ReadOnlySpan<(byte, byte)>)[(2, 1), (3, 1), (3, 2)])
            {
                byte[] emptyInput = [.. BitConverter.GetBytes(tick + 20), owner, sender, (byte)(tick % 2), 1, 0, 0, 0];
                room.Send(sender, SyncEvents.SEND_CODE, emptyInput);
                room.Send(sender: 3, SyncEvents.EXIT_NOTICE, [owner]);
            }

            LockstepClient.Run(room, clients, steps: 1);
            Assert.All(
                clients.SelectMany(client => client.Context.Players),
                player => Assert.True(player.m_SyncPlayer.m_CommandList.Count < 9));
        }

        Assert.All(clients, client => Assert.False(client.Manager.IsOpponentTimeOut()));
        Assert.Equal("", clients[0].FindDifference(clients[1]));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(120000)]
    [InlineData(1000000)]
    public void Null_commands_invalidate_an_input(int count)
    {
        var order = new SyncCommand { m_Command = eSyncCommand.UNIT_DEL, m_Data = [1, true] };

        Assert.Single(Send([order]));
        Assert.Empty(Send([order, .. new SyncCommand[count]]));
        Assert.Empty(Send([order, new SyncCommand { m_Data = new SyncValue[count + 20] }]));
    }

    /// <summary>The sender runs no more commands than the other clients accept.</summary>
    [Fact]
    public void Surplus_commands_travel_with_the_next_input()
    {
        var player = new SimpleSyncPlayer(1, "busy");
        for (var i = 0; i < 100; i++)
        {
            player.AddCommand(eSyncCommand.UNIT_DEL, flg: false, [i, true]);
        }

        var inputs = new[] { player.TakeInput(), player.TakeInput() };

        Assert.Equal([64, 36], inputs.Select(input => Send(input.m_Commands).Count));
        Assert.Equal(Enumerable.Range(0, 100), inputs.SelectMany(input => input.m_Commands).Select(command => command.Int(0)));
    }

    /// <summary>A record, its name, a list or a unit with a claimed length of four billion.</summary>
    [Theory]
    [InlineData(0xdd, "")]
    [InlineData(0x92, "", 0xdb)]
    [InlineData(0x92, "SyncCommand[]", 0xdd)]
    [InlineData(0x92, "UNIT_INFO", 0xdf)]
    public void Impossible_lengths_are_refused(byte begin, string name, byte kind = 0)
    {
        byte[] named = name.Length > 0 ? [(byte)(0xa0 + name.Length), .. Encoding.ASCII.GetBytes(name)] : [];
        byte[] record = [begin, .. named, .. kind > 0 ? new[] { kind } : [], 0xff, 0xff, 0xff, 0xff];
        var text = Convert.ToBase64String(Packing.Zlib(record));

        Assert.False(azSerializer.TryDeserialize<List<SyncCommand>>(text, out _));
        Assert.False(azSerializer.TryDeserialize<UNIT_INFO>(text, out _));
    }

    /// <summary>A hundred characters could fill gigabytes.</summary>
    [Fact]
    public void A_short_text_cant_become_thousands_of_units()
    {
        const int count = 50_000;
        byte[] emptyUnits = [0x92, 0xa0 + 11, .. "UNIT_INFO[]"u8, 0xdc, count >> 8, count & 0xff, .. Enumerable.Repeat((byte)0x80, count)];

        Assert.False(azSerializer.TryDeserialize<List<UNIT_INFO>>(Convert.ToBase64String(Packing.Zlib(emptyUnits)), out _));
    }

    [Fact]
    public void Early_inputs_dont_speed_a_battle_up()
    {
        var room = new FakeRoom(clients: 2);
        var client = LockstepClient.JoinBoth(room, seed: 1)[0];
        room.Send(2, SyncEvents.SYNCED_START_CODE, [2]);
        for (var step = 0; step < 1000; step++)
        {
            for (var ahead = 0; ahead < 12; ahead++)
            {
                room.Send(2, SyncEvents.SEND_CODE, [.. BitConverter.GetBytes(client.Manager.GetNowSyncedFrames() + ahead), 2, 0, 0, 1, 0, 0, 0]);
            }

            LockstepClient.Run(room, [client], steps: 1);
        }

        Assert.InRange(client.Context.Ticks, 980, 1060);
    }

    /// <summary>Otherwise the player's own line would seem too slow for the rest of the battle.</summary>
    [Fact]
    public void An_input_from_far_ahead_makes_nobody_late()
    {
        var room = new FakeRoom(clients: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        LockstepClient.Run(room, clients, steps: 50);
        room.Send(2, SyncEvents.SEND_CODE, [.. BitConverter.GetBytes(100_000), 2, 0, 0, 1, 0, 0, 0]);
        LockstepClient.Run(room, clients, steps: 100);

        Assert.False(clients[0].Manager.IsUnstable());
    }

    /// <summary>Returns the commands as the other clients receive them.</summary>
    private static List<SyncCommand> Send(List<SyncCommand> commands)
    {
        var (sent, received, message) = (new InputData(), new InputData(), new MessageWriter());
        sent.m_Commands.AddRange(commands);
        sent.Serialize(message);
        var reader = new MessageReader(message.Message);
        Assert.True(received.TryDeserialize(ref reader));
        return received.m_Commands;
    }

    private static SyncCommand Command(Random random)
    {
        var pos = new Vec2(Number(random), Number(random));
        var creation = new EXT_CREATE_INFO { m_FuncName = "ExtItemDamageDownExec", m_Param = [Number(random), Number(random)] };
        var ext = azSerializer.Serialize(creation);
        var code = (eSyncCommand)random.Next(10);
        return new SyncCommand
        {
            m_Command = code,
            m_Flg = random.Next(4) == 0,
            m_Data = code switch
            {
                eSyncCommand.UNIT_ADD => [azSerializer.Serialize(Card(random)), pos, true, true, Number(random), Int(random), true, ext],
                eSyncCommand.UNIT_DEL => [random.Next(60), random.Next(2) == 0],
                eSyncCommand.UNIT_SET_TARGET_POS or eSyncCommand.UNIT_SET_POSITION => [random.Next(60), pos],
                eSyncCommand.UNIT_TAP => [random.Next(60), random.Next(-1, 7), SyncValue.Vector2(pos)],
                eSyncCommand.UNIT_ADD_I => [random.Next(200), pos, true, true, Number(random), Int(random), true, ext, Int(random)],
                eSyncCommand.UNIT_FORCEDAMAGE =>
                    [random.Next(-1, 3), random.Next(60), Int(random), true, false, true, true, true, Int(random), Int(random)],
                eSyncCommand.DEBUG => [random.Next(-1, 6)],
                _ => [random.Next(-1, 3), random.Next(60), Int(random), default, default, default, default, default, default, default]
            }
        };
    }

    /// <summary>A unit of the game with values that no player's unit can have.</summary>
    private static UNIT_INFO Card(Random random)
    {
        var rows = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.ToList();
        var card = TestBattle.Card(rows[random.Next(rows.Count)].m_UnitID);
        var fields = typeof(T_UNIT_DATA).GetFields(BindingFlags.Instance | BindingFlags.Public);
        for (var changes = random.Next(5); changes > 0; changes--)
        {
            var field = fields[random.Next(fields.Length)];
            if (field.FieldType == typeof(int))
            {
                field.SetValue(card.m_UnitData, Int(random));
            }
        }

        return card;
    }

    private static float Number(Random random) => Extremes[random.Next(Extremes.Length)];

    private static int Int(Random random) => BattleMath.ToInt(Number(random));
}
