using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Everything the server stores about a player. Its public fields are serialised.</summary>
public sealed class Player
{
    /// <summary>The part that the player's client sees.</summary>
    public T_USER_DATA Data = new();

    /// <summary>Counters of limited or collected things, by what they count.</summary>
    public Dictionary<eCounter, List<T_BLOCK>> Counters = [];

    /// <summary>Progress in every chapter that the player has reached.</summary>
    public List<T_STORY_BATTLE> Story = [];

    /// <summary>Progress in event battles.</summary>
    public List<T_EVENT_BATTLE> Events = [];

    /// <summary>Rewards of seasons and promotions, except for the latest, which is in the arena's record.</summary>
    public List<ArenaPrize> Prizes = [];

    /// <summary>Last chapter of the crossover that the player has read.</summary>
    public int CrossoverChapter;

    /// <summary>Notices to send when the client asks for news.</summary>
    public List<Menu_ToastData> Notices = [];

    /// <summary>Won items beyond what the player may hold, to be moved to the present box.</summary>
    public List<T_ITEM> Surplus = [];

    /// <summary>Uncollected rewards of missions that have ended, also to be moved to the present box.</summary>
    public List<M_GIFT_REWARD> Uncollected = [];

    /// <summary>Whether the player got the king chips for classes gained by copies, which brought none in earlier versions.</summary>
    public bool HasChipsForCopies;

    /// <summary>Rooms of battles that don't count yet, because others were still fighting, or the player has only just left them.</summary>
    public List<string> OpenBattles = [];

    /// <summary>Room of the latest battle that the player has begun; empty if it was called off or given up.</summary>
    public string LastBattle = "";

    /// <summary>What decides whether the player's next battle is a chance battle, from 0 to 1; null until somebody needs to know.</summary>
    public double? Luck;

    public string LastSeen = "";

    /// <summary>On how many days the player had played before the last long absence.</summary>
    public int DaysBeforeReturn;

    /// <summary>The latest edition of the news that the player was told about.</summary>
    public int News;

    /// <summary>The products of each stall at the player's last visit.</summary>
    public Dictionary<eShopType, int[]> Stalls = [];

    /// <summary>When the player last greeted all friends.</summary>
    public string LastGreeting = "";

    /// <summary>Whether the account was moved to a device that hasn't logged in yet. If it missed the answer, it asks again.</summary>
    public bool IsMoving;

    /// <summary>The player's id at the games service of their device.</summary>
    public string GamesServiceID = "";

    /// <summary>The record as it was read, so that only changed players are written.</summary>
    public string Stored { get; set; } = "";

    public int ID => Data.m_UserID;

    public T_USER_PROFILE Profile => Data.m_T_USER_PROFILE;

    public T_ARENA_RANK Arena => Data.m_T_ARENA_RANK;

    public eLanguage Language => (eLanguage)Profile.m_Language;

    public int DaysSinceReturn => Data.m_T_USER_LOGIN.m_LoginDayNum - DaysBeforeReturn;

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

    /// <summary>Called with every request. Friends see the time in minutes, so most calls don't change the record.</summary>
    public void NotePresence()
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

    /// <summary>The player's counter for one thing; a new one starts at 0.</summary>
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

    /// <summary>The player's counter for something that is limited per day.</summary>
    public T_BLOCK Today(eCounter what)
    {
        var today = Counter(what, 0);
        today.CalcReset(eBlockType.PERIOD_DAY);
        return today;
    }
}
