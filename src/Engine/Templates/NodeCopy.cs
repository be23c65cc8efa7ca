using System.Collections;
using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>
/// Copies existing nodes. A copy keeps the current values of everything that templates can set; references, lists and calls that point into
/// the original point into the copy, others stay the same. All other members keep their initial values.
/// </summary>
public static class NodeCopy
{
    /// <summary>Copies the node with everything below it. As with a template, creation hooks run when all nodes are complete.</summary>
    public static Node Copy(this Node original, Node? parent = null) => original.World.Build(() =>
    {
        var map = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyNode(original, parent, map);
        foreach (var (from, to) in map.ToArray())
        {
            if (from is Component component)
            {
                Fill(component, (Component)to, map);
            }
        }

        return copy;
    });

    private static Node CopyNode(Node original, Node? parent, Dictionary<object, object> map)
    {
        var copy = new Node(original.Name, parent)
        {
            LocalPosition = original.LocalPosition,
            LocalScale = original.LocalScale,
            LocalAngles = original.LocalAngles,
            Size = original.Size,
            Pivot = original.Pivot,
            Tag = original.Tag,
            Layer = original.Layer,
            Active = original.Active,
        };
        map[original] = copy;
        foreach (var component in original.Components)
        {
            map[component] = copy.Add((Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!);
        }

        // The copy's parent may be the original.
        foreach (var child in original.Children.Where(c => c != copy).ToArray())
        {
            CopyNode(child, copy, map);
        }

        return copy;
    }

    private static void Fill(Component from, Component to, Dictionary<object, object> map)
    {
        foreach (var member in Member.Of(from.GetType()).Values)
        {
            try
            {
                // Most members still have their initial value, and comparing is cheaper than setting.
                var value = member.IsPlain ? member.Get(from) : CopyValue(member.Get(from), map);
                if (!Equals(value, member.Get(to)))
                {
                    member.Set(to, value);
                }
            }
            catch (TargetInvocationException error)
            {
                World.Report(to, error.InnerException ?? error);
            }
        }

        foreach (var happening in Member.EventsOf(from.GetType()))
        {
            CopyCalls(happening, from, to, map);
        }

        if (from is Taps taps)
        {
            foreach (var (kind, handler) in taps.Entries)
            {
                if (handler.Target is Handler call)
                {
                    ((Taps)to).On(kind, Remap(call, map).CallWith);
                }
            }
        }
    }

    private static object? CopyValue(object? value, Dictionary<object, object> map)
    {
        switch (value)
        {
            case null or string:
                return value;
            case EngineObject:
                return map.GetValueOrDefault(value, value);
            case Delegate call:
                return CopyCall(call, map);
            case Array array when array.Rank == 1:
                var copy = (Array)array.Clone();
                for (var i = 0; i < copy.Length; i++)
                {
                    copy.SetValue(CopyValue(copy.GetValue(i), map), i);
                }

                return copy;
            case IList list when value.GetType().IsGenericType && value.GetType().GetGenericTypeDefinition() == typeof(List<>):
                var items = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (var item in list)
                {
                    items.Add(CopyValue(item, map));
                }

                return items;
            default:
                return Member.IsRecord(value.GetType()) ? CopyRecord(value, map) : value;
        }
    }

    private static object CopyRecord(object record, Dictionary<object, object> map)
    {
        var copy = Activator.CreateInstance(record.GetType())!;
        foreach (var member in Member.Of(record.GetType()).Values)
        {
            member.Set(copy, CopyValue(member.Get(record), map));
        }

        return copy;
    }

    /// <summary>
    /// Redirects calls bound by the template to the copy. Those added by code are left out: the copy's own hooks add theirs.
    /// </summary>
    private static Delegate? CopyCall(Delegate calls, Dictionary<object, object> map)
    {
        Delegate? copy = null;
        foreach (var call in calls.GetInvocationList())
        {
            if (call.Target is Handler handler)
            {
                copy = Delegate.Combine(copy, Remap(handler, map).Bind(call.GetType()));
            }
        }

        return copy;
    }

    private static void CopyCalls(EventInfo happening, Component from, Component to, Dictionary<object, object> map)
    {
        var field = happening.DeclaringType!.GetField(happening.Name, BindingFlags.Instance | BindingFlags.NonPublic);
        if (field?.GetValue(from) is Delegate calls && CopyCall(calls, map) is { } copy)
        {
            happening.AddEventHandler(to, copy);
        }
    }

    private static Handler Remap(Handler call, Dictionary<object, object> map) =>
        map.TryGetValue(call.Target, out var target) ? call.For((Component)target) : call;
}
