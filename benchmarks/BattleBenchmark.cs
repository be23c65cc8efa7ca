using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Benchmarks;

/// <summary>
/// Measures a tick with few and many fighting units, and whole battles between computer players, in CPU time, which other programs hardly
/// affect.
/// </summary>
internal static class BattleBenchmark
{
    private const int WarmUpTicks = 300;
    private const int Ticks = 2000;
    private const int KingID = 1;
    private const int Battles = 40;

    public static void Run()
    {
        MasterTables.Load(TableFiles.Read(ServerBenchmark.ContentFolder()).Tables);
        MeasureTicks(200);
        foreach (var units in (ReadOnlySpan<int>)[60, 100, 200])
        {
            Console.WriteLine(MeasureTicks(units));
        }

        MeasureWholeBattles();
        CollisionBenchmark.Run(60);
        CollisionBenchmark.Run(200);
    }

    /// <summary>Uses units that can't die, in lockstep, so that their number stays the same.</summary>
    private static string MeasureTicks(int units)
    {
        AppGlobalParam.m_AIExec = false;
        var context = new BattleContext(new BattleSettings());
        var players = new[] { context.AddPlayer(eGameMode.CPU), context.AddPlayer(eGameMode.CPU) };
        var cards = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .Where(row => row is { m_DisposeType: DisposeType.DECK, IsSkillUnit: false, m_LifeSub: 0, m_SecondAttackSubUnitID: 0 })
            .Select(row => row.m_UnitID)
            .ToArray();
        for (var i = 0; i < units; i++)
        {
            var side = i % 2 == 0 ? -1 : 1;
            var card = new UNIT_INFO();
            card.SetDataParam(new T_UNIT_DATA { m_UnitID = i < players.Length ? KingID : cards[i / 2 % cards.Length] });
            card.ParamCalc.m_HPMaster = 1000000000;
            var pos = new Vec2((i / 2 % 10 * 0.5f) - 2.3f, side * (1 + (i / 20 * 0.4f)));
            players[i % 2].CmdAddStageUnit(card, pos);
        }

        context.BattleStart();
        var manager = new SimpleSyncManager(context);
        manager.SyncStart();
        Step(manager, WarmUpTicks);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var work = Environment.CpuUsage.TotalTime;
        Step(manager, Ticks);
        var time = (Environment.CpuUsage.TotalTime - work).TotalMicroseconds / Ticks;
        bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / Ticks;
        var left = players.Sum(player => player.m_BattleUnitList.Count);
        return $"{left} units that fight: {1e6 / time:0} ticks a second, {Measure.FixedDeltaTime * 1e6 / time:0} times as fast as played, "
            + $"{time / left:0.00} us a unit, {bytes} bytes a tick";
    }

    private static void MeasureWholeBattles()
    {
        AppGlobalParam.m_AIExec = true;
        var cards = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(row => row.m_DisposeType == DisposeType.DECK).ToArray();
        var random = new Random(1);
        var ticks = 0;
        var work = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Battles; i++)
        {
            var battle = new ComputerBattle(new BattleSettings { Seed = (uint)i + 1 }, 1, [Deck(), Deck()]);
            battle.PlayToEnd();
            ticks += battle.Context.Ticks;
        }

        work = Environment.CpuUsage.TotalTime - work;
        Console.WriteLine($"{Battles} whole battles: {work.TotalMilliseconds / Battles:0.0} ms each, "
            + $"{ticks * Measure.FixedDeltaTime / work.TotalSeconds:0} times as fast as played");

        T_UNIT_DATA[] Deck()
        {
            random.Shuffle(cards);
            return [.. new[] { 1, 3, 5 }.Concat(cards.Take(8).Select(row => row.m_UnitID)).Select(id => new T_UNIT_DATA { m_UnitID = id })];
        }
    }

    private static void Step(SimpleSyncManager manager, int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            manager.FixedUpdate();
        }
    }
}
