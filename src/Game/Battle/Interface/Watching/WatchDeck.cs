using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's cards for those who watch: each place is filled when its card is played for the first time.</summary>
public sealed class WatchDeck : Component, IBattleShow
{
    /// <summary>The side that is shown near.</summary>
    public bool m_IsNear;

    /// <summary>Two decks side by side take the place of one where two play together.</summary>
    public bool m_IsOfTeam;

    /// <summary>Which of two partners.</summary>
    public int m_Index;

    public PlayerMark m_Mark;
    public UnitFace[] m_Faces = [];

    private Battle_Player _player;
    private List<UNIT_INFO> _cards;

    public void Setup(Scene_Battle scene)
    {
        var team = (m_IsNear ? scene.m_DefTeam : scene.m_DefTeam.GetOpponentTeam()).m_PlayerList;

        // Of a boss's two players only the first one has cards.
        var isTeam = team.Count > 1 && (m_IsNear || scene.Plan.TagMatch is null);
        Node.Active = scene.IsWatchGame && m_IsOfTeam == isTeam;
        if (Node.Active)
        {
            _player = team[m_Index];
            var seat = scene.Plan.Seats[_player.m_PlayerNo];
            _cards = seat.Units[Battle_Player.MainUnits..];
            m_Mark.Setup(seat.EmblemID, seat.Name, seat.PictureURL);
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
