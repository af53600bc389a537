using static Qel.QelMineNet;

namespace Qel;

/// <summary>The nodes of the map as they stand in the scene: each that is awake, and each tree.</summary>
/// <param name="host">Runs what moves.</param>
sealed class NodeViews(Component host, MineScene scene, NodeBlows blows)
{
    const float GrowSeconds = 0.45f;

    // From how far each is seen.
    const float HerbCull = 90, VeinCull = 150, TreeCull = 250, CullHysteresis = 6, CullTick = 0.1f;
    const int CullSlices = 4;

    readonly NodeBuilder builder = new(scene);

    readonly Dictionary<int, NodeView> views = [];
    readonly List<NodeView> cullList = [];
    double nextCull;
    int cullCursor;
    bool cullDirty;

    public void RebuildAll()
    {
        foreach (var view in views.Values) view.Go.Destroy();
        views.Clear();
        cullDirty = true;
        foreach (var node in Nodes.Values) EnsureView(node, StateOf(node.id));
    }

    /// <summary>They have gone with their scene.</summary>
    public void Clear()
    {
        views.Clear();
        cullList.Clear();
    }

    public void OnNodes(IReadOnlyList<int> ids)
    {
        if (scene.Root is null) return;
        foreach (var id in ids)
        {
            if (StateOf(id) is not { } state || !Nodes.TryGetValue(id, out var node)) continue;
            if (state.st == StDark) WorkOut(id, dropsFruit: true);
            else EnsureView(node, state);
        }
    }

    /// <summary>A miner's swing has reached the node.</summary>
    public void Impact(int node, bool local)
    {
        if (views.GetValueOrDefault(node) is not { IsHidden: false } view) return;
        if (view.Kind == "vein") blows.Strike(view, local);
        else blows.Rustle(view, local);
    }

    /// <summary>A tree loses its fruit, a herb wilts, and anything else breaks.</summary>
    public void WorkOut(int id, bool dropsFruit)
    {
        if (!views.TryGetValue(id, out var view)) return;
        if (view.Kind == "tree")
        {
            if (view.HasFruit && dropsFruit) blows.DropFruit(view);
            SetFruit(view, false);
            return;
        }
        if (view.Kind == "herb") blows.Pluck(view);
        else blows.Shatter(id, view);
        views.Remove(id);
        cullDirty = true;
    }

    void EnsureView(NodeDef node, QelMineNet.NodeState? state)
    {
        var isAwake = state is { st: not StDark };
        if (node.IsTree)
        {
            if (ViewAs(node, (NodeBuilder.PlantKey(node, state), "", 0)) is { } tree) SetFruit(tree, isAwake);
        }
        else if (isAwake && !(node.IsShard && Trial > 0))
        {
            ViewAs(node, (state!.fam, state.fam2, state.var));
        }
    }

    /// <summary>The view that is there if it has this look, else a new one; null where the libraries have nothing to build it of.</summary>
    NodeView? ViewAs(NodeDef node, (string Fam, string Fam2, int Var) look)
    {
        if (views.TryGetValue(node.id, out var old) && !old.Go.Destroyed && old.Look == look) return old;
        old?.Go.Destroy();
        views.Remove(node.id);
        cullDirty = true;
        if (builder.Build(node, StateOf(node.id)) is not { } view) return null;
        views[node.id] = view;
        view.Look = look;
        if (Camera.Main is { } camera) Cull(view, camera.Object.Position);
        if (!node.IsTree && !view.IsHidden) host.StartRoutine(GrowIn(view.Go));
        return view;
    }

    static void SetFruit(NodeView tree, bool on)
    {
        tree.HasFruit = on;
        tree.Fruit.Live()?.Active = on;
        tree.Leaf.Live()?.Active = !on || tree.Fruit is null;
    }

    static IEnumerable<Wait?> GrowIn(SceneObject node)
    {
        // A collider would be made anew at each change of scale.
        var full = node.LocalScale;
        var body = node.Find("body");
        body?.Active = false;
        for (var grown = 0f; grown < 1 && !node.Destroyed;)
        {
            grown += Clock.Step / GrowSeconds;
            node.LocalScale = full * (1 - 0.8f * MathF.Pow(1 - Maths.Clamp01(grown), 3));
            yield return null;
        }
        body.Live()?.Active = true;
    }

    /// <summary>A share of the views at each pass.</summary>
    public void TickCull()
    {
        if (Clock.UnscaledTime < nextCull || views.Count == 0 || Camera.Main is not { } camera) return;
        nextCull = Clock.UnscaledTime + CullTick;
        if (cullDirty)
        {
            // The cursor goes on: where nodes wake all the time, starting over would never reach the last.
            cullList.Clear();
            cullList.AddRange(views.Values);
            cullDirty = false;
        }
        for (var left = (cullList.Count + CullSlices - 1) / CullSlices; left > 0; left--)
        {
            cullCursor %= cullList.Count;
            Cull(cullList[cullCursor++], camera.Object.Position);
        }
    }

    static void Cull(NodeView view, Vector3 eye)
    {
        if (view.Go.Destroyed) return;
        var distance = view.Kind switch { "herb" => HerbCull, "tree" => TreeCull, _ => VeinCull };
        view.Go.Active = (view.Center - eye).Flat.Length <= distance + (view.Go.Active ? CullHysteresis : -CullHysteresis);
    }
}
