using MessagePack;

namespace Quillmoor.Records;

/// <summary>The opponent of a tag match.</summary>
[MessagePackObject(true)]
public sealed class M_TAG_MATCH_DATA : ArrangedBattle;
