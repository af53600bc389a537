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
        RefreshHidden();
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

    /// <summary>Builds a tree that sleeps for ever, and that nobody finds in a scene.</summary>
    internal static SceneObject BuildApart(string name, Action<SceneObject> build)
    {
        var root = new SceneObject(name, null, Scenes.Kept, asleep: true);
        root.Siblings.Remove(root);
        build(root);
        return root;
    }

    /// <summary>
    /// Begins a tree that is in no scene and sleeps until it joins one: for whatever is built piece by piece before anybody comes.
    /// </summary>
    public static SceneObject Begin(string name) => BuildApart(name, static _ => { });

    /// <summary>Hangs such a tree below an object, where it wakes with it.</summary>
    public void Join(SceneObject to)
    {
        SetParent(to, keepWorldPlace: false);
        Wake(this);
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

    /// <summary>The template whose root it is.</summary>
    public Template? MadeFrom { get; internal set; }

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
            CountChange();
            Refresh();
        }
    }

    public bool ActiveInTree { get; private set; }

    /// <summary>
    /// Cameras leave out the object and all below it, also what comes later. It goes on living, and no renderer's own switches are touched.
    /// </summary>
    public bool Hidden
    {
        get;
        set
        {
            field = value;
            RefreshHidden();
        }
    }

    public bool HiddenInTree { get; private set; }

    /// <summary>Hidden, or somebody looks past it: then its shadow stays, since the light must not change with the view.</summary>
    public bool UnseenInTree { get; private set; }

    /// <summary>So many components let one look past it just now.</summary>
    internal int LooksPast
    {
        get;
        set
        {
            field = value;
            RefreshHidden();
        }
    }

    void RefreshHidden()
    {
        var hidden = Hidden || parent is { HiddenInTree: true };
        var unseen = hidden || LooksPast > 0 || parent is { UnseenInTree: true };
        if ((hidden, unseen) == (HiddenInTree, UnseenInTree)) return;
        (HiddenInTree, UnseenInTree) = (hidden, unseen);
        foreach (var child in children) child.RefreshHidden();
    }

    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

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
        parent?.CountChange();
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
