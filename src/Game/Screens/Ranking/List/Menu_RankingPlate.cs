using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows the player's standing in the season as a mark on a pole, and a card above, between or below the borders for promotion and
/// demotion.
/// </summary>
public sealed class Menu_RankingPlate : Component
{
    private const float ClimbSeconds = 0.8f;

    /// <summary>Height that the mark can reach on the pole.</summary>
    public float m_Height = 340;

    public Menu_EmblemContent m_Emblem;
    public Label m_Text_now;
    public Label m_Text_promoted;
    public Label m_Text_demoted;

    /// <summary>Above, between or below the two borders.</summary>
    public Node m_Card;

    /// <summary>Slides along the pole.</summary>
    public Node m_Mark;

    private float _from;
    private float _to;
    private float _climbed = 1;

    public void Setup(RankingStanding standing, T_USER_PROFILE player)
    {
        var arena = standing.Arena;
        m_Emblem.SetupNoResponse(player);
        m_Text_now.Text = standing.HasPlace ? M_MESSAGE_MULTI_DICT.GetRankingString(Math.Max(arena.m_Ranking, 1)) : "---";
        m_Text_promoted.Text = standing.PromotedText;
        m_Text_demoted.Text = standing.DemotedText;
        m_Text_promoted.Node.Parent!.Get<PresetHelpWindow>().SetRankMessage(arena.m_RankID, HelpLabel.RankTypeBitFlag.PROMOTED);
        m_Text_demoted.Node.Parent!.Get<PresetHelpWindow>().SetRankMessage(arena.m_RankID, HelpLabel.RankTypeBitFlag.DEMOTED);
        m_Card.ChildIndex = (int)standing.Zone;
        m_Mark.Active = standing.HasPlace;
        _to = standing.HeightOf(arena.m_Ranking);
        _from = arena.m_PreRanking > 0 ? standing.HeightOf(arena.m_PreRanking) : 0;
        _climbed = 0;
    }

    protected override void OnStep()
    {
        if (_climbed < 1)
        {
            _climbed = Math.Min(1, _climbed + (Time.Delta / ClimbSeconds));
            var height = Util.easeOutCubic(_climbed, _from, _to - _from, 1);
            m_Mark.LocalPosition = m_Mark.LocalPosition with { Y = (height - 0.5f) * m_Height };
        }
    }
}
