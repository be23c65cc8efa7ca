namespace Quillmoor.Game;

/// <summary>Units that walk side by side without end.</summary>
public sealed class Scene_UnitDebug : WalkerScene<Scene_UnitDebug>;
