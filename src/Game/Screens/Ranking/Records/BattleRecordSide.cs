using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player of a recorded battle, with all their units.</summary>
public sealed class BattleRecordSide : Component
{
    public PlayerMark m_Mark;

    /// <summary>King, healer and guard.</summary>
    public UnitFace[] m_KGH = [];

    public UnitFace[] m_Deck = [];

    private int _userID;

    public void ClickProfile()
    {
        if (_userID == 0)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        if (_userID == GameData.UserID && World.FindFirst<Menu_Profile_UserWindow>() is { } page && Node.IsWithin(page.Node))
        {
            page.m_Tabs.Show(0);
        }
        else
        {
            Scene_MenuCube.Instance.PopProfileUserId(_userID);
        }
    }

    /// <param name="player">Null leaves the side empty.</param>
    public void Setup(PLAYER_DATA? player)
    {
        var deck = new DECK_UNIT_JSON();
        deck.FromJson(player?.m_LOG.m_DeckUnitJson ?? "");
        _userID = player?.m_T_USER_PROFILE.m_UserID ?? 0;
        m_Mark.Node.Active = player is not null;
        if (player is not null)
        {
            // Players have the name they had then. Computer players' names don't change, but depend on the language.
            var profile = player.m_T_USER_PROFILE;
            m_Mark.Setup(
                player.m_LOG.m_Emblem,
                profile.m_DisplayName_EN == "" ? player.m_LOG.m_DisplayName : profile.GetName(),
                profile.m_TwitterProfileImageURL);
        }

        foreach (var (number, face) in m_KGH.Concat(m_Deck).Index())
        {
            face.Setup(number < deck.m_DeckList.Count ? deck.GetUnitData(number) : null);
        }
    }
}
