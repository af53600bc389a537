using Brightfen.Selvane;

namespace Selvane;

// The colour panels of a creation screen: what each one paints, and what it offers.
public partial class CharacterSelectionCreationManager
{
    sealed record ColourSlot(ByteColour Default, ByteColour[] Palette, Action<ByteColour> Paint);

    /// <summary>Whether beard and brows have colours of their own. Otherwise the picker for the hair colours them as well.</summary>
    public bool allowDifferentHairColors;

    readonly List<ICreationColourPanel> modularCharacterColorPanelList = [];

    /// <summary>Registering a panel again only fills its swatches anew.</summary>
    public void RegisterModularCharacterPicker(ICreationColourPanel? panel)
    {
        if (panel is null) return;
        var slot = PreviewSlotFor(panel.dna);
        if (!modularCharacterColorPanelList.Contains(panel))
        {
            modularCharacterColorPanelList.Add(panel);
            if (slot is not null) panel.ShowInPicker(slot.Default);
            panel.Picked += colour => Pick(panel.dna, colour);
        }
        if (slot is not null) panel.ShowSwatches(slot.Palette);
    }

    /// <summary>For a click on a swatch: it paints that one slot, also when it is the hair.</summary>
    public void ModularCharacterSetColor(string dna, Colour colour) => PreviewSlotFor(dna)?.Paint(ByteColour.From(colour));

    void Pick(string dna, Colour colour)
    {
        ModularCharacterSetColor(dna, colour);
        if (dna != "HairColor" || allowDifferentHairColors) return;
        ModularCharacterSetColor("BeardColor", colour);
        ModularCharacterSetColor("EyebrowColor", colour);
    }

    static void ResetPanel(ICreationColourPanel panel, ModularCustomizationManager body)
    {
        if (SlotFor(panel.dna, body) is not { } slot) return;
        slot.Paint(slot.Default);
        panel.ShowSwatches(slot.Palette);
    }

    ColourSlot? PreviewSlotFor(string dna) => Character?.Get<ModularCustomizationManager>() is { } body ? SlotFor(dna, body) : null;

    static ColourSlot? SlotFor(string dna, ModularCustomizationManager body) => dna switch
    {
        "SkinColor" => new(body.defaultSkinColor, body.skinColors, body.SkinColorSet),
        "StubbleColor" => new(body.defaultStubbleColor, body.stubbleColors, body.StubbleColorSet),
        "HairColor" => new(body.defaultHairColor, body.hairColors, body.HairColorSet),
        "BeardColor" => new(body.defaultHairColor, body.hairColors, body.BeardColorSet),
        "EyebrowColor" => new(body.defaultHairColor, body.hairColors, body.EyebrowColorSet),
        "MouthColor" => new(body.defaultMouthColor, body.hairColors, body.MouthColorSet),
        "EyeColor" => new(body.defaultEyeColor, body.eyeColors, body.EyeColorSet),
        "ScarColor" => new(body.defaultScarColor, body.scarColors, body.ScarColorSet),
        "BodyArtColor" => new(body.defaultBodyArtColor, body.bodyArtColors, body.BodyArtColorSet),
        _ => null,
    };
}
