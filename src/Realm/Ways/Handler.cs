/*
 * Binds one marked method to the feature it is called on and to one of its attributes. Taking and
 * Giving test the method's signature and return the same handler, so they can be chained while it
 * is registered. Afterwards Call finds arguments by their type, while Invoke and Notify need them
 * already in the order of the parameters.
 */
using System.Reflection;

namespace Realm;

/// <summary>A marked method of a feature.</summary>
sealed class Handler(Feature feature, MethodInfo method, WayAttribute way)
{
    readonly MethodInvoker invoker = MethodInvoker.Create(method);

    public Feature Feature => feature;
    public WayAttribute Way => way;
    public string Name { get; } = $"{feature.GetType().Name}.{method.Name}";
    public ParameterInfo[] Parameters { get; } = method.GetParameters();

    /// <summary>Stops the start when the method wants what its way does not bring.</summary>
    public Handler Taking(params Type[] brought) =>
        Array.Find(Parameters, wanted => !brought.Contains(wanted.ParameterType)) is { } odd
            ? throw new InvalidOperationException($"{Name} cannot be given a {odd.ParameterType.Name}.")
            : this;

    public Handler Giving<T>() =>
        method.ReturnType.IsAssignableTo(typeof(T)) ? this : throw new InvalidOperationException($"{Name} has to give a {typeof(T).Name}.");

    public void CheckRight(Player player)
    {
        // A way that is not guarded, such as a PracticeAttribute, passes unchecked, and Admin is 0
        // unless the attribute sets it.
        if (way is GuardedWayAttribute guard && player.AdminLevel < guard.Admin) throw new Refusal(GuardedWayAttribute.ForMasters);
    }

    /// <summary>Gives each parameter the value of its type.</summary>
    public object? Call(params object[] brought) =>
        Invoke([.. Parameters.Select(wanted => Array.Find(brought, wanted.ParameterType.IsInstanceOfType))]);

    public object? Invoke(Span<object?> arguments) => invoker.Invoke(feature, arguments);

    public void Notify(object notice) => invoker.Invoke(feature, notice);
}
