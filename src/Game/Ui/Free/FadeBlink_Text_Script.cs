namespace Quillmoor.Game;

/// <summary>Fades a text in and out in a loop.</summary>
public sealed class FadeBlink_Text_Script : FadeBlink_Script;
