using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The notable battles of a rank. They are requested only once.</content>
public sealed partial class Menu_RankingWindow
{
    private const int MostBattles = 10;

    public LongList m_Battles;

    private List<BATTLE_RECORD> _recordList;

    private void RequestBattles()
    {
        if (_recordList is not null)
        {
            ShowBattles();
            return;
        }

        Ask(new SERVER_TASK_WORLD_BATTLE(), answer =>
        {
            _recordList = answer.m_RecordList;
            ShowBattles();
        });
    }

    private void ShowBattles()
    {
        _rankID = _rankID == 0 ? OwnRankID : _rankID;
        m_Rank_DropDown.SetSilently(HighestRankID - _rankID);
        var battles = _recordList
            .Where(record => record.m_WORLD_BATTLE_LOG.m_RankID == _rankID && record.m_PLAYER_LIST.Length > 1)
            .Take(MostBattles).ToList();
        m_Message.Active = battles.Count == 0;
        m_MessageText.Text = M_MESSAGE_MULTI_DICT.GetText("mesReply_World_Nothing");
        m_List.Node.Active = false;
        m_Battles.Node.Active = battles.Count > 0;
        m_Battles.Fill(battles, (Menu_BattleRecordContent row, BATTLE_RECORD record) => row.Setup(record, _rankID));
        m_Battles.ScrollTo(0);
        m_TopUnderRoot.Show(isLong: false);
        ShowRank();
    }
}
