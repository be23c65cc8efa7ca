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

        var best = outcome.GetBattle_MVP_UnitID();
        m_Ribbon.Active = best != 0;
        m_Why.Text = M_MESSAGE_MULTI_DICT.GetText(outcome.HasOutlasted ? "mesBattle_Outlasted" : "mesBattle_Best");
        best = best == 0 ? deck[0] : best;
        Fill(0, best);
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

    private void Fill(int number, int unit)
    {
        var slot = Node.FindDeep(string.Format(CultureInfo.InvariantCulture, "unit{0:D2}", number));
        var sprite = AppManager.Resource.LoadUnitPict(unit, 0);

        // Units that haven't been painted yet would all look the same.
        if (slot is null || sprite.Name == AppManager.Resource.LoadUnitPict(0, 0).Name)
        {
            return;
        }

        slot.Active = true;
        foreach (var part in slot.Children.Where(child => child.Name.StartsWith("unit_", StringComparison.Ordinal)))
        {
            part.Get<Picture>().Sprite = sprite;
        }
    }
}
