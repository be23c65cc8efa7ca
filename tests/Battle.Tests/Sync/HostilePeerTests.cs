using System.Reflection;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Whatever another client sends, the battle goes on.</summary>
public sealed class HostilePeerTests
{
    private static readonly float[] Extremes = [0, -1, 1, 3, 1e30f, -1e30f, 50, 100, int.MaxValue, 1e-30f];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Absurd_commands_break_no_tick(int seed)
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
                inputs[1].Add(Command(random));
            }

            context.Tick(inputs);
        }
    }

    [Fact]
    public void Damaged_messages_hold_nobody_up()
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

                room.Send(2, code, damaged);
            }
        }

        Assert.True(clients[0].Context.Ticks > 980);
        Assert.Null(BattleDifference.Find(clients[0].Context, clients[1].Context));
    }

    private static SyncCommand Command(Random random)
    {
        var pos = new Vec2(Number(random), Number(random));
        var creation = new EXT_CREATE_INFO { m_FuncName = "ExtItemDamageDownExec", m_Param = [Number(random), Number(random)] };
        var ext = azSerializer.Serialize(creation);
        var code = (eSyncCommand)random.Next(9);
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
                _ => [random.Next(-1, 3), random.Next(60), Int(random), default, default, default, default, default, default, default]
            }
        };
    }

    /// <summary>A unit of the game with some values that no table would hold.</summary>
    private static UNIT_INFO Card(Random random)
    {
        var rows = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.ToList();
        var card = TestBattle.Card(rows[random.Next(rows.Count)].m_UnitID);
        var fields = typeof(M_UNIT_PARAM).GetFields(BindingFlags.Instance | BindingFlags.Public);
        for (var changes = random.Next(5); changes > 0; changes--)
        {
            var field = fields[random.Next(fields.Length)];
            object value = field.FieldType == typeof(float) ? Number(random)
                : field.FieldType == typeof(int) ? Int(random)
                : field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, Int(random))
                : null;
            field.SetValue(card.m_UnitParam_Calc, value);
        }

        return card;
    }

    private static float Number(Random random) => Extremes[random.Next(Extremes.Length)];

    private static int Int(Random random) => BattleMath.ToInt(Number(random));
}
