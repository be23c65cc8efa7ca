using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Prevents the back key from closing anything while its node exists.</summary>
public sealed class BackKeyHold : Component
{
    protected override void OnCreate() => AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, null));
}
