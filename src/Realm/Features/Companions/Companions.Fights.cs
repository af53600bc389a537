/*
 * On a tick when a companion stands still with a foe to approach, Walk calls UseSkill, which sends
 * at most one slash command: a mending ability if somebody is hurt, else a random useful blow. A
 * time kept for each companion spaces these choices.
 */
using System.Runtime.CompilerServices;

namespace Realm;

// What companions do in a fight beside their plain blows: they mend whom they follow, and use what their path has taught them.
public sealed partial class Companions
{
    readonly ConditionalWeakTable<Companion, StrongBox<long>> nextSkills = [];

    Definition Habits => World.Book.OfFeature("combat").Part("companions in a fight");

    void UseSkill(Companion companion, Thing foe)
    {
        var next = nextSkills.GetOrCreateValue(companion);
        if (Clock.Now < next.Value || companion.Properties.Find<bool>("casting") || Effects.IsHeld(companion)) return;
        // The wait begins before anything is chosen, so a look that finds nothing of use also
        // costs the full pause.
        next.Value = Clock.Now + (long)(Habits.Float("seconds between skills") * 1000);
        var known = World.Get<Abilities>().KnownTo(companion).Select(id => World.Book.Find("abilities", id)!).ToArray();
        // The leader comes before the companion itself. Without a healing ability, either wound
        // still leads on to the blows.
        var hurt = companion.Follows is { } leader && IsWounded(leader) ? leader : IsWounded(companion) ? companion : null;
        if (hurt is not null && Array.Find(known, static ability => ability.Has("heals")) is { } mending) Use(mending, hurt);
        else if (known.Where(ability => IsOfUse(ability, companion, foe)).ToArray() is { Length: > 0 } blows)
            Use(blows[World.Dice.Between(0, blows.Length - 1)], foe);

        void Use(Definition ability, Thing target) => companion.Command($"/ability {ability.Id} -1 -1", target);
    }

    bool IsWounded(Player player) =>
        !Combat.IsDead(player) && player.Properties.Find<int>("health") < Habits.Float("mend below") * player.Properties.Find<int>("health-max");

    /// <summary>
    /// An ability without a cost above 0 is passed over, and one without a range counts as reaching
    /// 4 metres.
    /// </summary>
    static bool IsOfUse(Definition ability, Companion companion, Thing foe) =>
        ability.Has("hurts") && !ability.Has("moves") && ability.Int("cost") is > 0 and var cost && cost <= companion.Properties.Find<int>("mana")
        && Combat.Apart(companion.Place, foe.Place) <= ability.Float("range", 4);
}
