namespace Quillmoor.Engine;

/// <summary>A switch that a tap turns on or off; its child "Mark" is shown while it is on.</summary>
public sealed class Toggle : Component
{
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                if (IsCreated)
                {
                    ShowMark();
                    Changed?.Invoke(value);
                }
            }
        }
    }

    protected internal override void OnCreate()
    {
        TapArea.Ensure(Node);
        Node.GetOrAdd<Taps>().On(PointerEventKind.Click, _ => IsOn = !IsOn);
        ShowMark();
    }

    private void ShowMark()
    {
        if (Node.Find("Mark") is { } mark)
        {
            mark.Active = IsOn;
        }
    }
}
