using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Stands only where the game has the window that it opens.</summary>
public sealed class Menu_WindowButton : Component
{
    public string m_Window = "";

    protected override void OnCreate() => Node.Active = Scene_MenuCube.IsWindow(m_Window);
}
