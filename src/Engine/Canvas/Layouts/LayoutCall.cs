using System.Reflection;

namespace Diya;

/// <summary>A listener that a layout has bound to an event. It is kept as a component so that a copy of the tree listens as well.</summary>
sealed class LayoutCall : Component
{
    public Component Source { get; set; } = null!;
    public string Event { get; set; } = "";
    public Component Target { get; set; } = null!;

    /// <summary>A public method, or a property to be set.</summary>
    public string Method { get; set; } = "";

    /// <summary>As the layout writes it; null to pass on what the event tells, if the method takes that.</summary>
    public string? Argument { get; set; }

    LayoutMember Happening => LayoutMember.Find(Source.GetType(), Event)!;

    public void TakeOver(LayoutCall call)
    {
        Source = call.Source;
        Event = call.Event;
        Target = call.Target;
        Method = call.Method;
        Argument = call.Argument;
    }
    public void Connect() => Happening.Set(Source, ListenerOn(Target));

    /// <summary>Null when the component has nothing of that name which fits.</summary>
    public Delegate? ListenerOn(Component target)
    {
        var kind = Happening.Type;
        var methods = target.GetType().GetMethods().Where(method => !method.IsStatic && (method.Name == Method || method.Name == "set_" + Method));
        foreach (var method in methods.OrderByDescending(method => method.GetParameters().Length))
        {
            var parameters = method.GetParameters();
            if (Argument is null && Delegate.CreateDelegate(kind, target, method, throwOnBindFailure: false) is { } direct) return direct;
            if (parameters.Length != (Argument is null ? 0 : 1)) continue;
            object[] values = Argument is null ? [] : [LayoutValues.Read(parameters[0].ParameterType, Argument)];
            return Deaf(kind, () => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null));
        }
        return null;
    }

    protected internal override void OnCopied(Component original) => Connect();

    /// <summary>A listener for an event of any kind that does not hear what the event tells.</summary>
    static Delegate Deaf(Type kind, Action call) => kind.GenericTypeArguments is not [var told] ? call
        : Delegate.CreateDelegate(kind, call,
            typeof(LayoutCall).GetMethod(nameof(Ignore), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(told));

    static void Ignore<T>(Action call, T _) => call();
}
