using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Turns decisions into commands, which all clients execute in the same tick.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Adds a unit that all clients know by its id, as the player has a card of it or of a unit that summons it.</summary>
    /// <param name="slot">The card's index in the hand; <see cref="NotFromHand"/> if the unit doesn't come from a card.</param>
    public void SyncAddStageUnit(AddUnitData unit, int slot)
    {
        if (FindKnownUnit(unit._unitInfo.ID) is null)
        {
            // It is summoned by a unit that was itself summoned.
            SyncAddStageUnit(unit);
            return;
        }

        AddCommand(eSyncCommand.UNIT_ADD_I, [unit._unitInfo.ID, .. ValuesOf(unit), slot]);
    }

    public void SyncAddStageUnit(AddUnitData unit) => AddCommand(eSyncCommand.UNIT_ADD, [TextOf(unit._unitInfo), .. ValuesOf(unit)]);

    public void SyncDelStageUnit(int uniqNo, bool suicide) => AddCommand(eSyncCommand.UNIT_DEL, uniqNo, suicide);

    public void SyncSetTargetPos(Battle_StageUnit unit, Vec2 pos) => AddCommand(eSyncCommand.UNIT_SET_TARGET_POS, unit.m_UniqNo, pos);

    public void SyncUnitClick(TapType type, int uniqNo) =>
        AddCommand(eSyncCommand.UNIT_TAP, uniqNo, type, SyncValue.Vector2(Vec2.Zero));

    /// <param name="attacker">May be null.</param>
    public void SyncForceDamage(Battle_StageUnit unit, int damage, HitFlags flags, Battle_StageUnit? attacker) =>
        AddCommand(
            eSyncCommand.UNIT_FORCEDAMAGE,
            unit.m_Player.m_PlayerNo,
            unit.m_UniqNo,
            damage,
            flags.Has(HitFlags.MessageView),
            flags.Has(HitFlags.Suicide),
            flags.Has(HitFlags.Up),
            flags.Has(HitFlags.Flush),
            flags.Has(HitFlags.Wake),
            attacker?.m_Player.m_PlayerNo ?? -1,
            attacker?.m_UniqNo ?? -1);

    public void SyncForceHeal(Battle_StageUnit unit, int heal) => AddHeal(eSyncCommand.UNIT_FORCEHEAL, unit, heal);

    public void SyncForceSigaHeal(Battle_StageUnit unit, int heal) => AddHeal(eSyncCommand.UNIT_FORCESIGAHEAL, unit, heal);

    public void SyncSetPosition(Battle_StageUnit unit, Vec2 pos) => AddCommand(eSyncCommand.UNIT_SET_POSITION, unit.m_UniqNo, pos);

    /// <summary>Leaves out the rows, which all clients have in their tables.</summary>
    private static string TextOf(UNIT_INFO info) =>
        azSerializer.Serialize(new UNIT_INFO
        {
            m_RootUnitID = info.m_RootUnitID,
            m_UnitData = info.m_UnitData,
            m_UnitParam_Base = null!,
            m_UnitParam_Calc = null!
        });

    private static SyncValue[] ValuesOf(AddUnitData unit) =>
    [
        unit._pos, !unit._warp_flag, unit._se_flag, unit._hp_per, unit._hop_count, unit._tap_exec_flag,
        unit._ext_create_info == null ? null : azSerializer.Serialize(unit._ext_create_info)
    ];

    private void AddHeal(eSyncCommand command, Battle_StageUnit unit, int heal) =>
        AddCommand(command, unit.m_Player.m_PlayerNo, unit.m_UniqNo, heal, default, default, default, default, default, default, default);

    /// <summary>Queues the command if this client creates the player's input. Otherwise the referee only expects it to arrive.</summary>
    private void AddCommand(eSyncCommand code, params ReadOnlySpan<SyncValue> values)
    {
        // In the last second nothing new begins, but whoever has been defeated still falls, and units called by a tap or a fall appear.
        if (Context.GetNowDispTime() < 0 && code is not (eSyncCommand.UNIT_DEL or eSyncCommand.UNIT_ADD) && !Context.isUnitDebugMode)
        {
            return;
        }

        var speaker = Context.SpeakerFor(this);
        if (Context.DecidesFor(this))
        {
            speaker.m_SyncPlayer.AddCommand(code, flg: speaker != this, values);
        }
        else
        {
            Context.Referee?.Expect(speaker, code, flg: speaker != this, values);
        }
    }
}
