using Qel;

namespace Selvane;

// What each equipment slot shows.
public sealed partial class SelvaneMobAppearance
{
    const string DisplaySuffix = "DisplayID";

    /// <summary>The displays that are shown now, by the property of their slot: "Main HandDisplayID".</summary>
    public readonly Dictionary<string, List<ActiveEquipmentDisplay>> activeEquipDisplays = [];

    /// <summary>Handed to the effects of whatever is put on next: the preview of the player has no node that they could ask.</summary>
    public string? displayVal = "";

    static IEnumerable<string> SlotNames => Inventory.Instance?.itemSlots.Keys ?? Enumerable.Empty<string>();

    IEnumerable<ActiveEquipmentDisplay> AllShown => activeEquipDisplays.Values.SelectMany(shown => shown);

    /// <summary>The property that says what a slot shows.</summary>
    public static string DisplayProperty(string slot) => slot + DisplaySuffix;

    static string SlotOf(string property) => property.Split(DisplaySuffix)[0];

    List<ActiveEquipmentDisplay> ShownIn(string slot) => activeEquipDisplays.GetValueOrDefault(DisplayProperty(slot)) ?? [];

    /// <summary>Replaces what a slot shows. Without an id it shows nothing.</summary>
    public void UpdateEquipDisplay(string property, string? displayId)
    {
        if (IsSkinSlot(property) && !NoteSkin(property, displayId)) displayId = null;
        if (activeEquipDisplays.Remove(property, out var old)) old.ForEach(TakeOff);
        if (!string.IsNullOrEmpty(displayId))
        {
            if (Inventory.LoadEquipmentDisplay(displayId) is { Count: > 0 } displays)
            {
                var slot = SlotOf(property);
                activeEquipDisplays[property] = [.. displays.SelectMany(display => PutOn(display, slot)).OfType<ActiveEquipmentDisplay>()];
                SetWeaponsAttachmentSlot();
            }
            // What was taken off may have hidden something, which must not stay missing.
            else if (old is null) return;
        }
        ApplyWeaponSkinOverride();
        ApplyCostumeMode();
        ReassertWig();
        RequestMeshRecombine();
    }

    ActiveEquipmentDisplay?[] PutOn(EquipmentDisplay display, string slot) => display.equipDisplayType switch
    {
        EquipDisplayType.AttachedObject =>
            [AttachObject(display, slot), SkinSecondHand(display, slot) is { } hand ? AttachObject(display, hand) : null],
        EquipDisplayType.ActivatedModel when !IsSkinSlot(slot) => [ActivateModel(display, slot)],
        EquipDisplayType.BaseTextureSwap => [SwapBaseModelTexture(display, slot)],
        EquipDisplayType.ModularArmor => [ActivateModularArmor(display, slot)],
        _ => [],
    };

    void TakeOff(ActiveEquipmentDisplay shown)
    {
        switch (shown.equipDisplay.equipDisplayType)
        {
            case EquipDisplayType.AttachedObject: RemoveAttachedObject(shown); break;
            case EquipDisplayType.ActivatedModel: DeactivateModel(shown); break;
            case EquipDisplayType.BaseTextureSwap: ResetBaseTexture(shown); break;
            case EquipDisplayType.ModularArmor: DeactivateModularArmor(shown); break;
        }
    }

    /// <summary>Shows every slot anew, here and on the previews of this character.</summary>
    public void ReApplyEquipDisplay()
    {
        if (OwnNode is null) return;
        var previews = Previews(changesOnly: false);
        foreach (var slot in SlotNames) ShowSlot(slot, previews);
    }

    void EquipPropertyHandler(SelvaneObjectNode sender, PropertyChangeEventArgs args) =>
        ShowSlot(SlotOf(args.PropertyName), Previews(changesOnly: true));

    void ShowSlot(string slot, List<SelvaneMobAppearance> previews)
    {
        var property = DisplayProperty(slot);
        foreach (var preview in previews)
        {
            // Whose skins cover the weapons; the player's own are known without.
            if (!QelSkinWear.IsAvatar(preview)) preview.node = OwnNode;
            preview.RefreshIds(OwnNode);
            preview.displayVal = Text(slot + "DisplayVAL");
            preview.UpdateEquipDisplay(property, Text(property));
        }
        UpdateEquipDisplay(property, Text(property));
    }

    /// <summary>The models that stand for this character in windows. Not all of them follow single changes.</summary>
    List<SelvaneMobAppearance> Previews(bool changesOnly)
    {
        List<SceneObject?> avatars = [];
        if (SelvaneSettings.Instance is { } settings && OwnNode is { } own)
        {
            if (own.IsPlayer()) avatars.Add(settings.CharacterAvatar);
            if (Door<IInspectDoor>.Window is { } inspect && inspect.ShownOid == own.Oid && (inspect.FollowsChanges || !changesOnly))
                avatars.Add(settings.OtherCharacterAvatar);
            if (!changesOnly && Door<IPetSheetDoor>.Window?.ShownOid == own.Oid) avatars.Add(settings.PetAvatar);
        }
        return [.. avatars.Select(avatar => avatar.Live()?.Get<SelvaneMobAppearance>()).OfType<SelvaneMobAppearance>()];
    }
}
