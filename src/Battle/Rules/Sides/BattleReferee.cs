using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Checks that other players don't cheat. All clients know each player's cards, action power and units, so all of them ignore an impossible
/// order. All clients also compute the same hits and heals, so they know what a player's client has to report. A player whose client omits,
/// invents or increases something loses.
/// </summary>
public sealed class BattleReferee(BattleContext context)
{
    /// <summary>
    /// Ticks after which a report counts as missing. It usually takes about ten, and a few more when many units die at once.
    /// </summary>
    private const int LatestReport = 30;

    /// <summary>The king may have moved or fallen for this many ticks since a card was played near it.</summary>
    private const int LatestOrder = 20;

    /// <summary>Tolerances for the time an order takes: action power that recovers meanwhile, and seconds.</summary>
    private const float SparePower = 0.5f;
    private const float SpareTime = 0.7f;

    private const float Nearly = 0.05f;
    private const float BesideStage = 1;

    private readonly Dictionary<Battle_Player, Sheet> _sheets = [];

    /// <summary>The player who has cheated.</summary>
    public Battle_Player? Cheat { get; private set; }

    /// <summary>Whether the clients' battles have diverged without a known culprit.</summary>
    public bool HasGivenUp { get; private set; }

    /// <summary>Number of the player's orders that were ignored.</summary>
    public int CountRefused(Battle_Player player) => SheetOf(player).Refused;

    /// <summary>
    /// Called when another client's battle differs from this one. A player with refused orders may have caused that by executing them.
    /// </summary>
    /// <param name="difference">Written to the log.</param>
    internal void EndAfterDivergence(Battle_Player player, string difference)
    {
        if (CountRefused(player) > 0)
        {
            EndForCheating(player, difference);
        }
        else if (!context.EndOfTheMatch)
        {
            HasGivenUp = true;
            RecordContext.Log(difference);
            context.SetResultWinner(eFieldSide.NUM);
        }
    }

    /// <summary>Expects the player's client to report this.</summary>
    internal void Expect(Battle_Player player, eSyncCommand code, bool flg, ReadOnlySpan<SyncValue> values)
    {
        if (player.IsHuman && !SyncCommandLayout.IsOrder(code, values))
        {
            SheetOf(player).Due.Enqueue((context.Ticks, Digest(code, flg, values)));
        }
    }

    /// <summary>Called before each tick. Stores where cards can be played now, and checks for missing reports.</summary>
    internal void BeginTick()
    {
        foreach (var player in context.Players)
        {
            // Decisions of this client aren't checked, and players who have left no longer send reports.
            var sheet = SheetOf(player);
            sheet.IsWatched = player.IsHuman && !context.EndOfTheMatch && !context.DecidesFor(player);
            if (!sheet.IsWatched)
            {
                continue;
            }

            RememberKings(player, sheet.Kings);
            if (!player.m_SyncPlayer.HasLeft && sheet.Due.TryPeek(out var next) && next.Tick + LatestReport < context.Ticks)
            {
                EndForCheating(player, $"Tick {context.Ticks}: player {player.m_PlayerNo} doesn't report what has happened.");
            }
        }
    }

    /// <summary>
    /// Checks a report against the expected one, and an order against the player's cards and action power. Call it immediately before the
    /// command runs, as earlier commands of the tick change the hand and the action power.
    /// </summary>
    /// <returns>False for an order that the player can't have given.</returns>
    internal bool Allows(Battle_Player player, SyncCommand command)
    {
        var sheet = SheetOf(player);
        if (!sheet.IsWatched)
        {
            return true;
        }

        if (!SyncCommandLayout.IsWellFormed(command) || !SyncCommandLayout.IsOrder(command))
        {
            var report = command is null ? 0 : Digest(command.m_Command, command.m_Flg, command.m_Data);
            if (!player.m_SyncPlayer.HasLeft && (!sheet.Due.TryDequeue(out var due) || due.Report != report))
            {
                EndForCheating(player, $"Tick {context.Ticks}: player {player.m_PlayerNo} reports what didn't happen.");
            }

            return true;
        }

        if (command.m_Flg || IsPossible(player, command, sheet.Kings))
        {
            return true;
        }

        sheet.Refused++;
        return false;
    }

    private static int Digest(eSyncCommand code, bool flg, ReadOnlySpan<SyncValue> values)
    {
        var digest = new HashCode();
        digest.Add(code);
        digest.Add(flg);
        foreach (var value in values)
        {
            digest.Add(value.m_Kind);
            digest.Add(value.m_Text);
            digest.Add(value.m_Int);
            digest.Add(value.m_X);
            digest.Add(value.m_Y);
        }

        return digest.ToHashCode();
    }

    private bool IsPossible(Battle_Player player, SyncCommand order, List<(int Tick, Vec2 Pos)> kings)
    {
        if (order.m_Command == eSyncCommand.DEBUG)
        {
            return context.Settings.IsAmongDevelopers;
        }

        if (order.m_Command == eSyncCommand.UNIT_ADD_I)
        {
            return player.m_BattleDeck.ElementAtOrDefault(order.Int(SyncCommandLayout.Slot)) is { } card && order.Int(SyncCommandLayout.Slot) < Battle_Player.c_SelectDeckSlot
                && card.ID == order.Int(0) && IsPlainCard(order) && IsInReach(player, card, order.Pos(1), kings)
                && player.CanHavePaid(card.ParamCalc.m_Cost, SparePower);
        }

        if (player.GetBattleUnitFromUniqNo(order.Int(0)) is not { } unit)
        {
            return true;
        }

        return order.m_Command == eSyncCommand.UNIT_TAP
            ? unit.CanHaveBeenTapped((TapType)order.Int(1), SpareTime)
            : unit.IsKing && Vec2.Distance(order.Pos(1), player.GetKingGoal(unit, order.Pos(1))) < Nearly;
    }

    /// <summary>Units with less than full hit points or an initial operation don't come from cards.</summary>
    private static bool IsPlainCard(SyncCommand order) => order.Float(4) == 1 && order.Int(5) == 0 && order.Text(7) is null;

    private bool IsInReach(Battle_Player player, UNIT_INFO card, Vec2 pos, List<(int Tick, Vec2 Pos)> kings)
    {
        if (Vec2.Distance(pos, context.OnStageLocalPosCalc(pos, 0)) > BesideStage)
        {
            return false;
        }

        return card.IsSkillUnit || !Battle_Player.IsPlayedNearKing(card)
            || kings.Exists(king => Vec2.Distance(pos, player.GetKingPutLimitPos(pos, king.Pos)) < Nearly);
    }

    /// <summary>Stores where cards could be played recently.</summary>
    private void RememberKings(Battle_Player player, List<(int Tick, Vec2 Pos)> kings)
    {
        while (kings.Count > 0 && kings[0].Tick + LatestOrder < context.Ticks)
        {
            kings.RemoveAt(0);
        }

        kings.Add((context.Ticks, player.GetKingOrPost()));
        foreach (var unit in player.GetMyTeam().GetBattleUnitList())
        {
            if (unit.IsKing)
            {
                kings.Add((context.Ticks, unit.m_Pos));
            }
        }
    }

    private void EndForCheating(Battle_Player player, string reason)
    {
        if (!context.EndOfTheMatch)
        {
            Cheat = player;
            RecordContext.Log(reason);
            context.SetResultWinner(player.GetOpponentTeam().m_FieldSide);
        }
    }

    private Sheet SheetOf(Battle_Player player) => _sheets.TryGetValue(player, out var sheet) ? sheet : _sheets[player] = new Sheet();

    private sealed class Sheet
    {
        public bool IsWatched { get; set; }

        /// <summary>Expected reports.</summary>
        public Queue<(int Tick, int Report)> Due { get; } = [];

        public List<(int Tick, Vec2 Pos)> Kings { get; } = [];

        public int Refused { get; set; }
    }
}
