/*
 * Compares numbers shown to the player with what the realm yields when the same thing is really
 * done. Most checks run inside one visit to the realm, with a single companion who is levelled
 * first and then wears, drinks, casts and slays in turn. He is shared, so a check has to clear
 * what he wears, carries or has heard before the next can trust its figures. The last check plays
 * a real trade through the client's window, and therefore waits outside that visit. Differences
 * are reported as faults, and the run goes on.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Qel;
using Selvane;

namespace Tests.Guards;

/// <summary>
/// What players read of things and creatures, held against what the realm then does: what merchants pay, what gear gives to whoever wears it,
/// how much a potion heals and a skill hurts, what a foe bears and teaches, and whether there is room for what a trade brings.
/// </summary>
public sealed class Promises : Guard
{
    /// <summary>
    /// Gear is tried at this level and not as new, so that what upgrades add is compared too.
    /// </summary>
    const int Upgrade = 9;

    protected override async Task Check()
    {
        await Game.Until(() => GameWindow.IsWorldReady && Visit.Inventory.BagsAreKnown);
        Visit.InRealm(world =>
        {
            var hero = world.Companion("Hero");
            hero.Answers = Realm.Answers.Never;
            world.Try(hero, "level 60");
            world.Try(hero, "points 30");
            // Muscle has two turns, so ten increases are tried for it and five for Mental. Without
            // such points the last part of a card's promise would be multiplied by zero and go
            // untested.
            foreach (var chakra in (string[])["Muscle", "Mental", "Muscle"])
                for (var rank = 0; rank < 5; rank++) hero.Command($"/skillIncrease {world.Book.Find("skills", chakra)!.Id}");
            foreach (var definition in world.Book["items"])
            {
                CheckPrice(world, definition.Name);
                // An item that says nothing of repair counts as repairable.
                if (definition.Has("durability") && definition.Flag("repairable", true)) CheckRepair(world, world.Ledger.Make(definition.Name));
                if (definition.Text("type") is "Weapon" or "Armor" && definition.Text("slot").Length > 0) CheckGear(world, hero, definition);
                if (definition.Text("type") == "Consumable" && world.Book.Find("abilities", definition.Text("use"))?.Has("heals") is true)
                    CheckPotion(world, hero, definition.Name);
            }
            foreach (var skill in (string[])["Slash", "Backhand", "Whirl"]) CheckSkill(world, hero, skill);
            // Needed before the bestiary is checked, since CheckCreature counts the creatures that
            // it finds living in a place.
            world.Inhabit<Realm.Inhabitants>();
            foreach (var boss in Printed) CheckCreature(world, hero, boss);
        });
        await CheckRoom();
    }

    /// <summary>
    /// OfType also drops entries that are null.
    /// </summary>
    static IEnumerable<QelBestiaryWindow.Boss> Printed =>
        Json.Read<QelBestiaryWindow.Doc>(Resources.Load<string>("QelBestiary")!).bosses.OfType<QelBestiaryWindow.Boss>();

    /// <summary>
    /// The item takes the way through its short form, so the checks read what the client makes of
    /// it and not the realm's own record.
    /// </summary>
    static SelvaneInventoryItem Known(Realm.World world, Realm.Item item) => ShownItem.Read(world.Ledger.InShort(item))!;

    void CheckPrice(Realm.World world, string name)
    {
        foreach (var isBound in (bool[])[false, true])
        {
            var sample = world.Ledger.Make(name) with { IsBound = isBound };
            var known = Known(world, sample);
            // Set by hand as well, so that the card and PriceOf judge the same state whatever the
            // short form tells of it.
            known.isBound = isBound;
            QelTooltip.ShowItem(known, null);
            // A card without this line gives an empty text, which Digits reads as 0. That agrees
            // only with a merchant who pays nothing.
            var told = Visit.Card.FindByClass("qel-tt__sell") is Label line ? line.Text : "";
            var price = world.Get<Realm.Merchants>().PriceOf(sample);
            if (Digits(told) != price) Fault($"The card of {name}{(isBound ? ", bound," : "")}", $"says \"{told}\", and a merchant pays {price}");
        }
    }

    void CheckRepair(Realm.World world, Realm.Item sample)
    {
        // Whole-number division: a full durability of 100 is worn down to 33. The untouched sample
        // keeps the full value, which serves as the maximum below.
        var worn = sample with { Durability = sample.Durability / 3 };
        var known = Known(world, worn);
        (known.durability, known.maxDurability) = (worn.Durability, sample.Durability);
        var (told, price) = (NpcInteraction.RepairCostOf(known, NpcInteraction.Instance!.repairRate), world.Get<Realm.Merchants>().RepairPrice(worn));
        if (told != price) Fault($"The smith's list, of {known.name},", $"says {told}, and he takes {price}");
    }

    void CheckGear(Realm.World world, Realm.Companion hero, Realm.Definition definition)
    {
        var piece = world.Ledger.Make(definition.Name) with { Level = Upgrade };
        var known = Known(world, piece);
        // Taken before the piece is put on, because the gain is the difference between the two
        // states.
        var before = new Realm.Properties(hero.Properties);
        // Both kinds of hand weapon are worn in the main hand; other slot names are used as they
        // stand.
        var slot = definition.Text("slot") is "Two Hand" or "Hand" ? "Main Hand" : definition.Text("slot");
        Assert.True(world.Ledger.Deal().Give(hero, piece, Realm.Spot.Worn(slot)).Close());

        foreach (var (stat, _) in known.OwnStats)
        {
            var gain = hero.Properties.Find<int>(stat) - before.Find<int>(stat);
            // Stats that end in "-max" are left out of the comparison.
            if (!stat.EndsWith("-max", StringComparison.Ordinal) && known.StatOf(stat) != gain)
                Fault($"{definition.Name} +{Upgrade}", $"promises {known.StatOf(stat)} {stat}, and gives {gain}");
        }
        // DamageOf reads the hero, so the weapon must still be on him here.
        if (definition.Has("damage") && world.Get<Realm.Combat>().DamageOf(hero) is var (least, most) && known.Damage != (least, most))
            Fault($"{definition.Name} +{Upgrade}", $"promises {known.Damage} damage, and does {(least, most)}");
        // Single demands that he wears exactly this piece. If it stayed on, the next call would
        // find two and throw.
        world.Ledger.Deal().Take(hero, hero.Belongings.In(Realm.Area.Worn).Single().Id, lyingIn: Realm.Area.Worn).Close();
    }

    void CheckPotion(Realm.World world, Realm.Companion hero, string name)
    {
        Assert.True(world.Ledger.Deal().Give(hero, name).Close());
        // Almost no health is left, so that the healing has room and is not cut short at the
        // maximum.
        hero.Set("health", 1);
        hero.ForgetHeard();
        // The bags must hold nothing but this potion, or Single throws.
        hero.Use(hero.Belongings.In(Realm.Area.Bags).Single());
        world.Pass(TimeSpan.FromMinutes(3));
        Compare($"The card of {name}", Known(world, world.Ledger.Make(name)).tooltip, "health", hero, "CombatHeal");
    }

    void CheckSkill(Realm.World world, Realm.Companion hero, string name)
    {
        var dummy = world.Spawn("Practice dummy", hero.Instance, hero.Place + new Realm.Place(0, 0, 2));
        hero.ForgetHeard();
        world.Try(hero, $"cast {name}");
        world.Pass(TimeSpan.FromSeconds(2));
        var ability = Abilities.Instance!.GetAbility(world.Book.Find("abilities", name)!.Id)!;
        Compare($"The card of {name}", ability.tooltip, "damage", hero, "CombatDamage");
        // Each skill gets a dummy of its own; one left standing could be hit by the next.
        hero.Instance.Remove(dummy);
    }

    /// <summary>"60 health · 2 more for each of your levels · 0.5 for each muscle and mental", against the first report of it.</summary>
    void Compare(string subject, string text, string what, Realm.Companion hero, string deed)
    {
        // The number right before the given words, or 0 where the text does not have them, so a
        // card may leave out any of the three parts.
        float Figure(string words) => Regex.Match(text, $@"([\d.]+) {words}") is { Success: true } found
            ? float.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture) : 0;
        var points = hero.Properties.Find<int>("muscle") + hero.Properties.Find<int>("mental");
        // The fraction is cut off only after adding up. The card above, at level 60 with 15
        // points, gives 60 + 120 + 7.5 = 187.5, so 187 is expected.
        var promised = (int)(Figure(what) + Figure("more for each of your levels") * hero.Level + Figure("for each muscle and mental") * points);
        // No report counts as 0, so a potion or skill that does nothing is a fault if its card
        // promises something.
        var done = Reports(hero, deed).FirstOrDefault();
        if (promised != done) Fault(subject, $"promises {promised} {what}, and does {done}");
    }

    /// <summary>Of the halls' creatures the book has what the first path leads to.</summary>
    void CheckCreature(Realm.World world, Realm.Companion hero, QelBestiaryWindow.Boss entry)
    {
        var hall = world.Book.Features["dungeons"].Parts("halls").FirstOrDefault(hall => hall.Text("map") == entry.scene);
        if (hall is null) world.TakeTo(hero, world.Open(world.Maps[entry.scene]));
        else
        {
            // They grow with whoever goes down.
            world.Try(hero, "level 1");
            world.Try(hero, $"run halls {hall.Text("key")} 0");
        }
        // For a hall's boss, those who stand there at first are slain before he is looked for.
        if (hall?.Text("boss") == entry.name) SlayAll();

        var all = Living().Where(creature => creature.Definition.Id == entry.template).ToArray();
        // If no such creature is found, the realm's side stays at four zeros and the entry is
        // reported with them.
        var (told, met) = ((entry.level, entry.hp, entry.spawns, entry.exp), (0, 0, 0, 0));
        if (all is [var foe, ..])
        {
            hero.ForgetHeard();
            Slay(foe);
            var experience = Reports(hero, "CombatExpGained").FirstOrDefault();
            // The places are those counted before the first foe was slain, and the experience is
            // what that one kill brought.
            met = (foe.Properties.Find<int>("level"), foe.Properties.Find<int>("health-max"), all.Length, experience);
        }
        if (told != met) Fault($"The bestiary's {entry.name}", $"has level, health, places and experience {told}, and the realm's {met}");

        if (hall is null) world.TakeTo(hero, world.Home);
        else
        {
            SlayAll();
            // Living is read anew by each call, so the second also reaches creatures that came
            // after the first.
            SlayAll();
            world.Pass(TimeSpan.FromSeconds(30));
        }

        Realm.Creature[] Living() => [.. hero.Instance.Things.OfType<Realm.Creature>().Where(static creature => !Realm.Combat.IsDead(creature))];
        void Slay(Realm.Creature foe) => world.Get<Realm.Combat>().Hurt(hero, foe, 1_000_000_000);
        void SlayAll() => Array.ForEach(Living(), Slay);
    }

    /// <summary>
    /// The query runs only when it is read, so it must be read after the deed and before the next
    /// ForgetHeard.
    /// </summary>
    static IEnumerable<int> Reports(Realm.Companion hero, string deed) =>
        from heard in hero.Heard
        where heard.Subtype == "combat_event" && Equals(heard.Values["event"], deed)
        select heard.Values.Need<int>("value1");

    async Task CheckRoom()
    {
        // The stones come before the filling, so they take up two of the places in the full bags.
        // Giving them away is what makes the two free slots expected below.
        await Visit.Arrange("give Ember Garnet", "give Lake Sapphire", "fill");
        var trade = await Visit.TradingWithAna();
        foreach (var stone in (string[])["Ember Garnet", "Lake Sapphire"])
        {
            await Visit.DoubleClick(trade.Cell("vt_trbaggrid", Visit.BagSlotOf(stone)));
            await Game.Seconds(1.2);
        }
        await Visit.Game.Until(() => trade["vt_seal"].Enabled);
        // Read before the seal is clicked, as the window closes with the trade.
        var told = trade.Text("vt_net_b");
        await Game.Click(trade["vt_seal"]);
        await Game.Until(() => !QelTradeWindow.IsOpen);
        await Visit.Painted();
        // The stone must also be gone, which shows that the trade went through and the window did
        // not merely close.
        if (told != "2 free bag slots, enough room" || Visit.CountOf("Ember Garnet") > 0)
            Fault("A trade of two things for two, with full bags,", $"says \"{told}\"");
    }

    /// <summary>
    /// All digits are joined into one number: "1,250" gives 1250. The leading 0 lets a text without
    /// digits be read as 0.
    /// </summary>
    static long Digits(string text) => long.Parse($"0{string.Concat(text.Where(char.IsAsciiDigit))}", CultureInfo.InvariantCulture);
}
