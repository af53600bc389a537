using static Brightfen.Selvane.ModularCustomizationManager;

namespace Brightfen.Selvane;

/// <summary>The part of the body that an outfit replaces.</summary>
public enum ReplacementItems { None, Head, Torso, UpperArms, LowerArms, Hips, LowerLegs, Feet, Hands, FullBody }

/// <summary>An outfit that takes the place of several regions of a body at once.</summary>
public sealed class ModularReplacementItem
{
    /// <summary>The torso text that puts it on.</summary>
    public string ReplacementName = "";

    /// <summary>Applied in this order.</summary>
    public List<ReplacementItems> replacementItems = [];

    /// <summary>The model that the parts are taken from; it is never shown itself.</summary>
    public SceneObject? fullModelReplacement;

    // The names of the parts in that model.
    public string FullModelReplacement = "", HeadModelReplacement = "", TorsoModelReplacement = "";
    public string UpperArmsModelReplacement = "", LowerArmsModelReplacement = "", HandsModelReplacement = "";
    public string HipsModelReplacement = "", LowerLegsModelReplacement = "", FeetModelReplacement = "";

    internal string PartName(ReplacementItems entry) => entry switch
    {
        ReplacementItems.FullBody => FullModelReplacement,
        ReplacementItems.Head => HeadModelReplacement,
        ReplacementItems.Torso => TorsoModelReplacement,
        ReplacementItems.UpperArms => UpperArmsModelReplacement,
        ReplacementItems.LowerArms => LowerArmsModelReplacement,
        ReplacementItems.Hips => HipsModelReplacement,
        ReplacementItems.LowerLegs => LowerLegsModelReplacement,
        ReplacementItems.Feet => FeetModelReplacement,
        ReplacementItems.Hands => HandsModelReplacement,
        _ => "",
    };

    internal static BodyType RegionOf(ReplacementItems entry) => entry switch
    {
        ReplacementItems.Head => BodyType.Head,
        ReplacementItems.Torso => BodyType.Torso,
        ReplacementItems.UpperArms => BodyType.Upperarms,
        ReplacementItems.LowerArms => BodyType.LowerArms,
        ReplacementItems.Hips => BodyType.Hips,
        ReplacementItems.LowerLegs => BodyType.LowerLegs,
        ReplacementItems.Feet => BodyType.Feet,
        ReplacementItems.Hands => BodyType.Hands,
        _ => BodyType.None,
    };
}
