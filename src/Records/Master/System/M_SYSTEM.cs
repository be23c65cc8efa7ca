namespace Quillmoor.Records;

/// <summary>Holds the system settings, which have usable values before the server has answered.</summary>
public sealed class M_SYSTEM() : DB_TASK_TEMPLATE("Setting/M_SYSTEM_SETTING")
{
    public static M_SYSTEM Instance { get; } = new();

    public static M_SYSTEM_SETTING Setting => Instance.m_Setting;

    public M_SYSTEM_SETTING m_Setting { get; private set; } = new();

    /// <summary>Lays the settings over the current ones; what they don't name keeps its value.</summary>
    public void InitJson(string json)
    {
        var setting = JsonOverlay.Read<M_SYSTEM_SETTING>(JsonOverlay.Write(m_Setting));
        JsonOverlay.Apply(json, setting);
        setting.LIMIT_TABLE = [.. setting.LIMIT_TABLE.OrderByDescending(limit => limit.RetryCount)];
        m_Setting = setting;
    }

    public override void ResourceJson(string json) => InitJson(json);
}
