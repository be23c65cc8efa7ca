using static Quillmoor.Battle.eSyncValue;

namespace Quillmoor.Battle;

/// <summary>The arguments of each command. Commands with other arguments are ignored, whoever sent them.</summary>
public static class SyncCommandLayout
{
    // The extra creation info of a new unit is optional.
    private static readonly eSyncValue[] Add = [TEXT, VECTOR3, BOOL, BOOL, FLOAT, INT, BOOL, TEXT];
    private static readonly eSyncValue[] AddById = [INT, VECTOR3, BOOL, BOOL, FLOAT, INT, BOOL, TEXT, INT];
    private static readonly eSyncValue[] Heal = [INT, INT, INT, EMPTY, EMPTY, EMPTY, EMPTY, EMPTY, EMPTY, EMPTY];
    private const int CreationInfo = 7;

    /// <summary>The card's index in the hand; negative for a unit that didn't come from a card.</summary>
    public const int Slot = 8;

    private static readonly eSyncValue[][] Layouts =
    [
        Add,
        [INT, BOOL],
        [INT, VECTOR3],
        [INT, INT, VECTOR2],
        AddById,
        [INT, INT, INT, BOOL, BOOL, BOOL, BOOL, BOOL, INT, INT],
        Heal,
        Heal,
        [INT, VECTOR3],
        [INT]
    ];

    /// <summary>Whether a player decides on this command. All others follow from the battle itself.</summary>
    public static bool IsOrder(SyncCommand command) => IsOrder(command.m_Command, command.m_Data);

    public static bool IsOrder(eSyncCommand code, ReadOnlySpan<SyncValue> values) =>
        code is eSyncCommand.UNIT_TAP or eSyncCommand.UNIT_SET_TARGET_POS or eSyncCommand.DEBUG
            || (code == eSyncCommand.UNIT_ADD_I && values[Slot].m_Int >= 0);

    public static bool IsWellFormed(SyncCommand command)
    {
        if (command?.m_Data == null || (uint)command.m_Command >= Layouts.Length)
        {
            return false;
        }

        var layout = Layouts[(int)command.m_Command];
        if (command.m_Data.Length != layout.Length)
        {
            return false;
        }

        for (var i = 0; i < layout.Length; i++)
        {
            var value = command.m_Data[i];
            var isLeftOut = value.m_Kind == EMPTY && i == CreationInfo;
            if ((value.m_Kind != layout[i] && !isLeftOut)
                || (value.m_Kind == TEXT && value.m_Text == null)
                || !float.IsFinite(value.m_X)
                || !float.IsFinite(value.m_Y))
            {
                return false;
            }
        }

        return true;
    }
}
