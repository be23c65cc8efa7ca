namespace Quillmoor.Game;

/// <summary>The same for figures and props.</summary>
public sealed class Sprite_Change : Image_Change;
