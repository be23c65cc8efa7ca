using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Hands a drag that begins on this button to the list behind it; a tap stays with the button.</summary>
public sealed class PresetScrollViewButton : Component
{
    public void DragBegine(PointerEvent what)
    {
        var behind = what.Hits.FirstOrDefault(n => n != Node && n.Get<Taps>()?.Hears(PointerEventKind.BeginDrag) == true);
        if (behind is not null)
        {
            what.Dragged = behind;
        }
    }

    protected override void OnStart() => Node.GetOrAdd<Taps>().On(PointerEventKind.BeginDrag, DragBegine);
}
