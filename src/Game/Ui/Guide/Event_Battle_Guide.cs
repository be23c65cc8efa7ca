using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Hints over whatever goes on: short notices, and windows whose pages the player turns.</summary>
[UsesAnimation("Event_Battle_Guide", Sets = "type start close", Awaits = "end")]
public sealed class Event_Battle_Guide : Component
{
    private const char PageEnd = '@';

    /// <summary>Seconds for which a new page ignores taps, so that none is missed.</summary>
    private const float PageTime = 0.5f;

    public Animator m_Animator;
    public Label m_Notice;
    public Label m_Hint;

    private string[] m_PageText = [];
    private int m_PageCount;
    private float m_HISO_MESSAGE_Time;

    /// <summary>The animation's types.</summary>
    public enum eAnimType
    {
        /// <summary>A notice across the screen.</summary>
        MASK_MESSAGE = 0,

        /// <summary>A window with pages.</summary>
        HISO_MESSAGE = 4,
    }

    /// <summary>The player has turned the last page. What comes next is up to whoever opened the window.</summary>
    public bool IsHISO_MESSAGE_Click { get; private set; }

    /// <summary>Nothing shows.</summary>
    public bool IsEnd => m_Animator.GetBool("end");

    public static Event_Battle_Guide Create(Node root)
    {
        var node = AppManager.Resource.Global_Prefab(nameof(Event_Battle_Guide));
        Util.SetParentAndLayer(node, root);
        node.LocalPosition = default;
        return node.Get<Event_Battle_Guide>();
    }

    /// <param name="value">Fills {0} of the message.</param>
    public void Play(eAnimType type, string messageKey, int value)
    {
        m_PageText = TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText(messageKey), value).Split(PageEnd);
        (type == eAnimType.MASK_MESSAGE ? m_Notice : m_Hint).Text = m_PageText[0];
        m_PageCount = 0;
        AwaitTap();
        m_Animator.SetInt("type", (int)type);
        m_Animator.SetBool("close", false);
        m_Animator.SetBool("end", false);
        m_Animator.SetTrigger("start");
        AppManager.Audio.PlaySE(type == eAnimType.MASK_MESSAGE ? eResSE.SE_SELECT_SIMPLE : eResSE.SE_TUTORIAL_WINDOW);
    }

    public void Close() => m_Animator.SetBool("close", true);

    /// <summary>The player taps the window.</summary>
    public void HISO_MESSAGE_Click()
    {
        if (IsHISO_MESSAGE_Click || Time.Now - m_HISO_MESSAGE_Time < PageTime)
        {
            return;
        }

        m_PageCount++;
        if (m_PageCount < m_PageText.Length)
        {
            m_Hint.Text = m_PageText[m_PageCount];
            AwaitTap();
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        }
        else
        {
            IsHISO_MESSAGE_Click = true;
        }
    }

    private void AwaitTap()
    {
        IsHISO_MESSAGE_Click = false;
        m_HISO_MESSAGE_Time = Time.Now;
    }
}
