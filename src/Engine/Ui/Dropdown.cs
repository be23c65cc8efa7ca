using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Shows the selected one of several options; a tap opens the list. Children: "Label" and, if options have pictures, "Image"; "Template",
/// an inactive <see cref="ScrollView"/> with its pivot at the top, whose "Viewport/Content/Item" can have a "Label", an "Image" and a
/// "Mark" for the selected one. The open list is a child named "Dropdown List", which may simply be destroyed.
/// </summary>
public sealed class Dropdown : Component
{
    private const string ListName = "Dropdown List";

    private readonly List<DropdownOption> _options = [];
    private int _value;

    /// <summary>Raised when another option was selected, by the player or by code.</summary>
    public event Action<int>? Changed;

    public IReadOnlyList<DropdownOption> Options => _options;

    /// <summary>Index of the selected option, limited to the existing ones.</summary>
    public int Value
    {
        get => _value;
        set
        {
            var before = _value;
            SetSilently(value);
            if (_value != before)
            {
                Changed?.Invoke(_value);
            }
        }
    }

    /// <summary>The node from which lists are created.</summary>
    public Node? Template => Node.Find("Template");

    public bool IsOpen => Node.Find(ListName) is not null;

    /// <summary>Selects an option without raising <see cref="Changed"/>.</summary>
    public void SetSilently(int value)
    {
        _value = Math.Clamp(value, 0, Math.Max(0, _options.Count - 1));
        ShowOption(Node, _value);
    }

    /// <summary>Replaces all options; the selected index is kept if it still exists.</summary>
    public void SetOptions(IEnumerable<DropdownOption> options)
    {
        _options.Clear();
        _options.AddRange(options);
        SetSilently(_value);
        if (_options.Count == 0)
        {
            Show(Node, new DropdownOption(""));
        }
    }

    public void SetOptions(IEnumerable<string> texts) => SetOptions(texts.Select(text => new DropdownOption(text)));

    public void Open()
    {
        if (IsOpen || _options.Count == 0 || !IsRunning || Template is not { } template)
        {
            return;
        }

        var list = template.Copy(Node);
        list.Name = ListName;
        list.GetOrAdd<Raised>();
        Fill(list);
        AddBackdrop(list);
        list.Active = true;
        if (_options.Count > 1)
        {
            list.Get<ScrollView>().VerticalPosition = 1 - (_value / (_options.Count - 1f));
        }
    }

    public void Close()
    {
        if (Node.Find(ListName) is { } list)
        {
            list.Destroy();
        }
    }

    protected internal override void OnCreate()
    {
        TapArea.Ensure(Node);
        Node.GetOrAdd<Taps>().On(PointerEventKind.Click, _ => Open());
        ShowOption(Node, _value);
    }

    /// <summary>What another camera shows in front of the backdrop takes its own taps, and these close the list, too.</summary>
    protected internal override void OnStep()
    {
        if (Devices.Pointer.WasPressed && Node.Find(ListName) is { } list
            && World.Taps.FindHits(Devices.Pointer.Position) is [var hit, ..] && !hit.IsWithin(list))
        {
            Close();
        }
    }

    protected internal override void OnDisable() => Close();

    private void Fill(Node list)
    {
        var content = list.Find("Viewport/Content") ?? throw new InvalidOperationException($"{Node}'s Template has no Viewport/Content.");
        var item = content.Find("Item") ?? throw new InvalidOperationException($"{Node}'s Template has no Item.");
        var height = item.Size.Y * item.LocalScale.Y;
        content.Size = content.Size with { Y = height * _options.Count };
        var top = content.RectMin.Y + content.Size.Y;
        for (var i = 0; i < _options.Count; i++)
        {
            var row = i == _options.Count - 1 ? item : item.Copy(content);
            row.LocalPosition = row.LocalPosition with { Y = top - (height * (i + 1 - item.Pivot.Y)) };
            ShowOption(row, i);
            if (row.Find("Mark") is { } mark)
            {
                mark.Active = i == _value;
            }

            TapArea.Ensure(row);
            var number = i;
            row.GetOrAdd<Taps>().On(PointerEventKind.Click, _ => Choose(number));
        }

        item.ChildIndex = _options.Count;

        // Shrinks the list if its content is shorter.
        var spare = (content.Parent!.Size.Y - (content.Size.Y * content.LocalScale.Y)) * content.Parent.LocalScale.Y;
        if (spare > 0)
        {
            list.Size -= new Vector2(0, spare);
            content.Parent.Size -= new Vector2(0, spare / content.Parent.LocalScale.Y);
        }
    }

    /// <summary>A tap outside the open list only closes it.</summary>
    private void AddBackdrop(Node list)
    {
        var scale = Math.Max(list.WorldScale.X, 1e-6f);
        var backdrop = new Node("Backdrop", list) { Size = new Vector2(100 / scale), ChildIndex = 0 };
        backdrop.Add<TapArea>();
        backdrop.Add<Taps>().On(PointerEventKind.Click, _ => Close());
    }

    private void Choose(int number)
    {
        Close();
        Value = number;
    }

    private void ShowOption(Node node, int number)
    {
        if (number < _options.Count)
        {
            Show(node, _options[number]);
        }
    }

    private static void Show(Node node, DropdownOption option)
    {
        if (node.Find("Label")?.Find<Label>() is { } label)
        {
            label.Text = option.Text;
        }

        if (node.Find("Image")?.Find<Picture>() is { } image)
        {
            image.Sprite = option.Sprite;
            image.Enabled = option.Sprite is not null;
        }
    }
}
