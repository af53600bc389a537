using System.Reflection;

namespace Selvane;

/// <summary>
/// Marks a component that is made once, with the client, and stays for as long as the game runs. Only one that others
/// need while they wake has to give its <see cref="ServiceStep">step</see>. Where fields must be set first, a static method
/// takes the mark and adds the component itself: <c>[Service] static void AddTo(SceneObject services)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, Inherited = false)]
public sealed class ServiceAttribute(ServiceStep step = ServiceStep.Others) : Attribute
{
    public ServiceStep Step { get; } = step;
}

/// <summary>The object that carries every <see cref="ServiceAttribute">service</see>.</summary>
public static class GameServices
{
    sealed record Service(ServiceStep Step, Type Home, MemberInfo Marked);

    public static void AddTo(SceneObject services)
    {
        services.Tag = "ScriptUpdater";
        var classes = Marks.OnTypes<ServiceAttribute>().Select(found => new Service(found.Mark.Step, found.Type, found.Type));
        var methods = Marks.OnMethods<ServiceAttribute>().Select(found => new Service(found.Mark.Step, found.Method.DeclaringType!, found.Method));
        foreach (var service in classes.Concat(methods).OrderBy(one => one.Step).ThenBy(one => one.Home.Name, StringComparer.Ordinal))
        {
            if (service.Marked is MethodInfo add) add.CreateDelegate<Action<SceneObject>>()(services);
            else services.Add(service.Home);
        }
    }
}
