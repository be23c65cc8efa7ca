using Quillmoor.ContentBuilder;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class ReplayVersionTests
{
    private const int Battles = 9;
    private const int BattleTicks = 3000;
    private const int DeckSize = 8;

    /// <summary>Who dives resurfaces as a card of the game.</summary>
    private static readonly TapSkillType[] Taps = [.. Enum.GetValues<TapSkillType>().Where(type => type != TapSkillType.TAP_SKILL_DIVE)];

    /// <summary>
    /// Players whose games compute different battles must not meet, and replays would show battles that never took place. The cards are made
    /// here, so that this test depends on the rules but not on the balance of the game's own cards.
    /// </summary>
    [Fact]
    public void Battles_that_are_computed_differently_need_a_new_replay_version()
    {
        const string expected = "version 19, battles 951585B4";
        var sums = Enumerable.Range(0, Battles).AsParallel().AsOrdered().Select(Play);
        var actual = $"version {ReplayVersion.m_ReplayVersion}, battles {AppCrypt.GetMd5Hash(string.Join('\n', sums))[..8]}";
        Assert.True(
            expected == actual,
            $"""
            Battles no longer take the course that they took in "{expected}".
            Raise ReplayVersion.m_ReplayVersion, unless it was already raised since the last release. Then expect "{actual}" here.
            """);
    }

    private static BattleCheckSum Play(int number)
    {
        var battle = new BattleContext(new BattleSettings
        {
            Seed = (uint)number + 1,
            Obstacles = [new FieldBox(-2, -0.4f, -0.3f, 0.4f), new FieldBox(0.3f, -0.4f, 2, 0.4f)],
            RoutePoints = [new Vec2(0, 0.6f), new Vec2(0, -0.6f), new Vec2(-2.5f, 0), new Vec2(2.5f, 0)]
        });
        for (var side = 0; side < 2; side++)
        {
            var player = battle.AddPlayer(eGameMode.CPU);
            var first = (2 * number + side) * DeckSize;
            player.AddEntryUnits([Leader(1), Leader(3), Leader(5), .. Enumerable.Range(first, DeckSize).Select(MakeCard)]);
            player.PutMainUnits();
        }

        battle.FrontTeam.PlayerBattleInit(new(1));
        battle.BackTeam.PlayerBattleInit(new(1));
        battle.BattleStart();
        var delay = new InputDelay(players: 2);
        while (battle.Ticks < BattleTicks && !battle.EndOfTheMatch)
        {
            battle.Players.ForEach(delay.Send);
            battle.Tick(delay.Receive());
        }

        return BattleCheckSum.Of(battle);
    }

    private static UNIT_INFO Leader(int unitID) => TestBattle.Card(row =>
        (row.m_UnitID, row.m_KingUnit, row.m_TowerUnit, row.m_HPMaster, row.m_MoveSpeed) = (unitID, unitID == 1 ? 1 : 0, 1, 20000, 1));

    /// <summary>Cards with consecutive numbers have all tap skills, statuses and last acts.</summary>
    private static UNIT_INFO MakeCard(int number) => TestBattle.Card(row =>
    {
        row.m_UnitID += number;
        row.m_Cost = 2 + number % 4;
        row.m_PutCount = 1 + number % 3;
        row.m_HPMaster = 400 * (1 + number % 4);
        row.m_MoveType = number % 5 == 0 ? MoveType.SKY : MoveType.GROUND;
        row.m_AttackType = Pick(number, AttackType.ALL, AttackType.GROUND, AttackType.KING);
        row.m_SkillType = Pick(number, SkillType.ATTACK_SWORD, SkillType.ATTACK_BOW, SkillType.ATTACK_SWORD_RANGE, SkillType.ATTACK_DARK_RANGE);
        row.m_AttackRange = 1 + number % 4;
        row.m_TapSkillType = Pick(number, Taps);
        row.m_SecondAttackType = Pick(number, Enum.GetValues<SecondAttackType>());
        row.m_SubSkillType = Pick(number, Enum.GetValues<SubSkillType>());
        row.m_DeadSkillType = Pick(number, Enum.GetValues<DeadSkillType>());
        row.m_AttackNockBackPower = row.m_TapSkillAttackNockBackPower = number % 4;
        row.m_CollisionSize = 0.16f + 0.04f * (number % 6);
        row.m_TapSkillSubUnitID = row.m_SecondAttackSubUnitID = row.m_DeadSkillSubUnitID = GameTables.CalledUnit;
        row.m_TapSkillSubUnitCount = row.m_SecondAttackSubUnitCount = row.m_DeadSkillSubUnitCount = 2;
        MixedCards.GiveStrength(row);
    });

    private static T Pick<T>(int number, params T[] all) => all[number % all.Length];
}
