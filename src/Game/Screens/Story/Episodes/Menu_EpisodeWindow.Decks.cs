using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player's deck, selected with the arrows, and the opponent's.</content>
public sealed partial class Menu_EpisodeWindow
{
    public Menu_EpisodeDeckUnit[] m_EnemyDeck = [];
    public Menu_EpisodeDeckUnit[] m_DeckList = [];
    public Label m_DeckName;

    private int _selectDeckNo;

    /// <param name="dir">-1 or 1; the last deck is followed by the first.</param>
    public void Click_Deck_Arrow(int dir)
    {
        if (m_DeckList.Any(place => place.IsChange()))
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        _selectDeckNo = (_selectDeckNo + dir + User.GetDeckSlotNum()) % User.GetDeckSlotNum();
        m_DeckName.Text = DeckName;
        for (var i = 0; i < m_DeckList.Length; i++)
        {
            m_DeckList[i].Change(dir, FlipDelay(i, dir), UnitAt(i));
        }
    }

    public void Click_FeatureDiagram() => Scene_MenuCube.Instance.PopFeatureDiagramWindow();

    /// <summary>Seconds before a slot flips. The delays make a wave through both rows of four, in the arrow's direction.</summary>
    public static float FlipDelay(int place, int dir)
    {
        const int inRow = 4;
        const float step = 0.1f;
        var order = dir < 0 ? (2 * inRow) - 1 - place : place;
        return (order < inRow ? order : order - inRow + 1) * step;
    }

    private string DeckName => $"{_selectDeckNo + 1}. {User.GetDeckSlot(_selectDeckNo).GetName()}";

    /// <summary>Null when the player doesn't own the unit, or the slot is empty.</summary>
    private T_UNIT_DATA? UnitAt(int place) =>
        User.FindHaveUnitID(User.GetDeckSlot(_selectDeckNo).m_UnitID.ElementAtOrDefault(place));

    private void ShowDecks(int deck, M_STORY_BATTLE_STAGE stage)
    {
        _selectDeckNo = Math.Clamp(deck, 0, User.GetDeckSlotNum() - 1);
        m_DeckName.Text = DeckName;
        for (var i = 0; i < m_DeckList.Length; i++)
        {
            m_DeckList[i].Setup(UnitAt(i));
        }

        for (var i = 0; i < m_EnemyDeck.Length; i++)
        {
            m_EnemyDeck[i].Setup(stage.UNIT.ElementAtOrDefault(i) is not { } unit ? null : new T_UNIT_DATA
            {
                m_UnitID = unit.ID,
                m_ClassID = unit.CLASS_LV,
                m_Level = unit.LV,
                m_Skill = unit.SKILL_LV,
            });
        }
    }
}
