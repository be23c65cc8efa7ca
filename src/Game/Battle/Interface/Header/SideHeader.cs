using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Who plays on one side, and how many of the other side's king, healer and guard they have beaten.</summary>
[UsesAnimation("SideHeader", Sets = "star")]
public sealed class SideHeader : Component, IBattleShow
{
    private const float HalfPlate = 107;
    private const float BesideEmblem = 66;
    private const float BesideStar = 59;

    /// <summary>The side that is shown near.</summary>
    public bool m_IsOwn;

    public Label m_TextPlayerName;

    /// <summary>Only where players meet.</summary>
    public Menu_EmblemContent m_Emblem;

    public Node m_StarCountObj;
    public Label m_StarCount;
    public Animator m_Animator;
    public SoundClip m_StarSound;

    /// <summary>Where stars fly.</summary>
    public Node m_Flights;

    private int m_StarCountNum;

    /// <summary>Falls of the other side count for this one.</summary>
    public void TitleUnitDefeated(Battle_StageUnit unit)
    {
        var scene = Scene_Battle.Instance;
        if (scene.IsOwnSide(unit) == m_IsOwn || !m_StarCountObj.Active)
        {
            return;
        }

        var star = scene.PopupEffect(m_IsOwn ? "UI_star_fly01a" : "UI_star_fly01b", m_Flights);
        star.Add<Battle_StarFly>().Setup(scene.ToInterface(unit.GetPosHead()), m_StarCountObj.Position, AddStarCount);
        AppManager.Audio.PlaySE(m_StarSound);
    }

    protected override void OnStep()
    {
        if (Scene_Battle.Instance.Context is not null)
        {
            ShowPlayers(Scene_Battle.Instance);
            Enabled = false;
        }
    }

    private void ShowPlayers(Scene_Battle scene)
    {
        var team = m_IsOwn ? scene.m_DefTeam : scene.m_DefTeam.GetOpponentTeam();
        m_TextPlayerName.Text = string.Join(" & ", team.m_PlayerList.Select(player => scene.Plan.Seats[player.m_PlayerNo].Name));
        m_StarCountObj.Active = scene.Plan.BattleType is not (eBattleType.STORY or eBattleType.EVENT_DURN);
        m_Emblem.Node.Active = m_StarCountObj.Active && team.m_PlayerList.Count == 1
            && scene.Plan.BattleType is not (eBattleType.PRACTICE or eBattleType.TUTORIAL);
        if (m_Emblem.Node.Active)
        {
            m_Emblem.SetupNoResponse(scene.Plan.Seats[team.m_PlayerList[0].m_PlayerNo].EmblemID);
        }

        PlaceName();
    }

    /// <summary>Between the emblem, which stands at the screen's edge, and the star.</summary>
    private void PlaceName()
    {
        var outwards = m_Emblem.Node.Active ? BesideEmblem : HalfPlate;
        var inwards = m_StarCountObj.Active ? BesideStar : HalfPlate;
        var name = m_TextPlayerName.Node;
        name.Size = name.Size with { X = outwards + inwards };
        name.LocalPosition = name.LocalPosition with { X = (outwards - inwards) / 2 * (m_IsOwn ? -1 : 1) };
    }

    private void AddStarCount()
    {
        m_StarCountNum++;
        m_StarCount.Text = m_StarCountNum.ToString(CultureInfo.InvariantCulture);
        m_Animator.SetTrigger("star");
    }
}
