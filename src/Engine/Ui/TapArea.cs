namespace Quillmoor.Engine;

/// <summary>Receives taps on its node's rectangle without drawing anything.</summary>
public sealed class TapArea : Visual
{
    public TapArea() => TakesTaps = true;

    /// <summary>Makes sure that a control's whole rectangle receives taps, whatever its template draws.</summary>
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
