using System.Globalization;

namespace Quillmoor.Battle;

/// <summary>A few checksums of a battle, equal on all clients while they see the same battle.</summary>
internal readonly record struct BattleCheckSum(uint Dice, uint Units, uint Places, uint HitPoints)
{
    private const uint Prime = 16777619;

    public static BattleCheckSum Of(BattleContext context)
    {
        var (x, y, z, w) = context.Random.State;
        var (units, places, hitPoints) = (0u, 0u, 0u);
        foreach (var player in context.Players)
        {
            foreach (var unit in player.m_BattleUnitList)
            {
                units = Add(Add(units, (uint)unit.m_UniqNo), (uint)unit.m_CurrentUnitParam.m_UnitID);
                places = Add(Add(places, Bits(unit.m_Pos.X)), Bits(unit.m_Pos.Y));
                hitPoints = Add(hitPoints, Bits(unit.m_HpNow));
            }
        }

        return new BattleCheckSum(Add(Add(Add(x, y), z), w), units, places, hitPoints);
    }

    public static BattleCheckSum Read(ref MessageReader message) =>
        new(ReadDigits(ref message), ReadDigits(ref message), ReadDigits(ref message), ReadDigits(ref message));

    /// <summary>Writes 32 hexadecimal digits.</summary>
    public void Write(MessageWriter message)
    {
        foreach (var digit in $"{Dice:X8}{Units:X8}{Places:X8}{HitPoints:X8}")
        {
            message.Byte((byte)digit);
        }
    }

    /// <summary>Describes the first difference, as far as the checksums show it.</summary>
    public string? FindDifference(BattleCheckSum other) =>
        Units != other.Units ? "other units"
        : HitPoints != other.HitPoints ? "other hit points"
        : Places != other.Places ? "units in other places"
        : "other dice";

    private static uint ReadDigits(ref MessageReader message) =>
        uint.TryParse(message.Bytes(8), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var sum) ? sum : 0;

    private static uint Add(uint sum, uint value) => unchecked((sum ^ value) * Prime);

    private static uint Bits(float value) => BitConverter.SingleToUInt32Bits(value);
}
