namespace Quillmoor.Records;

/// <summary>The opponent of one story episode. Call <see cref="Setup"/> before showing or playing the episode.</summary>
public sealed class M_STORY_BATTLE_STAGE : OpponentLayout
{
    public string StageName = "";

    /// <summary>Reinforcements.</summary>
    public UnitInfo[] ADD_UNIT = [];

    public Serif[] SERIF = [];
    public GimmickInfo[] GIMMICK = [];

    public static string MakeStageName(int chapter, int episode) => $"{chapter:D3}_{episode:D3}";

    /// <summary>Resolves the names in the row and sorts the deck. Can be called repeatedly.</summary>
    public void Setup()
    {
        foreach (var line in SERIF)
        {
            line.Setup();
        }

        foreach (var gimmick in GIMMICK)
        {
            // An unknown kind does nothing.
            gimmick.GimmickType = MemberName<eGimmickType>.Find(gimmick.GimmickTypeName, eGimmickType.NUM);
        }

        SortUnit();
    }

    /// <summary>Sorts the deck by feature. Only id and level move: the other values belong to the position in the deck.</summary>
    public void SortUnit()
    {
        var sorted = UNIT.Select(unit => (unit.ID, unit.LV)).OrderBy(unit => FeatureOf(unit.ID)).ToList();
        for (var i = 0; i < UNIT.Length; i++)
        {
            (UNIT[i].ID, UNIT[i].LV) = sorted[i];
        }
    }

    /// <summary>The average level of bosses and deck, rounded up; the sum starts at 1.</summary>
    public int GetRecommendLv()
    {
        var sum = 1 + BOSS.Sum(boss => boss.LV) + UNIT.Sum(unit => unit.LV);
        var count = BOSS.Length + UNIT.Length;
        return count == 0 ? sum : (int)MathF.Ceiling((float)sum / count);
    }
}
