using Brightfen.Selvane;
using Diya.Art;

namespace Qel;

/// <summary>The materials that all bodies of one tribe and clothes are made from. The first of each list is what they are born with.</summary>
sealed class BodyMaterials
{
    readonly Tribe tribe;
    readonly Dictionary<string, string> dyes;
    readonly Colour skin, lips, scar, stubble;
    readonly Material head;
    readonly Material[] skins, hair, eyes, mouths;

    public BodyMaterials(Tribe tribe, FirstClothes clothes)
    {
        this.tribe = tribe;
        dyes = clothes.Dyes;
        skin = Colour.Parse(tribe.Skin);
        lips = skin * new Colour(0.84f, 0.57f, 0.70f);
        scar = Colour.Lerp(skin, Colour.Parse("#F2C8BC"), 0.55f);
        stubble = Colour.Lerp(skin, Colour.Parse(tribe.Hair), 0.35f);
        head = Make("MatHead", "_Color_Skin", skin);
        skins = Choices("MatSkin", "_Color_Skin", skin, BodyChoices.SkinColours[^2..]);
        hair = Choices("MatHair", "_Color_Hair", Colour.Parse(tribe.Hair), BodyChoices.HairColours[^2..]);
        eyes = Choices("MatEye", "_Color_Eyes", Colour.Parse(tribe.Eyes), BodyChoices.EyeColours[^2..]);
        mouths = Choices("MatMouth", "_Color_Mouth", lips, BodyChoices.LipColours);
        // Lips are painted by their slot, on the head as on a mouth of their own.
        foreach (var mouth in mouths) mouth.Properties.Remove(ColourSlots.MainSlot);
    }

    /// <summary>The material for one kind of matter in a piece. Lids and lips belong to the head.</summary>
    public Material Of(string piece, Matter matter) => piece[..piece.IndexOf('_')] switch
    {
        "Hair" or "Beard" or "Brows" => hair[0],
        "Eyes" when matter != Matter.Flesh => eyes[0],
        "Head" or "Eyes" or "Mouth" => head,
        _ => skins[0],
    };

    public void GiveTo(ModularCustomizationManager body)
    {
        body.enableMultipleCharacterColors = true;
        body.bodyMat = skins[0];
        body.headMat = head;
        body.hairMat = hair[0];
        body.eyeMat = eyes[0];
        body.mouthMat = mouths[0];
        body.bodyMatList = [.. skins];
        body.hairMatList = [.. hair];
        body.eyeMatList = [.. eyes];
        body.mouthMatList = [.. mouths];

        body.defaultSkinColor = ByteColour.From(skin);
        body.defaultHairColor = Bytes(tribe.Hair);
        body.defaultEyeColor = Bytes(tribe.Eyes);
        body.defaultBodyArtColor = Bytes(tribe.Paint);
        body.defaultMouthColor = ByteColour.From(lips);
        body.defaultScarColor = ByteColour.From(scar);
        body.defaultStubbleColor = ByteColour.From(stubble);

        body.skinColors = [.. BodyChoices.SkinColours.Select(Bytes)];
        body.hairColors = [.. BodyChoices.HairColours.Select(Bytes)];
        body.eyeColors = [.. BodyChoices.EyeColours.Select(Bytes)];
        body.stubbleColors = [.. BodyChoices.StubbleColours.Select(Bytes)];
        body.scarColors = [.. BodyChoices.ScarColours.Select(Bytes)];
        body.bodyArtColors = [.. BodyChoices.PaintColours.Select(Bytes)];
    }

    Material[] Choices(string name, string slot, Colour first, string[] others) =>
        [.. others.Select(Colour.Parse).Prepend(first).Select(colour => Make(name, slot, colour))];

    /// <summary>A material whose main colour is that of one slot.</summary>
    Material Make(string name, string slot, Colour colour)
    {
        var material = Surfaces.Coloured(name, dyes);
        // Through bytes, so that a colour is the same before and after it has travelled.
        void Set(ShaderProperty property, Colour value) => material.Set(property, ByteColour.From(value));
        Set("_Color_Mouth", lips);
        Set("_Color_Scar", scar);
        Set("_Color_Stubble", stubble);
        Set("_Color_BodyArt", Colour.Parse(tribe.Paint));
        Set(slot, colour);
        Set(ColourSlots.MainColour, colour);
        material.Set(ColourSlots.MainSlot, ColourSlots.Of(slot));
        return material;
    }

    static ByteColour Bytes(string colour) => ByteColour.From(Colour.Parse(colour));
}
