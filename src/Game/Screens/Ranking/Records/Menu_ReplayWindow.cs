namespace Quillmoor.Game;

/// <summary>The player's own battles, in a window of their own; the profile shows the same list.</summary>
public sealed class Menu_ReplayWindow : Menu_PopupWindowBase;
