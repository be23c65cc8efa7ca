using Xunit.Abstractions;

namespace Quillmoor.Play.Tests;

/// <summary>Runs the longest tests first, so that the others don't have to wait for them at the end.</summary>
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
