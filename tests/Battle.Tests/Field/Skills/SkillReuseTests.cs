using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quillmoor.Battle.Tests;

public sealed class SkillReuseTests
{
    private static readonly string[] Kept = ["<holder>P", "_spareEffects"];

    /// <summary>Covers all fields by reflection, so new ones are included.</summary>
    [Fact]
    public void A_reused_skill_starts_with_default_values()
    {
        var player = new TestBattle().Front;
        var (used, fresh) = (new Battle_StageSkill(player), new Battle_StageSkill(player));
        var fields = typeof(Battle_StageSkill).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(field => !Kept.Contains(field.Name))
            .ToList();
        foreach (var field in fields)
        {
            if (field.GetValue(used) is IList list)
            {
                list.Add(SomethingElse(field.FieldType.GenericTypeArguments[0]));
            }
            else if (!field.IsInitOnly)
            {
                field.SetValue(used, SomethingElse(field.FieldType));
            }
        }

        used.Renew();

        Assert.All(fields, field => Assert.Equal(field.GetValue(fresh), field.GetValue(used)));
    }

    private static object SomethingElse(Type type) =>
        type == typeof(bool) ? true
        : type == typeof(float) ? 7f
        : type == typeof(int) ? 7
        : type == typeof(Vec2) ? new Vec2(7, 7)
        : type == typeof(Spot) ? new Spot(new Vec2(7, 7), 7)
        : type.IsEnum ? Enum.ToObject(type, 7)
        : RuntimeHelpers.GetUninitializedObject(type);
}
