using Selvane;

namespace Qel;

/// <summary>Says for which targets a frame stays hidden, such as a player's stall. On a canvas it hides the group that it sits on itself.</summary>
public sealed class QelTargetVisibilityFilter : Component
{
    public List<int> hiddenFactions = [], hiddenMobTypes = [];
    public List<string> hideIfTrueProperties = ["playerShop"];
    public bool hideSelf = true;

    /// <summary>A group that somebody else has hidden is left alone.</summary>
    bool lastHidden;

    public bool Hides(SelvaneObjectNode target)
    {
        if (hideSelf && target.Oid == QelSafeClient.PlayerOid) return true;
        if (IsListed(hiddenFactions, target, "faction") || IsListed(hiddenMobTypes, target, "mobType")) return true;
        foreach (var name in hideIfTrueProperties)
            if (target.Properties.GetValueOrDefault(name).ToBool()) return true;
        return false;
    }

    protected override void OnEnabled() => lastHidden = false;

    protected override void OnLateFrame()
    {
        if (Get<CanvasGroup>() is not { } group) return;
        var hides = QelSafeClient.Target is { } target && Hides(target);
        if (hides || lastHidden) group.Shown = group.Interactable = !hides;
        lastHidden = hides;
    }

    /// <summary>Whether the target's property is in the list. One that it does not have is in none, whatever the list holds.</summary>
    static bool IsListed(List<int> list, SelvaneObjectNode target, string property) =>
        target.Properties.GetValueOrDefault(property).ToLong(long.MinValue) is >= int.MinValue and <= int.MaxValue and var value
        && list.Contains((int)value);
}
