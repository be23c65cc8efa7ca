namespace Quillmoor.Records;

public sealed class M_STORY_BATTLE_STAGE_DICT()
    : MasterDict<string, M_STORY_BATTLE_STAGE>("Setting/M_STORY_BATTLE_STAGE", "m_StageName", logMisses: true)
{
    public static M_STORY_BATTLE_STAGE_DICT Instance { get; } = new();

    public M_STORY_BATTLE_STAGE? Find(int chapter, int episode) => Find(M_STORY_BATTLE_STAGE.MakeStageName(chapter, episode));

    protected override bool Prepare(M_STORY_BATTLE_STAGE row, out string key)
    {
        key = row.StageName;
        return true;
    }
}
