using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's latest arena battles, newest first.</summary>
public sealed class BattleHistory : Component
{
    public LongList m_List;
    public Node m_TextNoBattle;

    protected override void OnStart()
    {
        var call = new SERVER_TASK_BATTLE_RECORD();
        call.Request_HistoryBattle(eBattleType.ARENA);
        AppManager.Server.Ask(this, call, Show);
    }

    private void Show(SERVER_TASK_BATTLE_RECORD answer)
    {
        m_TextNoBattle.Active = answer.m_History.Count == 0;
        var battles = answer.m_History.Where(record => record.m_PLAYER_LIST.Length > 1);
        m_List.Fill(battles, (Menu_BattleRecordContent row, BATTLE_RECORD record) => row.Setup(record, rank: 0));
    }
}
