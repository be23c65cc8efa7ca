using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>One field, property or event of a component and what a template puts there.</summary>
internal sealed class FieldPlan(string file, int line, FieldValue value, Member? member, EventInfo? happening = null)
{
    public string File { get; } = file;

    public int Line { get; } = line;

    public FieldValue Value { get; } = value;

    /// <summary>None for an event.</summary>
    public Member? Member { get; } = member;

    /// <summary>A value that can't be set is reported; the rest of the template still comes to life.</summary>
    public void Apply(Component component, TemplateInstance instance)
    {
        (instance.File, instance.Line) = (File, Line);
        try
        {
            if (Member is null)
            {
                happening!.AddEventHandler(component, (Delegate)Value.Make(instance, null)!);
            }
            else
            {
                Member.Set(component, Value.Make(instance, Value is RecordValue ? Member.Get(component) : null));
            }
        }
        catch (Exception error)
        {
            Log.Error($"{File}:{Line}: {component.GetType().Name} takes no such value", error);
        }
    }
}
