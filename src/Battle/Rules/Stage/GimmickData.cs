using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A running trap or power of nature.</summary>
public sealed class GimmickData(BattleContext context, GimmickInfo info)
{
    /// <summary>One tick.</summary>
    public void exec() => throw new NotImplementedException($"{info.GimmickType} in {context.BattleType}");
}
