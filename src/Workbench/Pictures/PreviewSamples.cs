using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Fills templates that are empty without data, for their pictures.</summary>
internal static class PreviewSamples
{
    /// <summary>Fills the kinds of templates that need data; only the first match applies.</summary>
    private static readonly Sample[] Samples =
    [
        On<Menu_MessagePopup>(FillMessage),
        On<Menu_IconCommon>(FillIcon),
        On<AppManager>((manager, _) => FillCurtain(manager)),
        OnPart<Title_LoadBackGround>(FillGallery),
        OnPart<Scene_UnitSettingSub>(FillSandbox),
        On<GreatMoment>(FillMoment),
        On<Gacha_Shell>(FillShell),
        On<Menu_ItemSearchPopup>((search, option) =>
            search.SetupSearchItem(new T_ITEM { m_ItemID = Number(option("item", "100")), m_Num = 3 })),
        On<Menu_ShopPopup>(FillProduct),
        On<Menu_GachaUnit>((reveal, option) => reveal.Setup(Reward(option("thing", "UNIT:35:1")), rewardMode: false)),
        On<Menu_GachaStampResult>(FillStamps),
        On<Menu_Profile_UserWindow>((profile, option) => profile.RequestUser(Number(option("player", "2")))),
        On<Menu_RequestPop>((request, option) => request.Open(M_ITEM_DICT.Instance.Get(Number(option("item", "10010"))), () => { })),
        On<Menu_CapsuleOpenWindow>((capsule, _) => capsule.Setup(0)),
        On<Menu_RewardRestWindow>((limit, _) => limit.Setup(() => { })),
        On<Menu_AutoClassUpWindow>(FillClassUp),
        On<Menu_PromotionRewardWindow>((promotion, _) => promotion.Setup(rankID: 2)),
        On<Menu_RankingResultWindow>((season, option) =>
            season.Setup(Arena(option), [Reward("ITEM:30:3000"), Reward("ITEM:40:5")], Change(option), promotedValue: 900)),
        On<UI_ArenaRankPerformance>((rank, option) => rank.Setup(Arena(option), Change(option))),
        On<Battle_ResultFollowWindow>(FillPeople),
        On<Event_Chance_Wanted>(FillPoster),
        On<Event_Chance_Hunting>(FillHunt),
        On<Battle_ResultRewardWindow>((window, option) => window.SetupAll(
            [.. option("things", "UNIT:3:1,COPY:5:2,ITEM:30:500,ITEM:40:12,EMBLEM:1:1").Split(',').Select(Reward)],
            "mesBattle_Rewards_Title")),
    ];

    /// <returns>False when the template isn't of this kind.</returns>
    private delegate bool Sample(Node node, Func<string, string, string> option);

    /// <param name="option">
    /// Returns options, given a default. A message popup takes text=… and mode=YES_NO, an icon thing=UNIT:3:1 and tap, a reward list
    /// things=UNIT:3:1,ITEM:30:500, an entry "COPY:3:2" being two more copies of a unit. The end of a season takes place=37, rank=5 and
    /// change=Demoted. The sandbox takes units=10,41,25,49, half of them for either side.
    /// </param>
    public static void Fill(Node node, Func<string, string, string> option)
    {
        if (node.Name == PieceSamples.Template)
        {
            PieceSamples.Fill(node);
        }
        else
        {
            Array.Exists(Samples, sample => sample(node, option));
        }
    }

    private static Sample On<T>(Action<T, Func<string, string, string>> fill)
        where T : Component => (node, option) => Fill(node.Find<T>(), fill, option);

    /// <summary>The same for a component below the template's top.</summary>
    private static Sample OnPart<T>(Action<T, Func<string, string, string>> fill)
        where T : Component => (node, option) => Fill(node.FindBelow<T>(), fill, option);

    private static bool Fill<T>(T? found, Action<T, Func<string, string, string>> fill, Func<string, string, string> option)
        where T : Component
    {
        if (found is null)
        {
            return false;
        }

        fill(found, option);
        return true;
    }

    private static void FillPoster(Event_Chance_Wanted poster, Func<string, string, string> option)
    {
        poster.Setup(new CHANCE_DATA { m_DeveloperID = Number(option("developer", "1")) });
        poster.PlayStart();
        poster.PlayResult(Result(option));
    }

    private static void FillHunt(Event_Chance_Hunting hunt, Func<string, string, string> option)
    {
        AppManager.UserData.m_T_UNIT = [.. AppManager.UserData.m_T_UNIT.Where(unit => unit.m_UnitID is not (41 or 45 or 58))];
        hunt.Setup(new CHANCE_DATA
        {
            m_M_CHANCE_SYSTEM = new M_CHANCE_SYSTEM { m_ChanceData = option("hunted", "[10,41,45,58,30]") },
            m_T_CHANCE_SYSTEM = new T_CHANCE_SYSTEM { m_ChanceData = "[45]" },
            m_ChanceDataFrom = "[41]",
        });
        hunt.PlayStart();
        hunt.PlayResult(Result(option));
    }

    private static GameData.eBattleResult Result(Func<string, string, string> option) =>
        Enum.Parse<GameData.eBattleResult>(option("result", nameof(GameData.eBattleResult.DRAW)));

    private static void FillMessage(Menu_MessagePopup message, Func<string, string, string> option)
    {
        message.AddMessage(option("text", M_MESSAGE_MULTI_DICT.GetText("mesRetry_ConnectionFailed")));
        message.SetMode(Enum.Parse<Menu_MessagePopup.eMode>(option("mode", nameof(Menu_MessagePopup.eMode.OK_TAP))));
    }

    private static void FillIcon(Menu_IconCommon icon, Func<string, string, string> option)
    {
        icon.Node.LocalScale = new Vector3(3, 3, 1);
        icon.Setup_M_REWARD_APPLY(Reward(option("thing", "UNIT:3:1")), main_icon: true, param_icon: false);
        if (option("tap", "no") != "no")
        {
            icon.Click_Icon();
        }
    }

    private static void FillCurtain(AppManager manager)
    {
        manager.Load_Message("sys00000", waitFont: true);
        manager.SetLoadingMeter(0.6f);
        manager.Tips_PopMessage();
        manager.Tips_PushMessage();
    }

    private static void FillGallery(Title_LoadBackGround gallery, Func<string, string, string> option)
    {
        var unit = M_UNIT_PARAM_DICT.Instance.Get(Number(option("unit", "10")));
        gallery.m_UnitNameText.Text = unit.GetName();
        gallery.m_UnitInfoText.Text = M_MESSAGE_MULTI_DICT.GetText("mesRegist_Welcome");
        foreach (var picture in gallery.m_UnitSprite)
        {
            picture.Sprite = AppManager.Resource.LoadUnitPict(unit.m_UnitID, 0);
        }
    }

    private static void FillMoment(GreatMoment moment, Func<string, string, string> option)
    {
        var unit = Number(option("unit", "10"));
        ShowInPixels(moment.Node);
        moment.Wait(AppManager.Resource.LoadUnitPict(unit, 0));
        moment.Reveal(AppManager.Resource.LoadUnitPict(unit, 0), AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, 3));
    }

    private static void FillShell(Gacha_Shell shell, Func<string, string, string> option)
    {
        ShowInPixels(shell.Node);
        shell.Setup(Number(option("gacha", "100002")));
    }

    /// <summary>Taken from the tables, so that the product needn't be on sale.</summary>
    private static void FillProduct(Menu_ShopPopup product, Func<string, string, string> option) =>
        product.Setup(null, new SHOP_DATA { m_M_SHOP = OfflineServer.Product(Number(option("product", "103"))) });

    private static void FillStamps(Menu_GachaStampResult stamp, Func<string, string, string> option)
    {
        ShowInPixels(stamp.Node);
        var cards = Enumerable.Range(0, 2).Select(StampCard).ToList();
        var counter = new T_BLOCK { m_Reference = Number(option("stamps", "1")) };
        counter.m_Step = counter.m_Reference == 0 ? 1 : 0;
        stamp.Run(stamp.Play(new GACHA_DATA { m_T_BLOCK = counter }, cards, [Reward(option("thing", "ITEM:30:500"))]));
    }

    private static void FillClassUp(Menu_AutoClassUpWindow classUp, Func<string, string, string> option)
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = Number(option("unit", "20")), m_ClassID = 3, m_Level = 8 });
        classUp.Setup(unit);
    }

    private static void FillPeople(Battle_ResultFollowWindow people, Func<string, string, string> option)
    {
        string[] names = ["Clover", "Bramble", "Thistle"];
        people.Setup(
            Number(option("friends", "12")), 50, [.. names.Select((name, i) => new T_USER_PROFILE { m_DisplayName = name, m_Emblem = i + 1 })]);
    }

    private static eRankingRewardFlag Change(Func<string, string, string> option) =>
        Enum.Parse<eRankingRewardFlag>(option("change", nameof(eRankingRewardFlag.Promoted)));

    private static T_ARENA_RANK Arena(Func<string, string, string> option) => new()
    {
        m_RankID = Number(option("rank", "5")),
        m_LastSeasonRank = 4,
        m_LastSeasonRanking = Number(option("place", "37")),
        m_LastSeasonPoint = Number(option("place", "37")) == 0 ? 0 : 1412,
        m_TacNameID = 1,
    };

    private static M_GACHA_STAMP StampCard(int number) => new()
    {
        m_No = number,
        m_ApplyTypeArray = [eApplyType.ITEM, eApplyType.ITEM, eApplyType.ITEM, eApplyType.ITEM, eApplyType.UNIT],
        m_ApplyIDArray = [ITEM_ID.COIN, ITEM_ID.STAR, ITEM_ID.ENERGY_FREE, ITEM_ID.EXCHANGE_TICKET, 28],
        m_ApplyNumArray = [500, 3, 10, 1, 1],
    };

    private static void FillSandbox(Scene_UnitSettingSub sandbox, Func<string, string, string> option)
    {
        int[] units = [.. option("units", "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Number)];
        if (units.Length == 0)
        {
            return;
        }

        foreach (var (number, unit) in units.Index())
        {
            sandbox.Records.Add();
            var isFront = number < units.Length / 2;
            sandbox.Records.Unit!.m_ID = unit;
            sandbox.Records.Unit.m_Side = isFront ? eFieldSide.FRONT : eFieldSide.BACK;
            sandbox.Records.Unit.Start = new Vec2((number % 2 * 2) - 1, isFront ? -2 : 2);
        }

        sandbox.m_UnitInfoView = true;
        sandbox.m_Panel.Refresh();
        sandbox.m_AllAddFlag = true;
    }

    private static void ShowInPixels(Node node) => node.LocalScale = new Vector3(0.01f, 0.01f, 1);

    private static M_REWARD_APPLY Reward(string text)
    {
        var parts = text.Split(':');
        var (id, count) = (Number(parts[1]), Number(parts[2]));
        var unit = M_UNIT_PARAM_DICT.Instance.Find(id);
        var bound = new M_BIND_DATA
        {
            m_T_UNIT = new T_UNIT_DATA { m_UnitID = id, m_ClassID = unit?.m_ClassID ?? 1, m_Overlap = count },
            m_M_UNIT_PARAM = unit,
        };
        return parts[0] switch
        {
            "UNIT" => new M_REWARD_APPLY { m_ApplyType = eApplyType.UNIT, m_ApplyID = id, m_ApplyNum = count, m_BindData = bound },
            "COPY" => new M_REWARD_APPLY
            {
                m_ApplyType = eApplyType.ITEM,
                m_ApplyID = ITEM_ID.UNIT_DNA,
                m_ApplyNum = count,
                m_Clone = new M_REWARD_CLONE
                {
                    m_ApplyType = eApplyType.UNIT,
                    m_ApplyNum = count,
                    m_PlusOverlap = count,
                    m_BindData = bound,
                },
            },
            "EMBLEM" => new M_REWARD_APPLY { m_ApplyType = eApplyType.EMBLEM, m_ApplyID = id, m_ApplyNum = count },
            _ => new M_REWARD_APPLY { m_ApplyType = eApplyType.ITEM, m_ApplyID = id, m_ApplyNum = count },
        };
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
