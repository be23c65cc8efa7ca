using System.Collections;
using System.Linq.Expressions;
using System.Reflection;

namespace Quillmoor.Battle;

/// <summary>
/// Compares battles that must be identical on every client, bit by bit. It covers all fields of units and skills, private ones included, so
/// new fields need no extra code.
/// </summary>
public static class BattleDifference
{
    /// <summary>Fields that are only set at the client that decides for the unit.</summary>
    private static readonly string[] Local =
    [
        "_tapStatusTime", "_countedTaps", "_isTapShown", nameof(Battle_StageUnit.m_TapCount), "_tapTimingCount",
        nameof(Battle_StageUnit.m_TapUsed), "_healerTapWaitTime", nameof(Battle_StageUnit.m_HealerExecTime),
        nameof(Battle_StageUnit.m_GuardExecTime), "_bossTapAITimingMax", "_bossTapAITimingCount"
    ];

    /// <summary>Describes the first difference; null without one.</summary>
    public static string? Find(BattleContext one, BattleContext other)
    {
        if (one.Ticks != other.Ticks || one.Phase != other.Phase || one.m_WinnerPlayerSide != other.m_WinnerPlayerSide)
        {
            return $"Tick {one.Ticks}, phase {one.Phase}, winner {one.m_WinnerPlayerSide}"
                + $" and tick {other.Ticks}, phase {other.Phase}, winner {other.m_WinnerPlayerSide}";
        }

        for (var i = 0; i < one.Players.Count; i++)
        {
            if (FindInLists(one.Players[i].m_BattleUnitList, other.Players[i].m_BattleUnitList,
                unit => $"unit {unit.m_UniqNo}") is { } unit)
            {
                return $"Tick {one.Ticks}, player {i}, {unit}";
            }

            if (FindInLists(one.Players[i].m_BattleSkillList, other.Players[i].m_BattleSkillList, skill => $"skill {skill.m_SkillType}")
                is { } skill)
            {
                return $"Tick {one.Ticks}, player {i}, {skill}";
            }
        }

        return one.Random.State == other.Random.State ? null : $"Tick {one.Ticks}, the dice: {one.Random.State} and {other.Random.State}";
    }

    private static string? FindInLists<T>(List<T> one, List<T> other, Func<T, string> name)
    {
        for (var i = 0; i < one.Count && i < other.Count; i++)
        {
            if (Fields<T>.FindDifference(one[i], other[i]) is { } difference)
            {
                return $"{name(one[i])}, {difference}";
            }
        }

        return one.Count == other.Count ? null : $"{one.Count} and {other.Count} {typeof(T).Name}";
    }

    /// <summary>All fields of a type with compiled comparisons, fast enough for millions per second.</summary>
    private static class Fields<T>
    {
        private static readonly List<(string Name, Func<T, T, bool> AreSame, Func<T, object> Read)> All = [];

        static Fields()
        {
            var one = Expression.Parameter(typeof(T));
            var other = Expression.Parameter(typeof(T));
            Add(one, other, one, other, "");
        }

        public static string? FindDifference(T one, T other)
        {
            foreach (var (name, areSame, read) in All)
            {
                if (!areSame(one, other))
                {
                    return $"{name}: {read(one)} and {read(other)}";
                }
            }

            return null;
        }

        private static void Add(
            ParameterExpression one, ParameterExpression other, Expression holder, Expression otherHolder, string path)
        {
            for (var type = holder.Type; type != null && type != typeof(object); type = type.BaseType)
            {
                const BindingFlags Flags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
                foreach (var field in type.GetFields(Flags).Where(field => !Local.Contains(NameOf(field))))
                {
                    var left = Expression.Field(holder, field);
                    var right = Expression.Field(otherHolder, field);
                    var name = path + NameOf(field);
                    if (Comparable(left) is { } value && Comparable(right) is { } otherValue)
                    {
                        var areSame = Expression.Lambda<Func<T, T, bool>>(Expression.Equal(value, otherValue), one, other).Compile();
                        var read = Expression.Lambda<Func<T, object>>(Expression.Convert(left, typeof(object)), one).Compile();
                        All.Add((name, areSame, read));
                    }
                    else if (field.FieldType.IsValueType || (field.IsInitOnly && field.FieldType == typeof(Battle_StageUnitAnim)))
                    {
                        Add(one, other, left, right, name + ".");
                    }
                }
            }
        }

        /// <summary>The field behind a property counts as the property.</summary>
        private static string NameOf(FieldInfo field) => field.Name.TrimStart('<').Split('>')[0];

        /// <summary>A value to compare in place of the field; null for a field that has to be split up or skipped.</summary>
        private static Expression? Comparable(Expression field)
        {
            var type = field.Type;
            if (type == typeof(float))
            {
                return Expression.Call(typeof(BitConverter), nameof(BitConverter.SingleToInt32Bits), null, field);
            }

            if (type.IsPrimitive || type == typeof(string))
            {
                return field;
            }

            if (type.IsEnum)
            {
                return Expression.Convert(field, Enum.GetUnderlyingType(type));
            }

            if (typeof(SimpleSyncObject).IsAssignableFrom(type))
            {
                return IfThere(field, Expression.Property(field, nameof(SimpleSyncObject.instance)));
            }

            return typeof(ICollection).IsAssignableFrom(type)
                ? IfThere(field, Expression.Property(Expression.Convert(field, typeof(ICollection)), nameof(ICollection.Count)))
                : null;
        }

        private static Expression IfThere(Expression field, Expression value) =>
            Expression.Condition(Expression.Equal(field, Expression.Constant(null, field.Type)), Expression.Constant(-1), value);
    }
}
