using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>A battle for trying things out, with varied decks.</summary>
public static class PracticeBattle
{
    private const int CardsInRow = 8;
    private const int LastingHitPoints = 100000;

    private const string OwnUnits = "1,3,5,10,17,37,30,23,20,49,71";
    private const string OpposingUnits = "1,3,5,25,18,21,45,19,24,27,70";

    /// <param name="options">Each is name=value; the other overload lists them.</param>
    public static BattlePlan Make(params string[] options) => Make(new DevOptions(options).Get);

    /// <param name="option">
    /// Returns options, given a default: seed=7, stage=2, level=0.8 (the computer's skill), play=auto (it plays both sides), side=back,
    /// type=ARENA (as if it were another kind of battle; in FREE_MULTI two play on each side), story=1-5 (the opponents of an episode),
    /// lesson=1 (the first practice battle with its teacher), chance=1 (the surprise of that number; a team one brings its bosses),
    /// own=1,3,5,10,… and other=… (king, healer, guard, then the deck), damage (each hit shows its number), replay=20 (a replay of 20
    /// seconds; needs play=auto and type=ARENA), sandbox (developers put units on the field), watch=20 (watches another player's battle
    /// after 20 seconds; needs type=ARENA).
    /// </param>
    public static BattlePlan Make(Func<string, string, string> option)
    {
        if (option("sandbox", "no") != "no")
        {
            return SandboxPlan.Make(int.Parse(option("stage", "1"), CultureInfo.InvariantCulture));
        }

        var isBack = option("side", "front") == "back";
        var story = option("story", "0-0").Split('-').Select(number => int.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        var episode = story[0] == 0 ? null : M_STORY_BATTLE_STAGE_DICT.Instance.Find(story[0], story[1]);
        var lesson = int.Parse(option("lesson", "0"), CultureInfo.InvariantCulture);
        var usual = lesson > 0 ? eBattleType.TUTORIAL : episode is null ? eBattleType.PRACTICE : eBattleType.STORY;
        var type = Enum.Parse<eBattleType>(option("type", usual.ToString()));
        var terms = new BattleTerms(new ChosenBattle(type)
        {
            s_StoryChapter = story[0],
            s_StoryEpisode = story[1],
            m_TutorialDebugNo = lesson - 1,
        });
        var (posts, otherPosts) = (terms.PostsOf(isComputer: false), terms.PostsOf(isComputer: true));
        var ownUnits = option("own", terms.Tutorial is { } taught ? UnitsOf(taught, taught.MY_DECK) : OwnUnits);
        var otherUnits = option(
            "other", terms.Tutorial is { } stage ? UnitsOf(stage, stage.OPP_DECK) : episode is null ? OpposingUnits : UnitsOf(episode));
        List<BattleSeat> own = [Seat("Marigold", 1, option("play", "hand") == "auto" ? eGameMode.CPU : eGameMode.HUMAN, ownUnits, posts)];
        own[0].Units.InsertRange(Battle_Player.MainUnits, terms.AddedCards.Select(helper => BattleDeck.Unit(helper.ID, helper)));
        List<BattleSeat> others = [Seat(terms.OpponentName ?? "Bramble", 2, eGameMode.CPU, otherUnits, otherPosts)];
        var chance = FindChance(int.Parse(option("chance", "0"), CultureInfo.InvariantCulture));
        if (type.IsMulti() || chance.IsTeam)
        {
            own.Add(Seat("Clover", 3, eGameMode.CPU, otherUnits, posts));
            others.Add(Seat("Thistle", 4, eGameMode.CPU, ownUnits, posts));
        }

        if (chance.IsTeam)
        {
            return MakeTagMatch(chance, [.. own, .. others]);
        }

        return new BattlePlan
        {
            Settings = new BattleSettings
            {
                BattleType = type,
                Seed = uint.Parse(option("seed", "1"), CultureInfo.InvariantCulture),
                PlayersPerTeam = own.Count,
                Computer = new ComputerTraits(float.Parse(option("level", "0.7"), CultureInfo.InvariantCulture)),
                ReplayMode = option("replay", "") == "" ? ReplayMode.NO_REPLAY : ReplayMode.RECORD_REPLAY,
            },
            Chance = chance,
            ShowsDamage = option("damage", "no") != "no",
            StageID = episode?.StageID ?? int.Parse(option("stage", "1"), CultureInfo.InvariantCulture),
            Story = episode,
            Tutorial = terms.Tutorial,
            StoryChapter = story[0],
            StoryEpisode = story[1],
            Bosses = episode?.BOSS ?? [],
            Helpers = terms.AddedCards.Length,
            LocalPlayerNo = isBack ? others.Count : 0,
            WayBack = AppManager.eScene.Battle,
            Seats = isBack ? [.. others, .. own] : [.. own, .. others],
        };
    }

    private static BattlePlan MakeTagMatch(M_CHANCE_SYSTEM chance, List<BattleSeat> seats)
    {
        var match = new TagMatch(
            M_TAG_MATCH_DATA_DICT.Instance.Get(chance.m_ChanceValue), seats.Take(TagMatch.PlayersPerTeam).SelectMany(seat => seat.Units));
        return new BattlePlan
        {
            Settings = new BattleSettings
            {
                BattleType = eBattleType.ARENA,
                PlayersPerTeam = TagMatch.PlayersPerTeam,
                Computer = match.Row.GetTraits(),
                ReplayMode = ReplayMode.RECORD_REPLAY,
            },
            Chance = chance,
            TagMatch = match,
            Bosses = match.Bosses,
            StageID = match.Row.StageID,
            WayBack = AppManager.eScene.Battle,
            Seats = [.. seats.Select((seat, no) => seat with { Posts = match.PostsOf(no) })],
        };
    }

    private static M_CHANCE_SYSTEM FindChance(int id)
    {
        var chances = TableFiles.Read(Folders.Content).Rows<M_CHANCE_SYSTEM>(nameof(M_CHANCE_SYSTEM));
        var chance = chances.Find(row => row.m_ChanceID == id) ?? new M_CHANCE_SYSTEM();
        chance.JsonToArray();
        return chance;
    }

    /// <summary>Plays some seconds of the battle, and then leaves the scene to replay them.</summary>
    public static void Record(OfflineGame game, double seconds)
    {
        var scene = Scene_Battle.Instance;
        game.Until(() => scene.m_State >= Scene_Battle.eState.MAIN && scene.Context.SyncGetTimer() >= seconds, "something to record");
        var text = ReplayUtils.SaveRecordString(scene.Plan, scene.m_SimpleSyncManager.GetSaveRecord()!);
        AppManager.GameData.Battle = new ChosenBattle(ReplayUtils.LoadData(text)!);
        game.Open(nameof(AppManager.eScene.Battle));
    }

    /// <param name="slot">Position in the hand, from 1.</param>
    public static void ChooseCard(int slot)
    {
        var deck = Scene_Battle.Instance.m_PlayerDeck;
        var hand = deck.Node.AllBelow<Battle_DeckUnit>().Where(card => card.IsInHand).OrderBy(card => card.Node.Position.X);
        deck.SetSelected(hand.ElementAt(slot - 1));
    }

    /// <summary>Advances to the moment of interest.</summary>
    /// <param name="option">
    /// Returns options, given a default: crowd=40 (number of units on the field, with leaders that can't die), left=28 (seconds on the
    /// clock), kings=0.2,1 (remaining hit points of both kings, 0 being their fall), until=RESULT_WAIT (the scene's state, an
    /// <see cref="Scene_Battle.eState"/>).
    /// </param>
    public static void Advance(OfflineGame game, Func<string, string, string> option)
    {
        var scene = Scene_Battle.Instance;
        if (option("crowd", "") is { Length: > 0 } crowd)
        {
            AddCrowd(int.Parse(crowd, CultureInfo.InvariantCulture));
        }

        if (option("left", "") is { Length: > 0 } left)
        {
            var seconds = float.Parse(left, CultureInfo.InvariantCulture);
            game.Until(() => scene.m_State > Scene_Battle.eState.MAIN
                || (scene.m_State == Scene_Battle.eState.MAIN && scene.Context.GetDispTime() <= seconds), $"the battle's last {left} seconds");
        }

        if (option("kings", "") is { Length: > 0 } kings)
        {
            game.Until(() => scene.m_State >= Scene_Battle.eState.MAIN, "the battle to begin");
            foreach (var (player, share) in scene.Context.Players.Zip(kings.Split(',')))
            {
                var king = player.m_BattleUnitList.First(unit => unit.IsKing);
                var lost = king.m_HpNow - (king.m_HpMax * float.Parse(share, CultureInfo.InvariantCulture));
                king.SetForceDamage((int)lost, HitFlags.Ordinary, force: true);
            }
        }

        if (option("until", "") is { Length: > 0 } state)
        {
            game.Until(() => scene.m_State >= Enum.Parse<Scene_Battle.eState>(state), $"the battle to reach {state}");
        }
    }

    /// <summary>Puts units of both decks onto the field, which fight each other without end.</summary>
    public static void AddCrowd(int count)
    {
        var scene = Scene_Battle.Instance;
        foreach (var leader in scene.Context.Players.SelectMany(player => player.m_BattleUnitList))
        {
            leader.m_HpNow = leader.m_HpMax = LastingHitPoints;
        }

        for (var i = 0; i < count; i++)
        {
            var player = scene.Context.Players[i % 2];
            var cards = scene.Plan.Seats[i % 2].Units.Skip(Battle_Player.MainUnits).Where(card => !card.IsSkillUnit).ToList();
            var card = Unit(cards[i / 2 % cards.Count].ID);
            card.ParamCalc.m_HPMaster = LastingHitPoints;
            var (column, row) = (i / 2 % CardsInRow, i / 2 / CardsInRow);
            var pos = new Vec2((column * 0.7f) - 2.4f, (i % 2 == 0 ? -1 : 1) * (0.6f + (row * 0.6f)));
            player.CmdAddStageUnit(card, pos);
        }
    }

    private static string UnitsOf(M_STORY_BATTLE_STAGE episode)
    {
        episode.Setup();
        return string.Join(',', episode.UNIT.Select(unit => unit.ID).Prepend(episode.GUARD.ID).Prepend(episode.HEALER.ID)
            .Prepend(episode.KING.ID));
    }

    private static string UnitsOf(M_TUTORIAL_BATTLE_STAGE lesson, UnitInfo[] deck) =>
        string.Join(',', deck.Prepend(lesson.GUARD).Prepend(lesson.HEALER).Prepend(lesson.KING).Select(unit => unit.ID));

    private static BattleSeat Seat(string name, int emblem, eGameMode type, string units, eJobTitle[] posts)
    {
        var seat = new BattleSeat
        {
            Name = name,
            EmblemID = emblem,
            Type = type,
            IsDeveloper = true,
            Posts = posts,
            Units = [.. units.Split(',').Select(id => Unit(int.Parse(id, CultureInfo.InvariantCulture)))],
        };
        if (type == eGameMode.CPU)
        {
            seat.Units[Battle_Player.MainUnits..].ForEach(card => card.UnitAIParamCalc());
        }

        return seat;
    }

    private static UNIT_INFO Unit(int id)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = id, m_ClassID = M_UNIT_PARAM_DICT.Instance.Get(id).m_ClassID });
        info.BattleCalcSetup(0);
        return info;
    }
}
