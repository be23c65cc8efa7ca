namespace Quillmoor.Game;

/// <summary>The same for texts.</summary>
public sealed class FadeBlink_Text_Script : FadeBlink_Script;
