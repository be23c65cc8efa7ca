using Xunit.Abstractions;

namespace Quillmoor.Play.Tests;

/// <summary>Whoever begins with the battles of several players doesn't wait for them at the end, when all others are done.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    private static readonly string[] Long =
    [
        nameof(TogetherTests), nameof(LessonTests), nameof(BattleTests), nameof(TreasureTests), nameof(FriendsTests), nameof(GrowthTests),
        nameof(CompetitionTests)
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(tests => Array.Exists(Long, name => tests.DisplayName.EndsWith(name, StringComparison.Ordinal)));
}
