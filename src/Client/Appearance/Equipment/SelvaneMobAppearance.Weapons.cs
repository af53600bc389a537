namespace Selvane;

// Whether weapons are in the hand or put away, and whether they are seen.
public sealed partial class SelvaneMobAppearance
{
    public bool inCombat;

    /// <summary>Seconds from the end of a fight until the weapons are put away.</summary>
    public float combatCloseDelay = 0.5f;

    public bool unsheatheAllWeaponsNotDefaultRestOnEnterInCombat = true;

    /// <summary>When the weapons go back to where the rules want them; null when nothing waits.</summary>
    double? toRestTime;
    bool moveAllWeaponsToRestSlot;

    /// <summary>When hidden weapons are seen again.</summary>
    double? hideTime;

    public bool InCombatVisual { get => inCombat; set => inCombat = value; }

    bool WeaponIsDrawn => OwnNode?.CheckBooleanProperty("weaponIsDrawn") is true;

    IEnumerable<ActiveEquipmentDisplay> Weapons =>
        AllShown.Where(shown => Inventory.Instance?.itemSlots.GetValueOrDefault(shown.slot)?.type.Contains("Weapon") is true);

    public SceneObject? GetWeaponObject() => Weapons.FirstOrDefault()?.attachedObject.Live();
    public Template? GetWeaponObjectModel() => Weapons.FirstOrDefault()?.equipDisplay.model;
    public string? GetWeaponName() => GetWeaponObjectModel()?.Name;

    protected override void OnFrame()
    {
        if (toRestTime < Clock.Time) SettleWeapons();
        if (hideTime < Clock.Time)
        {
            hideTime = null;
            ShowWeapon();
        }
    }

    void SettleWeapons()
    {
        // While the server says that the weapon is drawn, this is asked again in every frame.
        if (!WeaponIsDrawn)
        {
            toRestTime = null;
            if (!inCombat) SetWeaponsAttachmentSlot();
        }
        if (!moveAllWeaponsToRestSlot) return;
        moveAllWeaponsToRestSlot = false;
        SetWeaponsAttachmentSlot();
    }

    void HandleCombatState(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        inCombat = sender.CheckBooleanProperty("combatstate");
        if (!inCombat) toRestTime = Clock.Time + combatCloseDelay;
        else if (unsheatheAllWeaponsNotDefaultRestOnEnterInCombat) SetWeaponsAttachmentSlot();
    }

    /// <summary>Hangs everything where it belongs now. Forced, also what seems to be there already.</summary>
    public void SetWeaponsAttachmentSlot(bool force = false)
    {
        var drawn = WeaponIsDrawn;
        foreach (var shown in Attached(AllShown))
        {
            var display = shown.equipDisplay;
            var held = !display.useRestSlot || (drawn ? display.checkWeaponIsDrawn : inCombat && !display.defaultRestSlot);
            if (force || held != shown.IsInHand) Hang(shown, atRest: !held);
        }
    }

    /// <summary>Draws the weapons of a slot, and the skins that cover them, for at least so long.</summary>
    public void GetWeapon(string slot, float seconds) => Draw(DrawTargets(slot), seconds);

    void Draw(IEnumerable<ActiveEquipmentDisplay> targets, float seconds)
    {
        foreach (var shown in Attached(targets))
        {
            toRestTime = Clock.Time + seconds;
            if (!shown.IsInHand) Hang(shown, atRest: false);
        }
    }

    /// <summary>Puts away the weapons of a slot, and the skins that cover them.</summary>
    public void WeaponToRest(string slot, float seconds) => PutAway(DrawTargets(slot), seconds);

    /// <summary>Puts away every weapon; after so long, who still fights draws again.</summary>
    public void WeaponToRest(float seconds)
    {
        moveAllWeaponsToRestSlot = true;
        toRestTime = Clock.Time + seconds;
        PutAway(Weapons, seconds);
    }

    void PutAway(IEnumerable<ActiveEquipmentDisplay> targets, float seconds)
    {
        foreach (var shown in Attached(targets).Where(shown => !shown.IsAtRest))
        {
            toRestTime = Clock.Time + seconds;
            Hang(shown, atRest: true);
        }
    }

    /// <summary>The gear worn in a slot, and the skins that hang where it does.</summary>
    public List<ActiveEquipmentDisplay> DrawTargets(string slot)
    {
        var worn = ShownIn(slot);
        return [.. worn, .. Skins.Where(skin => skin.slot == slot || worn.Exists(weapon => weapon.slot == skin.slot))];
    }

    /// <summary>Hides every weapon for so long.</summary>
    public void HideWeapon(float seconds)
    {
        foreach (var shown in Weapons)
        {
            shown.attachedObject.Live()?.Active = false;
            hideTime = Clock.Time + seconds;
        }
    }

    public void ShowWeapon()
    {
        foreach (var shown in Weapons) shown.attachedObject.Live()?.Active = true;
        ApplyWeaponSkinOverride();
    }

    static IEnumerable<ActiveEquipmentDisplay> Attached(IEnumerable<ActiveEquipmentDisplay> among) =>
        among.Where(shown => shown.attachedObject.Exists());

    void Hang(ActiveEquipmentDisplay shown, bool atRest)
    {
        var model = shown.attachedObject!;
        shown.socket = atRest ? shown.RestSocket : shown.slot;
        model.SetParent(atRest ? GetRestSocketTransform(shown.slot) : GetSocketTransform(shown.slot), keepWorldPlace: false);
        RefreshIds(OwnNode);
        (VariantOf(shown.equipDisplay)?.getSlotDef(shown.slot) ?? new()).Seat(model, atRest);
    }
}
