using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What the server would answer the sample player. Calls without a sample are never answered.</summary>
internal static class SampleAnswers
{
    public static JObject For(AppServerTask task, JObject tables) => task switch
    {
        SERVER_TASK_UNIT_PROFILE => new JObject { [nameof(SERVER_TASK_UNIT_PROFILE.m_M_UNIT_PROFILE)] = Row<M_UNIT_PROFILE>(tables, task, "m_UnitID") },
        { m_api: "LoadUser" } => SamplePlayer.Answer(tables),
        _ => null,
    };

    /// <summary>The table's row that the call asks for.</summary>
    private static JToken Row<T>(JObject tables, AppServerTask task, string key) =>
        tables[typeof(T).Name].First(row => row[key].ToString() == task.GetParam()[AppConfigParam.ID]);
}
