using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>While its node is visible, the back key acts like a tap on it.</summary>
public sealed class BackKeyTap : Component
{
    protected override void OnEnable() => AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, Tap));

    protected override void OnDisable()
    {
        if (AppManager.IsInstance)
        {
            AppManager.Instance.PopAndroidBackFunc(Node);
        }
    }

    private bool Tap()
    {
        Node.Get<Taps>().Tell(PointerEventKind.Click, new PointerEvent());
        return true;
    }
}
