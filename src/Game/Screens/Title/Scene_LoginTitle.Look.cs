using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>What the title shows: its pages, the dark overlay, and status texts.</content>
public sealed partial class Scene_LoginTitle
{
    public CanvasGroupChange m_CanvasGroupChange;

    /// <summary>The pages, indexed by <see cref="eGroup"/>.</summary>
    public Group[] m_CanvasGroupList = [];

    /// <summary>Darkens the background while the player waits.</summary>
    public Group m_CanvasGroupBG_Block;

    public MessageLabel m_MessageLabel;

    public Label m_Text_Version;
    public Label m_Text_UserCode;

    private Group _canvasGroupNow;
    private bool _isTitleOpen = true;

    public enum eGroup
    {
        /// <summary>Status text and progress bar.</summary>
        LOAD = 0,

        /// <summary>Tap to start.</summary>
        BTN = 1,
        NUM = 2,
    }

    private Group LoadGroup => m_CanvasGroupList[(int)eGroup.LOAD];

    private void ChangeGroup(eGroup next)
    {
        var group = m_CanvasGroupList[(int)next];
        if (group != _canvasGroupNow)
        {
            m_CanvasGroupChange.ChangeStart(_canvasGroupNow, group);
            _canvasGroupNow = group;
        }
    }

    private void UpdateBlackConnect()
    {
        if (_isTitleOpen)
        {
            m_CanvasGroupBG_Block.Node.Active = LoadGroup.Node.Active;
            m_CanvasGroupBG_Block.Opacity = LoadGroup.Opacity;
        }
    }

    private void ShowWaiting(string key)
    {
        WaitFontTimer.Reset();
        m_MessageLabel.SetLabelWaitFont(key);
    }

    private void ClearStatus()
    {
        m_MessageLabel.SetTextWaitFont(null);
        m_MessageLabel.SetText("");
    }

    private void DispUserCode(bool enable)
    {
        if (enable)
        {
            m_Text_UserCode.Text = "ID:" + AppManager.UserData.m_UserCode;
        }
    }
}
