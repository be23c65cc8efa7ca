using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Speeches in story battles. The battle waits until they have been read.</content>
[UsesAnimation("Battle", At = "Speech/Flash", Sets = "flash")]
public sealed partial class Scene_Battle
{
    public BattleFukidashi m_Fukidashi;

    /// <summary>Darkens the field during a speech.</summary>
    public Animator m_BattleFlash;

    private StorySpeech _speech;

    /// <summary>Also runs while the battle is paused, as the player reads then. Spectators see no speeches.</summary>
    private void StoryUpdate()
    {
        if (Plan.Story is null || m_State != eState.MAIN || m_MyPlayer?.IsHuman != true)
        {
            return;
        }

        _speech ??= new StorySpeech(Context, Plan.Story.SERIF);
        if (_speech.Line is null)
        {
            if (!m_SimpleSyncManager.IsPaused() && _speech.Listen())
            {
                Hold(m_Fukidashi);
            }
        }
        else if (!Context.IsSerifExec)
        {
            // It would take what the player holds out of their hand.
            if (!m_PlayerDeck.IsCardHeld && !m_StageTouch.IsUnitHeld)
            {
                Context.IsSerifExec = true;
                m_BattleFlash.SetBool("flash", true);
                Speak(_speech.Line.SIDE == eFieldSide.FRONT ? BattleFukidashi.eTogeDir.Bottom : BattleFukidashi.eTogeDir.Top);
            }
        }
        else if (m_Fukidashi.IsClick)
        {
            if (_speech.TurnPage())
            {
                Speak(BattleFukidashi.eTogeDir.Bottom);
                return;
            }

            Context.IsSerifExec = false;
            m_Fukidashi.Close();
            m_BattleFlash.SetBool("flash", false);
            LetGo(m_Fukidashi);
        }
    }

    /// <summary>Pages are labels of messages, or the words themselves.</summary>
    private void Speak(BattleFukidashi.eTogeDir tail) =>
        m_Fukidashi.Open(_speech.Speaker, M_MESSAGE_MULTI_DICT.TryGetText(_speech.Page!) ?? _speech.Page!, tail);
}
