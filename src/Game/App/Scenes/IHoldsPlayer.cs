namespace Quillmoor.Game;

/// <summary>
/// Marks a scene, or an element in front of it that the player has to close. If it keeps failing, the player would be stuck, so they are
/// told and the game restarts.
/// </summary>
public interface IHoldsPlayer;
