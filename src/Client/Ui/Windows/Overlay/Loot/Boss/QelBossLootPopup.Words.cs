/*
 * Turns the raw fields of a result into what the toast, the sheet and the prize show: whose name
 * is the player's, what kind of boss fell, where, and how an item looks. Names and kinds are
 * compared through Same, so letter case does not matter. Well draws on the item helpers to fill a
 * well and its label alike for all three.
 */
using Selvane;

namespace Qel;

// How a result's items, names and times are shown.
public sealed partial class QelBossLootPopup
{
    /// <summary>When it is set, it stands for the player's name.</summary>
    public static string LabMe { get; set; } = "";

    public static string LocalName() => LabMe.Length > 0 ? LabMe : QelSafeClient.Player?.Name ?? "";
    public static bool IsMe(string name) => Same(LocalName(), name);
    /// <summary>
    /// An empty first name matches nothing, so a missing MVP is never taken for a player whose name
    /// isn't known yet.
    /// </summary>
    public static bool Same(string a, string b) => a.Length > 0 && a.Equals(b, StringComparison.OrdinalIgnoreCase);

    public static bool World(Result result) => Same("world", result.kind);
    public static string Slain(Result result) => World(result) ? "WORLD BOSS SLAIN" : Same("miniboss", result.kind) ? "MINIBOSS SLAIN" : "BOSS SLAIN";

    public static string Place(Result result)
    {
        // The result's own place wins, then the atlas title for the active scene, then a tidied
        // scene name.
        if (result.place.Length > 0) return result.place;
        var scene = Scenes.Active.Name;
        var known = Resources.Load<QelLoaderAtlas>(QelLoaderAtlas.ResourcePath)?.Resolve(scene);
        return known is { title.Length: > 0 } ? known.title : QelLoaderAtlas.Pretty(scene);
    }

    public static string ItemName(Loot loot) =>
        loot.name.Length > 0 || loot.id < 1 ? loot.name : Inventory.Instance?.GetItemByTemplateID(loot.id)?.ShownName ?? "";

    public static string Named(Loot loot) => loot.count > 1 ? $"{ItemName(loot)}  x{QelNum.N(loot.count)}" : ItemName(loot);
    public static Picture? Icon(int id) => id > 0 ? LateIcon.Usable(SelvanePrefabManager.Instance?.GetItemIconByID(id)) : null;
    public static Colour Quality(int quality) => SelvaneSettings.Instance?.ItemQualityColor(quality) ?? new(0.84f, 0.75f, 0.55f, 1);

    /// <summary>Puts an item into a well, and its name into the label beside it.</summary>
    internal static void Well(Element well, Label name, Loot loot)
    {
        well.Style.BorderColour = Quality(loot.quality);
        var icon = well.FindByClass("bl-ico") ?? well;
        // The empty look goes on first because wells are reused, and comes off once the icon is
        // there. The lookup is passed as a function so that it can be asked again.
        icon.Classes.Add("bl-ico--none");
        LateIcon.ShowWhenThere(icon, () => Icon(loot.id), () => icon.Classes.Remove("bl-ico--none"));
        name.Plain = Named(loot);
        name.Style.Colour = Quality(loot.quality);
    }
}
