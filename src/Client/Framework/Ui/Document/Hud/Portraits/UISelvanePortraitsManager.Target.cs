/*
 * Fills the target's frame from the targeted node or, when there is none, from the selected
 * building; with neither, the frame and its open menu go away. UpdateData calls ShowTarget over
 * and over, so shownEffects and mobType remember what is on the screen. They spare needless work
 * and tell which class has to be taken off again.
 */
using Qel;
using static Selvane.Portrayed;

namespace Selvane;

public sealed partial class UISelvanePortraitsManager
{
    /// <summary>Each has a class for the title and one for the light behind the portrait.</summary>
    static readonly string[] stances = ["enemy", "neutral", "friendly", "pvp-chaotic-mark", "pvp-chaotic-karma"];

    string? mobType;
    /// <summary>The list that the slots show: it is a new one whenever the server has sent any.</summary>
    object? shownEffects;

    /// <summary>A piece of somebody's land can be the target as well; never both.</summary>
    static ClaimObject? Building => WorldBuilder.Instance?.SelectedClaimObject;

    void ShowTarget(SelvaneObjectNode? node)
    {
        target.Root.Displayed = node is not null || Building is not null;
        if (!target.Root.Displayed && openMenu == target.Menu) CloseMenu();
        if (node is null)
        {
            // Forgotten because a building empties the slots: when the same node is targeted
            // again, its effects must count as new.
            shownEffects = null;
            if (Building is { } building) ShowBuilding(building);
            return;
        }
        target.ShowName(NameOf(node), LevelOf(node), leads: false);
        target.ShowStats(StatsOf(node));
        target.ShowPortrait(UTILS.GetPortrait(node));
        target.Root.Find<Label>("SubTitle")?.Plain = TextOf(node, "subTitle");
        target.Root.Find<Label>("Species")?.Plain = TextOf(node, "species");
        ShowStance(StanceOf(node));
        ShowMobType(node.PropertyExists("mobType") ? $"target-mob-type-{QelSafeClient.Stat(node, "mobType")}" : null);

        var effects = node.Properties.GetValueOrDefault("effects").Boxed;
        // A node without effects stands in for its missing list. Going from one such node to
        // another is then still a change, and null keeps its meaning that no node is shown.
        if (shownEffects == (effects ?? node)) return;
        shownEffects = effects ?? node;
        target.ShowEffects(Abilities.Instance?.GetEffectsOn(node) ?? []);
    }

    void ShowBuilding(ClaimObject building)
    {
        var template = WorldBuilder.Instance!.GetBuildObjectTemplate(building);
        target.ShowName(template?.buildObjectName ?? "", level: null, leads: false);
        // The bars ask by stat name. A building answers for its health alone, and the 0 for the
        // rest hides their bars.
        target.ShowStats(stat => stat switch { "health" => building.health, "health-max" => building.maxHealth, _ => 0 });
        target.ShowPortrait(template?.Icon);
        target.ShowEffects([]);
        target.Root.Find<Label>("SubTitle")?.Plain = "";
        target.Root.Find<Label>("Species")?.Plain = "";
        ShowStance("neutral");
        ShowMobType(null);
    }

    void ShowStance(string shown)
    {
        foreach (var stance in stances)
        {
            // Sets or clears the class of each stance in turn, so that the one before does not
            // linger.
            target.Root.Find("Title")?.Classes.Set($"title-{stance}", stance == shown);
            target.Root.Find("light")?.Classes.Set($"target-light-{stance}", stance == shown);
        }
    }

    void ShowMobType(string? shown)
    {
        if (target.Root.Find("mob-type") is not { } mark) return;
        mark.Displayed = shown is not null;
        if (mobType == shown) return;
        // The class carries the mob type's value, so the old one is removed by its remembered
        // name: going from 2 to 3 takes off "target-mob-type-2" and adds "target-mob-type-3".
        if (mobType is not null) mark.Classes.Remove(mobType);
        if (shown is not null) mark.Classes.Add(shown);
        mobType = shown;
    }
}
