using System.Reflection;

namespace Selvane;

/// <summary>
/// Marks a component that is made once, with the client, and stays for as long as the game runs. Services wake by number, then by name:
/// only one that others need while they wake has to give a number. Where fields must be set first, a static method
/// takes the mark and adds the component itself: <c>[Service] static void AddTo(SceneObject services)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, Inherited = false)]
public sealed class ServiceAttribute(int number = 1000) : Attribute
{
    public int Number { get; } = number;
}

/// <summary>The object that carries every <see cref="ServiceAttribute">service</see>.</summary>
public static class GameServices
{
    sealed record Service(int Number, Type Home, MemberInfo Marked);

    public static void AddTo(SceneObject services)
    {
        services.Tag = "ScriptUpdater";
        var classes = Marks.OnTypes<ServiceAttribute>().Select(found => new Service(found.Mark.Number, found.Type, found.Type));
        var methods = Marks.OnMethods<ServiceAttribute>().Select(found => new Service(found.Mark.Number, found.Method.DeclaringType!, found.Method));
        foreach (var service in classes.Concat(methods).OrderBy(one => one.Number).ThenBy(one => one.Home.Name, StringComparer.Ordinal))
        {
            if (service.Marked is MethodInfo add) add.CreateDelegate<Action<SceneObject>>()(services);
            else services.Add(service.Home);
        }
    }
}
