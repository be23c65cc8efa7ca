using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <content>Checks events, competitions and chance battles.</content>
public sealed partial class TableCheck
{
    private void CheckEvents()
    {
        foreach (var chance in tables.Rows<M_CHANCE_SYSTEM>(nameof(M_CHANCE_SYSTEM)))
        {
            var row = $"M_CHANCE_SYSTEM {chance.m_ChanceID}";
            chance.JsonToArray();
            CheckRewards(row, chance.m_WinTypeArray, chance.m_WinIDArray, chance.m_WinNumArray);
            CheckRewards(row, chance.m_LoseTypeArray, chance.m_LoseIDArray, chance.m_LoseNumArray);
            Expect(!chance.IsTeam || M_TAG_MATCH_DATA_DICT.Instance.IsID(chance.m_ChanceValue), row, "opponent", chance.m_ChanceValue);
        }

        var battles = tables.Rows<M_EVENT_BATTLE>(nameof(M_EVENT_BATTLE));
        foreach (var battle in battles)
        {
            var row = $"M_EVENT_BATTLE {battle.m_EventID}";
            battle.JsonToArray();
            foreach (var group in battle.m_RewardType)
            {
                CheckReward(row, eApplyType.GROUP_SET, group);
            }

            foreach (var unit in battle.m_HelpUnitID)
            {
                Expect(unit == 0 || M_UNIT_PARAM_DICT.Instance.IsID(unit), row, "unit", unit);
            }
        }

        foreach (var banner in tables.Rows<M_EVENT_BANNER>(nameof(M_EVENT_BANNER)))
        {
            var (row, link) = ($"M_EVENT_BANNER {banner.m_ID}-{banner.m_SubID}", banner.m_BannerLink);
            Expect(link == "" || link.Contains(".html", StringComparison.Ordinal) || Scene_MenuCube.IsJump(link), row, "jump", link);
            if (banner.m_ID == M_EVENT_BANNER.LimitedBattle)
            {
                Expect(battles.Exists(battle => battle.m_EventID == banner.m_SubID), row, "event battle", banner.m_SubID);
            }
        }

        foreach (var choices in tables.Rows<M_COMPETITIONS>(nameof(M_COMPETITIONS)))
        {
            choices.JsonToArray();
            if (choices.m_TotalArray.Length != choices.m_UseTicketNumArray.Length
                || choices.m_PlayerNumArray.Length != choices.m_PlayerMinimumArray.Length)
            {
                _faults.Add("M_COMPETITIONS: each prize plan needs a price, and each number of players a minimum");
            }
        }
    }
}
