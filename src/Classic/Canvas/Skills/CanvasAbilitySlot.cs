namespace Selvane;

/// <summary>Where an ability is taken from. Nothing can be put here, and what is let go anywhere stays in the list.</summary>
public sealed class CanvasAbilitySlot : CanvasDraggableSlot
{
    /// <summary>Shows the ability also while it has not been learnt and cannot be taken.</summary>
    public CanvasPicture? icon;

    SelvaneAbility? ability;

    public CanvasAbilitySlot() => slotBehaviour = DraggableBehaviour.SourceOnly;

    public void UpdateAbilityData(SelvaneAbility? ability)
    {
        this.ability = ability;
        icon?.Enabled = ability is not null;
        icon?.Picture = ability?.Icon;
        if (ability is not null && Abilities.Instance?.GetPlayerAbility(ability.id) is not null)
        {
            ShowIcon(ability, ActivatableType.Ability);
            return;
        }
        // A row is used again for other abilities.
        CanvasActivatable?.Object.DestroyNow();
        canvasActivatable = null;
    }

    public override void OnDrop(CanvasPointer eventData) => Log.Info("On Drop");
    public override void ClearChildSlot() => canvasActivatable = null;
    public override void Activate() => ability?.Activate();
}
