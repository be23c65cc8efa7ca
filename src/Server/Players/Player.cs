using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Everything that the server keeps about one player. Its public fields are stored.</summary>
public sealed class Player
{
    /// <summary>What the player's client sees of it.</summary>
    public T_USER_DATA Data = new();

    /// <summary>Counters of what is limited or collected, by what they count.</summary>
    public Dictionary<eCounter, List<T_BLOCK>> Counters = [];

    /// <summary>Progress of every chapter that the player has reached.</summary>
    public List<T_STORY_BATTLE> Story = [];

    /// <summary>Progress in event battles.</summary>
    public List<T_EVENT_BATTLE> Events = [];

    /// <summary>What seasons and promotions have brought the player, up to the last one, which the arena's record tells.</summary>
    public List<ArenaPrize> Prizes = [];

    /// <summary>Last chapter of the crossover that the player has read.</summary>
    public int CrossoverChapter;

    /// <summary>Notices that travel with the next answer.</summary>
    public List<Menu_ToastData> Notices = [];

    /// <summary>Won, but more than the player may hold: on its way to the present box.</summary>
    public List<T_ITEM> Surplus = [];

    /// <summary>What missions had earned the player when their time was over: on its way to the present box, too.</summary>
    public List<M_GIFT_REWARD> Uncollected = [];

    /// <summary>The rooms of battles that the player has ended while others still fought there.</summary>
    public List<string> OpenBattles = [];

    public string LastSeen = "";

    /// <summary>The edition of the news that the player was last told of.</summary>
    public int News;

    /// <summary>Products that each stall offered when the player last came.</summary>
    public Dictionary<eShopType, int[]> Stalls = [];

    /// <summary>When the player last greeted all friends.</summary>
    public string LastGreeting = "";

    /// <summary>The player's id at the games service of their device.</summary>
    public string GamesServiceID = "";

    /// <summary>The record as it was read, so that only changed players are written.</summary>
    public string Stored { get; set; } = "";

    public int ID => Data.m_UserID;

    public T_USER_PROFILE Profile => Data.m_T_USER_PROFILE;

    public T_ARENA_RANK Arena => Data.m_T_ARENA_RANK;

    public eLanguage Language => (eLanguage)Profile.m_Language;

    /// <summary>The player's statistics of a kind of battle.</summary>
    public T_BATTLE Battles(eBattleType type)
    {
        var battles = Data.GetBattleData(type);
        if (!Data.m_T_BATTLE.Contains(battles))
        {
            battles.m_UserID = ID;
            Data.m_T_BATTLE = [.. Data.m_T_BATTLE, battles];
        }

        return battles;
    }

    /// <summary>Whoever asks for anything is here. Friends see it to the minute, so that most answers leave the record as it is.</summary>
    public void IsSeen()
    {
        if (RecordContext.Now() - DateText.ParseOrDefault(LastSeen) is var silence && silence.Duration() >= TimeSpan.FromMinutes(1))
        {
            LastSeen = AppDateTime.GetNowToString();
        }
    }

    public Menu_ToastData[] TakeNotices()
    {
        var notices = Notices.ToArray();
        Notices.Clear();
        return notices;
    }

    public T_BLOCK? FindCounter(eCounter what, int id) => Counters.GetValueOrDefault(what)?.Find(counter => counter.m_BlockID == id);

    /// <summary>The player's counter of one thing; a new one begins at 0.</summary>
    public T_BLOCK Counter(eCounter what, int id)
    {
        var counter = FindCounter(what, id);
        if (counter is null)
        {
            counter = new T_BLOCK { m_UserID = ID, m_BlockID = id };
            Counters.TryAdd(what, []);
            Counters[what].Add(counter);
        }

        return counter;
    }
}
