namespace Quillmoor.Engine.Tests;

/// <summary>Assets in memory: templates by name, a sprite for every name that begins with "spr_", texts in capitals.</summary>
public sealed class MemoryAssets : ITemplateAssets
{
    public Dictionary<string, string> Templates { get; } = [];

    public Dictionary<string, object> Others { get; } = [];

    public string? TemplateText(string name) => Templates.GetValueOrDefault(name);

    public object? Load(Type kind, string name)
    {
        if (kind == typeof(Sprite) && name.StartsWith("spr_", StringComparison.Ordinal))
        {
            return Sprite.Whole(new Texture(40, 20, []), name);
        }

        return Others.GetValueOrDefault(name);
    }

    public string? Message(string key) => key[..3] is "mes" or "btn" ? key.ToUpperInvariant() : null;
}

public enum Mood
{
    Calm,
    Angry,
}

[TemplateRecord]
public sealed class SeatInfo
{
    public string m_Title = "default";
    public int m_Kept = 7;
    public Node? m_Node;
    public List<Label>? m_Labels = [];
}

/// <summary>Has a field of every type that templates can fill, and records what it saw in its creation hook.</summary>
public sealed class TestWindow : Component
{
    public int m_Count = 3;
    public float m_Speed;
    public bool m_Flag;
    public string m_Text = "";
    public Mood m_Mood;
    public Rgba m_Colour;
    public System.Numerics.Vector3 m_Place;
    public Node? m_Node;
    public Label? m_Label;
    public Sprite? m_Sprite;
    public Node[]? m_Slots = [];
    public List<Sprite> m_Sprites = [];
    public SeatInfo m_Seat = new() { m_Kept = 9 };
    public SeatInfo[] m_Seats = [];

    public event Action<string>? Typed;

    public List<string> Heard { get; } = [];

    public string SeenWhenCreated { get; private set; } = "";

    public void ClickOk() => Heard.Add("ok");

    public void ClickNumber(int number) => Heard.Add($"number {number}");

    public void Press(PointerEvent what) => Heard.Add($"press {what.Pressed?.Name}");

    public void Write(string text) => Heard.Add($"text {text}");

    public void Type(string text) => Typed?.Invoke(text);

    protected internal override void OnCreate() => SeenWhenCreated = $"{m_Label?.Text} {m_Slots!.Length}";
}
