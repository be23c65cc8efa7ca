using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>
/// A call that a template binds to an event: a component's public method, with a written argument or the event's own. Kept as an object so
/// that a copied node can have the same call on its own component.
/// </summary>
internal sealed class Handler(Component target, MethodInfo method, object? argument)
{
    private static readonly MethodInfo CallWithMethod = typeof(Handler).GetMethod(nameof(CallWith))!;

    private readonly ParameterInfo[] _parameters = method.GetParameters();

    public Component Target { get; } = target;

    public Handler For(Component other) => new(other, method, argument);

    public void Call() => Invoke(null);

    public void CallWith<T>(T what) => Invoke(what);

    /// <summary>Creates a delegate of an event's type that makes this call.</summary>
    public Delegate Bind(Type type)
    {
        var told = type.GetMethod("Invoke")!.GetParameters();
        return told.Length == 0
            ? Delegate.CreateDelegate(type, this, nameof(Call))
            : Delegate.CreateDelegate(type, this, CallWithMethod.MakeGenericMethod(told[0].ParameterType));
    }

    public override string ToString() => NameOf(Target.GetType(), method, argument);

    /// <summary>The name of a tap's call as templates write it: Menu_Example.ClickTab(2).</summary>
    public static string NameOf(Type target, MethodInfo method, object? argument) =>
        $"{target.Name}.{method.Name}" + (argument is null ? "" : $"({argument})");

    private void Invoke(object? what)
    {
        if (Target.IsAlive())
        {
            method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, _parameters.Length == 0 ? null : [argument ?? what], null);
        }
    }
}
