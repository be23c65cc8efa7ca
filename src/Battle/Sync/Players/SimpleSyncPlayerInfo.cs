namespace Quillmoor.Battle;

public sealed record SimpleSyncPlayerInfo(byte Id, string Name);
