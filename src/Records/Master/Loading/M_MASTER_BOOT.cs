using System.Reflection;

namespace Quillmoor.Records;

/// <summary>Loads the tables that describe the game and passes each to its holder. Tables missing from the answer become empty.</summary>
public sealed class M_MASTER_BOOT() : DB_TASK_TEMPLATE("M_MASTER_BOOT")
{
    public List<CMS_SYSTEM> CMS_SYSTEM = [];
    public List<M_MESSAGE_MULTI> M_MESSAGE_UI = [];
    public List<M_UNIT_PARAM> M_UNIT_PARAM = [];
    public List<M_UNIT_PTN_STATUS> M_UNIT_PTN_STATUS = [];
    public List<M_COMPATIBILITY> M_COMPATIBILITY_FEATURE = [];
    public List<M_COMPATIBILITY> M_COMPATIBILITY_FEATURE_TAP = [];
    public List<M_COMPATIBILITY> M_COMPATIBILITY_UNIT = [];
    public List<M_CLASS> M_CLASS = [];
    public List<M_STEP_PTN> M_STEP_PTN = [];
    public List<M_STAGE> M_STAGE = [];
    public List<M_ARENA_BATTLE> M_ARENA_BATTLE = [];
    public List<M_STORY_BATTLE> M_STORY_BATTLE = [];
    public List<M_TAC_NAME> M_TAC_NAME = [];
    public List<M_EMBLEM> M_EMBLEM = [];
    public List<M_ITEM> M_ITEM = [];
    public List<M_ITEM_REWARD> M_ITEM_REWARD = [];
    public List<M_SHOP> M_SHOP = [];

    /// <summary>Names of the tables in the answer.</summary>
    public static IEnumerable<string> Keys { get; } =
        [.. typeof(M_MASTER_BOOT).GetFields(BindingFlags.Public | BindingFlags.Instance).Select(table => table.Name)];

    public override void ResponseJson(string json)
    {
        JsonOverlay.Apply(json, this);
        CMS_SYSTEM_DICT.Instance.InitList(CMS_SYSTEM);
        M_MESSAGE_MULTI_DICT.UI.InitList(M_MESSAGE_UI);
        M_UNIT_PARAM_DICT.Instance.InitList(M_UNIT_PARAM);
        M_UNIT_PTN_STATUS_LIST.Instance.InitList(M_UNIT_PTN_STATUS);
        M_COMPATIBILITY_DICT.Instance.InitList(M_COMPATIBILITY_FEATURE, M_COMPATIBILITY_FEATURE_TAP, M_COMPATIBILITY_UNIT);
        M_CLASS_LIST.Instance.InitList(M_CLASS);
        M_STEP_PTN_LIST.Instance.InitList(M_STEP_PTN);
        M_STAGE_LIST.Instance.InitList(M_STAGE);
        M_ARENA_BATTLE_LIST.Instance.InitList(M_ARENA_BATTLE);
        M_STORY_BATTLE_LIST.Instance.InitList(M_STORY_BATTLE);
        M_TAC_NAME_LIST.Instance.InitList(M_TAC_NAME);
        M_EMBLEM_LIST.Instance.InitList(M_EMBLEM);
        M_ITEM_DICT.Instance.InitList(M_ITEM);
        M_ITEM_REWARD_DICT.Instance.InitList(M_ITEM_REWARD);
        M_SHOP_MONEY_LIST.Instance.InitList(M_SHOP);
    }
}
