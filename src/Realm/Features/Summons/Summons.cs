namespace Realm;

/// <summary>Creatures that an ability calls into the world: a beast that takes orders, or a totem that stands for a time.</summary>
[Feature]
public sealed partial class Summons(World world) : Feature(world)
{
    /// <summary>By this a client knows a pet that takes orders.</summary>
    const int Controllable = 2;
    /// <summary>In metres.</summary>
    const float Sight = 8, Heel = 2, Bite = 2.9f, Leash = 40, CallDistance = 3.5f;
    /// <summary>Metres between two bodies of which one is so large that nobody stands as near to it as to others.</summary>
    const float Gap = 0.1f;

    sealed class Pet(Creature body)
    {
        public Creature Body => body;
        public Thing? Foe;
        public bool Stays;
        /// <summary>"passive" strikes only when told to, "defensive" whomever its owner fights, and "aggressive" whatever comes near.</summary>
        public string Stance = "defensive";
        public long NextBiteAt;
    }

    sealed record Totem(Creature Body, List<Creature> Called);

    /// <summary>On the pet's sheet.</summary>
    const string DamageStat = "damage";

    /// <summary>By this stat a client tells how many pets a player may lead.</summary>
    Definition CountStat => World.Book.Find("stats", "pets")!;

    readonly Dictionary<Player, Pet> pets = [];
    readonly Dictionary<Player, Totem> totems = [];

    [On]
    void Answer(Cast cast)
    {
        var ability = World.Book.Find("abilities", cast.Subject)!;
        if (ability.Has("calls")) CallPet(cast.Player, ability.Text("calls"));
        if (ability.Has("looses")) Loose(cast.Player, ability.Text("looses"));
        if (ability.Has("sets down")) SetTotem(cast.Player, ability.Text("sets down"), ability.Float("stands for"));
    }

    [Practice("summon")]
    void CallPet(Player player, string creature = "Wolf")
    {
        var body = Spawn(player, creature, aside: -Heel);
        Dismiss(player);
        body.Set(new()
        {
            ["attackable"] = false, ["pet"] = true, ["petOwner"] = new Oid(player.Id), ["petProfile"] = Controllable,
            ["petLevel"] = body.Definition.Int("level", 1), ["petCountStat"] = CountStat.Id, ["slotsProfile"] = World.Book.Find("slots", "Pet")!.Id,
            [DamageStat] = BiteOf(player, body).Least,
        });
        pets[player] = new(body);
        player.Set(new() { ["aP"] = new Oid(body.Id), [CountStat.Name] = 1 });
        player.Set("hasPet", true);
        List(player);
        if (body.Definition.Has("stays for")) body.After(body.Definition.Float("stays for"), () => Dismiss(player));
    }

    /// <summary>Lets a pet grow with its owner, also while it is out.</summary>
    [On]
    void Grow(Changed change)
    {
        if (pets.TryGetValue(change.Player, out var pet) && BiteOf(change.Player, pet.Body).Least is var damage
            && pet.Body.Properties.Find<int>(DamageStat) != damage) pet.Body.Set(DamageStat, damage);
    }

    [Practice("totem")]
    void TryTotem(Player player, int seconds = 3600) => SetTotem(player, "Guda", Math.Clamp(seconds, 1, 86_400));

    void SetTotem(Player player, string creature, float seconds)
    {
        var totem = Spawn(player, creature, aside: Heel);
        TakeTotem(player);
        var end = Clock.Calendar.AddSeconds(seconds);
        totem.Set(new() { ["qelTotemOwner"] = player.Name, ["qelTotemEnd"] = TextRows.UnixMs(end) });
        var standing = totems[player] = new(totem, []);
        totem.After(seconds, () => TakeTotem(player));
        if (totem.Definition.Has("calls")) totem.Every(totem.Definition.Float("seconds a call"), () => CallTo(standing));
    }

    /// <summary>Another creature to fight, unless enough are about.</summary>
    void CallTo(Totem totem)
    {
        var (body, called) = totem;
        called.RemoveAll(static creature => creature.Instance is null);
        if (called.Count(static creature => !Combat.IsDead(creature)) >= body.Definition.Int("most called")) return;
        var place = body.Place + Turn.Facing(World.Dice.Between(0, 359)).Forward * CallDistance;
        called.Add(World.Get<Inhabitants>().Spawn(body.Definition.Text("calls"), body.Instance!, place));
    }

    [Command("/petCommand")]
    void Order(Player player, Target target, string order)
    {
        if (order == "attack" && SendLoosed(player, target)) return;
        if (!pets.TryGetValue(player, out var pet)) throw new Refusal("You have no pet.");
        switch (order)
        {
            case "attack":
                var foe = player.Instance.Find(target.Id);
                if (foe is null || !World.Get<Combat>().MayStrike(player, foe)) throw new Refusal("Choose a foe for your pet first.");
                pet.Foe = foe;
                pet.Stays = false;
                break;
            case "follow" or "stay":
                pet.Foe = null;
                pet.Stays = order == "stay";
                pet.Body.LeaveRound();
                break;
            case "passive" or "defensive" or "aggressive":
                pet.Stance = order;
                if (order == "passive") pet.Foe = null;
                break;
            case "despawn":
                Dismiss(player);
                break;
            default:
                throw new Refusal("Your pet does not know that order.");
        }
    }

    [On]
    void Lead(Tick tick)
    {
        if (pets.Count == 0) return;
        foreach (var (owner, pet) in pets.ToArray())
        {
            if (pet.Foe is not null && !World.Get<Combat>().MayStrike(owner, pet.Foe)) pet.Foe = null;
            if (pet is { Foe: null, Stays: false, Stance: "aggressive" }) pet.Foe = NearestFoe(owner);
            if (pet.Body.Instance != owner.Instance || Combat.IsDead(owner) || Combat.Apart(pet.Body.Place, owner.Place) > Leash) Dismiss(owner);
            else if (pet.Foe is { } foe) Hunt(owner, pet, foe);
            else if (!pet.Stays) Approach(pet.Body, owner, within: 2 * Heel);
        }
    }

    [On]
    void SendHome(Left left)
    {
        Dismiss(left.Player);
        EndErrand(left.Player);
        TakeTotem(left.Player);
    }

    /// <summary>Lets a pet fight whoever wounds its owner, and whomever its owner wounds.</summary>
    [On]
    void Join(Wounded wound)
    {
        Help(wound.Thing, wound.By);
        Help(wound.By, wound.Thing);

        void Help(Thing friend, Thing foe)
        {
            if (friend != foe && friend is Player owner && pets.GetValueOrDefault(owner) is { Foe: null, Stays: false, Stance: not "passive" } pet)
                pet.Foe = foe;
        }
    }

    Thing? NearestFoe(Player owner) =>
        owner.Instance.Things.Where(thing => Combat.Apart(thing.Place, owner.Place) <= Sight && World.Get<Combat>().MayStrike(owner, thing))
            .MinBy(thing => Combat.Apart(thing.Place, owner.Place));

    /// <summary>Lets a pet bite. That counts as its owner's blow: for the loot, and for whom the foe turns upon.</summary>
    void Hunt(Player owner, Pet pet, Thing foe)
    {
        if (Approach(pet.Body, foe, within: Bite) || Clock.Now < pet.NextBiteAt) return;
        pet.NextBiteAt = Clock.Now + pet.Body.Definition.Thousandths("seconds a strike");
        pet.Body.Show("Swing", new() { ["targetOID"] = new Oid(foe.Id) });
        var (least, most) = BiteOf(owner, pet.Body);
        World.Get<Combat>().Hurt(owner, foe, World.Dice.Between(least, most));
    }

    (int Least, int Most) BiteOf(Player owner, Creature body)
    {
        var kind = body.Definition;
        var least = Math.Max(1, World.Get<Combat>().Strength(owner, kind, "damage"));
        return (least, least + Math.Max(0, kind.Int("highest damage") - kind.Int("damage")));
    }

    /// <summary>False when it is near enough.</summary>
    static bool Approach(Creature body, Thing goal, float within)
    {
        var standoff = Math.Max(Heel, Combat.GirthOf(body) + Combat.GirthOf(goal) + Gap);
        if (Combat.NextStand(body, goal, standoff, within) is { } place) body.GoTo(place, body.Speed);
        return Combat.Apart(body.Place, goal.Place) > within;
    }

    /// <param name="aside">Metres to the player's right.</param>
    Creature Spawn(Player player, string creature, float aside)
    {
        var ahead = player.Turn.Forward;
        return World.Get<Inhabitants>().Spawn(creature, player.Instance, player.Place + ahead + new Place(ahead.Z, 0, -ahead.X) * aside);
    }

    void Dismiss(Player player)
    {
        if (!pets.Remove(player, out var pet)) return;
        pet.Body.Instance?.Remove(pet.Body);
        player.Set(new() { ["hasPet"] = false, ["aP"] = null });
        List(player);
    }

    /// <summary>Tells the player of every beast that he has out, by their kinds: one that is not on the list has gone.</summary>
    void List(Player player)
    {
        (int Profile, Pet? Pet)[] kinds = [(Controllable, pets.GetValueOrDefault(player)), (OfAnEffect, loosed.GetValueOrDefault(player))];
        Properties list = [];
        var count = 0;
        foreach (var (profile, pet) in kinds)
        {
            if (pet is null) continue;
            (list[$"p{count}"], list[$"p{count}num"], list[$"p{count}m0"]) = (profile, 1, pet.Body.Id);
            count++;
        }
        list["num"] = count;
        player.Tell("petListUpdate", list);
    }

    void TakeTotem(Player player)
    {
        if (!totems.Remove(player, out var totem)) return;
        foreach (var creature in totem.Called.Append(totem.Body)) creature.Instance?.Remove(creature);
    }
}
