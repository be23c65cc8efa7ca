/*
 * Runs a series of computer battles and reports on them. The constructor loads the tables, reads
 * the options and gathers cards, stages, traps and bosses; Play then computes the battles in
 * parallel, and PlayOne derives everything random in a battle from its own seed. That makes a
 * battle repeatable by its seed and the same options, whatever thread it ran on. On three clients
 * the outcome is the comparison and the coverage, otherwise the unit statistics.
 */
using System.Diagnostics;
using System.Globalization;
using System.Xml.Linq;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Lets the computer play battles against itself, and prints the winners, the durations and statistics of the units. Options besides the
/// number of battles: seed=…, rank=1 to 5, level=0 to 1 (the computer's skill; by default that of the rank), decks=random or npc, and
/// "same": every battle runs on three clients, which are compared after each tick, with traps, bosses and cards that cover all the rules.
/// </summary>
public sealed class BattleSeries
{
    private const int DeckSize = 8;
    private const int LevelsPerRank = 4;

    /// <summary>The computer's skill in each rank of the arena.</summary>
    private static readonly float[] ComputerLevels = [0.1f, 0.1f, 0.2f, 0.3f, 0.7f];

    /// <summary>
    /// They go in front of the deck, since ComputerBattle expects king, healer and guard first.
    /// </summary>
    private static readonly int[] MainUnits = [1, 3, 5];

    private readonly TextWriter _output;
    private readonly int _count = 1;
    private readonly int _seed = 1;
    private readonly int _rank = 5;
    private readonly bool _atThreeClients;
    /// <summary>
    /// A negative level means that none was given, and PlayOne takes the one of the rank.
    /// </summary>
    private readonly float _level = -1;
    private readonly int[] _cards;
    private readonly T_NPC_DATA[] _computers;
    private readonly StageLayout[] _stages;
    private readonly GimmickInfo[] _gimmicks;
    private readonly BossInfo[] _bosses;
    private readonly BattleCoverage _coverage = new();

    public BattleSeries(ContentFolder content, string[] arguments, TextWriter output)
    {
        _output = output;
        var tables = TableFiles.Read(content.Root);
        MasterTables.Load(tables.Tables);
        var rows = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values;
        _cards = [.. rows.Where(row => row.m_DisposeType == DisposeType.DECK).Select(row => row.m_UnitID)];
        _computers = [];
        foreach (var argument in arguments)
        {
            switch (argument.Split('='))
            {
                // Must stay ahead of the number: a failed TryParse still writes 0 to its field, so
                // "same" would otherwise wipe out the count. For other arguments that doesn't
                // matter, as they end in the exception.
                case ["same"]:
                    _atThreeClients = true;
                    break;
                case [var count] when int.TryParse(count, CultureInfo.InvariantCulture, out _count) && _count > 0:
                case ["seed", var seed] when int.TryParse(seed, CultureInfo.InvariantCulture, out _seed):
                case ["rank", var rank] when int.TryParse(rank, CultureInfo.InvariantCulture, out _rank) && _rank is >= 1 and <= 5:
                case ["level", var level] when float.TryParse(level, CultureInfo.InvariantCulture, out _level) && _level is >= 0 and <= 1:
                case ["decks", "random"]:
                    break;
                case ["decks", "npc"]:
                    // A list that isn't empty makes Units pick whole decks from it instead of
                    // random cards.
                    _computers = [.. tables.Rows<T_NPC_DATA>(nameof(T_NPC_DATA))];
                    break;
                default:
                    throw new ArgumentException($"Battles have no option {argument}.");
            }
        }

        var stages = content.Files("stages", "*.txt")
            .Select(file => new StageRecipe(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)));
        _stages = [.. XElement.Parse(StageDocument.Write(stages)).Elements("BgData").Select(StageLayout.Read)];
        var story = tables.Rows<M_STORY_BATTLE_STAGE>(nameof(M_STORY_BATTLE_STAGE));
        story.ForEach(episode => episode.Setup());
        _gimmicks = [];
        _bosses = [.. story.SelectMany(episode => episode.BOSS)];
        if (_atThreeClients)
        {
            _gimmicks = [.. story.SelectMany(episode => episode.GIMMICK), .. TrapsOfNoStory];
            var mixed = MixedCards.Make();
            // Units finds each card's row by its id in this shared dictionary, so the mixed cards
            // have to be in it before the first battle.
            Array.ForEach(mixed, row => M_UNIT_PARAM_DICT.Instance.GetDictionary().Add(row.m_UnitID, row));
            _cards = [.. _cards, .. mixed.Select(row => row.m_UnitID)];
        }
    }

    private static IEnumerable<GimmickInfo> TrapsOfNoStory =>
    [
        Trap(eGimmickType.FLOOR_DAMAGE, subNo: 2, ball: 0),
        Trap(eGimmickType.IRON_BALL, subNo: 0, ball: 1),
        Trap(eGimmickType.IRON_BALL, subNo: 2, ball: 4)
    ];

    /// <summary>Returns false when the clients of a battle diverged.</summary>
    public bool Play()
    {
        var clock = Stopwatch.StartNew();
        var battles = new BattleContext[_count];
        var differences = new string?[_count];
        // Each battle writes to its own slot only, so the order in which threads finish doesn't
        // matter. With seed=10 and three battles the seeds are 10, 11 and 12.
        Parallel.For(0, _count, i => (battles[i], differences[i]) = PlayOne(_seed + i));

        PrintBattles(battles, clock.Elapsed);
        if (_atThreeClients)
        {
            _coverage.Print(_output);
        }
        else
        {
            new UnitReport(battles).Print(_output);
        }

        // Reports the first diverging battle only. Its seed, with the same other options and a
        // count of 1, plays just that battle again. With a single client there is nothing to
        // compare, so this finds none.
        var different = Array.FindIndex(differences, difference => difference != null);
        if (different >= 0)
        {
            _output.WriteLine($"With seed={_seed + different} the clients diverge: {differences[different]}");
        }
        else if (_atThreeClients)
        {
            _output.WriteLine("Both players and a watcher saw the same battles, bit for bit.");
        }

        return different < 0;
    }

    private (BattleContext Battle, string? Difference) PlayOne(int seed)
    {
        // Stage, bosses, traps and both decks draw from this generator in a fixed order. An added
        // or moved draw changes what the later ones yield for the same seed.
        var random = new Random(seed);
        var stage = _stages[random.Next(_stages.Length)];
        // On three clients, seed 4 brings bosses and taps on everybody, seed 2 only the taps, and
        // seed 1 neither.
        var bosses = _atThreeClients && seed % 4 == 0 ? Bosses(random) : [];
        var settings = new BattleSettings
        {
            BattleType = bosses.Length > 0 ? eBattleType.STORY : eBattleType.PRACTICE,
            Seed = (uint)seed,
            Obstacles = stage.Obstacles,
            RoutePoints = stage.RoutePoints,
            Gimmicks = _gimmicks.Length > 0 ? random.GetItems(_gimmicks, 2) : [],
            DoubleTimeEvent = M_SYSTEM.Setting.m_DoubleTimeEvent
        };
        var level = _level >= 0 ? _level : ComputerLevels[_rank - 1];
        var battle = new ComputerBattle(settings, level, [Units(random), Units(random)], _atThreeClients, _coverage, bosses)
        {
            TapsEverybody = _atThreeClients && seed % 2 == 0
        };
        // Plays to the end unless the clients differ. After a difference the battle stops early,
        // and its context enters the statistics undecided.
        var difference = battle.FindDifference();
        return (battle.Context, difference);
    }

    private static GimmickInfo Trap(eGimmickType type, int subNo, int ball) => new()
    {
        GimmickType = type, GimmickSubNo = subNo, BallTypeNo = ball, POS = [new GimmickPos { X = 1.5f, Y = 1.6f }],
        Range = 2.5f, Notice = 2, Damage = 100, NockBack = 1, ReactionTime = 3, ReactionValue = 0.5f, DamageTiming = 1, DamageValue = 20,
        StartTimming = 5, StandByTimming = 10, StandByTimmingRand = 5, ExecTimming = 5
    };

    /// <summary>Two bosses of the story, with random boss behaviours.</summary>
    private BossInfo[] Bosses(Random random)
    {
        // The second boss is the next in the list, wrapping around: of 5 bosses, number 4 is
        // joined by number 0. Each is a new object, so the shared list stays as it is while other
        // battles read it.
        var first = random.Next(_bosses.Length);
        return [Boss(first, -1.5f), Boss((first + 1) % _bosses.Length, 1.5f)];

        BossInfo Boss(int number, float x) => new()
        {
            ID = _bosses[number].ID, LV = _bosses[number].LV, CLASS_LV = _bosses[number].CLASS_LV, X = x, Y = _bosses[number].Y,
            BossAI = random.Next(5), BossTapAI = random.Next(5)
        };
    }

    private T_UNIT_DATA[] Units(Random random)
    {
        // GetItems may draw a card repeatedly, hence Distinct. Drawing as many as there are cards
        // leaves plenty: of 60, about 38 different ones on average, of which the first 8 are
        // taken.
        var deck = _computers.Length > 0
            ? _computers[random.Next(_computers.Length)].m_Deck.Select(unit => unit.m_UnitID)
            : random.GetItems(_cards, _cards.Length).Distinct().Take(DeckSize);
        // The level follows from the rank: 1 for rank 1, 9 for rank 3, 17 for rank 5. Every id
        // needs a row in the table, which supplies the class.
        return [.. MainUnits.Concat(deck).Select(id => new T_UNIT_DATA
        {
            m_UnitID = id, m_ClassID = M_UNIT_PARAM_DICT.Instance.Find(id)!.m_ClassID, m_Level = 1 + (_rank - 1) * LevelsPerRank
        })];
    }

    private void PrintBattles(BattleContext[] battles, TimeSpan time)
    {
        // Sorted, so the first is the shortest, the last the longest and the middle one the
        // median. The constructor accepts only counts above 0, so there is at least one.
        var lengths = battles.Select(battle => battle.SyncGetTimer()).Order().ToArray();
        // Total battle time in seconds: 1800 s computed in 4 s prints as 450 times as fast.
        var played = lengths.Sum();
        _output.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{battles.Length} battles: front won {Won(eFieldSide.FRONT)}, back won {Won(eFieldSide.BACK)}, {Won(eFieldSide.NUM)} draws "
            + $"({Share(Won(eFieldSide.NUM)):0%})"));
        var timeUps = battles.Count(battle => battle.IsTimeUp);
        _output.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"They took {lengths[0]:0} to {lengths[^1]:0} s, half of them up to {lengths[lengths.Length / 2]:0} s; time ran out in "
            + $"{timeUps} ({Share(timeUps):0%})"));
        _output.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"Computed in {time.TotalSeconds:0.0} s, {played / time.TotalSeconds:0} times as fast as played"));

        // The cast prevents an integer division, which would turn 3 of 10 into 0.
        float Share(int count) => (float)count / battles.Length;

        // NUM as the winning side is what counts as a draw above.
        int Won(eFieldSide side) => battles.Count(battle => battle.m_WinnerPlayerSide == side);
    }
}
