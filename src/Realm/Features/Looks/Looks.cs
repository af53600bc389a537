using System.Globalization;

namespace Realm;

/// <summary>What players choose to show of themselves: the skins of their weapons, and their pet or their artifact.</summary>
[Feature]
public sealed class Looks(World world) : Feature(world)
{
    const string SkinsProperty = "qelSkinWear", ChannelProperty = "petArtifactChannel";

    /// <summary>Only a skin that lies in the player's gallery is shown.</summary>
    [Request("sv.QEL_PATRON", "verb", "skinwear")]
    static void WearSkins(Player player, Properties request)
    {
        var gallery = player.Belongings.In(Area.Worn).Where(item => item.Spot.Name!.StartsWith("Weapon Skin", StringComparison.Ordinal));
        var wishes = request.Need<string>("data").Split(',');
        string Owned(int hand) => gallery.Select(skin => skin.Template.ToString(CultureInfo.InvariantCulture))
            .FirstOrDefault(skin => skin == wishes.ElementAtOrDefault(hand), "0");

        var worn = $"{Owned(0)},{Owned(1)}";
        if (worn != (player.Properties.Find<string>(SkinsProperty) ?? "0,0")) player.Set(SkinsProperty, worn);
    }

    [Request("sv.SET_AVATAR_STATE", "prop", ChannelProperty)]
    static void ChooseChannel(Player player, Properties request) => player.Keep(ChannelProperty, request.Need<int>("value") == 1 ? 1 : 0);
}
