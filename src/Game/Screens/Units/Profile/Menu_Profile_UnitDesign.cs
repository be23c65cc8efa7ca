using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A drawing of a unit that is unlocked at a level.</summary>
public sealed class Menu_Profile_UnitDesign : Component
{
    public Picture m_Picture;
    public Node m_Lock;
    public Label m_Level;

    /// <summary>Tells when a locked drawing is unlocked.</summary>
    public PresetHelpWindow m_Help;

    public bool IsOpen { get; private set; }

    /// <param name="opensAt">The level that unlocks it; below 0 it stays locked.</param>
    public void Setup(Sprite? drawing, int opensAt, int level)
    {
        IsOpen = opensAt >= 0 && level >= opensAt;
        m_Picture.Sprite = drawing;
        Util.SetGrey(m_Picture, !IsOpen);
        m_Lock.Active = !IsOpen;
        m_Help.Enabled = !IsOpen && opensAt >= 0;
        m_Help.SetDirectMessage("", M_MESSAGE_MULTI_DICT.GetText("mesCstatus_OpenPict", opensAt));
        m_Level.Text = opensAt < 0 ? "Lv --" : string.Create(CultureInfo.InvariantCulture, $"Lv {opensAt}");
    }
}
