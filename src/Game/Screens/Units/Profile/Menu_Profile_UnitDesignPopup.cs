using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a picture of a unit in full size.</summary>
public sealed class Menu_Profile_UnitDesignPopup : Menu_PopupWindowBase
{
    public Picture m_Design;

    public void Setup(Sprite? picture) => m_Design.Sprite = picture;
}
