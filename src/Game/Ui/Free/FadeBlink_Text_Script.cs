namespace Quillmoor.Game;

/// <summary>Lets a text come and go for ever.</summary>
public sealed class FadeBlink_Text_Script : FadeBlink_Script;
