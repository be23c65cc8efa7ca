/*
 * Holds the compiled values of a template, which are shared by its instances. FieldPlan.Apply
 * calls Make for each instance and stores the result in the component; lists and records call Make
 * on their parts in turn. Nodes, components and call targets are kept as indexes into the
 * instance's own nodes and components, so those must exist before Make runs. Problems finds
 * missing texts and assets in the same tree without an instance.
 */
using System.Collections;
using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>The value a template gives a field, created for each instance where necessary.</summary>
internal abstract class FieldValue
{
    /// <param name="current">The field's current value.</param>
    public abstract object? Make(TemplateInstance instance, object? current);

    /// <summary>Whether it is explicitly empty.</summary>
    public virtual bool IsEmpty => false;

    /// <summary>Errors that can only be found by loading the assets.</summary>
    public virtual IEnumerable<string> Problems(ITemplateAssets assets) => [];
}

internal sealed class ConstantValue(object? value) : FieldValue
{
    /// <summary>
    /// Each instance gets the same object, not a copy.
    /// </summary>
    public override object? Make(TemplateInstance instance, object? current) => value;

    public override bool IsEmpty => value is null;
}

/// <summary>The text of a message key, looked up for each instance because the language can change.</summary>
internal sealed class MessageValue(string key) : FieldValue
{
    public override object? Make(TemplateInstance instance, object? current)
    {
        if (instance.Assets.Message(key) is { } text)
        {
            return text;
        }

        instance.Report($"There is no text {key}.");
        // The key stands in for the missing text, so the field is still filled.
        return key;
    }

    public override IEnumerable<string> Problems(ITemplateAssets assets) =>
        assets.Message(key) is null ? [$"There is no text {key}."] : [];
}

internal sealed class AssetValue(Type kind, string name) : FieldValue
{
    /// <summary>
    /// Kept after the first successful load and shared by later instances. A failed load isn't
    /// remembered, so each later Make tries again and reports again.
    /// </summary>
    private object? _asset;

    public override object? Make(TemplateInstance instance, object? current)
    {
        _asset ??= Load(instance.Assets);
        if (_asset is null)
        {
            instance.Report(Missing);
        }

        return _asset;
    }

    public override IEnumerable<string> Problems(ITemplateAssets assets) => Load(assets) is null ? [Missing] : [];

    private string Missing => $"There is no {kind.Name} {name}.";

    /// <summary>
    /// An asset of another type counts as missing; otherwise it would fail only when the member is
    /// set.
    /// </summary>
    private object? Load(ITemplateAssets assets) => assets.Load(kind, name) is { } asset && kind.IsInstanceOfType(asset) ? asset : null;
}

internal sealed class NodeValue(int node) : FieldValue
{
    public override object? Make(TemplateInstance instance, object? current) => instance.Nodes[node];
}

internal sealed class ComponentValue(int component) : FieldValue
{
    public override object? Make(TemplateInstance instance, object? current) => instance.Components[component];
}

/// <summary>An array or list with its items.</summary>
internal sealed class ItemsValue(Type element, bool isArray, IReadOnlyList<FieldValue> items) : FieldValue
{
    public IReadOnlyList<FieldValue> Items => items;

    /// <summary>
    /// One empty item is enough: a list "Slot_1, none" counts as empty, so EmptyField reports it if
    /// it is required.
    /// </summary>
    public override bool IsEmpty => items.Count == 0 || items.Any(item => item.IsEmpty);

    /// <summary>
    /// Builds a new array or list on each call, so instances don't share it. Items get null as
    /// their current value, which makes records in a list new objects too.
    /// </summary>
    public override object? Make(TemplateInstance instance, object? current)
    {
        if (isArray)
        {
            var array = Array.CreateInstance(element, items.Count);
            for (var i = 0; i < items.Count; i++)
            {
                array.SetValue(items[i].Make(instance, null), i);
            }

            return array;
        }

        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element), items.Count)!;
        foreach (var item in items)
        {
            list.Add(item.Make(instance, null));
        }

        return list;
    }

    public override IEnumerable<string> Problems(ITemplateAssets assets) => items.SelectMany(i => i.Problems(assets));
}

/// <summary>An object with its own fields; fills the component's existing object if there is one.</summary>
internal sealed class RecordValue(Type type, IReadOnlyList<(Member Member, FieldValue Value)> fields) : FieldValue
{
    public Type Type => type;

    public IReadOnlyList<(Member Member, FieldValue Value)> Fields => fields;

    public override object? Make(TemplateInstance instance, object? current)
    {
        // Filling the existing object keeps the values that the template doesn't mention. For a
        // struct this is a boxed copy, so the caller has to store the returned record.
        var record = current ?? Activator.CreateInstance(type)!;
        foreach (var (member, value) in fields)
        {
            // The old value is read just for nested records, as the other values make no use of
            // it.
            member.Set(record, value.Make(instance, value is RecordValue ? member.Get(record) : null));
        }

        return record;
    }

    public override IEnumerable<string> Problems(ITemplateAssets assets) => fields.SelectMany(f => f.Value.Problems(assets));
}

/// <summary>A call bound to a field or event of a delegate type.</summary>
internal sealed class CallValue(Type type, int component, MethodInfo method, object? argument) : FieldValue
{
    /// <summary>
    /// The Handler is created per instance because its target is that instance's component.
    /// </summary>
    public override object? Make(TemplateInstance instance, object? current) =>
        new Handler(instance.Components[component], method, argument).Bind(type);
}
