using System.Reflection;

namespace Diya;

/// <summary>
/// Marks a method that <see cref="SceneObject.Send"/> and <see cref="SceneObject.Broadcast"/> reach by its name. It takes no argument or
/// one, whose type picks among methods of one name.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class NoticeAttribute : Attribute;

/// <summary>The methods of a component type that take notices, by name.</summary>
static class Notices
{
    readonly record struct Receiver(MethodInvoker Call, Type? Takes);

    static readonly Dictionary<Type, Dictionary<string, Receiver[]>> tables = [];

    /// <summary>Hands a notice to a component; false when it has no method for it.</summary>
    public static bool Deliver(Component to, string name, object? value, ref List<Exception>? failures)
    {
        if (!TableOf(to.GetType()).TryGetValue(name, out var receivers)) return false;
        foreach (var receiver in receivers)
        {
            // Who takes a text hears a clip's mark as its text.
            var given = value is ClipEvent mark && receiver.Takes == typeof(string) ? mark.Text : value;
            if (receiver.Takes is { } takes && !(given is null ? !takes.IsValueType : takes.IsInstanceOfType(given))) continue;
            try
            {
                if (receiver.Takes is null) receiver.Call.Invoke(to);
                else receiver.Call.Invoke(to, given);
            }
            catch (Exception exception)
            {
                (failures ??= []).Add(exception is TargetInvocationException { InnerException: { } inner } ? inner : exception);
            }
            return true;
        }
        return false;
    }

    static Dictionary<string, Receiver[]> TableOf(Type type)
    {
        if (tables.TryGetValue(type, out var table)) return table;
        var methods = new List<MethodInfo>();
        for (var level = type; level != typeof(Component) && level is not null; level = level.BaseType)
        {
            foreach (var method in level.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.GetCustomAttribute<NoticeAttribute>(true) is null) continue;
                if (method.GetParameters().Length > 1)
                    throw new InvalidOperationException($"The notice {type.Name}.{method.Name} takes more than one argument.");
                // An override stands for the method it overrides.
                if (!methods.Exists(known => known.GetBaseDefinition() == method.GetBaseDefinition())) methods.Add(method);
            }
        }
        return tables[type] = methods.GroupBy(method => method.Name).ToDictionary(
            group => group.Key,
            // With an argument first: a method without one takes any notice of its name.
            group => group.Select(method => new Receiver(MethodInvoker.Create(method), method.GetParameters().FirstOrDefault()?.ParameterType))
                .OrderBy(receiver => receiver.Takes is null).ToArray());
    }
}
