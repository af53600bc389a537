namespace Selvane;

/// <summary>Shows a shop from a level on, which it reads off a label.</summary>
public sealed class ShopUnlockByLevelRich : Component
{
    public CanvasLabel? levelRich;
    public CanvasGroup? shopCanvasGroup;
    public int requiredLevel = 15;

    bool? lastUnlocked;

    /// <summary>-1 while there is none to be read.</summary>
    public int GetLevel() => levelRich.Live()?.Text.AsInt() ?? -1;

    public void Apply(bool unlocked)
    {
        if (shopCanvasGroup.Live() is { } shop) shop.Shown = shop.Interactable = unlocked;
    }

    /// <param name="force">Also when it has shown the same before, as somebody else may have changed it.</param>
    public void Evaluate(bool force)
    {
        if (GetLevel() is not (>= 0 and var level) || !force && lastUnlocked == level >= requiredLevel) return;
        lastUnlocked = level >= requiredLevel;
        Apply(lastUnlocked.Value);
    }

    protected override void OnStarted() => Evaluate(force: true);
    protected override void OnFrame() => Evaluate(force: false);
}
