namespace Selvane;

// Models of their own that hang in sockets: weapons, hats, wings.
public sealed partial class SelvaneMobAppearance
{
    /// <summary>A weapon without effects of its own was put on: the model, its slot, its wearer and the item's display value.</summary>
    public static event Action<SceneObject, string, SelvaneNode?, string?>? BareWeaponAttached;

    ActiveEquipmentDisplay? AttachObject(EquipmentDisplay display, string wornIn)
    {
        if (!Enum.IsDefined(display.gearType)) return null;
        if (node.Live()?.PropertyExists(PROPS.CHARACTER_RACE) is true) RefreshIds(node);
        if (OwnNode?.PropertyExists(PROPS.CHARACTER_RACE) is true) RefreshIds(OwnNode);
        var variant = VariantOf(display);
        // A skin has no socket of its own: it hangs where the weapon does that it covers.
        if (!display.isOverrideSlot() && IsSkinSlot(wornIn) && GetSocketTransformOrNull(wornIn) is null && variant is { slot: [var usual, ..] })
            wornIn = SkinFirstHand(display, variant) ?? usual;

        var slot = display.SlotWhenWornIn(wornIn);
        var shown = new ActiveEquipmentDisplay(display, slot) { socket = slot };
        var isWeapon = display.gearType == GearType.AttachedObjectWeapon;
        if (!isWeapon && Body is { } body)
        {
            shown.coversHead = true;
            handleHairDisables(display, body);
            handleBodyDisables(display, body, slot);
        }
        if ((variant?.model ?? display.model) is not { } template) return shown;

        var atRest = isWeapon && display.defaultRestSlot && !WeaponIsDrawn;
        var model = shown.attachedObject = template.Make(atRest ? GetRestSocketTransform(slot) : GetSocketTransform(slot));
        // A camera that sees only the layer of a stage must see what its model holds.
        foreach (var part in model.Tree()) part.Layer = Object.Layer;
        if (display.material is { } material) SwapMaterial(model, material);
        if (!ShowItemEffects(model, wornIn) && isWeapon) BareWeaponAttached?.Invoke(model, wornIn, Wearer, displayVal);
        model.Send("SetRootObject", Object);

        if (variant is null) Log.Warning($"AttachObject: no gender for {display.Name}");
        else if (variant.getSlotDef(slot) is { } seat) seat.Seat(model, atRest);
        else Log.Warning($"AttachObject: no slot for {display.Name}");
        return shown;
    }

    void RemoveAttachedObject(ActiveEquipmentDisplay shown)
    {
        shown.attachedObject.Live()?.Destroy();
        if (Body is not { } body) return;
        handleHairEnables(shown, body);
        handleBodyReenable(shown, body);
    }

    /// <summary>Takes away every attached model at once, for a preview that is about to be dressed anew.</summary>
    public void ResetAttachObject()
    {
        foreach (var shown in AllShown)
        {
            shown.attachedObject?.DestroyNow();
            shown.attachedObject = null;
        }
    }

    /// <summary>Takes over the sockets of a model that has arrived, and moves everything there.</summary>
    public void SetupSockets(SelvaneMobSockets brought)
    {
        slots = brought.slots;
        sockets = brought.sockets;
        restsockets = brought.restsockets;
        SetWeaponsAttachmentSlot(force: true);
    }

    GenderDef? VariantOf(EquipmentDisplay display) => display.GetGanderDisplayDef(race, aspect, gender);

    /// <summary>False when the model has none.</summary>
    bool ShowItemEffects(SceneObject model, string slot)
    {
        if (model.Get<IItemEffects>() is not { } effects) return false;
        effects.DisplayVFX(slot, Wearer, displayVal);
        return true;
    }
}
