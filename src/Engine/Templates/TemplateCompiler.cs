/*
 * Turns a tree of draft nodes into the flat plans of a Template, which refer to each other by
 * index. The constructor comes first: it adds click sounds, numbers nodes and components and finds
 * the component classes. Compile then relies on these numbers for parents, taps and fields. A name
 * that can't be resolved adds an error and is left out, so the rest still compiles. The drafts are
 * changed on the way.
 */
using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Resolves the names in an expanded template to types, members, nodes and methods, and reports those that don't exist.</summary>
internal sealed class TemplateCompiler
{
    /// <summary>
    /// The caller's list, shared with the path and field compilers and handed on to the finished
    /// template.
    /// </summary>
    private readonly List<ContentError> _errors;
    /// <summary>
    /// Parents must come before their children, with the top node first, because Template creates
    /// the nodes in this order and looks up each parent by index.
    /// </summary>
    private readonly DraftNode[] _nodes;
    /// <summary>
    /// Only components whose class was found; the count gives the next index.
    /// </summary>
    private readonly List<DraftComponent> _components = [];
    private readonly TemplatePaths _paths;
    private readonly FieldCompiler _fields;

    /// <param name="usualSound">For clicks that name no sound.</param>
    public TemplateCompiler(DraftNode top, RawText? usualSound, List<ContentError> errors)
    {
        _errors = errors;
        _nodes = top.SelfAndBelow().ToArray();
        for (var i = 0; i < _nodes.Length; i++)
        {
            _nodes[i].Index = i;
            // Must run before the loop below, since it may add a Taps component that needs a class
            // and an index too.
            GiveSound(_nodes[i], usualSound);
            foreach (var component in _nodes[i].Components)
            {
                if ((component.Class = TemplateTypes.Find(component.Type)) is null)
                {
                    _errors.Add(new ContentError(component.From.File, component.Line, $"There is no component {component.Type}."));
                    continue;
                }

                // Unknown types take no number: of Picture, an unknown type and Taps, Picture gets
                // 0 and Taps 1. Compile leaves out the same ones, so the index matches the
                // position in its array.
                component.Index = _components.Count;
                _components.Add(component);
            }
        }

        _paths = new TemplatePaths(errors);
        _fields = new FieldCompiler(_paths, errors);
    }

    public Template Compile(string name, ITemplateAssets assets)
    {
        var taps = new List<TapPlan>();
        // Compiling the nodes also fills the list of taps, so this has to finish before the taps
        // are copied into the template.
        var nodes = _nodes.Select(node => CompileNode(node, taps)).ToArray();
        // The components stay grouped by node in node order, which Template.Make needs to attach
        // them in a single pass.
        var components = _nodes
            .SelectMany(node => node.Components.Where(c => c.Class is not null)
                .Select(c => new ComponentPlan(node.Index, c.Class!, _fields.Compile(node, c), c.From.File, c.Line)))
            .ToArray();
        return new Template(name, assets, nodes, components, taps.ToArray(), _errors);
    }

    /// <summary>Adds the click sound, which is played by the component that receives the click.</summary>
    private void GiveSound(DraftNode node, RawText? usual)
    {
        // Removed even if it isn't used, or CompileNode would report it as an unknown attribute.
        var isOwn = node.Attributes.Remove("sound", out var own);
        if (node.Attributes.ContainsKey("click"))
        {
            if ((isOwn ? own : usual) is { } sound)
            {
                // A Taps component that the template already has is reused, so the node doesn't
                // get a second one.
                var taps = node.Components.Find(component => component.Type == nameof(Taps));
                if (taps is null)
                {
                    node.Components.Add(taps = new DraftComponent(nameof(Taps), sound.From, sound.Line));
                }

                taps.Fields.Field(nameof(Taps.Sound)).Text = sound;
            }
        }
        else if (isOwn && own.Text != "none")
        {
            _errors.Add(new ContentError(own.From.File, own.Line, $"{node} has a sound and no click."));
        }
    }

    private NodePlan CompileNode(DraftNode node, List<TapPlan> taps)
    {
        // The top node gets -1, which is never used as an index because Template.Make gives that
        // node the caller's parent.
        var plan = new NodePlan(node.Name, node.Index, node.Parent?.Index ?? -1);
        if (node.Name.Contains('/'))
        {
            var from = node.NamedIn[0];
            _errors.Add(new ContentError(from.File, 0, $"A node's name can't contain a slash: {node.Name}"));
        }

        foreach (var (name, value) in node.Attributes)
        {
            if (!SetAttribute(plan, name, value) && !AddTap(node, name, value, taps))
            {
                _errors.Add(new ContentError(value.From.File, value.Line, $"{node} has no {name}."));
            }
        }

        return plan;
    }

    /// <summary>
    /// False means only that the name is unknown. A known name with a wrong value gives true,
    /// because Read has already reported it.
    /// </summary>
    private bool SetAttribute(NodePlan plan, string name, RawText value)
    {
        switch (name)
        {
            case "at":
                plan.At = Read<Vector3>(value);
                return true;
            case "scale":
                // "2" gives (2, 2, 1), where Read alone would give a depth of 2. If ReadScale
                // can't read the text, Read tries it and reports a failure.
                plan.Scale = PlainValue.ReadScale(value.Text) ?? Read<Vector3>(value);
                return true;
            case "angle":
                var angles = Read<Vector3>(value);
                // A single number is read as all three angles, but only z is kept: "90" turns by
                // (0, 0, 90), while "10,20" gives (10, 20, 0).
                plan.Angles = value.Text.Contains(',') ? angles : new Vector3(0, 0, angles.Z);
                return true;
            case "size" when value.Text == "sprite":
                plan.TakesSpriteSize = true;
                return true;
            case "size":
                plan.Size = Read<Vector2>(value);
                return true;
            case "pivot":
                plan.Pivot = Read<Vector2>(value);
                return true;
            case "layer":
                plan.Layer = Read<int>(value);
                return true;
            case "tag":
                plan.Tag = Read<string>(value) ?? "";
                return true;
            case "active":
                plan.Active = Read<bool>(value);
                return true;
            case "off":
                plan.Active = !Read<bool>(value);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// For value types T? is T itself, so a wrong value gives zero or false and not null.
    /// </summary>
    private T? Read<T>(RawText value)
    {
        if (PlainValue.TryRead(typeof(T), value.Text, out var read))
        {
            return (T?)read;
        }

        _errors.Add(new ContentError(value.From.File, value.Line, $"{value.Text} is wrong here; write {PlainValue.Describe(typeof(T))}."));
        return default;
    }

    private bool AddTap(DraftNode node, string name, RawText value, List<TapPlan> taps)
    {
        // Enum.TryParse would also accept numbers, and any case; the test of the first letter
        // keeps out names such as "1" and "Click".
        if (name.Length == 0 || !char.IsAsciiLetterLower(name[0]) || !Enum.TryParse<PointerEventKind>(name, true, out var kind))
        {
            return false;
        }

        if (_paths.FindCall(node, value, typeof(PointerEvent)) is { } call)
        {
            taps.Add(new TapPlan(node.Index, kind, call.Component.Index, call.Method, call.Argument));
        }

        // The event exists even if its call wasn't found, so the caller mustn't report the
        // attribute as unknown.
        return true;
    }
}
