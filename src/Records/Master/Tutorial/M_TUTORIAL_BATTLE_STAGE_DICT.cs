namespace Quillmoor.Records;

public sealed class M_TUTORIAL_BATTLE_STAGE_DICT()
    : MasterDict<string, M_TUTORIAL_BATTLE_STAGE>("Setting/M_TUTORIAL_BATTLE_STAGE", "m_StageName", logMisses: true)
{
    public static M_TUTORIAL_BATTLE_STAGE_DICT Instance { get; } = new();

    protected override bool Prepare(M_TUTORIAL_BATTLE_STAGE row, out string key)
    {
        row.Setup();
        key = row.StageName;
        return true;
    }
}
