namespace Quillmoor.Engine;

/// <summary>Catches taps on its node's rectangle and draws nothing.</summary>
public sealed class TapArea : Visual
{
    public TapArea() => TakesTaps = true;

    /// <summary>Sees to it that a control's whole rectangle can be touched, whatever its template draws there.</summary>
    internal static void Ensure(Node node)
    {
        foreach (var component in node.Components)
        {
            if (component is Visual { TakesTaps: true })
            {
                return;
            }
        }

        node.Add<TapArea>();
    }
}
