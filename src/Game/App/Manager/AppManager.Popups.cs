using System.Collections;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Messages above everything else, and the mask that blocks taps.</content>
public sealed partial class AppManager
{
    public Node m_ClickMask;

    /// <summary>The mask's holders; a component is listed once for each time it pushed the mask.</summary>
    private readonly List<Component> _maskHolders = [];

    public Node PopupMessage(Menu_MessagePopup.eMode mode, string message, Action? callback = null)
    {
        var popup = Util.Create<Menu_MessagePopup>(m_PopupNode);
        popup.SetFunc(callback, closeAnim: true);
        popup.AddMessage(message);
        popup.SetMode(mode);
        popup.SetTaskWait(false);
        return popup.Node;
    }

    /// <summary>Shows a message that has to be answered before the game continues.</summary>
    public void ErrorMessage(Menu_MessagePopup.eMode mode, string message, eRecoveryMode recovery)
    {
        Action? callback = recovery switch
        {
            eRecoveryMode.RESET => m_Server.TaskForceReset,
            eRecoveryMode.QUIT => m_Server.TaskForceQuit,
            eRecoveryMode.HOME => GoHome,
            _ => null,
        };
        PopupMessage(mode, message, callback).Get<Menu_MessagePopup>().SetAndroidBackEnable(false);
    }

    /// <summary>Tells the player that the current screen is outdated, unless another scene, with the new state, is loading.</summary>
    public void TellOfChange(string message)
    {
        if (_loadScene.Length == 0)
        {
            ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, message, eRecoveryMode.HOME);
        }
    }

    public void ErrorCodeMessage(int code)
    {
        var key = string.Format(CultureInfo.InvariantCulture, "mesErr_x{0:D6}", code % 1_000_000);
        var message = M_MESSAGE_MULTI_DICT.TryGetText(key) ?? M_MESSAGE_MULTI_DICT.GetText("mesErr_x000000");
        ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, message, eRecoveryMode.NONE);
    }

    public bool IsPopupMessage() => m_PopupNode.Find(nameof(Menu_MessagePopup)).IsAlive();

    /// <summary>
    /// Blocks taps on everything below the popups, until every holder has popped the mask as often as it pushed it. Destroyed holders are
    /// removed automatically.
    /// </summary>
    public void PushClickMask(Component holder)
    {
        _maskHolders.Add(holder);
        m_ClickMask.Active = true;
    }

    /// <summary>Blocks taps in the same way until a routine has ended, even by an error.</summary>
    public void RunMasked(IEnumerator steps)
    {
        Run(Steps());

        IEnumerator Steps()
        {
            PushClickMask(this);
            yield return Run(steps);
            PopClickMask(this);
        }
    }

    public void PopClickMask(Component holder)
    {
        _maskHolders.Remove(holder);
        m_ClickMask.Active = _maskHolders.Count > 0;
    }

    public void ClrClickMask()
    {
        _maskHolders.Clear();
        m_ClickMask.Active = false;
    }

    public bool IsClickMask() => m_ClickMask.Active;

    public void SetTaskLoading(bool enable) => m_TaskLoading.SetLoading(enable);

    public void SetWifiLow(bool enable) => m_TaskLoading.SetWifiLow(enable);

    private void ReleaseDeadMaskHolders()
    {
        if (_maskHolders.RemoveAll(static holder => !holder.IsAlive()) > 0)
        {
            m_ClickMask.Active = _maskHolders.Count > 0;
        }
    }
}
