using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Runs routines for code that is no component, across scene changes.</summary>
public sealed class CoroutineHandler : Component
{
    private static CoroutineHandler s_instance;

    private static CoroutineHandler Instance
    {
        get
        {
            if (!s_instance.IsAlive())
            {
                var node = new Node(nameof(CoroutineHandler));
                node.KeepAcrossScenes();
                s_instance = node.Add<CoroutineHandler>();
            }

            return s_instance;
        }
    }

    public static Routine StartStaticCoroutine(IEnumerator routine) => Instance.Run(routine);

    protected override void OnDisable() => Node.Destroy();
}
