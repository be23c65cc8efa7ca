using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A login bonus sheet, with the stamps earned by this login.</summary>
/// <param name="Rewards">The rewards of each day. The sheet's own row has those that are missing.</param>
/// <param name="Period">The first and last day; empty if the sheet's own row has them.</param>
public sealed record LoginSheet(
    GIFT_DATA Gift, LoginSheet.eType Type, IReadOnlyList<M_GIFT_REWARD_LIST> Rewards, IReadOnlyList<string> Period)
{
    private const int DaysPerWeek = 7;

    public enum eType
    {
        START_DASH = 0,
        CAMPAIGN = 1,
        LOGIN = 2,
    }

    public M_GIFT Row => Gift.m_M_GIFT;

    public int Days => Row.m_ApplyIDArray.Length;

    /// <summary>Index of the first new stamp's day. Weekly sheets start again when they are full.</summary>
    public int First => Days == 0 ? 0 : Before % Days;

    /// <summary>Index after the last new stamp's day.</summary>
    public int End => Math.Min(First + Math.Max(Stamps - Before, 0), Days);

    public string Start => Period.Count > 1 ? Period[0] : Row.m_StartDatetime;

    public string Finish => Period.Count > 1 ? Period[1] : Row.m_EndDatetime;

    private int Before => Gift.m_T_BLOCK.m_Reference;

    private int Stamps => Gift.m_T_BLOCK.m_Value;

    /// <summary>All sheets in display order: for new players, campaigns, weekly.</summary>
    public static IEnumerable<LoginSheet> All(SERVER_TASK_LOGIN answer)
    {
        var startDash = Sheets(answer.m_StartDashBonusList, eType.START_DASH, answer.m_StartDashBonusReward, []);
        var campaign = Sheets(answer.m_CampaignBonusList, eType.CAMPAIGN, answer.m_CampaignBonusReward, []);
        var login = Sheets(answer.m_LoginBonusList, eType.LOGIN, answer.m_LoginBonusReward, answer.m_LoginBonusPeriod);

        // The first sheet for new players, and the first one of campaigns, decides for all of its kind.
        return
        [
            .. startDash is [var begun, ..] && begun.Stamps <= begun.Days ? startDash : [],
            .. campaign is [{ Gift.m_T_BLOCK.m_BlockID: > 0 } running, ..] && running.Before < running.Days ? campaign : [],
            .. login.TakeWhile(sheet => sheet.Row.m_GiftID != 0),
        ];
    }

    /// <summary>As what a reward is shown: one that is drawn from a group looks like the item with the group's number.</summary>
    public static eApplyType LookOf(eApplyType type) => type == eApplyType.GROUP_RANDOM ? eApplyType.ITEM : type;

    /// <summary>The rewards of the new stamps, in the order of their days.</summary>
    public IEnumerable<M_GIFT_REWARD> NewRewards() =>
        Enumerable.Range(First, End - First).SelectMany(day => day < Rewards.Count ? Rewards[day].m_Gift_Reward : [OwnReward(day)]);

    /// <summary>The day of the week or, on the new players' sheet, its number.</summary>
    public string DayName(int day)
    {
        if (Type == eType.START_DASH)
        {
            return M_MESSAGE_MULTI_DICT.GetText("mesLogin_Bonus_days", day + 1);
        }

        // The weekly sheet doesn't advance on missed days, so earlier stamps may be older than their positions suggest.
        var date = Type == eType.LOGIN && day < First ? First - StampDays.Before(Gift.m_T_BLOCK.m_Step, First - day) : day;
        var weekday = ((int)AppDateTime.GetDayOfWeek(Row.m_StartDatetime) + date) % DaysPerWeek;
        return M_MESSAGE_MULTI_DICT.GetText($"mesLogin_Bonus_days{(weekday + DaysPerWeek) % DaysPerWeek}");
    }

    /// <summary>Such as "Day 4", or "Day 4 - Day 5" when several stamps are new.</summary>
    public string NewDays()
    {
        var day = M_MESSAGE_MULTI_DICT.GetText("mesLogin_Bonus_days");
        return TextFormat.Fill(day, First + 1) + (End > First + 1 ? " - " + TextFormat.Fill(day, End) : "");
    }

    private static LoginSheet[] Sheets(
        IEnumerable<GIFT_DATA> gifts, eType type, IReadOnlyList<M_GIFT_REWARD_LIST> rewards, IReadOnlyList<string> period)
    {
        LoginSheet[] sheets = [.. gifts.Select(gift => new LoginSheet(gift, type, rewards, period))];
        foreach (var sheet in sheets)
        {
            sheet.Row.JsonToArray();
        }

        return sheets;
    }

    private M_GIFT_REWARD OwnReward(int day) => new()
    {
        m_ApplyType = Row.m_ApplyTypeArray[day], m_ApplyID = Row.m_ApplyIDArray[day], m_ApplyNum = Row.m_ApplyNumArray[day],
    };
}
