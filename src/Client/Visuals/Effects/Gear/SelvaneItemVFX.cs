namespace Selvane;

/// <summary>The look that some gems give the item that they are set in: a part of its model, or else a copy of a template.</summary>
public sealed class ItemSocketEffect
{
    public List<int> items = [];
    public SceneObject? effectObject, disableObject;
    public Template? effectPrefab;
}

/// <summary>
/// Shows on a worn model how far its item is enchanted and which gems it holds. Servers tell that as "1002;E3;SGem|0|7030":
/// the item, its level, and for each socket the gem in the third place.
/// </summary>
public sealed class SelvaneItemVFX : Component, IItemEffects
{
    /// <summary>The value may come a moment after the model; in seconds.</summary>
    const float AwaitsValue = 0.1f;

    /// <summary>The parts that each level shows and hides, the first level first.</summary>
    public List<SceneObject?> enchantsObject = [], enchantsDisableObject = [];
    /// <summary>The plain look, which any level hides.</summary>
    public SceneObject? disableObject;
    public List<ItemSocketEffect> socketEffects = [];

    readonly Stack<Action> undo = [];
    string val = "";
    Routine? display;

    public void DisplayVFX(string slot, SelvaneNode? node, string? displayValue)
    {
        val = displayValue ?? "";
        display?.Stop();
        if (Object.ActiveInTree) display = After(AwaitsValue, () => Display(slot, node.Live()));
        else Display(slot, node);
    }

    public void ApplyGlow(string slot, string slotData, SelvaneNode? node) => Qel.QelWeaponGlow.Attach(Object, slot, slotData, node);

    void Display(string slot, SelvaneNode? node)
    {
        while (undo.TryPop(out var step)) step();
        var slotData = node?.FindProperty(slot + "DisplayVAL").Boxed as string ?? val;
        List<int> gems = [];
        foreach (var part in slotData.Split(';').Skip(1).Distinct())
        {
            if (part is ['E', .. var digits] && int.TryParse(digits, out var level) && level >= 1) ShowEnchant(level);
            else if (part is ['S', ..] && part.Split('|') is [_, _, var third, ..] && int.TryParse(third, out var gem)) gems.Add(gem);
        }
        // Once, however many gems have the same: their lights would add up to a glare.
        foreach (var look in socketEffects.Where(look => look.items.Exists(gems.Contains))) Show(look);
        ApplyGlow(slot, slotData, node);
    }

    void ShowEnchant(int level)
    {
        Switch(disableObject, on: false);
        if (enchantsObject.ElementAtOrDefault(level - 1).Live() is not { } glow) return;
        Switch(glow, on: true);
        Switch(enchantsDisableObject.ElementAtOrDefault(level - 1), on: false);
    }

    void Show(ItemSocketEffect look)
    {
        if (look.effectObject.Exists()) Switch(look.effectObject, on: true);
        else if (look.effectPrefab?.Make(Object) is { } copy) undo.Push(copy.Destroy);
        else return;
        Switch(look.disableObject, on: false);
    }

    void Switch(SceneObject? part, bool on)
    {
        if (part.Live() is null || part!.Active == on) return;
        part.Active = on;
        undo.Push(() => part.Live()?.Active = !on);
    }
}
