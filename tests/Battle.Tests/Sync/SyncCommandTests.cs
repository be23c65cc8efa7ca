using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class SyncCommandTests
{
    [Fact]
    public void Commands_are_restored_from_their_text()
    {
        List<SyncCommand> sent =
        [
            new()
            {
                m_Command = eSyncCommand.UNIT_FORCEHEAL,
                m_Data = [1, 7, 30, default, default, default, default, default, default, default]
            },
            new()
            {
                m_Command = eSyncCommand.UNIT_ADD_I,
                m_Flg = true,
                m_Data = [101, new Vec2(1, -2), true, false, 0.5f, 0, true, (string)null, 3]
            }
        ];

        Assert.True(azSerializer.TryDeserialize<List<SyncCommand>>(azSerializer.Serialize(sent), out var read));

        Assert.All(read, command => Assert.True(SyncCommandLayout.IsWellFormed(command)));
        Assert.Equal((1, 7, 30), (read[0].Int(0), read[0].Int(1), read[0].Int(2)));
        Assert.True(read[1].m_Flg);
        Assert.Equal(new Vec2(1, -2), read[1].Pos(1));
        Assert.Equal(0.5f, read[1].Float(4));
        Assert.Null(read[1].Text(7));
    }

    public static TheoryData<SyncCommand> Damaged =>
    [
        null,
        new SyncCommand { m_Command = (eSyncCommand)10 },
        new SyncCommand { m_Command = (eSyncCommand)(-1), m_Data = [1] },
        new SyncCommand { m_Command = eSyncCommand.UNIT_DEL, m_Data = null },
        new SyncCommand { m_Command = eSyncCommand.UNIT_DEL, m_Data = [1] },
        new SyncCommand { m_Command = eSyncCommand.UNIT_DEL, m_Data = [true, 1] },
        new SyncCommand { m_Command = eSyncCommand.UNIT_SET_POSITION, m_Data = [0, new Vec2(float.NaN, 0)] },
        new SyncCommand
        {
            m_Command = eSyncCommand.UNIT_ADD,
            m_Data = [azSerializer.Serialize(new UNIT_INFO { m_UnitParam_Calc = null }), Vec2.Zero, true, true, 1f, 0, true, null]
        },
        new SyncCommand { m_Command = eSyncCommand.UNIT_FORCEDAMAGE, m_Data = [9, 0, 1, true, true, true, true, true, -1, -1] },

        // The opponent's king.
        new SyncCommand { m_Command = eSyncCommand.UNIT_FORCEDAMAGE, m_Data = [1, 0, 9999, true, true, true, true, true, -1, -1] },
        new SyncCommand { m_Command = eSyncCommand.DEBUG, m_Data = [(int)eDebugCommand.WIN] },
        new SyncCommand { m_Command = eSyncCommand.UNIT_SET_POSITION, m_Flg = true, m_Data = [0, new Vec2(1, 1)] }
    ];

    [Theory]
    [MemberData(nameof(Damaged))]
    public void Invalid_commands_are_ignored(SyncCommand command)
    {
        var battle = new TestBattle();

        battle.Front.RunCommands([command]);

        Assert.Null(BattleDifference.Find(battle.Context, new TestBattle().Context));
    }
}
