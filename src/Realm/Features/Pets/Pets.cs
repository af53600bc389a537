/*
 * Keeps a record for each pet item and handles feeding, reviving, the HUD and the use of skills.
 * Requests go through Answer, which hands them the worn item with its Pet and reports the outcome.
 * Hunger and kills come in through ChangeLiving instead, which passes over players without a
 * living pet. Cooldowns are measured on Clock.Calendar, so moving the calendar moves them too.
 */
using System.Globalization;

namespace Realm;

/// <summary>The pet that a player wears: it grows hungry, learns from every kill, and lends its skills.</summary>
[Feature]
public sealed partial class Pets : Feature
{
    const string Subtype = "sv.QEL_PET", Kind = "Pet";
    const int ExperienceOfAKill = 20;

    [Saved("pets")]
    sealed record Kennel { public Dictionary<long, Pet> ByItem { get; init; } = []; }

    /// <summary>
    /// The links are not kept. Foods looks the same names up again and counts on finding each of
    /// them.
    /// </summary>
    public Pets(World world) : base(world) => _ = Data.Links("foods", "items");

    /// <summary>
    /// The order in the data is the food tier that clients send and are shown. FittingFood needs it
    /// to run from the smallest to the largest.
    /// </summary>
    Definition[] Foods => [.. Data.Texts("foods").Select(name => World.Book.Find("items", name)!)];

    static Item? WornBy(Belongings owned) => owned.At(Spot.Worn(Kind));

    /// <summary>
    /// A pet comes into being when its item is first asked about, at the level that the item's
    /// definition gives, or else 1. The key is the item's id, so the record stays with the item
    /// when the owner changes.
    /// </summary>
    Pet Of(Item item)
    {
        var kennel = World.State<Kennel>().ByItem;
        return kennel.GetValueOrDefault(item.Id) ?? (kennel[item.Id] = Pet.Found(Ledger.DefinitionOf(item).Int("found at level", 1)));
    }

    Definition SkillOf(Item item, int skill) =>
        World.Book.Find("abilities", Ledger.DefinitionOf(item).Texts("skills").ElementAtOrDefault(skill) ?? "") ?? Definition.Empty;

    [Request(Subtype, "verb", "feed")]
    void Feed(Player player, Properties request) => Answer(player, (_, pet) =>
    {
        // -1 lets FittingFood choose. A tier outside the list gives null, which Serve refuses.
        var tier = Number(request, "tier");
        return Serve(player, pet, tier == -1 ? FittingFood(player, pet) : Foods.ElementAtOrDefault(tier));
    });

    [Use("Pet Food")]
    void FeedFromBag(Player player, Item food) => Answer(player, (_, pet) => Serve(player, pet, Ledger.DefinitionOf(food)));

    string Serve(Player player, Pet pet, Definition? food)
    {
        if (pet.IsDead) throw new Refusal("Your pet has fallen. Revive it first.");
        // Both must be full: a wounded pet with a full belly may still eat, since food heals as
        // well.
        if (pet.Fullness == Pet.Full && pet.Health == pet.MostHealth) throw new Refusal("Your pet is not hungry.");
        // The food is taken last of all checks, so a refused meal costs nothing.
        if (food is null || !Ledger.Deal().Take(player, food.Name).Close()) throw new Refusal("You have no such food.");
        pet.Eat(food.Int("restores"));
        return $"Your pet eats the {food.Name}.";
    }

    /// <summary>The smallest that heals all its wounds, else the largest there is.</summary>
    Definition? FittingFood(Player player, Pet pet)
    {
        var held = Array.FindAll(Foods, food => Ledger.Count(player, food.Name) > 0);
        // Uses the same rounding as Pet.Eat. A level 1 pet with 90 of 140 health lacks 50: a food
        // that restores 25 gives 35 and is passed over, one that restores 50 gives 70 and is
        // chosen. Null when the player holds none.
        return Array.Find(held, food => food.Int("restores") * pet.MostHealth / 100 >= pet.MostHealth - pet.Health) ?? held.LastOrDefault();
    }

    [Request(Subtype, "verb", "revive")]
    void Revive(Player player) => Answer(player, static (_, pet) =>
    {
        if (!pet.IsDead) throw new Refusal("Your pet is on its feet.");
        pet.Revive();
        return "Your pet is back, and hungry.";
    });

    [Request(Subtype, "verb", "select")]
    void PutOnHud(Player player, Properties request) => Answer(player, (_, pet) =>
    {
        var skill = Number(request, "skill");
        var slot = HudSlot(request);
        if (!pet.Knows(skill)) throw new Refusal("Your pet has not learnt that yet.");
        // A skill sits on one slot at most, so it leaves its old one first. With 0, 1 and -1 on
        // the HUD, putting skill 0 on the last slot gives -1, 1 and 0. Done after the next line,
        // this would wipe the new slot too.
        pet.Hud.AsSpan().Replace(skill, Pet.NoSkill);
        pet.Selected = pet.Hud[slot] = skill;
        return "";
    });

    [Request(Subtype, "verb", "clear")]
    void TakeOffHud(Player player, Properties request) => Answer(player, (_, pet) =>
    {
        var slot = HudSlot(request);
        // Has to be compared before the slot is emptied.
        if (pet.Selected == pet.Hud[slot]) pet.Selected = Pet.NoSkill;
        pet.Hud[slot] = Pet.NoSkill;
        return "";
    });

    [Request(Subtype, "verb", "use")]
    void UseSkill(Player player, Properties request) => Answer(player, (item, pet) =>
    {
        var skill = pet.Hud[HudSlot(request)];
        if (pet.IsDead) throw new Refusal("Your pet has fallen. Revive it first.");
        if (Combat.IsDead(player)) throw new Refusal("Your pet will not leave your side while you lie there.");
        // Also catches an empty slot, whose -1 would be outside ReadyAt on the next line.
        if (!pet.Knows(skill)) throw new Refusal("There is no skill on that slot.");
        if (Clock.Calendar < pet.ReadyAt[skill]) throw new Refusal("Your pet is still catching its breath.");

        var ability = SkillOf(item, skill);
        World.Get<Effects>().Lay(player, player, ability.Text("leaves"));
        pet.ReadyAt[skill] = Clock.Calendar.AddSeconds(ability.Float("cooldown"));
        return "";
    });

    /// <summary>A foe's experience, raised by the pet that the player wears, unless it has fallen.</summary>
    public int Boosted(Player player, int experience) => WornBy(player.Belongings) is not { } item || Of(item).IsDead ? experience
        : (int)(experience * (1 + Ledger.DefinitionOf(item).Float("experience")));

    /// <summary>
    /// The timer runs whether or not a pet is worn, and looks for one at each turn. A pet in the
    /// bags therefore does not grow hungry.
    /// </summary>
    [On]
    void BeginToHunger(LoggedIn login) =>
        login.Player.Every(Data.Float("seconds a point of hunger"), () => ChangeLiving(login.Player, static pet => pet.GoHungry()));

    [On] void Learn(Killed deed) => ChangeLiving(deed.Player, pet => pet.Learn(ExperienceOfAKill * deed.Count));

    void ChangeLiving(Player player, Action<Pet> change)
    {
        // A fallen pet neither hungers nor learns, and its owner is sent nothing.
        if (WornBy(player.Belongings) is not { } item || Of(item).IsDead) return;
        change(Of(item));
        TellState(player);
    }

    [Practice("pet", Usage = "hungry|starving|fallen|well|LEVEL")]
    void TryPet(Player player, string how)
    {
        var pet = Of(WornBy(player.Belongings) ?? throw new Refusal("You wear no pet. There is one in the kit \"pet\"."));
        // The level comes first because the health below is worked out from it. A number then
        // falls to the last case, which leaves the pet well, as does any unknown word.
        if (int.TryParse(how, CultureInfo.InvariantCulture, out var level))
            (pet.Level, pet.Experience) = (Math.Clamp(level, 1, Pet.HighestLevel), 0);
        (pet.Fullness, pet.Health) = how switch
        {
            "hungry" => (25, pet.MostHealth * 6 / 10),
            "starving" => (0, pet.MostHealth / 4),
            "fallen" => (0, 0),
            _ => (Pet.Full, pet.MostHealth),
        };
        TellState(player);
    }

    /// <summary>Clients send every number as a text.</summary>
    static int Number(Properties request, string key) =>
        int.TryParse(request.Find<string>(key), CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new Refusal("Your pet does not understand.");

    static int HudSlot(Properties request) =>
        Number(request, "hud") is >= 0 and < Pet.Skills and var slot ? slot : throw new Refusal("There is no such slot.");
}
