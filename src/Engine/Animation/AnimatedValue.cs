/*
 * Gives animations one way to read, fade and write different properties of a node: a Vector4 with
 * a getter and a setter. Find chooses the pair by property name and leaves sprites, fill and tint
 * to OfVisual and names with a dot to OfField. Each instance keeps its value from creation for
 * Rest, the last value written and the start of a fade. For a fade, BeginFade comes first, then
 * the results of Faded go to Write.
 */
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>An animated property of one node.</summary>
internal sealed class AnimatedValue(Node node, Func<Vector4> get, Action<Vector4> set)
{
    /// <summary>
    /// Each name needs its own case in Find or OfVisual, except tint, which is what OfVisual falls
    /// back to. A new name without a case would animate the tint.
    /// </summary>
    private static readonly string[] Properties =
        ["at", "move", "scale", "grow", "angle", "size", "opacity", "tint", "fill", "sprite", "active", "taps"];

    /// <summary>
    /// Keyed by component type and member name. The delegates take the component as an argument, so
    /// one pair serves all instances of a type. A failed lookup is stored as null and not repeated.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type, string), (Func<object, float> Get, Action<object, float> Set)?> Fields = new();

    private readonly Vector4 _rest = get();
    private Vector4 _written = get();
    private Vector4 _from;

    public static string Names => string.Join(", ", Properties);

    public bool IsAlive => !node.IsDestroyed;

    /// <summary>
    /// For a name with a dot only the dot is checked; whether the component and its field exist
    /// shows in Find.
    /// </summary>
    public static bool Knows(string property) => Array.IndexOf(Properties, property) >= 0 || property.Contains('.');

    /// <summary>Null when the node, or the component with the property, doesn't exist.</summary>
    public static AnimatedValue? Find(Node animator, TargetPlan target, AnimatorFile file)
    {
        if (animator.Find(target.Path == "." ? "" : target.Path) is not { } node)
        {
            return null;
        }

        switch (target.Property)
        {
            case "at":
                // A Z of NaN means that the node keeps its current Z. As NaN never equals itself,
                // Write doesn't skip such a value even when it is repeated.
                return new AnimatedValue(
                    node,
                    () => new Vector4(node.LocalPosition, 0),
                    v => node.LocalPosition = new Vector3(v.X, v.Y, float.IsNaN(v.Z) ? node.LocalPosition.Z : v.Z));
            case "move":
                return Relative(node, () => node.LocalPosition, v => node.LocalPosition = v, (place, by) => place + by, Vector3.Zero);
            case "scale":
                return new AnimatedValue(node, () => new Vector4(node.LocalScale, 0), v => node.LocalScale = v.AsVector3());
            case "grow":
                return Relative(node, () => node.LocalScale, v => node.LocalScale = v, (scale, by) => scale * by, Vector3.One);
            case "angle":
                return new AnimatedValue(node, () => new Vector4(node.LocalAngle), v => node.LocalAngle = v.X);
            case "size":
                return new AnimatedValue(node, () => new Vector4(node.Size, 0, 0), v => node.Size = new Vector2(v.X, v.Y));
            case "active":
                return new AnimatedValue(node, () => Flag(node.Active), v => node.Active = v.X > 0.5f);
            case "opacity":
                // Looking up opacity already changes the node: it gets a Group if it has none.
                var group = node.GetOrAdd<Group>();
                return new AnimatedValue(node, () => new Vector4(group.Opacity), v => group.Opacity = v.X);
            case "taps" when node.Find<Visual>() is null && node.Find<Group>() is { } taker:
                return new AnimatedValue(node, () => Flag(taker.TakesTaps), v => taker.TakesTaps = v.X > 0.5f);
        }

        return target.Property.Contains('.') ? OfField(node, target.Property) : OfVisual(node, target.Property, file);
    }

    public void Write(Vector4 value)
    {
        // Equal values are skipped, so the setter runs only on a change. After Forget, _written is
        // NaN, which differs from everything.
        if (value != _written)
        {
            _written = value;
            set(value);
        }
    }

    /// <summary>Stores the current value as the start of a fade.</summary>
    public void BeginFade() => _from = _written = get();

    /// <summary>
    /// Only computes: from 2 to 6 with part 0.25 gives 3, and the caller has to write it.
    /// </summary>
    public Vector4 Faded(Vector4 to, float part) => Vector4.Lerp(_from, to, part);

    /// <summary>Forces the next write, because other code may have changed the value.</summary>
    public void Forget() => _written = new Vector4(float.NaN);

    /// <summary>
    /// Goes through Write, so if other code changed the property after the rest value was written,
    /// Forget must come first.
    /// </summary>
    public void Rest() => Write(_rest);

    private static AnimatedValue? OfVisual(Node node, string property, AnimatorFile file)
    {
        if (property is "sprite" or "fill")
        {
            if (node.Find<Picture>() is not { } picture)
            {
                return null;
            }

            // -1 stands for the picture's own sprite.
            var own = picture.Sprite;
            // The sprite getter returns -1 whatever is shown, so the rest value is -1 and Rest
            // brings back the sprite the picture had when Find ran. Other numbers lose their
            // fraction: 2.9 picks sprite 2.
            return property == "fill"
                ? new AnimatedValue(node, () => new Vector4(picture.Fill), v => picture.Fill = v.X)
                : new AnimatedValue(node, () => new Vector4(-1), v => picture.Sprite = v.X < 0 ? own : file.Sprite((int)v.X));
        }

        if (node.Find<Visual>() is not { } visual)
        {
            return null;
        }

        return property == "taps"
            ? new AnimatedValue(node, () => Flag(visual.TakesTaps), v => visual.TakesTaps = v.X > 0.5f)
            : new AnimatedValue(
                node,
                () => new Vector4(visual.Tint.R, visual.Tint.G, visual.Tint.B, visual.Tint.A),
                v => visual.Tint = new Rgba(v.X, v.Y, v.Z, v.W));
    }

    /// <summary>
    /// Animates relative to what code and template set: if other code changed the value since the last write, that is the new base.
    /// </summary>
    private static AnimatedValue Relative(
        Node node, Func<Vector3> get, Action<Vector3> set, Func<Vector3, Vector3, Vector3> combine, Vector3 nothing)
    {
        var basis = get();
        var written = basis;
        var by = nothing;
        // The getter returns the offset or factor, not the node's real value. Fades therefore run
        // between offsets, and the rest value is "nothing": zero for move, one for grow.
        return new AnimatedValue(node, () => new Vector4(by, 0), v =>
        {
            // With base 10 and offset 5 the node is at 15. If it is still there, offset 6 gives
            // 16; if other code moved it to 20, that becomes the base and the result is 26.
            // Without this check, offsets would pile up or undo the other code's change.
            var now = get();
            basis = now == written ? basis : now;
            by = v.AsVector3();
            written = combine(basis, by);
            set(written);
        });
    }

    /// <summary>"Class.Field": a float, int or bool of a component.</summary>
    private static AnimatedValue? OfField(Node node, string property)
    {
        // Splits at the first dot, which the caller has checked for. The class is matched by its
        // exact name without namespace, and the first such component wins.
        var dot = property.IndexOf('.');
        var component = node.Components.FirstOrDefault(c => c.GetType().Name == property[..dot]);
        if (component is null || Fields.GetOrAdd((component.GetType(), property[(dot + 1)..]), MakeField) is not { } field)
        {
            return null;
        }

        return new AnimatedValue(node, () => new Vector4(field.Get(component)), v => field.Set(component, v.X));
    }

    private static (Func<object, float> Get, Action<object, float> Set)? MakeField((Type Type, string Name) key)
    {
        if (!Member.Of(key.Type).TryGetValue(key.Name, out var member)
            || (member.Type != typeof(float) && member.Type != typeof(int) && member.Type != typeof(bool)))
        {
            return null;
        }

        // Compiled, so that no number is boxed while an animation plays.
        var owner = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(float));
        var place = Expression.PropertyOrField(Expression.Convert(owner, key.Type), key.Name);
        var isFlag = member.Type == typeof(bool);
        var read = isFlag
            ? Expression.Condition(place, Expression.Constant(1f), Expression.Constant(0f))
            : (Expression)Expression.Convert(place, typeof(float));
        // A bool turns true above 0.5. An int loses its fraction, so a fade from 0 to 3 shows 2
        // until it fully reaches 3.
        var write = isFlag ? Expression.GreaterThan(value, Expression.Constant(0.5f)) : (Expression)Expression.Convert(value, member.Type);
        return (
            Expression.Lambda<Func<object, float>>(read, owner).Compile(),
            Expression.Lambda<Action<object, float>>(Expression.Assign(place, write), owner, value).Compile());
    }

    private static Vector4 Flag(bool value) => value ? Vector4.One : Vector4.Zero;
}
