/*
 * Builds and caches, for each class, compiled code that WorldClone uses to snapshot and restore a
 * battle. Of returns the cached instance or null for a type to leave out; Copy and Visit then
 * serve the walk through the object graph, and CopyBack serves the way back. Copies are shallow
 * and keep referring to the live objects, so writing them back into the same objects restores the
 * graph without replacing any object that others point to.
 */
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Quillmoor.Battle;

/// <summary>All fields of a class, private ones included, with compiled code to copy them and to find the objects they refer to.</summary>
internal sealed class ObjectFields
{
    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, ObjectFields> All = [];
    private static readonly MethodInfo Push = typeof(Stack<object>).GetMethod(nameof(Stack<object>.Push))!;
    /// <summary>
    /// MemberwiseClone is protected, so it is bound by reflection to a delegate that takes the
    /// object as its argument. It clones arrays too.
    /// </summary>
    private static readonly Func<object, object> ShallowCopy =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    private readonly Action<object, object> _copyBack;
    private readonly Action<object, Stack<object>> _visit;

    private ObjectFields(Type type)
    {
        var (from, to) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
        var stack = Expression.Parameter(typeof(Stack<object>));
        // Expression trees can't assign readonly fields. These keep their reference after
        // construction anyway, and the object behind it is visited and restored on its own.
        var assignments = type.IsArray ? [] : FieldsOf(type).Where(field => !field.IsInitOnly).Select(
            field => Expression.Assign(Member(to, field), Member(from, field)));
        var visits = type.IsArray ? VisitElements(Expression.Convert(from, type), stack) : VisitFields(Expression.Convert(from, type), stack);
        _copyBack = Expression.Lambda<Action<object, object>>(Body(assignments), from, to).Compile();
        _visit = Expression.Lambda<Action<object, Stack<object>>>(Body(visits), from, stack).Compile();
    }

    /// <summary>Null for types that never change during a battle or don't belong to it.</summary>
    public static ObjectFields? Of(Type type) => IsLeftOut(type) ? null : All.GetOrAdd(type, static type => new ObjectFields(type));

    public object Copy(object item) => ShallowCopy(item);

    public void CopyBack(object copy, object item)
    {
        if (copy is Array array)
        {
            Array.Copy(array, (Array)item, array.Length);
        }
        else
        {
            _copyBack(copy, item);
        }
    }

    /// <summary>Pushes all objects that the object refers to onto the stack.</summary>
    public void Visit(object item, Stack<object> found) => _visit(item, found);

    /// <summary>
    /// Leaving a type out also cuts off all objects that can be reached only through it. Their
    /// state then survives a restore unchanged.
    /// </summary>
    private static bool IsLeftOut(Type type) => type.IsValueType
        || type == typeof(string)
        || typeof(Delegate).IsAssignableFrom(type)
        || typeof(MemberInfo).IsAssignableFrom(type)
        || typeof(IBattleShow).IsAssignableFrom(type)
        || type == typeof(BattleSettings)
        || type == typeof(BattleTuning);

    private static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        // GetFields doesn't return the private fields of base classes, so each class of the chain
        // is asked for its own.
        for (var holder = type; holder is not null && holder != typeof(object); holder = holder.BaseType)
        {
            foreach (var field in holder.GetFields(OwnFields))
            {
                yield return field;
            }
        }
    }

    private static MemberExpression Member(Expression item, FieldInfo field) =>
        Expression.Field(Expression.Convert(item, field.DeclaringType!), field);

    /// <summary>
    /// The closing empty expression gives the block content even when there are no steps, as with
    /// the assignments of an array.
    /// </summary>
    private static BlockExpression Body(IEnumerable<Expression> steps) => Expression.Block([.. steps, Expression.Empty()]);

    private static IEnumerable<Expression> VisitFields(Expression item, Expression stack) =>
        FieldsOf(item.Type).SelectMany(field => VisitValue(Expression.Field(item, field), stack));

    /// <summary>Empty for plain values; structs may contain references.</summary>
    private static IEnumerable<Expression> VisitValue(Expression value, Expression stack)
    {
        // Primitive types must stop here: an int has a field of type int, so descending into it as
        // a struct would never end.
        if (value.Type.IsPrimitive || value.Type.IsEnum || value.Type.IsPointer || value.Type == typeof(string))
        {
            return [];
        }

        return value.Type.IsValueType
            ? VisitFields(value, stack)
            : [Expression.IfThen(Expression.ReferenceNotEqual(value, Expression.Constant(null)), Expression.Call(stack, Push, value))];
    }

    private static IEnumerable<Expression> VisitElements(Expression array, Expression stack)
    {
        // A block variable starts at 0, and the single index means that arrays must have one
        // dimension.
        var index = Expression.Variable(typeof(int));
        var end = Expression.Label();
        var visits = VisitValue(Expression.ArrayIndex(array, index), stack).ToList();
        // Elements without references, as in an int[], need no loop at all.
        return visits.Count == 0 ? [] :
        [
            Expression.Block(
                [index],
                Expression.Loop(
                    Expression.IfThenElse(
                        Expression.LessThan(index, Expression.ArrayLength(array)),
                        Body([.. visits, Expression.PreIncrementAssign(index)]),
                        Expression.Break(end)),
                    end))
        ];
    }
}
