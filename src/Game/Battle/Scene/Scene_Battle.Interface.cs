namespace Quillmoor.Game;

/// <content>The parts of the interface that need each other.</content>
public sealed partial class Scene_Battle
{
    public Battle_PlayerDeck m_PlayerDeck;
    public CardDrag m_CardDrag;
    public ChatStamps m_Stamps;
    public BattleControls m_Controls;

    /// <summary>Somebody plays here, and may.</summary>
    public bool IsHandFree => m_MyPlayer != null && Context.DecidesFor(m_MyPlayer) && !Context.IsSerifExec;

    /// <summary>The back key asks whether to leave.</summary>
    public override bool AndroidBack()
    {
        m_Controls.BattleEndButton();
        return true;
    }
}
