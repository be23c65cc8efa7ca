using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Passes drags that begin on this button to the list behind it; taps stay with the button.</summary>
public sealed class PresetScrollViewButton : Component
{
    public void DragBegine(PointerEvent what)
    {
        var behind = what.Hits.FirstOrDefault(n => n != Node && n.Find<Taps>()?.Hears(PointerEventKind.BeginDrag) == true);
        if (behind is not null)
        {
            what.Dragged = behind;
        }
    }

    protected override void OnStart() => Node.GetOrAdd<Taps>().On(PointerEventKind.BeginDrag, DragBegine);
}
