using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The units that a player brings into a battle.</summary>
/// <param name="Leaders">King, healer and guard.</param>
/// <param name="Cards">In playing order.</param>
/// <param name="Text">Description for the server: the cards by their slots in the deck.</param>
public sealed record BattleDeck(List<UNIT_INFO> Leaders, List<UNIT_INFO> Cards, string Text)
{
    private static readonly eMainUnit[] LeaderTitles = [eMainUnit.King, eMainUnit.Healer, eMainUnit.Guard];

    /// <summary>The player's own deck, after any cards added by a stage or an event.</summary>
    public static BattleDeck Own(BattleTerms terms, int slot)
    {
        var leaders = LeaderTitles.Select(title => Leader(title, terms.OwnLeader(title))).ToList();
        if (terms.Tutorial is { } tutorial)
        {
            return Make(leaders, AtLevels(tutorial.MY_DECK), [], shuffles: false);
        }

        var ids = AppManager.UserData.GetDeckSlot(slot).m_UnitID.Where(id => id != 0);
        var own = ids.Select(id => terms.CommonLevel(id) ?? Level(AppManager.GameData.MakeUnitInfo(id).Data)).ToArray();
        var added = terms.AddedCards;
        return terms.Story is null
            ? Make(leaders, AtLevels(own), AtLevels(added), shuffles: true)
            : Make(leaders, AtLevels(BestOfEach(own, added)), AtLevels(BestOfEach(added, own)), shuffles: true);
    }

    /// <summary>The deck of a computer player. It is slightly weaker than its levels suggest.</summary>
    public static BattleDeck Computer(BattleTerms terms, T_NPC_DATA computer) =>
        Computer(title => terms.ComputersLeader(title, computer), terms.CardsOfComputer(computer), shuffles: terms.Tutorial is null);

    /// <summary>The same for the opponents that two players fight together. They bring as many of their cards as players do.</summary>
    public static BattleDeck Computer(TagMatch match) =>
        Computer(match.Leader, Util.Shuffle(match.Cards.ToArray()).Take(AppManager.UserData.GetDeckNum()), shuffles: false);

    public static UnitInfo Level(T_UNIT_DATA unit) =>
        new() { ID = unit.m_UnitID, CLASS_LV = unit.m_ClassID, LV = unit.m_Level, SKILL_LV = unit.m_Skill };

    /// <summary>A unit at the given level, whether or not the player owns it.</summary>
    public static UNIT_INFO Unit(int id, UnitInfo level)
    {
        var info = AppManager.GameData.MakeUnitInfo(id);
        info.BattleCalcSetupLevel(level.CLASS_LV, Math.Max(level.LV, 1), level.SKILL_LV);
        return info;
    }

    private static BattleDeck Computer(Func<eMainUnit, UnitInfo?> leader, IEnumerable<UnitInfo> deck, bool shuffles)
    {
        var leaders = LeaderTitles.Select(title => Leader(title, leader(title))).ToList();
        var cards = AtLevels(deck);
        foreach (var card in cards)
        {
            card.UnitAIParamCalc();
        }

        return Make(leaders, cards, [], shuffles);
    }

    /// <summary>Where the battle names no leader, it is the player's own, possibly at another level.</summary>
    private static UNIT_INFO Leader(eMainUnit title, UnitInfo? leader)
    {
        var own = AppManager.UserData.GetMainUnitID(title);
        return leader is null ? AppManager.GameData.MakeUnitInfo(own) : Unit(leader.ID == 0 ? own : leader.ID, leader);
    }

    private static List<UNIT_INFO> AtLevels(IEnumerable<UnitInfo> cards) => [.. cards.Select(card => Unit(card.ID, card))];

    /// <summary>If the story lends a card that the player also owns, each of its values is the better of the two.</summary>
    private static IEnumerable<UnitInfo> BestOfEach(UnitInfo[] cards, UnitInfo[] others) =>
        cards.Select(card => cards.Concat(others).Where(same => same.ID == card.ID).ToArray()).Select(same => new UnitInfo
        {
            ID = same[0].ID,
            CLASS_LV = same.Max(card => card.CLASS_LV),
            LV = same.Max(card => card.LV),
            SKILL_LV = same.Max(card => card.SKILL_LV),
        });

    private static BattleDeck Make(List<UNIT_INFO> leaders, List<UNIT_INFO> own, List<UNIT_INFO> added, bool shuffles)
    {
        var text = new DECK_UNIT_JSON();
        foreach (var unit in leaders.Concat(own).Concat(added))
        {
            text.AddUnitInfo(unit);
        }

        return new BattleDeck(leaders, [.. added, .. shuffles ? Util.Shuffle(own.ToArray()) : [.. own]], text.ToJson());
    }
}
