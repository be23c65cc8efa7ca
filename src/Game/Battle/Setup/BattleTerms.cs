using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The rules of a kind of battle for levels, cards and the computer's strength.</summary>
public sealed class BattleTerms
{
    private const int CardsOfStage = 8;
    private const int FixedDeck = 2;

    private readonly ChosenBattle _battle;

    /// <summary>Null if all units fight at their own level.</summary>
    private readonly PowerLimit? _limit;

    public BattleTerms(ChosenBattle battle)
    {
        _battle = battle;
        _limit = (PowerLimit?)battle.COMPETITIONS_LIMIT_DATA ?? battle.EVENT_BATTLE_LIMIT_DATA;
        Story = Type == eBattleType.STORY ? M_STORY_BATTLE_STAGE_DICT.Instance.Find(battle.s_StoryChapter, battle.s_StoryEpisode) : null;
        Tutorial = Type == eBattleType.TUTORIAL ? M_TUTORIAL_BATTLE_STAGE_DICT.Instance.Find($"{TutorialNo():D3}") : null;
        Opponent = Type == eBattleType.EVENT_DURN ? M_EVENT_DURN_DICT.Instance.Find(0) ?? new M_EVENT_DURN() : Story;
        Story?.Setup();
        Tutorial?.Setup();
    }

    public M_STORY_BATTLE_STAGE? Story { get; }

    public M_TUTORIAL_BATTLE_STAGE? Tutorial { get; }

    /// <summary>The opponents of a stage; null in battles against players or their decks.</summary>
    public OpponentLayout? Opponent { get; }

    /// <summary>
    /// Name of a stage's leader, as on the pages of the tale; null in battles against players or their decks, and on servers that only name
    /// the computer player.
    /// </summary>
    public string? OpponentName => Story is not null ? StoryOpponent()
        : Opponent is not null ? M_MESSAGE_MULTI_DICT.UI.Find("mesSpeaker_dragon")?.GetText()
        : null;

    /// <summary>Cards added to the player's own.</summary>
    public UnitInfo[] AddedCards => Story?.ADD_UNIT
        ?? (_battle.EVENT_BATTLE_LIMIT_DATA is { IsHelpUnitEnabel: true } limit
            ? [.. limit.HelpUnitID.Select(id => Level(id, limit.HelpUnitLimitClass, limit.HelpUnitLimitLevel, limit.HelpUnitLimitSkill))]
            : []);

    private eBattleType Type => _battle.Room.m_BattleType;

    /// <summary>Whether the player gets an easy opponent.</summary>
    public bool IsServed => _battle.ServingBattleMode != 0;

    /// <summary>The computer's skill in battles against players or their decks.</summary>
    private float AILevel => Type switch
    {
        eBattleType.ARENA => ArenaSkill(AppManager.UserData.m_T_ARENA_RANK.m_RankID),

        // An episode without a stage of its own.
        eBattleType.STORY => ArenaSkill(rankID: 1),
        eBattleType.LIMITED_EVENT when _battle.EVENT_BATTLE_LIMIT_DATA?.BattleNum is >= 0 and <= 4 and var victories => 0.3f + (victories * 0.1f),
        eBattleType.LIMITED_EVENT => 0.8f,
        _ => 1,
    };

    /// <summary>How the computer plays.</summary>
    /// <param name="stage">Null in battles against players or their decks.</param>
    public ComputerTraits ComputerOf(OpponentLayout? stage) =>
        (stage?.GetTraits() ?? new ComputerTraits(AILevel)) with { IsServed = IsServed };

    /// <summary>The skill of the arena's computer players, by rank.</summary>
    public static float ArenaSkill(int rankID) => rankID switch { 1 or 2 => 0.1f, 3 => 0.2f, 4 => 0.3f, _ => 0.7f };

    /// <summary>The level of all cards in a competition or event, including the computer's; null if they keep their own.</summary>
    public UnitInfo? CommonLevel(int id) => _limit?.IsLimitEnable() == true
        ? Level(id, _limit.PowerLimitClass, _limit.PowerLimitLevel, _limit.PowerLimitSkill)
        : null;

    /// <summary>Null to use the player's own.</summary>
    public UnitInfo? OwnLeader(eMainUnit title)
    {
        if (Tutorial is null)
        {
            return CommonLevel(AppManager.UserData.GetMainUnitID(title));
        }

        var own = BattleDeck.Level(AppManager.GameData.MakeUnitInfo(AppManager.UserData.GetMainUnitID(title)).Data);
        own.LV = OfTutorial(Tutorial, title).LV;
        return own;
    }

    public UnitInfo? ComputersLeader(eMainUnit title, T_NPC_DATA computer)
    {
        if (Tutorial is not null)
        {
            return OfTutorial(Tutorial, title);
        }

        // The event's own bosses are its kings.
        if (Opponent is not null && (title != eMainUnit.King || Story is not null))
        {
            return title switch { eMainUnit.King => Opponent.KING, eMainUnit.Healer => Opponent.HEALER, _ => Opponent.GUARD };
        }

        // Most servers list king, guard and healer, others the healer before the guard.
        var index = title switch { eMainUnit.King => 0, eMainUnit.Guard => 1, _ => 2 };
        var leader = Array.Find(computer.m_KGH, unit => BroughtUnits.IsLeader(title, unit.m_UnitID)) ?? computer.m_KGH.ElementAtOrDefault(index);
        return CommonLevel(AppManager.UserData.GetMainUnitID(title)) ?? (leader is null ? null : BattleDeck.Level(leader));
    }

    public IEnumerable<UnitInfo> CardsOfComputer(T_NPC_DATA computer)
    {
        if (AppGlobalParam.m_CPUDeckFix == FixedDeck)
        {
            return CPU_DECK_DATA.Load_DeckData().m_ID.Select(id => new UnitInfo { ID = id, LV = AppManager.GameData.MakeUnitInfo(id).Level });
        }

        if (Tutorial is not null)
        {
            return Checked(Tutorial.OPP_DECK, "Tutorial deck data is not set.");
        }

        if (Opponent is not null)
        {
            return Checked(Opponent.UNIT, "Story deck data is not set.");
        }

        var deck = computer.m_Deck.Where(unit => unit.m_UnitID != 0).Take(AppManager.UserData.GetDeckNum());
        return deck.Select(unit => CommonLevel(unit.m_UnitID) ?? BattleDeck.Level(unit)).Concat(AddedCards);
    }

    /// <summary>The leaders that are on the field.</summary>
    public eJobTitle[] PostsOf(bool isComputer)
    {
        if (Type.IsMulti())
        {
            return [eJobTitle.KING];
        }

        var (healer, guard) = Type switch
        {
            eBattleType.STORY when Story is not null => (Story.HEALER.LV, Story.GUARD.LV),
            eBattleType.TUTORIAL when isComputer => (Tutorial?.HEALER.LV, Tutorial?.GUARD.LV),
            eBattleType.EVENT_DURN when isComputer => (Opponent?.HEALER.LV, Opponent?.GUARD.LV),
            _ => (1, 1),
        };
        eJobTitle?[] posts =
        [
            // The bosses of the event are its kings.
            Type == eBattleType.EVENT_DURN && isComputer ? null : eJobTitle.KING,
            healer > 0 ? eJobTitle.HEALER : null,
            guard > 0 ? eJobTitle.GUARD : null,
        ];
        return [.. posts.OfType<eJobTitle>()];
    }

    /// <summary>Usually the same; some episodes have their own.</summary>
    private string? StoryOpponent()
    {
        const string usual = "mesStory_Opponent";
        var own = string.Create(CultureInfo.InvariantCulture, $"{usual}_{_battle.s_StoryChapter}_{_battle.s_StoryEpisode}");
        return (M_MESSAGE_MULTI_DICT.UI.Find(own) ?? M_MESSAGE_MULTI_DICT.UI.Find(usual))?.GetText();
    }

    private int TutorialNo() => _battle.m_TutorialDebugNo switch
    {
        -1 => AppManager.UserData.m_T_USER_PROFILE.m_TutorialFlag == (int)eTutorial.BATTLE_3 ? 2 : 1,
        var wanted => wanted + 1,
    };

    /// <summary>Even great units fight at a smaller class where all are meant to be equal. Without a class they keep that of their row.</summary>
    private static UnitInfo Level(int id, int unitClass, int level, int skill) => new()
    {
        ID = id,
        CLASS_LV = unitClass > 0 ? unitClass : M_UNIT_PARAM_DICT.Instance.Find(id)?.m_ClassID ?? 0,
        LV = Math.Max(level, 1),
        SKILL_LV = skill,
    };

    private static UnitInfo[] Checked(UnitInfo[] cards, string complaint)
    {
        if (cards.Length != CardsOfStage)
        {
            Log.Error(complaint);
        }

        return cards;
    }

    private static UnitInfo OfTutorial(M_TUTORIAL_BATTLE_STAGE tutorial, eMainUnit title) =>
        title switch { eMainUnit.King => tutorial.KING, eMainUnit.Healer => tutorial.HEALER, _ => tutorial.GUARD };
}
