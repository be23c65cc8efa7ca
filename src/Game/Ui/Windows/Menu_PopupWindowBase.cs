using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Base of every popup window. Its template has the same name as the class, with a background picture and "UI_Mask" on the root, and a
/// frame with the <see cref="PresetAnimWindow"/>.
/// </summary>
public abstract partial class Menu_PopupWindowBase : Component, IHoldsPlayer
{
    private const float OpenWait = 0.05f;

    private static readonly Rgba BackTint = new(1, 0.9764706f, 0.8862745f, 0.55f);

    public Node m_Window;

    private PresetAnimWindow? _animation;

    private PresetAnimWindow Animation => _animation.IsAlive() ? _animation : _animation = m_Window.Get<PresetAnimWindow>();

    /// <summary>Creates a window below a node; the caller has to set it up in the same frame.</summary>
    public static Node CreatePrefab(Node parent, string template)
    {
        var node = AppManager.Resource.Scene_Prefab(template);
        Util.SetParentAndLayer(node, parent);
        node.LocalPosition = default;
        return node;
    }

    public void SetBackColor(Rgba colour)
    {
        if (Node.Find<Picture>() is { } back)
        {
            back.Tint = colour.WithAlpha(back.Tint.A);
        }
    }

    /// <summary>Called when the back key reaches this window.</summary>
    public virtual bool AndroidBack()
    {
        if (IsMaskBlock())
        {
            return false;
        }

        ClickClose();
        return true;
    }

    /// <summary>Closes by sliding sideways.</summary>
    public virtual void SlideClose(int move) => Animation.SlideClose(eResSE.SE_WIN_CLOSE, move);

    /// <inheritdoc cref="PresetAnimWindow.SlideOpen"/>
    public void SlideOpen(int side) => Animation.SlideOpen(side);

    public void AnimClose(eResSE se) => Animation.AnimClose(se);

    public virtual void ClickClose() => AnimClose(eResSE.SE_WIN_CLOSE);

    public virtual void ClickCancel() => AnimClose(eResSE.SE_CANCEL);

    /// <summary>Called when the player's data has changed elsewhere.</summary>
    public virtual void RefreshParameters()
    {
    }

    public bool IsOpenEnd() => Animation.IsOpenEnd();

    public void SetForceBlock(bool block) => Animation.SetForceBlock(block);

    public bool IsForceBlock() => Animation.IsForceBlock();

    public void SetTaskWait(bool wait) => Animation.SetTaskWait(wait);

    public void MaskBlock(bool block) => Animation.MaskBlock(block);

    public bool IsMaskBlock() => Animation.IsMaskBlock();

    /// <summary>Sends a request to the server and continues with the answer; until then nothing can be tapped.</summary>
    protected void Ask<T>(T call, Action<T> then)
        where T : AppServerTask => AppManager.Server.Ask(this, call, then);

    /// <summary>Extends the paper downwards, and keeps the window centred.</summary>
    protected void Grow(float height)
    {
        var frame = m_Window.Part("Frame");
        var back = frame.Part("Back");
        back.Size += new Vector2(0, height);
        back.LocalPosition -= new Vector3(0, height / 2, 0);
        frame.LocalPosition += new Vector3(0, height / 2, 0);
    }

    protected override void OnCreate()
    {
        if (Node.Find<Picture>() is { } back)
        {
            back.Tint = BackTint;
        }

        if (m_Window.IsAlive())
        {
            Animation.SetRoot(Node);
            Animation.SetOpenWait(OpenWait);
        }

        if (AppManager.IsInstance)
        {
            AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, () => IsOpenEnd() && AndroidBack()));
        }
    }
}
