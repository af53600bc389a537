namespace Selvane;

/// <summary>One item, or one currency, that a corpse holds.</summary>
public sealed class CanvasLootListEntry : CanvasLootRow
{
    protected override bool NamesItsQuality => false;
}
