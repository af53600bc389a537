using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>The spectacle of abilities beyond the gesture: things that fly, bodies that are thrown, wings and shields.</summary>
[Feature]
public sealed partial class Spectacle(World world) : Feature(world)
{
    /// <summary>The numbers under which clients show what lasts on somebody, by the effect's id.</summary>
    readonly ConditionalWeakTable<Thing, Dictionary<int, long>> auras = [];

    /// <summary>Starts one of the clients' effects from one to another.</summary>
    public void Show(string effect, Thing by, Thing on) =>
        by.Show(effect, World.NextId(), new() { ["targetOID"] = new Oid(on.Id), ["dpoint"] = on.Place });

    /// <summary>
    /// Shows the shot of a plain blow that has one, and tells for how many seconds it flies.
    /// Clients hold back the number and the fall until it is there, but not the loot.
    /// </summary>
    public float Shoot(Thing by, Thing at, Definition? blow)
    {
        if (blow is null || !blow.Has("shoots")) return 0;
        Show(blow.Text("shoots"), by, at);
        return Combat.Apart(by.Place, at.Place) / blow.Float("speed");
    }

    [On]
    void ShowAura(EffectChanged change)
    {
        var (thing, effect) = change;
        if (!effect.Has("shows")) return;
        var shown = auras.GetOrCreateValue(thing);
        var lasts = World.Get<Effects>().Lasts(thing, effect.Name);
        if (effect.Has("shield")) thing.Set("shield_" + effect.Text("shield"), lasts);
        if (shown.Remove(effect.Id, out var before)) thing.Show(effect.Text("shows"), before, new() { ["cancel"] = true });
        if (lasts) thing.Show(effect.Text("shows"), shown[effect.Id] = World.NextId(),
            new() { ["length"] = World.Get<Effects>().SecondsLeft(thing, effect.Name) });
    }

    /// <summary>Any of the clients' effects, from the player to whoever is nearest.</summary>
    [Practice("show")]
    void TryShow(Player player, string effect) => Try(effect, player, Nearest(player));

    /// <summary>The same the other way round.</summary>
    [Practice("suffer")]
    void TrySuffer(Player player, string effect) => Try(effect, Nearest(player), player);

    void Try(string effect, Thing by, Thing on)
    {
        var ability = World.Book["abilities"].FirstOrDefault(known => known.Text("shows") == effect && known.Has("moves"));
        if (ability is null) Show(effect, by, on);
        else Move(by, on, ability);
    }

    static Thing Nearest(Player player) =>
        player.Instance.Things.Concat(player.Instance.Players).Where(thing => thing is Creature or Player && thing != player)
            .MinBy(thing => Combat.Apart(thing.Place, player.Place)) ?? player;
}
