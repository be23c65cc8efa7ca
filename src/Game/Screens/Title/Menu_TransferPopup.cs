using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Issues an id and a password for moving the account to another device.</summary>
public sealed class Menu_TransferPopup : Menu_PopupWindowBase
{
    /// <summary>An explanation, and the id and password.</summary>
    public Pages m_Pages;

    public Label m_TransferID;
    public Label m_TransferPass;

    public void ClickOK() => Ask(new SERVER_TASK_TRANSFORM(), Show);

    /// <summary>Issues a new pair, which makes the old one invalid.</summary>
    public void ClickReTransfer() => ClickOK();

    public void ClickEnd() => AnimClose(eResSE.SE_OK);

    private void Show(SERVER_TASK_TRANSFORM issued)
    {
        m_TransferID.Text = issued.m_TransferID;
        m_TransferPass.Text = issued.m_TransferPass;
        m_Pages.Turn(1);
    }
}
