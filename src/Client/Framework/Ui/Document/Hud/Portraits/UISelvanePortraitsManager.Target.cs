using Qel;

namespace Selvane;

public sealed partial class UISelvanePortraitsManager
{
    /// <summary>Each has a class for the title and one for the light behind the portrait.</summary>
    static readonly string[] stances = ["enemy", "neutral", "friendly", "pvp-chaotic-mark", "pvp-chaotic-karma"];

    string? mobType;
    /// <summary>The list that the slots show: it is a new one whenever the server has sent any.</summary>
    object? shownEffects;

    void ShowTarget(SelvaneObjectNode? node)
    {
        target.Root.Displayed = node is not null;
        if (node is null)
        {
            if (openMenu == target.Menu) CloseMenu();
            shownEffects = null;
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
        if (shownEffects == (effects ?? node)) return;
        shownEffects = effects ?? node;
        target.ShowEffects(Abilities.Instance?.GetEffectsOn(node) ?? []);
    }

    /// <summary>One who was attacked in a fight between players blinks back to what he is otherwise, ever faster towards the end.</summary>
    public static string StanceOf(SelvaneObjectNode node)
    {
        var reaction = QelSafeClient.Stat(node, "reaction");
        if (node.PropertyExists("reaction") && node.CheckBooleanProperty("aggressive")) reaction = -1;
        var usual = reaction < 0 ? "enemy" : reaction > 0 ? "friendly" : "neutral";
        return QelSafeClient.Stat(node, "pvpMark") switch
        {
            1 when !SelvaneMobName.Flashes(MarkEndsAt(node) - Clock.Time) => "pvp-chaotic-mark",
            2 => "pvp-chaotic-karma",
            _ => usual,
        };
    }

    static double MarkEndsAt(SelvaneObjectNode node) =>
        (node.Properties.GetValueOrDefault("pvpMarkTime_t").Is(out float since) ? since : 0) + QelSafeClient.Stat(node, "pvpMarkTime");

    void ShowStance(string shown)
    {
        foreach (var stance in stances)
        {
            target.Root.Find("Title")?.Classes.Set($"title-{stance}", stance == shown);
            target.Root.Find("light")?.Classes.Set($"target-light-{stance}", stance == shown);
        }
    }

    void ShowMobType(string? shown)
    {
        if (target.Root.Find("mob-type") is not { } mark) return;
        mark.Displayed = shown is not null;
        if (mobType == shown) return;
        if (mobType is not null) mark.Classes.Remove(mobType);
        if (shown is not null) mark.Classes.Add(shown);
        mobType = shown;
    }
}
