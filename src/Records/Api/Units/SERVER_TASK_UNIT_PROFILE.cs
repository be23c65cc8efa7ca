namespace Quillmoor.Records;

/// <summary>Texts about a unit; with a command it also upgrades the unit.</summary>
public sealed class SERVER_TASK_UNIT_PROFILE : AnswerTask
{
    public T_UNIT_DATA? m_T_UNIT;
    public M_UNIT_PROFILE m_M_UNIT_PROFILE = new();

    /// <summary>The player's items after the upgrade; null without one.</summary>
    public List<T_ITEM>? m_T_ITEM_LIST;

    /// <summary>The player's badges after the upgrade, which may have finished a mission; null if the server doesn't tell them.</summary>
    public uint? m_NewsFlag;

    public SERVER_TASK_UNIT_PROFILE(int unitID) : base("UserUnit")
    {
        SetParam(AppConfigParam.ID, unitID);
    }

    /// <param name="command">"LevelUp", "SkillUp" or "ClassUp".</param>
    /// <param name="steps">Number of steps at once.</param>
    public void SetCoomand(string command, int steps)
    {
        SetParam(AppConfigParam.MODE, command);
        SetParam(AppConfigParam.NUM, steps);
    }

    public override void ResponseJson(string json)
    {
        m_T_ITEM_LIST = null;
        base.ResponseJson(json);
    }
}
