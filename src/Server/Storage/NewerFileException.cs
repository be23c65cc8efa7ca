namespace Quillmoor.Server;

/// <summary>A newer version of the game has written the file; this one would spoil it.</summary>
public sealed class NewerFileException(string path)
    : IOException($"A newer version of the game has saved the players in {path}. Update this copy with \"git pull\".");
