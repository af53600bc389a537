using System.Buffers;

namespace Diya;

// What makes an object do something, and the notices that reach it.
public sealed partial class SceneObject
{
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public Component? Get(string typeName) => components.Find(component => component.GetType().Name == typeName);

    public IEnumerable<T> GetAll<T>() where T : class => components.OfType<T>();

    /// <summary>The first of a kind at or below this object, in tree order.</summary>
    public T? GetInChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInTree) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetInChildren<T>(inactive) is { } found) return found;
        return null;
    }

    public List<T> GetAllInChildren<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    /// <summary>Adds to a list that the caller keeps, where nothing may be allocated.</summary>
    public void Collect<T>(List<T> found, bool inactive) where T : class
    {
        if (!inactive && !ActiveInTree) return;
        foreach (var component in components)
            if (component is T one) found.Add(one);
        foreach (var child in children) child.Collect(found, inactive);
    }

    /// <summary>The first of a kind at or above this object.</summary>
    public T? GetInParents<T>() where T : class => Get<T>() ?? parent?.GetInParents<T>();

    /// <summary>Adds a component. Its fields are set by <paramref name="set"/> before its first callback runs.</summary>
    public T Add<T>(Action<T>? set = null) where T : Component, new()
    {
        var component = new T();
        Add(component, set is null ? null : () => set(component));
        return component;
    }

    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Add(component, null);
        return component;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    void Add(Component component, Action? set)
    {
        if (Destroyed) throw new InvalidOperationException($"\"{Name}\" is destroyed and takes no {component.GetType().Name}.");
        component.Attach(this);
        foreach (var needed in component.Kind.Needs)
            if (!components.Exists(needed.IsInstanceOfType)) Add(needed);
        components.Add(component);
        CountChange();
        set?.Invoke();
        if (!ActiveInTree) return;
        component.Wake();
        component.Refresh();
    }

    /// <summary>
    /// Takes every other component out of this tree at once. One that is needed goes after those that need it, and stays while one of them does.
    /// </summary>
    public void KeepOnly(Func<Component, bool> kept)
    {
        var spare = GetAllInChildren<Component>(inactive: true).FindAll(component => !kept(component));
        for (var before = int.MaxValue; spare.Count < before; spare.RemoveAll(component => component.Destroyed))
        {
            before = spare.Count;
            foreach (var component in spare)
                if (!component.Object.components.Exists(other => other != component && other.Needs(component))) component.DestroyNow();
        }
    }

    internal void Detach(Component component)
    {
        components.Remove(component);
        CountChange();
    }

    // Notices

    /// <summary>
    /// Calls every [Notice] method of that name on this object's components. All receivers are served; the failure of one is logged.
    /// With <paramref name="required"/>, a notice that nobody takes is logged.
    /// </summary>
    public void Send(string notice, object? value = null, bool required = false) => Send(notice, value, required, below: false);

    /// <summary>As <see cref="Send"/>, for this object and all below it.</summary>
    public void Broadcast(string notice, object? value = null, bool required = false) => Send(notice, value, required, below: true);

    /// <summary>As <see cref="Send"/>, for senders who speak about failures themselves: they are returned.</summary>
    public IReadOnlyList<Exception> TrySend(string notice, object? value = null)
    {
        List<Exception>? failures = null;
        Deliver(notice, value, below: false, ref failures);
        return failures ?? (IReadOnlyList<Exception>)[];
    }

    void Send(string notice, object? value, bool required, bool below)
    {
        List<Exception>? failures = null;
        var taken = Deliver(notice, value, below, ref failures);
        if (required && !taken) Log.Warning($"Nothing on \"{Path}\" takes the notice \"{notice}\".", this);
        if (failures is null) return;
        foreach (var failure in failures) Log.Error($"The notice \"{notice}\" failed on \"{Path}\"", failure, this);
    }

    bool Deliver(string notice, object? value, bool below, ref List<Exception>? failures)
    {
        if (!ActiveInTree) return false;
        var taken = false;
        // Receivers may add or remove components and children; who was there when the notice came gets it.
        var count = components.Count;
        var there = ArrayPool<Component>.Shared.Rent(components.Count);
        components.CopyTo(there);
        for (var i = 0; i < count; i++)
            if (!there[i].Destroyed) taken |= Notices.Deliver(there[i], notice, value, ref failures);
        // Bodies are told of their steps in every frame, so the list is lent.
        ArrayPool<Component>.Shared.Return(there, clearArray: true);
        if (below)
            foreach (var child in children.ToArray())
                taken |= child.Deliver(notice, value, below, ref failures);
        return taken;
    }
}
