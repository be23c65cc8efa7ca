using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>While the player has a card selected, marks the opposing units that it beats, that beat it, and that it can't reach.</summary>
public sealed class DeckUnitJudgement : Component
{
    /// <summary>Damage rates that differ by more than this give a large advantage.</summary>
    private const float SmallDifference = 1;

    public StageUnitViews m_Views;

    public static eAdvantage Judge(M_UNIT_PARAM card, Battle_StageUnit unit)
    {
        var table = M_COMPATIBILITY_DICT.Instance;
        var (own, other) = ((int)card.m_Feature, (int)unit.m_CurrentUnitParam.m_Feature);
        var lead = table.GetFeatureCompatibilityRate(own, other) - table.GetFeatureCompatibilityRate(other, own);
        if (!unit.IsWithinReach(card))
        {
            return eAdvantage.UNABLE;
        }

        return lead switch
        {
            < -SmallDifference => eAdvantage.ADVANT_2,
            < 0 => eAdvantage.ADVANT_1,
            > SmallDifference => eAdvantage.DISADVANT_2,
            > 0 => eAdvantage.DISADVANT_1,
            _ => eAdvantage.NONE,
        };
    }

    protected override void OnStep()
    {
        var scene = Scene_Battle.Instance;
        if (scene.m_MyPlayer is null)
        {
            return;
        }

        var card = scene.Context.Phase == eBattlePhase.Main ? scene.m_PlayerDeck.Selected : null;
        foreach (var unit in scene.m_MyPlayer.GetOpponentTeam().GetBattleUnitList())
        {
            if (m_Views.Find(unit) is { } view)
            {
                view.SetAdvantAnim(card.IsAlive() ? Judge(card.UnitInfo.ParamCalc, unit) : eAdvantage.NONE);
                view.SetJudged(card.IsAlive());
            }
        }
    }
}
