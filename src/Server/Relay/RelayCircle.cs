namespace Quillmoor.Server;

/// <summary>The players whom a player may meet and watch, because they know each other.</summary>
/// <param name="Challenges">The battles to which friends have challenged the player, each with the friend.</param>
public sealed record RelayCircle(IReadOnlyCollection<int> Friends, IReadOnlyDictionary<int, int> Challenges);
