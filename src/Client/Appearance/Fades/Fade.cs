namespace Selvane;

/// <summary>Makes a model, and whatever it carries, more or less see-through. Its materials are left alone: others may share them.</summary>
public abstract class Fade : Component
{
    /// <summary>The renderers to fade; when not set, all that hang below the model at the time.</summary>
    public Renderer[]? renderers;

    readonly List<Renderer> gathered = [];
    float shown = 1;

    /// <summary>From 0, unseen, to 1.</summary>
    public float Alpha { get; protected set; } = 1;

    /// <summary>A further factor, while the model would hide something else. Its name stays as it is.</summary>
    public float Share { get; set; } = 1;

    /// <summary>Hides the model whatever its alpha.</summary>
    protected virtual bool IsHidden => false;

    protected List<Renderer> Renderers()
    {
        gathered.Clear();
        if (renderers is null) Gather(Object);
        else gathered.AddRange(renderers);
        return gathered;
    }

    /// <summary>Leaves no garbage behind: somebody who sneaks asks in every frame.</summary>
    void Gather(SceneObject part)
    {
        for (var i = 0; i < part.Components.Count; i++)
            if (part.Components[i] is Renderer renderer) gathered.Add(renderer);
        for (var i = 0; i < part.Children.Count; i++) Gather(part.Children[i]);
    }

    // Again and again while it is see-through, for the weapon that is drawn meanwhile.
    protected override void OnLateFrame()
    {
        var whole = IsHidden ? 0 : Alpha;
        var wanted = whole * Share;
        if (wanted == 1 && shown == 1) return;
        shown = wanted;
        foreach (var renderer in Renderers()) (renderer.Opacity, renderer.FadesWith) = (renderer is WorldText ? whole : wanted, Object);
    }

    /// <summary>
    /// Takes so many steps, the first at once, and tells each how many are left with it. Steps that a slow frame has missed are made up for:
    /// a fade must be over before its model is removed.
    /// </summary>
    protected static IEnumerable<Wait?> Steps(int count, float interval, Action<int> step)
    {
        var due = Clock.Time;
        for (var left = count; left >= 1; left--)
        {
            step(left);
            due += interval;
            while (Clock.Time < due) yield return null;
        }
    }
}
