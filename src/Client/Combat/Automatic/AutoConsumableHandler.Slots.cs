namespace Selvane;

// Which items are used. They are kept by their templates, so that a stack may be moved or split.
public sealed partial class AutoConsumableHandler
{
    readonly Dictionary<ConsumableType, int> consumableTemplateIds = [];
    bool isLoaded;

    static string KeyOf(ConsumableType type) => $"AutoConsume_{type}";

    /// <summary>The first stack in the bags of what a slot holds.</summary>
    public SelvaneInventoryItem? ItemOf(ConsumableType type) =>
        consumableTemplateIds.TryGetValue(type, out var template) ? Inventory.Instance?.GetInventoryItem(template) : null;

    public void SetConsumableSlot(ConsumableType type, SelvaneInventoryItem? item, bool refresh)
    {
        Assign(type, item?.templateId);
        if (refresh) SaveAndRefresh();
    }

    public void SwapConsumableSlots(ConsumableType a, ConsumableType b)
    {
        var (first, second) = (TemplateOf(a), TemplateOf(b));
        Assign(a, second);
        Assign(b, first);
        SaveAndRefresh();
    }

    public void ClearSlot(ConsumableType type) => SetConsumableSlot(type, null, refresh: true);

    public void ClearAllSlots()
    {
        consumableTemplateIds.Clear();
        SaveAndRefresh();
    }

    /// <summary>Stores the slots; not before the stored ones have been read.</summary>
    public void SaveConsumableSlots()
    {
        if (!isLoaded) return;
        foreach (var type in Enum.GetValues<ConsumableType>())
        {
            if (TemplateOf(type) is { } template) Preferences.Set(KeyOf(type), template);
            else Preferences.Remove(KeyOf(type));
        }
        Preferences.Save();
    }

    /// <summary>Empties the slots whose items are gone. Before the bags have come, nothing is known to be gone.</summary>
    public void UpdateConsumableSlots()
    {
        if (Inventory.Instance is not { BagsAreKnown: true }) return;
        foreach (var type in Enum.GetValues<ConsumableType>())
        {
            if (!isLoaded && Preferences.Has(KeyOf(type))) consumableTemplateIds.TryAdd(type, Preferences.GetInt(KeyOf(type)));
            if (ItemOf(type) is null) consumableTemplateIds.Remove(type);
        }
        isLoaded = true;
    }

    int? TemplateOf(ConsumableType type) => consumableTemplateIds.TryGetValue(type, out var template) ? template : null;

    void Assign(ConsumableType type, int? template)
    {
        if (template is { } id) consumableTemplateIds[type] = id;
        else consumableTemplateIds.Remove(type);
    }

    void SaveAndRefresh()
    {
        SaveConsumableSlots();
        UpdateConsumableSlots();
    }
}
