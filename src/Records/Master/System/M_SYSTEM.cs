namespace Quillmoor.Records;

/// <summary>Holds the system settings, which have usable defaults before the server has answered.</summary>
public sealed class M_SYSTEM() : DB_TASK_TEMPLATE("Setting/M_SYSTEM_SETTING")
{
    public static M_SYSTEM Instance { get; } = new();

    public static M_SYSTEM_SETTING Setting => Instance.m_Setting;

    public M_SYSTEM_SETTING m_Setting { get; private set; } = new();

    /// <summary>Merges the settings into the current ones; missing values don't change.</summary>
    public void InitJson(string json)
    {
        var setting = JsonOverlay.Read<M_SYSTEM_SETTING>(JsonOverlay.Write(m_Setting));
        JsonOverlay.Apply(json, setting);
        setting.LIMIT_TABLE = [.. setting.LIMIT_TABLE.OrderByDescending(limit => limit.RetryCount)];
        m_Setting = setting;
    }

    public override void ResourceJson(string json) => InitJson(json);
}
