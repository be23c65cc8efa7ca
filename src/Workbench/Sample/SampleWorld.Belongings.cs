using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <content>Marigold's units, decks, items and emblems, her progress in the story, and her daily rewards.</content>
internal sealed partial class SampleWorld
{
    private static readonly (int Item, int Num)[] Items =
    [
        (ITEM_ID.COIN, 48_250), (ITEM_ID.STAR, 7), (ITEM_ID.ENERGY_FREE, 1_340), (ITEM_ID.ENERGY_PAY, 200), (ITEM_ID.EXCHANGE_ITEM, 385),
        (ITEM_ID.EXCHANGE_TICKET, 3), (ITEM_ID.HUNT_TICKET, 6), (ITEM_ID.QUICK_TICKET, 12), (ITEM_ID.KING_CHIP, 74),
        (30000, 3), (30001, 9), (30002, 4),
    ];

    private static void GiveBelongings(Player marigold)
    {
        GiveUnits(marigold.Data);
        foreach (var (item, num) in Items)
        {
            Holdings.Record(marigold, item).m_Num = num;
        }

        marigold.Data.m_T_EMBLEM = [.. new[] { 4, 11, 12, 13, 21, 101 }.Select(id => new T_EMBLEM { m_EmblemID = id })];
        var decks = marigold.Data.m_T_DECK;
        var cards = marigold.Data.m_T_UNIT.Select(unit => unit.m_UnitID)
            .Where(id => M_UNIT_PARAM_DICT.Instance.Get(id).m_DisposeType == DisposeType.DECK).ToArray();
        (decks[1].m_Name, decks[1].m_UnitID) = ("Wildflower", cards[^8..]);
        (decks[2].m_Name, decks[2].m_UnitID) = ("風車と羽根と剣の歌人", [.. cards[..5], 0, 0, 0]);
        foreach (var deck in decks)
        {
            deck.ArrayToJson();
        }

        var sns = marigold.Data.m_T_USER_SNS;
        (sns.m_URL_Twitter, sns.m_TwitterID, sns.m_URL_Youtube) = ("marigold_of_the_moor", 1, "Marigold's moor");
        var capsules = marigold.Data.m_T_CAPSULE;
        (capsules.m_RankJson, capsules.m_RewardJson) = ("[1,2,2,0,0,0]", "[50100,50101,50102,0,0,0]");
    }

    /// <summary>Units of all classes and different levels; some are new, some are missing, such as those that the shop offers.</summary>
    private static void GiveUnits(T_USER_DATA data)
    {
        var first = data.m_T_UNIT.Select(unit => unit.m_UnitID).ToHashSet();
        data.m_T_UNIT =
        [
            .. M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
                .Where(row => row.m_DisposeType != DisposeType.PROGRAM)
                .Where((row, place) => row.m_ClassID == 1 || place % 3 == 1 || first.Contains(row.m_UnitID))
                .Select((row, place) => new T_UNIT_DATA
                {
                    m_UnitID = row.m_UnitID,
                    m_ClassID = row.m_ClassID,
                    m_Level = 1 + (place % 5),
                    m_Overlap = place % 4,
                    m_Flag = place % 7 == 6 ? 1u : 0,
                })
        ];
    }

    private void SpendDays(Player marigold)
    {
        Ago(24, () => marigold.Data.m_T_USER_LOGIN = new T_USER_LOGIN
        {
            m_LastLoginDatetime = AppDateTime.GetNowToString(), m_LoginNum = 61, m_LoginDayNum = 23, m_LoginDayRunning = 3, m_LoginDayInterval = 1,
        });
        var bonuses = new Bonuses(_tables, _rewards);
        foreach (var day in new[] { 3, 2, 1, 0 })
        {
            Ago(day * 24, () =>
            {
                foreach (var sheet in new[] { eGift.LOGIN, eGift.CAMPAIGN, eGift.START_DASH })
                {
                    bonuses.Stamp(marigold, sheet);
                }

                _missions.Count(marigold, eDeed.DAY_PLAYED);
            });
        }

        Ago(26, () => ReadStory(marigold));
        Ago(2, () => GoShopping(marigold));
        FillPresents(marigold);
        Ago(1, () => DoMissions(marigold));
    }

    /// <summary>The first chapter is complete, the second one started.</summary>
    private void ReadStory(Player marigold)
    {
        var story = new StoryProgress(_tables, _rewards);
        var episodes = _tables.Rows<M_STORY_BATTLE>().Where(
            row => row.m_Episode > 0 && (row.m_Chapter == 1 || row is { m_Chapter: 2, m_Episode: < 3 }));
        foreach (var row in episodes)
        {
            story.Start(marigold, row.m_Chapter, row.m_Episode, deckSlot: 0);
            story.Win(marigold, row.m_Chapter, row.m_Episode, stars: row.m_Episode % 3 == 0 ? 1 : M_STORY_BATTLE.StarsToComplete(row.m_Chapter));
        }

        marigold.CrossoverChapter = 2;
        _missions.Reach(marigold, eDeed.CHAPTER_CLEARED, story.CountChapters(marigold));
        _missions.Reach(marigold, eDeed.EPISODE_COMPLETED, story.CountComplete(marigold));
    }

    /// <summary>Some are done for today, some have a reward to collect, and some are far from complete.</summary>
    private void DoMissions(Player marigold)
    {
        const int growingEveryDay = 10004;
        const int winning = 1;
        _missions.Count(marigold, eDeed.LEVEL_GAINED, 4);
        _missions.Count(marigold, eDeed.TREASURE_OPENED, 2);
        _missions.Count(marigold, eDeed.FRIEND_MADE, ComputerFriends.Length);
        foreach (var feature in Enumerable.Range(1, 7))
        {
            _missions.Count(marigold, eDeed.CARD_PLAYED, feature * feature * 5, kind: feature);
        }

        _missions.Collect(marigold, [growingEveryDay, winning]);
    }

    /// <summary>One product is sold out, a pack with daily rewards is active, and a stamp card has its first stamps.</summary>
    private void GoShopping(Player marigold)
    {
        const int bagOfEnergy = 102;
        const int daysPack = 104;
        const int giftForFriends = 409;
        const int stampMachine = 3;
        var shop = new ShopRules(_tables, _rewards);
        shop.Buy(marigold, bagOfEnergy, 1);
        shop.Buy(marigold, daysPack, 1);
        new Gifts(_friends, _timeLine, _rewards).Send(marigold, shop.Buy(marigold, giftForFriends, 1).Rewards);
        var lottery = new Lottery(_tables, _rewards);
        for (var i = 0; i < 2; i++)
        {
            lottery.Press(marigold, stampMachine, button: 0);
            _missions.Count(marigold, eDeed.CAPSULE_DRAWN);
        }
    }

    /// <summary>More than a page is waiting, and some were collected.</summary>
    private void FillPresents(Player marigold)
    {
        const string reason = "mesPresent_DaysPack";
        var box = new PresentBox(_database, _rewards);
        (eApplyType Type, int ID, int Num)[] gifts =
            [.. Items.Select(item => (eApplyType.ITEM, item.Item, 1 + (item.Num % 40))), (eApplyType.UNIT, 35, 1), (eApplyType.EMBLEM, 102, 1)];
        var contents = gifts.Select(gift => new M_ITEM_REWARD
        {
            m_ApplyTypeJson = $"[{(int)gift.Type}]", m_ApplyIDJson = $"[{gift.ID}]", m_ApplyNumJson = $"[{gift.Num}]",
        });
        foreach (var (age, content) in contents.Index())
        {
            Ago(90 - (age * 6), () => box.Add(marigold.ID, reason, content));
        }

        Ago(1, () => new Bonuses(_tables, _rewards).LettersOn(30).ToList()
            .ForEach(letter => box.Add(marigold.ID, $"mesPresent_Letter_{letter.m_GiftID}", letter)));
        Ago(0, () => box.Page(marigold.ID, isReceived: false, page: 1).Presents.ForEach(present => box.Take(marigold, present)));
    }
}
