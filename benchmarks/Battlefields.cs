using System.Xml.Linq;
using Quillmoor.Battle;
using Quillmoor.ContentBuilder;
using Quillmoor.Records;

namespace Quillmoor.Benchmarks;

/// <summary>The grounds on which computed battles are fought.</summary>
internal sealed class Battlefields(string content)
{
    private readonly Dictionary<string, StageLayout> _layouts =
        XElement.Parse(StageDocument.Write(Directory.GetFiles(Path.Combine(content, "stages"), "*.txt")
            .Select(file => new StageRecipe(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)))))
            .Elements("BgData").ToDictionary(stage => stage.Attribute("id")!.Value, StageLayout.Read);

    public int Count => _layouts.Count;

    /// <param name="stageID">From 1 on.</param>
    /// <param name="episode">Null for battles against players' decks.</param>
    public BattleSettings Settings(int stageID, int seed, M_STORY_BATTLE_STAGE? episode = null)
    {
        var layout = _layouts[M_STAGE_LIST.Instance.FindID(stageID)!.GetLayoutID()];
        return new BattleSettings
        {
            BattleType = episode is null ? eBattleType.PRACTICE : eBattleType.STORY,
            Seed = (uint)seed,
            Obstacles = layout.Obstacles,
            RoutePoints = layout.RoutePoints,
            Gimmicks = episode?.GIMMICK ?? [],
            DoubleTimeEvent = M_SYSTEM.Setting.m_DoubleTimeEvent
        };
    }
}
