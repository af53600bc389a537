namespace Diya;

// Above and below an object, and how to find others from it.
public sealed partial class SceneObject
{
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value);
    }

    public SceneObject Root => parent?.Root ?? this;

    /// <summary>
    /// Another number whenever an object or a component has come or gone, or an object has been switched, at or below this one.
    /// What was collected from the tree holds as long as it stays the same.
    /// </summary>
    public int TreeVersion { get; private set; }

    void CountChange()
    {
        for (var at = this; at is not null; at = at.parent) at.TreeVersion++;
        ChildrenChanged();
    }

    partial void ChildrenChanged();
    partial void Rehung(bool keptWorldPlace);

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
            parent?.ChildrenChanged();
        }
    }

    List<SceneObject> Siblings => parent?.children ?? Scene.Roots;

    /// <summary>
    /// Hangs the object below another, or at the top of its scene. It keeps its place in the world unless told to keep its place below the
    /// parent.
    /// </summary>
    public void SetParent(SceneObject? to, bool keepWorldPlace = true)
    {
        if (to == parent) return;
        if (Holds(to)) throw new InvalidOperationException($"\"{Name}\" cannot hang below itself.");
        var position = Position;
        var rotation = Rotation;
        var scale = Scale;
        Siblings.Remove(this);
        parent?.CountChange();
        parent = null;
        if (to is null) Scene.Roots.Add(this);
        else Place(to);
        RefreshHidden();
        MarkMoved();
        if (keepWorldPlace)
        {
            Position = position;
            Rotation = rotation;
            Scale = scale;
        }
        Rehung(keepWorldPlace);
        Refresh();
    }

    void Place(SceneObject below)
    {
        parent = below;
        below.children.Add(this);
        below.CountChange();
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
}
