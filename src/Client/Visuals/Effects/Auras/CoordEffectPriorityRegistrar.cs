namespace Selvane;

/// <summary>On the root of wings or a shield: lets the character's manager show and hide what is below it.</summary>
public sealed class CoordEffectPriorityRegistrar : Component
{
    /// <summary>Gives the root's layer to everything below it.</summary>
    public bool applyLayerRecursively = true;

    CoordEffectPriorityManager? manager;

    public bool isVisualsEnabled { get; private set; } = true;

    public void SetVisualsEnabled(bool enabled)
    {
        if (enabled == isVisualsEnabled) return;
        isVisualsEnabled = enabled;
        foreach (var child in Object.Children) child.Active = enabled;
    }

    protected override void OnStarted()
    {
        if (applyLayerRecursively)
            foreach (var part in Object.Tree()) part.Layer = Object.Layer;
        TryRegister();
    }

    protected override void OnFrame() => TryRegister();

    protected override void OnDestroyed() => manager.Live()?.Unregister(this);

    void TryRegister()
    {
        if (manager is not null) return;
        manager = GetInParents<CoordEffectPriorityManager>() ?? GetInParents<SelvaneNode>()?.Add<CoordEffectPriorityManager>();
        manager?.Register(this);
    }
}
