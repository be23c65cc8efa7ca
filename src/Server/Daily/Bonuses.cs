using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>Bonuses for returning: sheets with a stamp for each day, and a chest that fills over time.</summary>
public sealed class Bonuses(GameTables tables, Rewards rewards)
{
    private const int MostChests = 2;

    private readonly List<M_GIFT> _gifts = tables.Rows<M_GIFT>();

    /// <summary>Sheets of a kind on which the player has earned a stamp but not received it yet.</summary>
    public IEnumerable<M_GIFT> Due(Player player, eGift kind) => _gifts.Where(gift =>
        gift.m_RequirementType == (int)kind
        && DateText.IsNowWithin(gift.m_StartDatetime, gift.m_EndDatetime)
        && player.Counter(eCounter.GIFT, gift.m_GiftID) is var counter
        && AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_DAY, counter.m_UpdateDatetime)
        && counter.m_Value < StampsUntilToday(gift, counter));

    /// <summary>Lights the badges that lead to the sheets.</summary>
    public void Refresh(Player player)
    {
        player.Data.SetNewsFlag(NEWS_FLAG_LOGIN_BONUS, Due(player, eGift.LOGIN).Any());
        player.Data.SetNewsFlag(NEWS_FLAG_LOGIN_PROMOTION, Due(player, eGift.CAMPAIGN).Any());
        player.Data.SetNewsFlag(NEWS_FLAG_LOGIN_START_DASH, Due(player, eGift.START_DASH).Any());
    }

    /// <summary>Gives the stamps due on all sheets of a kind, with their rewards.</summary>
    public List<GIFT_DATA> Stamp(Player player, eGift kind)
    {
        var stamped = new List<GIFT_DATA>();
        foreach (var gift in Due(player, kind).ToList())
        {
            gift.JsonToArray();
            var counter = player.Counter(eCounter.GIFT, gift.m_GiftID);
            counter.m_Reference = counter.m_Value;
            counter.m_Value = StampsUntilToday(gift, counter);
            counter.m_Step = StampDays.Add(counter.m_Step, AppDateTime.DaysSince(counter.m_UpdateDatetime));
            counter.m_UpdateDatetime = AppDateTime.GetNowToString();
            for (var stamp = counter.m_Reference; stamp < counter.m_Value; stamp++)
            {
                var day = stamp % DaysOf(gift);
                rewards.Grant(player, gift.m_ApplyTypeArray[day], gift.m_ApplyIDArray[day], gift.m_ApplyNumArray[day]);
            }

            stamped.Add(new GIFT_DATA { m_M_GIFT = WithDates(gift, counter.m_Reference % DaysOf(gift)), m_T_BLOCK = counter });
        }

        return stamped;
    }

    /// <summary>From the first stamp of the week's sheet to its last day. Missed days make that longer than a week.</summary>
    public static List<string> PeriodOf(List<GIFT_DATA> week)
    {
        if (week is not [{ m_M_GIFT: var gift, m_T_BLOCK: var counter }, ..])
        {
            return [];
        }

        var days = StampDays.Before(counter.m_Step, counter.m_Reference % DaysOf(gift));
        return [DateText.Write(AppDateTime.GetDaily().Date.AddDays(-days)), gift.m_EndDatetime];
    }

    /// <summary>The chest, with the time since when it has been filling; a new player's first one is full.</summary>
    public GIFT_DATA? Chest(Player player)
    {
        if (_gifts.Find(gift => gift.m_RequirementType == (int)eGift.CHEST) is not { } gift)
        {
            return null;
        }

        var counter = player.Counter(eCounter.GIFT, gift.m_GiftID);
        if (counter.m_UpdateDatetime == "")
        {
            counter.m_UpdateDatetime = DateText.Write(RecordContext.Now() - FillTime(gift));
        }

        return new GIFT_DATA { m_M_GIFT = gift, m_T_BLOCK = counter };
    }

    /// <summary>Empties one chest. No more than two fill up while the player is away.</summary>
    public List<M_REWARD_APPLY> OpenChest(Player player)
    {
        var chest = Chest(player) ?? throw new Refusal(eRefusal.NOT_NOW, "there are no chests");
        var (fillTime, now) = (FillTime(chest.m_M_GIFT), RecordContext.Now());
        var since = DateText.ParseOrDefault(chest.m_T_BLOCK.m_UpdateDatetime);
        if (now - since < fillTime)
        {
            throw new Refusal(eRefusal.NOT_NOW, "the chest isn't full yet");
        }

        var earliest = now - MostChests * fillTime;
        chest.m_T_BLOCK.m_UpdateDatetime = DateText.Write((since < earliest ? earliest : since) + fillTime);
        return rewards.GrantAll(player, chest.m_M_GIFT);
    }

    /// <summary>The presents for a player's nth day.</summary>
    public IEnumerable<M_GIFT> LettersOn(int day) =>
        _gifts.Where(gift => gift.m_RequirementType == (int)eGift.LETTER && gift.m_RequirementWork == day);

    private static int DaysOf(M_GIFT gift) => JsonHelper.ArryFromJson(gift.m_ApplyIDJson).Length;

    /// <summary>
    /// In a campaign each stamp belongs to a date, and missed ones are given with the next. Other sheets give one per day with a login.
    /// </summary>
    private static int StampsUntilToday(M_GIFT gift, T_BLOCK counter) => (eGift)gift.m_RequirementType switch
    {
        eGift.LOGIN => counter.m_Value + 1,
        eGift.CAMPAIGN => Math.Min(DaysOf(gift), (AppDateTime.GetDaily().Date - DateText.ParseOrDefault(gift.m_StartDatetime).Date).Days + 1),
        _ => Math.Min(DaysOf(gift), counter.m_Value + 1)
    };

    /// <summary>
    /// Clients derive the weekdays from a sheet's start. The weekly sheet's is the player's first stamp. A new player's sheet stays until it
    /// is full, and has no dates.
    /// </summary>
    private static M_GIFT WithDates(M_GIFT gift, int day)
    {
        if (gift.m_RequirementType != (int)eGift.LOGIN)
        {
            return gift;
        }

        var sheet = JsonOverlay.Read<M_GIFT>(JsonOverlay.Write(gift));
        var first = AppDateTime.GetDaily().Date.AddDays(-day);
        sheet.m_StartDatetime = DateText.Write(first);
        sheet.m_EndDatetime = DateText.Write(first.AddDays(DaysOf(gift) - 1));
        return sheet;
    }

    private static TimeSpan FillTime(M_GIFT gift) => TimeSpan.FromHours(gift.m_RequirementWork);
}
