using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The parts of the interface that refer to each other.</content>
public sealed partial class Scene_Battle
{
    public Battle_PlayerDeck m_PlayerDeck;
    public CardDrag m_CardDrag;
    public StageTouch m_StageTouch;
    public ChatStamps m_Stamps;
    public BattleControls m_Controls;
    public WatchingControls m_WatchingControls;

    /// <summary>Hints for the player; null before the opening.</summary>
    public Event_Battle_Guide m_Event_Battle_Guide { get; private set; }

    /// <summary>Whether the local player can act now.</summary>
    public bool IsHandFree => m_MyPlayer is not null && Context.DecidesFor(m_MyPlayer) && !Context.IsSerifExec && !Context.EndOfTheMatch
        && !IsTooLate;

    /// <summary>While the clock shows 0:00, no command is accepted any more: a played card would be paid for and bring no unit.</summary>
    private bool IsTooLate => Context is { Phase: eBattlePhase.Main, isUnitDebugMode: false } && Context.GetDispTime() < 1;

    /// <summary>The back key asks whether to leave, but not in a battle with other players.</summary>
    public override bool AndroidBack()
    {
        if (m_MyPlayer is not null && (!Plan.BattleType.IsPlayedAlone() || Plan.BattleType == eBattleType.TUTORIAL))
        {
            return false;
        }

        m_Controls.BattleEndButton();
        return true;
    }
}
