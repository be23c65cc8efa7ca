using System.Globalization;
using Newtonsoft.Json.Linq;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>What the server would answer the sample player. Calls without a sample are never answered.</summary>
internal static class SampleAnswers
{
    public static JObject For(AppServerTask task, JObject tables) => task switch
    {
        SERVER_TASK_UNIT_PROFILE => new JObject
        {
            [nameof(SERVER_TASK_UNIT_PROFILE.m_M_UNIT_PROFILE)] = Row<M_UNIT_PROFILE>(tables, task, "m_UnitID"),
            [nameof(SERVER_TASK_UNIT_PROFILE.m_T_UNIT)] = JObject.FromObject(Grown(task)),
        },
        { m_api: "LoadUser" } => SamplePlayer.Answer(tables),
        _ => null,
    };

    /// <summary>The unit as it is, or a step further when the call asks for that.</summary>
    private static T_UNIT_DATA Grown(AppServerTask task)
    {
        var id = int.Parse(task.GetParam()[AppConfigParam.ID], CultureInfo.InvariantCulture);
        var unit = AppManager.UserData.FindHaveUnitID(id)?.Clone() ?? new T_UNIT_DATA();
        switch (task.GetParam().GetValueOrDefault(AppConfigParam.MODE))
        {
            case "LevelUp":
                unit.m_Level++;
                break;
            case "SkillUp":
                unit.m_Skill++;
                break;
            case "ClassUp":
                unit.m_ClassID++;
                break;
        }

        return unit;
    }

    /// <summary>The table's row that the call asks for.</summary>
    private static JToken Row<T>(JObject tables, AppServerTask task, string key) =>
        tables[typeof(T).Name].First(row => row[key].ToString() == task.GetParam()[AppConfigParam.ID]);
}
