/*
 * Opens a unit's window, looks through its pages, and raises its level, class and skill by one
 * step each. The first run only creates the player, whose record GiveMaterials then fills, and the
 * second run does the growing. Grow compares the announced values with those shown afterwards, and
 * the database is read at the end to confirm that the steps were stored.
 */
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

/// <summary>The window of a unit: all its information, and every way to raise the unit.</summary>
public sealed class GrowthTests : IDisposable
{
    /// <summary>
    /// The ID under which the database check finds the unit; the game itself is steered by the
    /// unit's displayed name.
    /// </summary>
    private const int Fern = 17;
    /// <summary>
    /// This and the next name a row in the window, whose current value, increase and result are
    /// read by adding "/Value", "/Plus" or "/Value_new".
    /// </summary>
    private const string Health = "m_HPMaster";
    private const string SkillDamage = "m_TapSkillDamageValue";

    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void A_unit_shows_all_its_pages_and_grows_in_every_way()
    {
        _machine.Play(game => game.GoHome("Rita"));
        // Done between the runs, because the player must already exist and the next run should
        // start with the materials.
        GiveMaterials();
        _machine.Play(game =>
        {
            game.ComeHome();
            game.Tap("Tab_0");
            game.Tap("DeckCards/ファーン");
            game.Tap("Btn_Info");
            LookAtPages(game);

            game.Tap("Tabs/Tab_1");
            Grow(game, "Btn_LEVEL_UP", Health);
            // Grow ends on the result, so the window has to be left before the next way can be
            // chosen.
            game.Tap("Btn_Back");
            Grow(game, "Btn_LIMIT_UP", Health);
            game.Tap("Btn_Back");
            Grow(game, "Btn_SKILL_UP", SkillDamage);

            // The coins don't suffice for the next step; their box shows where to get some.
            game.Tap("Btn_Ok");
            // The skill has just reached 2, so the next step on offer leads to 3.
            game.WaitUntil(() => game.TextOf("Levels/After") == "SLV 3", "the next step");
            game.Tap("Costs/");
            game.See("Menu_ItemSearchPopup/Window/Frame/Close");
        });

        _machine.ChangeData(database =>
        {
            var unit = new PlayerStore(database).Find(PlayerStore.FirstID)!.Data.FindHaveUnitID(Fern)!;
            // One step of each kind has brought level, class and skill to 2.
            Assert.Equal((2, 2, 2), (unit.m_Level, unit.m_ClassID, unit.m_Skill));
        });
    }

    private static void LookAtPages(RunningGame game)
    {
        game.Tap("Tabs/Tab_0");
        game.See(SkillDamage);
        LookAtFilm(game);
        game.Tap("Tabs/Tab_2");
        game.See(Health);
        game.Tap("Tabs/Tab_3");
        game.Tap("Design_0");
        game.Tap("Menu_Profile_UnitDesignPopup/Window/Frame/Close");
        game.Tap("Figure");
        game.Tap("Menu_Profile_UnitPhotoPopup/Window/Frame/Close");
    }

    /// <summary>
    /// It may still be in preparation, which the window says. A short film that ended too early to be noticed is played again.
    /// </summary>
    private static void LookAtFilm(RunningGame game)
    {
        const int enoughLooks = 60;
        var (isAnswered, looks) = (false, 0);
        game.WaitUntil(
            () =>
            {
                // Taps on looks 0, 60, 120 and so on, giving the film time to appear in between.
                // Once there was an answer, counting and tapping stop.
                if (!isAnswered && looks++ % enoughLooks == 0)
                {
                    game.TapIfThere("Btn_Film");
                }

                // Closing the film or dismissing the message both count as an answer, which is
                // kept for later polls. The wait ends only when the film's button is back, so the
                // window is usable again.
                isAnswered |= game.TapIfThere("Btn_FilmClose") || game.TapIfThere("Btn_OK_Page");
                return isAnswered && game.Sees("Btn_Film");
            },
            "the film, or word of it");
    }

    /// <summary>Checks that the announced value is reached.</summary>
    private static void Grow(RunningGame game, string way, string value)
    {
        game.Tap(way);
        game.See("Btn_Ok");
        // Read before confirming: a value of 120 with an increase of 8 must end at 128.
        var promised = int.Parse(game.TextOf(value + "/Value")) + int.Parse(game.TextOf(value + "/Plus"));
        game.Tap("Btn_Ok");
        // The label turns to "next" when the growth is over, and only then is the new value read.
        game.WaitUntil(() => game.TextOf("Btn_Ok/Label") == "次へ", "the end of the growth");
        Assert.Equal($"{promised}", game.TextOf(value + "/Value_new"));
    }

    /// <summary>Enough for one step of each kind.</summary>
    private void GiveMaterials() => _machine.ChangeData(database =>
    {
        var players = new PlayerStore(database);
        var player = players.Find(PlayerStore.FirstID)!;
        foreach (var (item, count) in new[] { (ITEM_ID.COIN, 1500), (10020, 10), (10021, 10), (10022, 4), (30001, 5) })
        {
            // Sets the count instead of adding to it, so earlier holdings don't matter.
            Holdings.Record(player, item).m_Num = count;
        }

        players.Save(player);
    });
}
