namespace Quillmoor.Game;

/// <content>Sends the window back to where it waits for its opening.</content>
public abstract partial class Menu_PopupWindowBase
{
    public void TaskBlock(bool enable) => Animation.SetTaskBlock(enable);

    public void SetOpenWait(float seconds) => Animation.SetOpenWait(seconds);
}
