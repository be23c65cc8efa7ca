using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The report of a battle that is decided, kept in the settings until the server has answered it: a game that is closed too early costs
/// nobody a victory.
/// </summary>
public static class UnansweredReport
{
    private static PlayerPrefsData Data => AppPlayerPrefs.Data;

    public static void Keep(SERVER_TASK_BATTLE_RESULT report)
    {
        Data.m_BattleReport = JsonOverlay.Write(new Kept { Parameters = new(report.GetParam()), CallID = report.CallID });
        AppPlayerPrefs.SaveData();
    }

    /// <summary>Null when there is none.</summary>
    public static SERVER_TASK_BATTLE_RESULT? Read()
    {
        var kept = AppPlayerPrefs.ReadRecord<Kept>(Data.m_BattleReport);
        return kept.Parameters.Count == 0
            ? null
            : new SERVER_TASK_BATTLE_RESULT(kept.Parameters) { CallID = kept.CallID, State = AppServerTask.eState.READY };
    }

    public static void Forget()
    {
        if (Data.m_BattleReport.Length > 0)
        {
            Data.m_BattleReport = "";
            AppPlayerPrefs.SaveData();
        }
    }

    /// <summary>Its fields are stored.</summary>
    private sealed class Kept
    {
        public Dictionary<string, string> Parameters = [];
        public string? CallID;
    }
}
