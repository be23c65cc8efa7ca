using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class StoryAdviceTests
{
    private const int Hare = 10;
    private const int Boar = 20;
    private const int Fox = 25;

    /// <summary>The hare (level 3) and the boar (level 6) have fought in an episode for level 5; the fox isn't in the deck.</summary>
    [Theory]
    [InlineData("Hare Squire is ready for a class up.", 99, 99, 1, 3)]
    [InlineData("Hare Squire is ready for a level up.", 99, 0, 1, 3)]
    [InlineData("Why not play Russet in place of Hare Squire?", 0, 0, 4, 3)]
    [InlineData("Hare Squire is at level 3. This episode is made for level 5.", 0, 0, 3, 3)]
    [InlineData("You can see the other deck before the battle.", 0, 0, 9, 5)]
    public void After_a_defeat_affordable_advice_comes_first(string advice, int materials, int quills, int fox, int hare)
    {
        RecordContext.Language = eLanguage.EN;
        var player = new T_USER_DATA { m_T_UNIT = [Unit(Fox, fox), Unit(Boar, 6), Unit(Hare, hare)] };
        var card = new UNIT_INFO();
        card.SetDataParam(player.m_T_UNIT[2]);
        player.m_T_ITEM =
        [
            new T_ITEM { m_ItemID = ITEM_ID.COIN, m_Num = 100_000 },
            .. Materials(card.GetStepPtnLevel(), materials),
            .. Materials(card.GetStepPtnClass(), quills),
        ];
        Assert.StartsWith(advice, StoryAdvice.Of(player, [Boar, 0, Hare], level: 5).Text.Replace('\n', ' '));
    }

    private static IEnumerable<T_ITEM> Materials(M_STEP_PTN step, int count) =>
        JsonHelper.ArryFromJson(step.m_Material_ItemIDJson).Select(item => new T_ITEM { m_ItemID = item, m_Num = count });

    private static T_UNIT_DATA Unit(int id, int level) => new() { m_UnitID = id, m_ClassID = 1, m_Level = level, m_Skill = 1 };
}
