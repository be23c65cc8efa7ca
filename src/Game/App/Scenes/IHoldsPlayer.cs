namespace Quillmoor.Game;

/// <summary>
/// A scene, or what stands in front of it until the player closes it. When it keeps failing, nobody could get past it: the player is told
/// and begins over.
/// </summary>
public interface IHoldsPlayer;
