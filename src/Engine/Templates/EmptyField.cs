/*
 * Compares the members a component type requires with the values compiled for it, and yields the
 * path of each empty reference, such as "m_Side.m_Target". Of walks the members of a type and
 * Within the values given; they call each other to descend into records and lists. Only references
 * to nodes and components, or lists of them, are reported, not numbers or texts.
 */
namespace Quillmoor.Engine;

/// <summary>Finds required fields that a template leaves empty; otherwise they would only fail in front of the player.</summary>
internal static class EmptyField
{
    public static IEnumerable<string> Of(ComponentPlan component) =>
        Of(component.Type, component.Fields.Where(f => f.Member is not null).ToDictionary(f => f.Member!.Name, f => f.Value));

    private static IEnumerable<string> Of(Type type, Dictionary<string, FieldValue> given)
    {
        foreach (var member in Member.Of(type).Values.Where(m => !m.IsOptional))
        {
            var value = given.GetValueOrDefault(member.Name);
            if (IsReference(member.Type) && value is null or { IsEmpty: true })
            {
                yield return member.Name;
            }

            // A required record that isn't given is checked as if all its fields were left out.
            foreach (var field in value is null && Member.IsRecord(member.Type) ? Of(member.Type, []) : Within(value))
            {
                yield return $"{member.Name}.{field}";
            }
        }
    }

    /// <summary>
    /// Paths carry no item index, so Distinct merges the same gap in several items.
    /// </summary>
    private static IEnumerable<string> Within(FieldValue? value) => value switch
    {
        RecordValue record => Of(record.Type, record.Fields.ToDictionary(f => f.Member.Name, f => f.Value)),
        ItemsValue list => list.Items.SelectMany(Within).Distinct(),
        _ => [],
    };

    private static bool IsReference(Type type) => type == typeof(Node) || typeof(Component).IsAssignableFrom(type)
        || (FieldCompiler.ItemType(type) is { } item && IsReference(item));
}
