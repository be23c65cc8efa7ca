namespace Quillmoor.Game;

/// <summary>Units that walk side by side in a loop.</summary>
public sealed class Scene_UnitDebug : WalkerScene<Scene_UnitDebug>;
