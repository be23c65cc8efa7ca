using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

/// <summary>Everything that players earn, draw and buy, over a connection that loses one answer each time.</summary>
public sealed class TreasureTests : IDisposable
{
    private const int StampMachine = 3;
    private const int WeekSheet = 1;
    private const int StampsOnCard = 5;
    private const int Captain = 28;
    private const int Gift = 777;

    /// <summary>Marks all hints as seen.</summary>
    private const int EveryHint = int.MaxValue;

    /// <summary>From the present that every new player receives.</summary>
    private const int Welcome = 300;

    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void Rewards_draws_and_purchases_arrive_once_despite_lost_answers()
    {
        _machine.Play(game => game.GoHome("Rita"));
        GivePurse();
        var line = _machine.UseLossyLine();
        var (coins, energy) = (0, 0);
        _machine.Play(game =>
        {
            game.ComeHome();
            (coins, energy) = Purse(game);

            game.Tap("Tab_3");
            game.Tap("Booth_800001");
            Draw(game, "Turn_0");
            Expect(game, coins, energy -= 60);
            Draw(game, "Turn_1");
            Expect(game, coins, energy -= 540);
            game.Tap("Btn_Return");

            // The last stamp of the first card brings a unit.
            game.Tap("Booth_3");
            Draw(game, "Turn_0");
            game.Tap("Btn_Return");
            Expect(game, coins, energy -= 80);

            game.Tap("Tab_4");
            game.Tap("Stall_Energy");
            game.Tap("Product_1/Price");
            Lose(game, "Btn_OK");
            CloseRewards(game, "Product_1/Price");
            Expect(game, coins -= 5000, energy += 60);
            game.Tap("Product_1/Price");
            game.Tap("Btn_OK");
            Lose(game, "Menu_ShopLimitReleseWindow/Window/Frame/Body/Btn_OK");
            Expect(game, coins, energy -= 5);
            game.Tap("Close");
            game.Tap("Btn_Close");

            game.Tap("Tab_1");
            game.Tap("Btn_Present");
            Lose(game, "Btn_All");
            CloseRewards(game, "Btn_Close");
            Expect(game, coins += Gift + Welcome, energy);
            game.Tap("Btn_Close");

            game.Tap("Btn_Mission");
            game.Tap("Tabs/Tab_1");
            game.Tap("Btn_All");
            Lose(game, "Btn_OK");
            CloseRewards(game, "Btn_Close");
            game.Tap("Btn_Close");

            Lose(game, "Balloon");
            CloseRewards(game, "Btn_Arena");
            (coins, energy) = Purse(game);
        });
        Assert.Equal(8, line.Lost);

        using var database = _machine.StopAndRead();
        var player = new PlayerStore(database).Find(PlayerStore.FirstID)!;
        Assert.Equal((coins, energy), (player.Data.GetCoin(), player.Data.GetEnergy()));
        Assert.Equal(1, player.FindCounter(eCounter.GIFT, WeekSheet)!.m_Value);
        var stamps = player.FindCounter(eCounter.LOTTERY, StampMachine)!;
        Assert.Equal((0, 1), (stamps.m_Reference, stamps.m_Step));
        Assert.Single(player.Data.m_T_UNIT, unit => unit.m_UnitID == Captain);
        Assert.Equal(1, player.FindCounter(eCounter.SHOP, 102)!.m_Step);
        Assert.False(new PresentBox(database, null!).HasAny(player.ID));
    }

    private static (int Coins, int Energy) Purse(RunningGame game) =>
        (int.Parse(game.TextOf("Coin/Number")), int.Parse(game.TextOf("Header/Content/Energy/Number")));

    private static void Expect(RunningGame game, int coins, int energy) =>
        game.WaitUntil(() => Purse(game) == (coins, energy), $"{coins} coins and {energy} energy instead of {Purse(game)}");

    /// <summary>Taps a button that calls the server, and loses the answer.</summary>
    private void Lose(RunningGame game, string button)
    {
        game.See(button);
        _machine.Line!.LoseNextAnswer();
        game.Tap(button);
    }

    private void Draw(RunningGame game, string button)
    {
        game.Tap(button);
        Lose(game, "Btn_Yes");
        var isOver = false;
        game.WaitUntil(
            () =>
            {
                Hurry(game);
                isOver |= game.TapIfThere("Btn_Ok_Single") || game.TapIfThere("Btn_Ok");
                return isOver && game.Sees("Btn_Return");
            },
            "the end of the ceremony");
    }

    /// <summary>Taps whatever part of the ceremony is visible. Occasionally this hits a unit, whose window is then closed.</summary>
    private static void Hurry(RunningGame game)
    {
        string[] parts =
            ["Machine", "Btn_Skip", "Reveals", "Menu_AutoClassUpWindow", "StampResult", "Menu_Profile_UnitWindow/Window/Frame/Close"];
        foreach (var part in parts)
        {
            game.TapIfThere(part);
        }
    }

    /// <summary>Taps through the rewards until the player is back.</summary>
    private static void CloseRewards(RunningGame game, string back)
    {
        const string mark = "Back/Ok";
        var isShown = false;
        game.WaitUntil(
            () =>
            {
                game.TapIfThere("event_treasure_chest");
                isShown |= game.TapIfThere(mark);
                return isShown && game.Sees(back);
            },
            $"{back} after the rewards");
    }

    /// <summary>Plenty to spend, a stamp card with one free place, and a present.</summary>
    private void GivePurse() => _machine.ChangeData(database =>
    {
        var players = new PlayerStore(database);
        var player = players.Find(PlayerStore.FirstID)!;
        player.Profile.m_TutorialFlag = (int)eTutorial.END;
        player.Profile.m_OneshotTutorialFlag = EveryHint;
        player.Data.m_T_ITEM.Single(item => item.m_ItemID == ITEM_ID.COIN).m_Num = 20000;
        player.Data.m_T_ITEM.Single(item => item.m_ItemID == ITEM_ID.ENERGY_FREE).m_Num = 2000;
        player.Counter(eCounter.LOTTERY, StampMachine).m_Reference = StampsOnCard - 1;
        players.Save(player);
        var present = new M_ITEM_REWARD
        {
            m_ApplyTypeJson = $"[{(int)eApplyType.ITEM}]", m_ApplyIDJson = $"[{ITEM_ID.COIN}]", m_ApplyNumJson = $"[{Gift}]",
        };
        new PresentBox(database, null!).Add(player.ID, "mesPresent_Letter_401", present);
    });
}
