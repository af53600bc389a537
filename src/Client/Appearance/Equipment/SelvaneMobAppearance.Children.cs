namespace Selvane;

// Displays that show a hidden child of the body, or give one another material.
public sealed partial class SelvaneMobAppearance
{
    ActiveEquipmentDisplay ActivateModel(EquipmentDisplay display, string slot)
    {
        var shown = new ActiveEquipmentDisplay(display, slot) { socket = "" };
        if (FindDeepChild(display.ChildName) is not { } child) return shown;
        child.Active = true;
        if (display.material is { } material) shown.baseMaterial = SwapMaterial(child, material);
        ShowItemEffects(child, slot);
        return shown;
    }

    void DeactivateModel(ActiveEquipmentDisplay shown)
    {
        if (FindDeepChild(shown.equipDisplay.ChildName) is not { } child) return;
        if (shown.baseMaterial is { } material) SwapMaterial(child, material);
        if (!ActivatedModelStillWanted(shown) && child != Body?.ActiveHair) child.Active = false;
    }

    /// <summary>Whether another slot shows the same child. What leaves is no longer among what is shown.</summary>
    bool ActivatedModelStillWanted(ActiveEquipmentDisplay leaving) => AllShown.Any(other =>
        other.equipDisplay.equipDisplayType == EquipDisplayType.ActivatedModel
        && other.equipDisplay.ChildName == leaving.equipDisplay.ChildName);

    ActiveEquipmentDisplay? SwapBaseModelTexture(EquipmentDisplay display, string slot) =>
        FindDeepChild(display.ChildName) is { } child ? new(display, slot) { baseMaterial = SwapMaterial(child, display.material) } : null;

    void ResetBaseTexture(ActiveEquipmentDisplay shown)
    {
        if (FindDeepChild(shown.equipDisplay.ChildName) is { } child) SwapMaterial(child, shown.baseMaterial);
    }

    /// <summary>Gives a model another first material and returns the one it had.</summary>
    static Material? SwapMaterial(SceneObject model, Material? material)
    {
        if (model.Get<Renderer>() is not { } renderer) return null;
        var before = renderer.Material;
        // A new list: the old one may be shared by all models of this kind.
        renderer.Materials = [material, .. renderer.Materials.Skip(1)];
        return before;
    }
}
