namespace Selvane;

/// <summary>An effect or a requirement of an item.</summary>
public readonly record struct ItemLine(string Kind, string Name, string Value)
{
    /// <summary>0 for what is none, so that a slip in one definition costs a row and not the tooltip.</summary>
    public int Number => Value.AsInt() ?? 0;
}

/// <summary>Reads an item's lists side by side.</summary>
public static class ItemLines
{
    extension(SelvaneInventoryItem item)
    {
        public IEnumerable<ItemLine> Effects => Join(item.itemEffectTypes, item.itemEffectNames, item.itemEffectValues);
        public IEnumerable<ItemLine> Requirements => Join(item.itemReqTypes, item.itemReqNames, item.itemReqValues);

        /// <summary>Definitions say it among their requirements.</summary>
        public int RequiredLevel => item.Requirements.Where(need => need.Kind == "Level" && int.TryParse(need.Value, out _))
            .Select(need => need.Number).FirstOrDefault(item.reqLevel);

        public List<ItemLine> EffectsOf(string kind) => [.. item.Effects.Where(effect => effect.Kind == kind)];
    }

    static IEnumerable<ItemLine> Join(List<string> kinds, List<string> names, List<string> values) =>
        kinds.Zip(names, values).Select(entry => new ItemLine(entry.First, entry.Second, entry.Third));
}
