namespace Diya;

/// <summary>
/// The colours that a wearer chooses. Every vertex of a body or a garment may name one slot in <see cref="Mesh.Slots"/>, and the material
/// gives the slot its colour.
/// </summary>
public static class ColourSlots
{
    /// <summary>The properties by slot. Slot 0 is no slot: the vertex keeps its own colour.</summary>
    public static IReadOnlyList<string> Properties { get; } =
    [
        "", "_Color_Primary", "_Color_Secondary", "_Color_Tertiary",
        "_Color_Leather_Primary", "_Color_Leather_Secondary", "_Color_Leather_Tertiary",
        "_Color_Metal_Primary", "_Color_Metal_Secondary", "_Color_Metal_Dark",
        "_Color_Skin", "_Color_Hair", "_Color_Eyes", "_Color_Mouth", "_Color_Stubble", "_Color_Scar", "_Color_BodyArt",
    ];

    /// <summary>A material's main colour may stand for one slot, whose number it then holds as well: for a body that is the skin.</summary>
    public static readonly ShaderProperty MainColour = "_BaseColor", MainSlot = "_BaseSlot";

    /// <summary>The slot of a property; 0 when it is none.</summary>
    public static byte Of(string property) => (byte)Math.Max(0, ((IList<string>)Properties).IndexOf(property));
}
