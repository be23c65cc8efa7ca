namespace Quillmoor.Records;

/// <summary>Loads the tables that describe skills, animations and opponents, and the system settings.</summary>
public sealed class M_SETTING_JSON_TASK() : DB_TASK_TEMPLATE("M_SETTING_JSON")
{
    private static readonly Dictionary<string, DB_TASK_TEMPLATE> Holders = new()
    {
        ["M_UNIT_ANIM"] = M_UNIT_ANIM_DICT.Instance,
        ["M_CHANCE_CHAR"] = M_CHANCE_CHAR_DICT.Instance,
        ["M_TAG_MATCH_DATA"] = M_TAG_MATCH_DATA_DICT.Instance,
        ["M_SYSTEM_SETTING"] = M_SYSTEM.Instance,
        ["M_SKILL_DATA"] = M_SKILL_DATA_DICT.Instance,
        ["M_STORY_BATTLE_STAGE"] = M_STORY_BATTLE_STAGE_DICT.Instance,
        ["M_EVENT_DURN"] = M_EVENT_DURN_DICT.Instance,
        ["M_TUTORIAL_BATTLE_STAGE"] = M_TUTORIAL_BATTLE_STAGE_DICT.Instance
    };

    public List<M_SETTING_JSON> M_SETTING_JSON = [];

    /// <summary>Names of the tables that the answer can contain.</summary>
    public static IEnumerable<string> Labels => Holders.Keys;

    public override void ResponseJson(string json)
    {
        JsonOverlay.Apply(json, this);
        foreach (var table in M_SETTING_JSON)
        {
            if (Holders.TryGetValue(table.m_Label, out var holder))
            {
                holder.ResourceJson(table.m_Json);
            }
        }
    }
}
