namespace Selvane;

public enum CustomizerItemTypeEnum { Slider, Color }

public enum CustomizerBodyPartEnum
{
    none, Hair, Beard, Face, Eyebrow, Hands, LowerArms, UpperArms, Torso, Hips, LowerLegs, Eyes, Mouth, Head, Feet,
}

public enum CustomizerColorTypeEnum
{
    none, HairColor, StubbleColor, SkinColor, EyeColor, ScarColor, BodyArtColor, BeardColor, EyebrowColor, MouthColor,
}

/// <summary>One page of what can be changed about a new character's body.</summary>
public sealed class CustomizerPanel
{
    /// <summary>The caption of its tab, a term to translate.</summary>
    public string PanelName = "";
    public CustomizerItem[]? items;
}

/// <summary>A slider for a part of the body, or a row of colours.</summary>
public sealed class CustomizerItem
{
    /// <summary>A term to translate.</summary>
    public string DisplayName = "";
    public CustomizerItemTypeEnum ItemType;
    public CustomizerColorTypeEnum ColorType;
    public CustomizerBodyPartEnum BodyPart;

    public static CustomizerItem Part(CustomizerBodyPartEnum part, string title) => new() { BodyPart = part, DisplayName = title };

    public static CustomizerItem Colours(CustomizerColorTypeEnum kind, string title) =>
        new() { ItemType = CustomizerItemTypeEnum.Color, ColorType = kind, DisplayName = title };
}
