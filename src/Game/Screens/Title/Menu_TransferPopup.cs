using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Issues the id and password with which the player can take the account to another device.</summary>
public sealed class Menu_TransferPopup : Menu_PopupWindowBase
{
    /// <summary>What it is for, and what was issued.</summary>
    public Group[] m_CanvasGroup = [];

    public CanvasGroupChange m_CanvasGroupChange;
    public Label m_TransferID;
    public Label m_TransferPass;

    private SERVER_TASK_TRANSFORM m_Task;
    private int m_GroupDispNo;

    public void ClickOK() => Issue(eResSE.SE_OK);

    /// <summary>A new pair; the old one is worth nothing then.</summary>
    public void ClickReTransfer() => Issue(eResSE.SE_SELECT_SIMPLE);

    public void ClickEnd()
    {
        ClickClose();
        AppManager.Audio.PlaySE(eResSE.SE_OK);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        for (var i = 0; i < m_CanvasGroup.Length; i++)
        {
            CanvasGroupChange.Set(m_CanvasGroup[i], i == m_GroupDispNo);
        }
    }

    protected override void OnStep()
    {
        if (m_Task is not { IsStateOK: true })
        {
            return;
        }

        MaskBlock(false);
        m_TransferID.Text = m_Task.m_TransferID;
        m_TransferPass.Text = m_Task.m_TransferPass;
        m_Task = null;
        if (m_GroupDispNo == 0)
        {
            m_CanvasGroupChange.ChangeStart(m_CanvasGroup[0], m_CanvasGroup[1]);
            m_GroupDispNo = 1;
        }
    }

    private void Issue(eResSE sound)
    {
        AppManager.Audio.PlaySE(sound);
        m_Task = new SERVER_TASK_TRANSFORM();
        m_Task.Request();
        MaskBlock(true);
    }
}
