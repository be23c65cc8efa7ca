using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Fills templates that show nothing without data, for their pictures.</summary>
internal static class PreviewSamples
{
    /// <param name="option">
    /// Gives options with a fallback. A message popup takes text=… and mode=YES_NO, an icon thing=UNIT:3:1 and tap, a reward list
    /// things=UNIT:3:1,ITEM:30:500, an entry "COPY:3:2" being two more copies of a unit. The end of a season takes place=37, rank=5 and
    /// change=Demoted. The sandbox takes units=10,41,25,49, half of them for either side.
    /// </param>
    public static void Fill(Node node, Func<string, string, string> option)
    {
        if (node.Get<Menu_MessagePopup>() is { } message)
        {
            message.AddMessage(option("text", M_MESSAGE_MULTI_DICT.GetText("mesRetry_ConnectionFailed")));
            message.SetMode(Enum.Parse<Menu_MessagePopup.eMode>(option("mode", nameof(Menu_MessagePopup.eMode.OK_TAP))));
        }
        else if (node.Get<Menu_IconCommon>() is { } icon)
        {
            icon.Node.LocalScale = new Vector3(3, 3, 1);
            icon.Setup_M_REWARD_APPLY(Reward(option("thing", "UNIT:3:1")), main_icon: true, param_icon: false);
            if (option("tap", "no") != "no")
            {
                icon.Click_Icon();
            }
        }
        else if (node.Get<AppManager>() is { } manager)
        {
            manager.Load_Message("sys00000", waitFont: true);
            manager.SetLoadingMeter(0.6f);
            manager.Tips_PopMessage();
            manager.Tips_PushMessage();
        }
        else if (node.GetBelow<Title_LoadBackGround>() is { } gallery)
        {
            var unit = M_UNIT_PARAM_DICT.Instance.Find(Number(option("unit", "10")));
            gallery.m_UnitNameText.Text = unit.GetName();
            gallery.m_UnitInfoText.Text = M_MESSAGE_MULTI_DICT.GetText("mesRegist_Welcome");
            foreach (var picture in gallery.m_UnitSprite)
            {
                picture.Sprite = AppManager.Resource.LoadUnitPict(unit.m_UnitID, 0);
            }
        }
        else if (node.GetBelow<Scene_UnitSettingSub>() is { } sandbox && option("units", "") is { Length: > 0 } units)
        {
            FillSandbox(sandbox, [.. units.Split(',').Select(Number)]);
        }
        else if (node.Name == PieceSamples.Template)
        {
            PieceSamples.Fill(node);
        }
        else if (node.Get<GreatMoment>() is { } moment)
        {
            var unit = Number(option("unit", "10"));
            ShowInPixels(node);
            moment.Wait(AppManager.Resource.LoadUnitPict(unit, 0));
            moment.Reveal(AppManager.Resource.LoadUnitPict(unit, 0), AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, 3));
        }
        else if (node.Get<Gacha_Shell>() is { } shell)
        {
            ShowInPixels(node);
            shell.Setup(Number(option("gacha", "100002")));
        }
        else if (node.Get<Menu_ItemSearchPopup>() is { } search)
        {
            search.SetupSearchItem(new T_ITEM { m_ItemID = Number(option("item", "100")), m_Num = 3 });
        }
        else if (node.Get<Menu_ShopPopup>() is { } product)
        {
            var id = Number(option("product", "103"));
            eShopType[] stalls = [eShopType.ENERGY, eShopType.COIN, eShopType.CHIP, eShopType.SPECIAL];
            product.Setup(null, stalls.SelectMany(Scene_MenuCube.Instance.GetMenuShop().GetShopList).Single(one => one.m_M_SHOP.m_ShopID == id));
        }
        else if (node.Get<Menu_GachaUnit>() is { } reveal)
        {
            reveal.Setup(Reward(option("thing", "UNIT:35:1")), rewardMode: false);
        }
        else if (node.Get<Menu_GachaStampResult>() is { } stamp)
        {
            ShowInPixels(node);
            var cards = Enumerable.Range(0, 2).Select(StampCard).ToList();
            var counter = new T_BLOCK { m_Reference = Number(option("stamps", "1")) };
            counter.m_Step = counter.m_Reference == 0 ? 1 : 0;
            stamp.Run(stamp.Play(new GACHA_DATA { m_T_BLOCK = counter }, cards, [Reward(option("thing", "ITEM:30:500"))]));
        }
        else if (node.Get<Menu_Profile_UserWindow>() is { } profile)
        {
            profile.RequestUser(Number(option("player", "2")));
        }
        else if (node.Get<Menu_RequestPop>() is { } request)
        {
            request.Open(M_ITEM_DICT.Instance.Find(Number(option("item", "10010"))), () => { });
        }
        else if (node.Get<Menu_CapsuleOpenWindow>() is { } capsule)
        {
            capsule.Setup(0);
        }
        else if (node.Get<Menu_RewardRestWindow>() is { } limit)
        {
            limit.Setup(() => { });
        }
        else if (node.Get<Menu_AutoClassUpWindow>() is { } classUp)
        {
            var unit = new UNIT_INFO();
            unit.SetDataParam(new T_UNIT_DATA { m_UnitID = Number(option("unit", "20")), m_ClassID = 3, m_Level = 8 });
            classUp.Setup(unit);
        }
        else if (node.Get<Menu_PromotionRewardWindow>() is { } promotion)
        {
            promotion.Setup(rankID: 2);
        }
        else if (node.Get<Menu_RankingResultWindow>() is { } season)
        {
            season.Setup(Arena(option), [Reward("ITEM:30:3000"), Reward("ITEM:40:5")], Change(option), promotedValue: 900);
        }
        else if (node.Get<UI_ArenaRankPerformance>() is { } rank)
        {
            rank.Setup(Arena(option), Change(option));
        }
        else if (node.Get<Battle_ResultFollowWindow>() is { } people)
        {
            T_USER_PROFILE[] met = [.. new[] { "Clover", "Bramble", "Thistle" }.Select((name, i) => new T_USER_PROFILE { m_DisplayName = name, m_Emblem = i + 1 })];
            people.Setup(Number(option("friends", "12")), 50, met);
        }
        else if (node.Get<Battle_ResultRewardWindow>() is { } window)
        {
            window.SetupAll([.. option("things", "UNIT:3:1,COPY:5:2,ITEM:30:500,ITEM:40:12,EMBLEM:1:1").Split(',').Select(Reward)],
                "mesBattle_Rewards_Title");
        }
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

    private static void FillSandbox(Scene_UnitSettingSub sandbox, int[] units)
    {
        foreach (var (number, unit) in units.Index())
        {
            sandbox.Records.Add();
            var isFront = number < units.Length / 2;
            sandbox.Records.Unit.m_ID = unit;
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
            "EMBLEM" => new M_REWARD_APPLY
            {
                m_ApplyType = eApplyType.EMBLEM,
                m_ApplyID = id,
                m_ApplyNum = count,
                m_BindData = new M_BIND_DATA { m_M_EMBLEM = M_EMBLEM_LIST.Instance.FindID(id) },
            },
            _ => new M_REWARD_APPLY
            {
                m_ApplyType = eApplyType.ITEM,
                m_ApplyID = id,
                m_ApplyNum = count,
                m_BindData = new M_BIND_DATA { m_M_ITEM = M_ITEM_DICT.Instance.Find(id) },
            },
        };
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
