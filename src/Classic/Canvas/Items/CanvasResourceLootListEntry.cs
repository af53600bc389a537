namespace Selvane;

/// <summary>One stack that was gathered.</summary>
public sealed class CanvasResourceLootListEntry : CanvasLootRow
{
    protected override bool NamesItsQuality => true;
}
