using Selvane;

namespace Qel;

/// <summary>Says for which targets a frame stays hidden, such as a player's stall.</summary>
public sealed class QelTargetVisibilityFilter : Component
{
    public List<int> hiddenFactions = [], hiddenMobTypes = [];
    public List<string> hideIfTrueProperties = ["playerShop"];
    public bool hideSelf = true;

    public bool Hides(SelvaneObjectNode target)
    {
        if (hideSelf && target.Oid == QelSafeClient.PlayerOid) return true;
        if (IsListed(hiddenFactions, target, "faction") || IsListed(hiddenMobTypes, target, "mobType")) return true;
        foreach (var name in hideIfTrueProperties)
            if (target.Properties.GetValueOrDefault(name).ToBool()) return true;
        return false;
    }

    /// <summary>What a target does not have is in no list, whatever the list holds.</summary>
    static bool IsListed(List<int> list, SelvaneObjectNode target, string property) =>
        target.Properties.GetValueOrDefault(property).ToLong(long.MinValue) is >= int.MinValue and <= int.MaxValue and var value
        && list.Contains((int)value);
}
