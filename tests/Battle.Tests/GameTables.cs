using System.Runtime.CompilerServices;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>
/// Loads the game's own tables before any test runs, and a unit that others can call or turn into, but not back from. Battles only read them,
/// so all tests share them.
/// </summary>
internal static class GameTables
{
    public const int CalledUnit = 900000;

    [ModuleInitializer]
    internal static void Load()
    {
        MasterTables.Load(TableFiles.Read(ProjectFolder.Content).Tables);
        var called = TestBattle.Card(row =>
        {
            (row.m_UnitID, row.m_DisposeType) = (CalledUnit, DisposeType.PROGRAM);
            (row.m_SecondAttackType, row.m_SecondAttackReactionTime) = (SecondAttackType.SECOND_ATTACK_UNIT_TRANSFORM, 0.1f);
        });
        M_UNIT_PARAM_DICT.Instance.GetDictionary().Add(CalledUnit, called.ParamCalc);
    }
}
