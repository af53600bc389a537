namespace Selvane;

/// <summary>A component on a worn model that shows the enchantment and the gems of its item.</summary>
public interface IItemEffects
{
    /// <summary>The model was just put on. The value counts where the wearer's node has none for that slot.</summary>
    void DisplayVFX(string slot, SelvaneNode? node, string? displayValue);
}
