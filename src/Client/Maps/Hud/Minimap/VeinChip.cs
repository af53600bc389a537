/*
 * Writes and styles the chip for one of three states: hidden, naming a vein, or explaining why
 * there is none. MinimapVeins decides the state at each refresh and handles the taps. Show and
 * ShowEmpty both pass through Write for the texts and Dress for the look, and Dress also makes the
 * chip visible.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>The button under the minimap that names the nearest vein and offers to walk there.</summary>
sealed class VeinChip(Element chip)
{
    /// <summary>Its height with the gap above it.</summary>
    public const float Room = 98;

    static readonly Colour plainTint = Colour.FromBytes(240, 196, 110);

    readonly Element icon = chip.Need("icon");

    /// <summary>
    /// Used for the dots as well, so chip and dot match. Alpha is forced to 1, so a family's tint
    /// cannot make them see-through.
    /// </summary>
    public static Colour TintOf(VeinFamily? family) => Colour.TryParse(family?.Tint, out var tint) ? tint.WithAlpha(1) : plainTint;

    public void Hide() => chip.Classes.Remove("mm-vtip--on");

    /// <param name="ready">How many the player could walk to, this one too.</param>
    public void Show(Vein vein, float distance, int ready, bool isWalking, bool inRuzize)
    {
        var word = vein.Kind switch { VeinKind.Herb => "HERB", VeinKind.Tree => "TREE", _ => "VEIN" };
        var variant = vein.Variant == VeinVariant.Normal ? "" : $" · {vein.Variant.ToString().ToUpperInvariant()}";
        // The count includes the named vein, so it appears only from 2 up. With 3 ready at 12.4 m
        // outside Ruzize, the line ends "12 m · 3 nearby".
        var others = ready < 2 ? "" : $" · {ready}{(inRuzize ? " awake here" : " nearby")}";
        Write(
            head: (isWalking ? "WALKING TO THE " : "NEAREST ") + word + variant,
            line: Invariant($"{NameOf(vein)} · {MathF.Round(distance)}\u00A0m{others}"),
            verb: isWalking ? "STOP" : "GO");
        Dress(vein, vein.Kind, isWalking);
    }

    /// <param name="lacksPickaxe">The player could mine here, but has nothing to do it with.</param>
    public void ShowEmpty(bool inRuzize, bool inCamp, bool lacksPickaxe)
    {
        // The missing pickaxe is tested first, because it explains the empty chip better than the
        // place does.
        if (lacksPickaxe) Write("YOU HAVE NO PICKAXE", "A vein is awake here. Bring one to mine it.", "VEINS");
        else if (!inRuzize) Write("NOTHING READY HERE", "Try another part of the map.", "HERBS");
        else if (inCamp) Write("NO VEINS IN THE CAMP", "Choose a hollow to mine in.", "VEINS");
        else Write("NO VEIN AWAKE HERE", "Choose another hollow to mine in.", "VEINS");
        // With no vein to go by, the glyph follows what the map offers.
        Dress(null, inRuzize || lacksPickaxe ? VeinKind.Ore : VeinKind.Herb, isWalking: false);
    }

    /// <summary>
    /// Plants leave at the first arm, so the later ones deal with ore. Two names appear only for a
    /// Confluence whose second family differs from its first.
    /// </summary>
    static string NameOf(Vein vein) => vein switch
    {
        { Kind: not VeinKind.Ore } => vein.PlantName,
        { Family: null } => "A vein",
        { Variant: VeinVariant.Confluence, SecondFamily: { } second } when second != vein.Family => $"{vein.Family.Name} and {second.Name}",
        _ => vein.Family.Name,
    };

    void Write(string head, string line, string verb)
    {
        chip.Need<Label>("head").Text = head;
        chip.Need<Label>("line").Text = line;
        chip.Need<Label>("verb").Text = verb;
    }

    void Dress(Vein? vein, VeinKind glyph, bool isWalking)
    {
        chip.Classes.Add("mm-vtip--on");
        chip.Classes.Set("mm-vtip--walk", isWalking);
        chip.Classes.Set("mm-vtip--empty", vein is null);
        // Marks a vein that can be named but not walked to, since WalkToVein refuses while PathOn
        // is false.
        chip.Classes.Set("mm-vtip--nopath", vein is not null && !QelTuning.PathOn);
        chip.Style.BorderLeftColour = vein is null ? null : TintOf(vein.Family);

        // Without a usable item icon the glyph classes below take over. Show runs again at each
        // refresh, so an icon that becomes usable later replaces the glyph.
        var picture = vein is { IconItem: > 0 } ? LateIcon.Usable(SelvanePrefabManager.Instance?.GetItemIconByID(vein.IconItem)) : null;
        icon.Classes.Set("mm-vtip__ico--gem", picture is null);
        icon.Classes.Set("mm-vtip__ico--herb", picture is null && glyph == VeinKind.Herb);
        icon.Classes.Set("mm-vtip__ico--tree", picture is null && glyph == VeinKind.Tree);
        icon.Style.BackgroundImage = picture;
        // White leaves an item's picture in its own colours; only the glyph takes the family's
        // tint.
        icon.Style.Tint = picture is null ? TintOf(vein?.Family) : Colour.White;
    }
}
