/*
 * Shows one row of a panel and passes the developer's input back to it. Setup can be called again
 * with another row, so it ends open edits before it replaces the row, then shows only the controls
 * that the row needs. Each step reads the row's values again. Presses go through Change, which
 * also notifies the panel, while typed text goes straight to the row's entry.
 */
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a <see cref="DevRow"/>.</summary>
public sealed class DevRowView : Component
{
    public Node m_Headline;
    public Label m_Name;
    public Label m_Value;
    public Node m_Arrows;
    public Simple_CheckBox m_Box;
    public TextField[] m_Entries;
    public Node[] m_Buttons;

    /// <summary>
    /// Set by Setup, which must run before the first step or press, as both use it unchecked.
    /// </summary>
    private DevRow _row;
    private Action _changed;

    /// <summary>Text fields left empty at the start, so that a single entry is on the right.</summary>
    private int _unused;

    /// <param name="changed">Called when the developer has changed something, which may require other lines.</param>
    public void Setup(DevRow row, Action changed)
    {
        foreach (var entry in m_Entries)
        {
            // The text in it belongs to the line that was shown here before.
            entry.End();
        }

        (_row, _changed) = (row, changed);
        m_Headline.Active = row.Unfold is not null;
        m_Name.Text = row.Name;
        m_Value.Node.Active = row.Value is not null;
        m_Arrows.Active = row.Step is not null;
        m_Box.Node.Active = row.Tick is not null;
        // With two fields and one entry this is 1: field 0 is hidden and field 1 shows entry 0. A
        // row must not have more entries than there are fields, or the index becomes negative.
        _unused = m_Entries.Length - row.Entries.Count;
        for (var i = 0; i < m_Entries.Length; i++)
        {
            m_Entries[i].Node.Active = i >= _unused;
        }

        for (var i = 0; i < m_Buttons.Length; i++)
        {
            m_Buttons[i].Active = i < row.Buttons.Count;
            m_Buttons[i].Part<Label>("Label").Text = i < row.Buttons.Count ? row.Buttons[i].Text : "";
        }

        ShowValues();
    }

    public void Unfold() => Change(_row.Unfold!);

    public void Step(int by) => Change(() => _row.Step(by));

    public void Press(int button) => Change(_row.Buttons[button].Press);

    public void Tick() => Change(() => _row.Tick.Set(!_row.Tick.Get()));

    protected override void OnCreate()
    {
        foreach (var (number, entry) in m_Entries.Index())
        {
            // Subscribed once, so it looks up the row and the offset at the time of the change,
            // not those of creation.
            entry.Changed += text =>
            {
                if (entry.IsEditing)
                {
                    _row.Entries[number - _unused].Write(text);
                }
            };
        }
    }

    protected override void OnStep() => ShowValues();

    private void ShowValues()
    {
        m_Value.Text = _row.Value?.Invoke() ?? "";
        if (_row.Tick is { } tick && m_Box.isOn != tick.Get())
        {
            m_Box.isOn = tick.Get();
        }

        for (var i = _unused; i < m_Entries.Length; i++)
        {
            // A field keeps its text during editing, or each step would overwrite what is being
            // typed.
            if (!m_Entries[i].IsEditing)
            {
                m_Entries[i].Text = _row.Entries[i - _unused].Read();
            }
        }
    }

    /// <summary>
    /// The callback comes last, because it may build the rows anew from the changed values and call
    /// Setup here.
    /// </summary>
    private void Change(Action change)
    {
        change();
        _changed();
    }
}
