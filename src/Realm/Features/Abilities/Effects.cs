using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Has been laid on somebody, or has ended.</summary>
public sealed record EffectChanged(Thing Thing, Definition Effect);

/// <summary>
/// The lasting effects on players and creatures, for good or ill. All of them end with a death, and when their bearer leaves the world.
/// </summary>
[Feature]
public sealed class Effects(World world) : Feature(world)
{
    internal const float UsualSeconds = 30, PulsesEvery = 2;
    /// <summary>While this property is set, a client lets its player take no step.</summary>
    const string Held = "world.nomove";

    /// <summary>Times are those of <see cref="RealmClock.Now"/>.</summary>
    sealed record Lasting(long Id, Thing By, Definition Effect, int Stack, long BeganAt, long Length, Alarm End, Alarm Pulse);

    readonly ConditionalWeakTable<Thing, List<Lasting>> lasting = [];

    public static void GiveMana(Thing thing, int amount) =>
        thing.Set("mana", Math.Min(thing.Properties.Find<int>("mana") + amount, thing.Properties.Find<int>("mana-max")));

    /// <summary>Asleep: it neither walks, strikes nor casts.</summary>
    public static bool IsHeld(Thing thing) => thing.Properties.Find<bool>(Held);

    public bool Lasts(Thing thing, string name) => Find(thing, name) is not null;

    public float SecondsLeft(Thing thing, string name) => Find(thing, name) is { } one ? (one.BeganAt + one.Length - Clock.Now) / 1000f : 0;

    /// <summary>Null when there is no such effect on it.</summary>
    public Thing? WhoLaid(Thing thing, string name) => Find(thing, name)?.By;

    /// <summary>The effects as clients read them, with the times that are left at this moment.</summary>
    public object?[] EntriesOf(Thing thing) => [.. On(thing).Select(Entry)];

    /// <summary>The bonuses to stats from the effects on somebody, each as often as it is stacked.</summary>
    public IEnumerable<(string Name, int Number)> BonusesOf(Thing thing) =>
        from one in On(thing) from stat in one.Effect.Numbers("stats") select (stat.Name, stat.Number * one.Stack);

    /// <summary>Lays an effect on somebody. One that is there already begins anew, and grows by one as far as it stacks.</summary>
    /// <param name="seconds">In place of the effect's own time.</param>
    /// <param name="quietly">Clients put a word over whoever gains an ill. With a wound, it would only cover the number.</param>
    public void Lay(Thing by, Thing target, string name, float? seconds = null, bool quietly = false)
    {
        var effect = World.Book.Find("effects", name) ?? throw new Refusal($"There is no effect called {name}.");
        if (Combat.IsDead(target)) return;
        if (World.Get<Combat>().Tolerates(target, effect))
        {
            Combat.Report("CombatImmune", by, target, effect: effect.Id);
            return;
        }
        var before = Find(target, effect.Name);
        if (before is not null) Drop(target, before);
        var stack = Math.Min((before?.Stack ?? 0) + 1, effect.Int("stack", 1));
        var length = seconds ?? effect.Float("seconds", UsualSeconds);
        var end = target.After(length, () => Lift(target, effect.Name));
        var pulse = target.Every(PulsesEvery, () => Pulse(by, target, effect, stack));
        On(target).Add(new(World.NextId(), by, effect, stack, Clock.Now, (long)Math.Round(length * 1000.0), end, pulse));
        Tell(by, target, effect, "Gained", quietly);
    }

    public void Lift(Thing target, string name)
    {
        if (Find(target, name) is not { } found) return;
        Drop(target, found);
        Tell(target, target, found.Effect, "Lost");
    }

    List<Lasting> On(Thing thing) => lasting.GetOrCreateValue(thing);

    Lasting? Find(Thing thing, string name) => On(thing).Find(one => one.Effect.Name == name);

    void Drop(Thing thing, Lasting one)
    {
        one.End.Cancel();
        one.Pulse.Cancel();
        On(thing).Remove(one);
    }

    void Pulse(Thing by, Thing target, Definition effect, int stack)
    {
        var combat = World.Get<Combat>();
        if (effect.Has("hurts") && (by == target || combat.MayStrike(by, target))) combat.Hurt(by, target, combat.Strength(by, effect, "hurts") * stack, effect);
        var isWounded = target.Properties.Find<int>("health") < target.Properties.Find<int>("health-max");
        if (effect.Has("heals") && isWounded) combat.Heal(by, target, combat.Strength(by, effect, "heals") * stack);
        if (effect.Has("gives mana")) GiveMana(target, effect.Int("gives mana") * stack);
    }

    void Tell(Thing by, Thing target, Definition effect, string change, bool quietly = false)
    {
        target.Set("effects", EntriesOf(target));
        if (!quietly && !effect.Flag("hidden"))
            Combat.Report($"Combat{(effect.Flag("good") ? "Buff" : "Debuff")}{change}", by, target, effect: effect.Id);
        if (effect.Flag("sleep")) Hold(target, On(target).Exists(static one => one.Effect.Flag("sleep")));
        World.Raise(new EffectChanged(target, effect));
    }

    static void Hold(Thing thing, bool isHeld)
    {
        thing.Set(Held, isHeld);
        if (isHeld) (thing as Creature)?.Hold();
        else (thing as Creature)?.Release(thing.Place);
    }

    [On]
    void Wake(Wounded wound)
    {
        foreach (var one in On(wound.Thing).FindAll(static one => one.Effect.Flag("sleep"))) Lift(wound.Thing, one.Effect.Name);
    }

    string Entry(Lasting one) => string.Join(',',
        one.Effect.Id, one.Stack, one.Effect.Flag("good"), 0, one.BeganAt + one.Length - Clock.Now, true, one.Length, 0, 0, one.BeganAt, one.Id);

    /// <summary>Ends a boon that the player is tired of; nobody can wish an ill away.</summary>
    [Request("sv.REMOVE_BUFF")]
    void Dismiss(Player player, Properties request)
    {
        var id = request.Need<long>("id");
        if (On(player).Find(one => one.Id == id && one.Effect.Flag("good")) is { } buff) Lift(player, buff.Effect.Name);
    }

    [On]
    void EndAll(Fell fell)
    {
        foreach (var one in On(fell.Thing).ToArray()) Lift(fell.Thing, one.Effect.Name);
    }

    [Practice("effect")]
    void TryEffect(Player player, string name) => Lay(player, player, name);

    [Practice("as effect")]
    void EffectAs(Companion companion, string name) => TryEffect(companion, name);
}
