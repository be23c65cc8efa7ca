using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quillmoor.Records;

/// <summary>
/// All master tables as one JSON object: the name of each table with its rows, and "M_SYSTEM_SETTING" with the settings. The server sends
/// its tables from it; programs without a server load them from it.
/// </summary>
public static class MasterTables
{
    private const string Settings = "M_SYSTEM_SETTING";

    /// <summary>Replaces all tables of the process. Missing tables become empty; the settings are merged into the current ones.</summary>
    public static void Load(JObject tables)
    {
        new M_MASTER_BOOT().ResponseJson(BootAnswer(tables).ToString());
        new M_SETTING_JSON_TASK().ResponseJson(SettingsAnswer(tables).ToString());
    }

    /// <summary>Data of the answer to "LoadData" / "M_MASTER_BOOT".</summary>
    public static JObject BootAnswer(JObject tables) =>
        new(M_MASTER_BOOT.Keys.Select(table => new JProperty(table, tables[table] ?? new JArray())));

    /// <summary>Data of the answer to "LoadData" / "M_SETTING_JSON".</summary>
    public static JObject SettingsAnswer(JObject tables) =>
        new(new JProperty("M_SETTING_JSON", new JArray(M_SETTING_JSON_TASK.Labels.Select(table => new JObject
        {
            ["m_Label"] = table,
            ["m_Json"] = (tables[table] ?? (table == Settings ? new JObject() : new JArray())).ToString(Formatting.None)
        }))));
}
