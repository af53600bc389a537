namespace Diya;

/// <summary>
/// A thing in a scene: a place, a rotation and a scale below a parent, children, and components that make it do something.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    SceneObject? parent;
    bool active = true;
    string name = "";

    /// <summary>Makes an active object in the active scene, or in its parent's.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this(name, parent, parent?.Scene ?? Scenes.Active, asleep: false) { }

    SceneObject(string name, SceneObject? parent, Scene scene, bool asleep)
    {
        Name = name;
        Scene = scene;
        if (parent is not null) Place(parent);
        else scene.Roots.Add(this);
        Asleep = asleep || parent is null && scene.IsBuilding;
        ActiveInTree = !Asleep && (parent is null || parent.ActiveInTree);
    }

    /// <summary>
    /// Builds a whole tree before any of its callbacks run, so that every field is set by then; then wakes it in tree order.
    /// </summary>
    public static SceneObject Build(string name, Action<SceneObject> build, SceneObject? parent = null, Scene? scene = null)
    {
        var root = new SceneObject(name, parent, scene ?? parent?.Scene ?? Scenes.Active, asleep: true);
        try
        {
            build(root);
        }
        finally
        {
            if (root.parent is not null || !root.Scene.IsBuilding) Wake(root);
        }
        return root;
    }

    /// <summary>Ends the sleep of trees that were built: everybody is created before anybody is enabled.</summary>
    internal static void Wake(params ReadOnlySpan<SceneObject> roots)
    {
        var all = new List<Component>();
        foreach (var root in roots)
        {
            root.Asleep = false;
            if (!root.active || root.parent is { ActiveInTree: false } || root.ActiveInTree) continue;
            root.SetActiveInTree(true);
            root.Collect(all, inactive: false);
        }
        foreach (var component in all) component.Wake();
        foreach (var component in all) component.Refresh();
    }

    public override string Name { get => name; set => name = value ?? ""; }

    /// <summary>The scene that the object belongs to and goes with.</summary>
    public Scene Scene { get; private set; }

    /// <summary>0 to 31; decides which cameras draw it and which queries meet it.</summary>
    public int Layer { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>It will never move again, so that what draws it need not look where it is.</summary>
    public bool IsStatic { get; set; }

    /// <summary>Still being built: callbacks wait until the whole tree is there.</summary>
    bool Asleep { get; set; }

    /// <summary>The object's own switch. It only counts when all its parents are active too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Refresh();
        }
    }

    public bool ActiveInTree { get; private set; }

    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value);
    }

    public SceneObject Root => parent?.Root ?? this;

    /// <summary>Whether the other object is this one or lies below it.</summary>
    public bool Holds(SceneObject? other)
    {
        while (other is not null && other != this) other = other.parent;
        return other is not null;
    }

    /// <summary>The names from the root down, with slashes between.</summary>
    public string Path => parent is null ? Name : $"{parent.Path}/{Name}";

    /// <summary>Where the object stands among its parent's children.</summary>
    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    List<SceneObject> Siblings => parent?.children ?? Scene.Roots;

    /// <summary>Hangs the object below another, or at the top of its scene. It keeps its place in the world unless told to keep its place below the parent.</summary>
    public void SetParent(SceneObject? to, bool keepWorldPlace = true)
    {
        if (to == parent) return;
        if (Holds(to)) throw new InvalidOperationException($"\"{Name}\" cannot hang below itself.");
        var (position, rotation, scale) = (Position, Rotation, Scale);
        Siblings.Remove(this);
        parent = null;
        if (to is null) Scene.Roots.Add(this);
        else Place(to);
        MarkMoved();
        if (keepWorldPlace)
        {
            Position = position;
            Rotation = rotation;
            Scale = scale;
        }
        Refresh();
    }

    void Place(SceneObject below)
    {
        parent = below;
        below.children.Add(this);
        if (Scene != below.Scene) MoveTo(below.Scene);
    }

    void MoveTo(Scene scene)
    {
        Scene = scene;
        foreach (var child in children) child.MoveTo(scene);
    }

    /// <summary>Moves an object without parent, and all below it, into another scene.</summary>
    public void SetScene(Scene scene)
    {
        if (parent is not null) throw new InvalidOperationException($"\"{Path}\" goes where its parent goes.");
        Scene.Roots.Remove(this);
        scene.Roots.Add(this);
        MoveTo(scene);
    }

    /// <summary>Keeps the object, with its whole tree, when another scene is loaded.</summary>
    public void Keep() => Root.SetScene(Scenes.Kept);

    // Finding

    /// <summary>The child of that name, made when there is none.</summary>
    public SceneObject Child(string name) => children.Find(child => child.Name == name) ?? new SceneObject(name, this);

    /// <summary>The object at a path of names below this one, such as "Hips/Spine"; inactive ones count.</summary>
    public SceneObject? Find(string path)
    {
        var place = this;
        foreach (var step in path.Split('/'))
        {
            place = step == ".." ? place.parent : place.children.Find(child => child.Name == step);
            if (place is null) return null;
        }
        return place;
    }

    /// <summary>The nearest object of that name at or below this one, level by level; inactive ones count.</summary>
    public SceneObject? FindNearest(string name)
    {
        var open = new Queue<SceneObject>([this]);
        while (open.TryDequeue(out var next))
        {
            if (next.Name == name) return next;
            foreach (var child in next.children) open.Enqueue(child);
        }
        return null;
    }

    /// <summary>The first object of that name at or below this one in tree order; inactive ones count.</summary>
    public SceneObject? FindFirst(string name) => Tree().FirstOrDefault(place => place.Name == name);

    /// <summary>This object and all below it, parents before children.</summary>
    public IEnumerable<SceneObject> Tree()
    {
        var open = new Stack<SceneObject>([this]);
        while (open.TryPop(out var next))
        {
            if (next.Destroyed) continue;
            yield return next;
            for (var i = next.children.Count - 1; i >= 0; i--) open.Push(next.children[i]);
        }
    }

    // Components

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public Component? Get(string typeName) => components.Find(component => component.GetType().Name == typeName);

    public bool TryGet<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? found) where T : class => (found = Get<T>()) is not null;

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

    internal void Collect<T>(List<T> found, bool inactive) where T : class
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
        set?.Invoke();
        if (!ActiveInTree) return;
        component.Wake();
        component.Refresh();
    }

    internal void Detach(Component component) => components.Remove(component);

    // Notices

    /// <summary>
    /// Calls every [Notice] method of that name on this object's components. All receivers are served; their failures are returned.
    /// With <paramref name="required"/>, a notice that nobody takes is logged.
    /// </summary>
    public IReadOnlyList<Exception> Send(string notice, object? value = null, bool required = false) => Send(notice, value, required, below: false);

    /// <summary>As <see cref="Send"/>, for this object and all below it.</summary>
    public IReadOnlyList<Exception> Broadcast(string notice, object? value = null, bool required = false) => Send(notice, value, required, below: true);

    IReadOnlyList<Exception> Send(string notice, object? value, bool required, bool below)
    {
        List<Exception>? failures = null;
        var taken = Deliver(notice, value, below, ref failures);
        if (required && !taken) Log.Warning($"Nothing on \"{Path}\" takes the notice \"{notice}\".", this);
        return failures ?? (IReadOnlyList<Exception>)[];
    }

    bool Deliver(string notice, object? value, bool below, ref List<Exception>? failures)
    {
        if (!ActiveInTree) return false;
        var taken = false;
        // Receivers may add or remove components and children; who was there when the notice came gets it.
        foreach (var component in components.ToArray())
            if (!component.Destroyed) taken |= Notices.Deliver(component, notice, value, ref failures);
        if (below)
            foreach (var child in children.ToArray())
                taken |= child.Deliver(notice, value, below, ref failures);
        return taken;
    }

    // Life

    void Refresh()
    {
        if (Asleep) return;
        if (active && (parent is null || parent.ActiveInTree)) Wake(this);
        else if (ActiveInTree) SetActiveInTree(false);
    }

    void SetActiveInTree(bool now)
    {
        ActiveInTree = now;
        if (!now)
        {
            foreach (var component in components.ToArray())
            {
                component.Refresh();
                component.StopRoutines();
            }
        }
        foreach (var child in children.ToArray())
        {
            var childNow = now && child.active && !child.Asleep;
            if (childNow != child.ActiveInTree) child.SetActiveInTree(childNow);
        }
    }

    /// <summary>Removes the object and all below it at the end of the frame.</summary>
    public override void Destroy() => Removals.AtEndOfFrame(this);

    /// <summary>Removes the object and all below it after so many seconds of game time.</summary>
    public void DestroyAfter(float seconds) => Removals.At(Clock.Time + seconds, this);

    /// <summary>Removes the object and all below it now.</summary>
    public void DestroyNow()
    {
        if (Destroyed) return;
        Siblings.Remove(this);
        Leave();
    }

    void Leave()
    {
        foreach (var component in components.ToArray()) component.Leave();
        foreach (var child in children.ToArray()) child.Leave();
        ActiveInTree = false;
        Destroyed = true;
        components.Clear();
        children.Clear();
    }
}
