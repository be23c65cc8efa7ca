namespace Quillmoor.Engine;

public sealed record DropdownOption(string Text, Sprite? Sprite = null);
