using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The winner's units celebrate, with the best one in front.</summary>
[UsesAnimation("UI_battle_win_performance_01", Sets = "leave")]
public sealed class WinPerformance : Component
{
    /// <summary>Slot for the unit that the best one has replaced.</summary>
    private const int ExtraSlot = 8;

    /// <summary>Label that marks the unit in front.</summary>
    public Node m_Ribbon;

    /// <summary>Why the unit is in front.</summary>
    public Label m_Why;

    /// <summary>All are lit, except for those missing to an episode's complete victory.</summary>
    public Picture[] m_Stars = [];

    public void Setup(BattleOutcome outcome, List<int> deck, int missingStars)
    {
        for (var i = 0; i < m_Stars.Length; i++)
        {
            Util.SetGrey(m_Stars[i], i >= m_Stars.Length - missingStars);
        }

        var mvp = outcome.GetBattle_MVP_UnitID();
        var best = mvp == 0 ? deck[0] : mvp;
        m_Ribbon.Active = Fill(0, best) && mvp != 0;
        m_Why.Text = M_MESSAGE_MULTI_DICT.GetText(outcome.HasOutlasted ? "mesBattle_Outlasted" : "mesBattle_Best");
        for (var i = 1; i < deck.Count; i++)
        {
            Fill(i, deck[i] == best ? deck[0] : deck[i]);
        }

        if (deck.IndexOf(best, 1) < 0 && best != deck[0])
        {
            Fill(ExtraSlot, deck[0]);
        }
    }

    /// <summary>Fades away over the field while the result comes in.</summary>
    public void Leave() => Node.Get<Animator>().SetBool("leave", true);

    public void End() => Node.Destroy();

    /// <summary>Returns false for a unit that hasn't been painted yet: those would all look the same.</summary>
    private bool Fill(int number, int unit)
    {
        var slot = Node.FindDeep(string.Format(CultureInfo.InvariantCulture, "unit{0:D2}", number));
        if (slot is null || AppManager.Resource.FindUnitPict(unit) is not { } sprite)
        {
            return false;
        }

        slot.Active = true;
        foreach (var part in slot.Children.Where(child => child.Name.StartsWith("unit_", StringComparison.Ordinal)))
        {
            part.Get<Picture>().Sprite = sprite;
        }

        return true;
    }
}
