/*
 * Sends clients the state of pets, and tells them again when their belongings change. Glance
 * builds the values that anyone asking about an owned pet gets, and Whole adds skills, HUD and
 * food for the one that is worn. Answer is the frame for what players do with their pet: it finds
 * the pet, runs the action, and sends first the result and then the state.
 */
using System.Globalization;

namespace Realm;

// What a client is told of pets.
public sealed partial class Pets
{
    [Request(Subtype, "verb", "get")]
    void TellState(Player player) =>
        player.Tell("qelPet.state", WornBy(player.Belongings) is { } item ? Whole(player, item) : new() { ["petItemOid"] = 0L });

    /// <summary>Tells about a pet, if the asker owns it.</summary>
    [Request(Subtype, "verb", "peek")]
    void Peek(Player player, Properties request)
    {
        // An id that can't be read, like a pet that the asker does not own, gets no answer at all.
        if (!long.TryParse(request.Find<string>("data"), CultureInfo.InvariantCulture, out var id)) return;
        if (player.Belongings.Find(id) is { } item && Ledger.DefinitionOf(item).Text("kind") == Kind) player.Tell("qelPet.peek", Glance(item));
    }

    [On]
    void FollowBelongings(Dealt deal)
    {
        if (World.FindPlayer(deal.Character.Id) is not { } player) return;
        var (was, now) = (WornBy(deal.Before), WornBy(player.Belongings));
        // Food matters only while a pet is worn. Putting a pet on, taking it off or swapping it
        // shows in the ids, where null stands for no pet.
        if (was?.Id != now?.Id || (now is not null && !FoodCounts(deal.Before).SequenceEqual(FoodCounts(player.Belongings))))
            TellState(player);
    }

    /// <summary>Does something with the worn pet. What the action says, or why it refuses, goes back with the pet's new state.</summary>
    void Answer(Player player, Func<Item, Pet, string> action)
    {
        try
        {
            var item = WornBy(player.Belongings) ?? throw new Refusal("You have no pet with you.");
            // The action runs while this message is being built, so a Refusal leaves it unsent and
            // the catch sends the other. Nothing is rolled back: an action has to make its checks
            // before it changes the pet.
            player.Tell("qelPet.result", new() { ["ok"] = 1, ["reason"] = action(item, Of(item)) });
        }
        catch (Refusal refusal)
        {
            player.Tell("qelPet.result", new() { ["ok"] = 0, ["reason"] = refusal.Message });
        }
        TellState(player);
    }

    /// <summary>
    /// One count for each entry of Foods, in the same order, so that an index here is a food tier.
    /// Stacks of the same food are added up.
    /// </summary>
    int[] FoodCounts(Belongings owned) =>
        [.. Foods.Select(food => owned.In(Area.Bags).Where(item => item.Template == food.Id).Sum(item => item.Count))];

    Properties Glance(Item item)
    {
        var pet = Of(item);
        var kind = Ledger.DefinitionOf(item);
        return new()
        {
            ["petItemOid"] = item.Id, ["templateId"] = item.Template, ["templateName"] = kind.Name, ["role"] = kind.Text("role"),
            ["lifeState"] = (int)pet.State, ["level"] = pet.Level, ["exp"] = pet.Experience, ["expForNextLevel"] = pet.NextLevelTakes,
            ["hp"] = pet.Health, ["hpMax"] = pet.MostHealth, ["hunger"] = pet.Fullness, ["hungerMax"] = Pet.Full,
        };
    }

    Properties Whole(Player player, Item item)
    {
        var pet = Of(item);
        var values = Glance(item);
        var counts = FoodCounts(player.Belongings);
        for (var i = 0; i < Pet.Skills; i++)
        {
            var skill = SkillOf(item, i);
            values[$"skill{i}_id"] = skill.Id.ToString(CultureInfo.InvariantCulture);
            values[$"skill{i}_name"] = skill.Name;
            values[$"skill{i}_desc"] = skill.Text("text");
            values[$"skill{i}_unlocked"] = Flag(pet.Knows(i));
            // Never below 0. A skill not yet used has the earliest possible date in ReadyAt, and
            // so counts as ready.
            values[$"skill{i}_cdLeft"] = (float)Math.Max(0, (pet.ReadyAt[i] - Clock.Calendar).TotalSeconds);
            values[$"skill{i}_cdTotal"] = skill.Float("cooldown");
            values[$"hud{i}"] = pet.Hud[i];
        }
        values["selectedSkill"] = pet.Selected;
        values["foodTiers"] = counts.Length;
        foreach (var (tier, food) in Foods.Index())
            (values[$"food{tier}_pct"], values[$"food{tier}_count"]) = (food.Int("restores"), counts[tier]);
        return values;
    }
}
