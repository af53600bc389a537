using Selvane;

namespace Tests;

// Giving the player things, and laying them on the ground.
public sealed partial class Visit
{
    public Inventory Inventory => Inventory.Instance!;

    /// <summary>The drops that are shown.</summary>
    public GroundItemDisplay[] Drops => [.. GroundLootManager.Instance!.itemsSpawned.Values];

    /// <summary>The first stack of that name in the bags.</summary>
    public SelvaneInventoryItem Carried(string name) => Inventory.CarriedItems.First(item => item.name == name);

    /// <summary>What the realm says that the player has: each kind of thing and coin, and the ranks still to be bought.</summary>
    public Dictionary<string, long> Belongings()
    {
        Dictionary<string, long> all = [];
        InRealm(world =>
        {
            foreach (var item in Guest.Belongings.Items) all[$"{item.Template}"] = all.GetValueOrDefault($"{item.Template}") + item.Count;
            foreach (var currency in world.Book["currencies"]) all[currency.Name] = world.Ledger.Count(Guest, currency.Name);
            all["ranks"] = -world.Book["skills"].Sum(skill => world.Get<Realm.Skills>().RankOf(Guest, skill));
        });
        return all;
    }

    public static string Lost(Dictionary<string, long> before, Dictionary<string, long> after) => string.Join(", ", before
        .Select(one => (Count: one.Value - after.GetValueOrDefault(one.Key), one.Key)).Where(static one => one.Count > 0)
        .Select(static one => $"{one.Count} {one.Key}"));

    /// <summary>Gives an item, and waits until the client has it.</summary>
    public async Task<SelvaneInventoryItem> Receive(string name, int count = 1)
    {
        await Game.Until(() => Inventory.BagsAreKnown);
        await Try($"give {name} {count}");
        return Carried(name);
    }

    /// <summary>Lets items fly out of a place that lies so far from the player.</summary>
    public Task Scatter(Vector3 away, params (string Name, int Count)[] items)
    {
        var from = Player.Position + away;
        InRealm(world => world.Get<Realm.Items>()
            .Scatter(Guest.Instance, new(from.X, from.Y, from.Z), items.Select(item => world.Ledger.Make(item.Name, item.Count))));
        return Answered();
    }

    public Task Landed(int drops) => Game.Until(() => Drops.Count(drop => drop.HasLanded) == drops, what: $"{drops} drops have landed");

    /// <summary>Clicks on the thing itself, not on its label.</summary>
    public async Task ClickOn(GroundItemDisplay drop)
    {
        Vector2 at = Camera.Main!.WorldToScreen(drop.Object.Position);
        foreach (var step in new[] { InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp }) await Game.Point(step, at);
    }
}
