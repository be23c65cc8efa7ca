using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Advice for players who have lost an episode, starting with what they can afford now.</summary>
/// <param name="UnitID">The unit to upgrade, which the text asks about; 0 for none.</param>
public sealed record StoryAdvice(string Text, int UnitID = 0)
{
    /// <param name="deck">Ids of the cards used in the battle; 0 for empty slots.</param>
    /// <param name="level">The recommended level of the episode.</param>
    public static StoryAdvice Of(T_USER_DATA player, IReadOnlyCollection<int> deck, int level)
    {
        var (cards, others) = (new List<UNIT_INFO>(), new List<UNIT_INFO>());
        foreach (var unit in player.m_T_UNIT.OrderBy(unit => unit.m_Level))
        {
            var info = new UNIT_INFO();
            info.SetDataParam(unit);
            if (info.ParamBase.m_DisposeType == DisposeType.DECK)
            {
                (deck.Contains(unit.m_UnitID) ? cards : others).Add(info);
            }
        }

        UNIT_INFO? Grows(Menu_Profile_UnitWindow.eStepType type) => cards.Find(card => new GrowthStep(card, type, player).CanPay);
        return Grows(Menu_Profile_UnitWindow.eStepType.LIMIT_UP) is { } riser ? Growing("mesStory_Help_Class", riser)
            : Grows(Menu_Profile_UnitWindow.eStepType.LEVEL_UP) is { } learner ? Growing("mesStory_Help_Level", learner)
            : cards is not [var weakest, ..] || weakest.Level >= level ? new StoryAdvice(Fill("mesStory_Help_Types"))
            : others is [.., var best] && best.Level > weakest.Level
                ? new StoryAdvice(Fill("mesStory_Help_Card", NameOf(best), NameOf(weakest)))
            : new StoryAdvice(Fill("mesStory_Help_Weakest", NameOf(weakest), weakest.Level, level));
    }

    private static StoryAdvice Growing(string key, UNIT_INFO unit) => new(Fill(key, NameOf(unit)), unit.ParamBase.m_UnitID);

    private static string NameOf(UNIT_INFO unit) => unit.ParamBase.GetName();

    private static string Fill(string key, params object[] values) => M_MESSAGE_MULTI_DICT.GetText(key, values);
}
