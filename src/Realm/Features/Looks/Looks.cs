/*
 * Checks what players ask for their looks and stores the result as properties of the player. Each
 * request is first reduced to a value the player may have, so a wish that is not allowed becomes
 * the plain look instead of an error. The skins, wings and glow are written only when that value
 * differs from the present one.
 */
using System.Globalization;

namespace Realm;

/// <summary>The players' choices for their own looks: the skins of weapons and wings, their glow, and their pet or their artifact.</summary>
[Feature]
public sealed class Looks(World world) : Feature(world)
{
    const string SkinsProperty = "qelSkinWear", ChannelProperty = "petArtifactChannel", WingsProperty = "qelWingSkin", GlowProperty = "qelGlowHide";

    /// <summary>Puts skins on, if they lie in the player's gallery.</summary>
    [Request("sv.QEL_PATRON", "verb", "skinwear")]
    static void WearSkins(Player player, Properties request)
    {
        var gallery = player.Belongings.In(Area.Worn).Where(item => item.Spot.Name!.StartsWith("Weapon Skin", StringComparison.Ordinal));
        var wishes = request.Need<string>("data").Split(',');
        // Wishes go by position, one for each hand. A missing wish or a skin outside the gallery
        // gives "0": with only 812 owned, "812,900" becomes "812,0".
        string Owned(int hand) => gallery.Select(skin => skin.Template.ToString(CultureInfo.InvariantCulture))
            .FirstOrDefault(skin => skin == wishes.ElementAtOrDefault(hand), "0");

        var worn = $"{Owned(0)},{Owned(1)}";
        // A player without the property counts as "0,0", so taking off nothing writes nothing.
        if (worn != (player.Properties.Find<string>(SkinsProperty) ?? "0,0")) player.Set(SkinsProperty, worn);
    }

    [Request("sv.QEL_PATRON", "verb", "wingskin")]
    void WearWings(Player player, Properties request)
    {
        // Below the highest tier even a wish for wings gives "0", and so takes off a skin worn
        // until then.
        var worn = IsOn(request) && World.Get<Patronage>().TierOf(player) == Patronage.HighestTier ? "1" : "0";
        if (worn != (player.Properties.Find<string>(WingsProperty) ?? "0")) player.Keep(WingsProperty, worn);
    }

    [Request("sv.QEL_PATRON", "verb", "glowhide")]
    static void HideGlow(Player player, Properties request)
    {
        var hides = IsOn(request) ? 1 : 0;
        if (hides != player.Properties.Find<int>(GlowProperty)) player.Keep(GlowProperty, hides);
    }

    static bool IsOn(Properties request) => request.Need<string>("data") == "1";

    [Request("sv.SET_AVATAR_STATE", "prop", ChannelProperty)]
    static void ChooseChannel(Player player, Properties request) => player.Keep(ChannelProperty, request.Need<int>("value") == 1 ? 1 : 0);
}
