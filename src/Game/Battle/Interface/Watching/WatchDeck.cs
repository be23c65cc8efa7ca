using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's cards for spectators: each slot is filled when its card is first played.</summary>
public sealed class WatchDeck : Component, IBattleShow
{
    /// <summary>Whether it belongs to the side shown in front.</summary>
    public bool m_IsNear;

    /// <summary>Whether it is one of two decks for two players on one side.</summary>
    public bool m_IsOfTeam;

    /// <summary>Index of the player in the team, from the left.</summary>
    public int m_Index;

    public PlayerMark m_Mark;
    public UnitFace[] m_Faces = [];

    private Battle_Player _player;
    private List<UNIT_INFO> _cards;

    public void Setup(Scene_Battle scene)
    {
        var team = m_IsNear ? scene.m_DefTeam : scene.m_DefTeam.GetOpponentTeam();

        // Only the first of a boss's two players has cards.
        var isTeam = team.m_PlayerList.Count > 1 && (m_IsNear || scene.Plan.TagMatch is null);
        Node.Active = scene.IsWatchGame && m_IsOfTeam == isTeam;
        if (Node.Active)
        {
            _player = isTeam ? scene.FromLeft(team)[m_Index] : team.GetTeamLeader();
            var seat = scene.Plan.Seats[_player.m_PlayerNo];
            _cards = seat.Units[Battle_Player.MainUnits..];
            m_Mark.Setup(seat.EmblemID, seat.Name, seat.PictureURL);
            if (!m_IsNear && scene.Plan.TagMatch is { Bosses: [var boss, ..] })
            {
                // Nobody knows the computer player behind it.
                m_Mark.m_Name.Text = M_UNIT_PARAM_DICT.Instance.Get(boss.ID).GetName();
                m_Mark.m_Emblem.Node.Active = false;
            }

            Array.ForEach(m_Faces, face => face.Setup(null));
        }
    }

    public void CardPlayed(Battle_Player player, UNIT_INFO card)
    {
        if (player == _player && _cards.IndexOf(card) is >= 0 and var place && place < m_Faces.Length)
        {
            m_Faces[place].Setup(card.Data);
        }
    }
}
