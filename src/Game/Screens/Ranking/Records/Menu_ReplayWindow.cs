namespace Quillmoor.Game;

/// <summary>The list of the player's own battles in a separate window; the profile also contains it.</summary>
public sealed class Menu_ReplayWindow : Menu_PopupWindowBase;
