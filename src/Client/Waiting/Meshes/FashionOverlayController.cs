namespace Qel;

/// <summary>While a costume is worn, the armour under it stays out of sight, whoever shows it.</summary>
public sealed class FashionOverlayController : Component
{
    public List<SceneObject?> modularArmors = [];

    readonly List<Renderer> cachedRenderers = [];
    /// <summary>Those that were to be seen before.</summary>
    readonly HashSet<Renderer> switchedOff = [];

    public void CacheAllRenderers()
    {
        cachedRenderers.Clear();
        foreach (var armour in modularArmors) armour.Live()?.Collect(cachedRenderers, inactive: true);
    }

    public void DisableAllRenderers()
    {
        foreach (var renderer in cachedRenderers)
        {
            if (renderer is not { Destroyed: false, Enabled: true }) continue;
            renderer.Enabled = false;
            switchedOff.Add(renderer);
        }
    }

    public void RestoreAllRenderers()
    {
        foreach (var renderer in switchedOff) renderer.Live()?.Enabled = true;
        switchedOff.Clear();
    }

    protected override void OnEnabled()
    {
        CacheAllRenderers();
        DisableAllRenderers();
    }

    protected override void OnFrame() => DisableAllRenderers();
    protected override void OnDisabled() => RestoreAllRenderers();
}
