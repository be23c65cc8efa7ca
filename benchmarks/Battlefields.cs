using System.Xml.Linq;
using Quillmoor.Battle;
using Quillmoor.ContentBuilder;
using Quillmoor.Records;

namespace Quillmoor.Benchmarks;

/// <summary>The grounds on which computed battles are fought.</summary>
internal sealed class Battlefields(string content)
{
    private readonly StageLayout[] _stages =
    [
        .. XElement.Parse(StageDocument.Write(Directory.GetFiles(Path.Combine(content, "stages"), "*.txt").Order()
            .Select(file => new StageRecipe(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)))))
            .Elements("BgData").Select(StageLayout.Read)
    ];

    public int Count => _stages.Length;

    /// <param name="stageID">From 1 on.</param>
    /// <param name="episode">Null for battles against players' decks.</param>
    public BattleSettings Settings(int stageID, int seed, M_STORY_BATTLE_STAGE? episode = null) => new()
    {
        BattleType = episode is null ? eBattleType.PRACTICE : eBattleType.STORY,
        Seed = (uint)seed,
        Obstacles = _stages[stageID - 1].Obstacles,
        RoutePoints = _stages[stageID - 1].RoutePoints,
        Gimmicks = episode?.GIMMICK ?? [],
        DoubleTimeEvent = M_SYSTEM.Setting.m_DoubleTimeEvent
    };
}
