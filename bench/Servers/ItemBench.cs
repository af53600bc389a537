/*
 * Measures a large bag snapshot handed straight to Inventory, then ground drops with their labels,
 * at rest and under a turning camera. Run first builds the managers and the label panel and saves
 * the definitions, because snapshot and drops refer to them by template id. Snapshot and Scatter
 * fill flat tables of keys and values, the form in which the handlers take them.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// A snapshot of 300 items has to fit into a frame of 16 ms; 200 drops with their labels may cost the game 1 ms and allocate nothing.
/// </summary>
static class ItemBench
{
    /// <summary>
    /// Items has to be a multiple of SlotsOfABag: 300 / 60 gives bags 0 to 4, while 310 would give
    /// the same five and put the last ten items into a bag 5 that has no row.
    /// </summary>
    const int Items = 300, Drops = 200, SlotsOfABag = 60;

    static readonly string[] shapes = ["Collect_01", "Potion", "Ore", "Herb", "Sword"];

    [Measures("items")]
    public static void Run()
    {
        Yard.Start();
        SceneObject.Build("Items", static services =>
        {
            services.Add<SelvanePrefabManager>();
            services.Add<GroundLootManager>();
        });
        SceneObject.Build("Labels", static owner =>
        {
            WindowPanel.Show(owner, "items/ground-labels", "Ground labels", order: 0);
            owner.Add<UISelvaneGroundItemCanvas>();
        });
        Pace.Measure("the player alone");
        for (var id = 1; id <= Items; id++)
        {
            var drop = "Content/GroundItemDisplay/Ondara/Drop_" + shapes[id % shapes.Length];
            SelvanePrefabManager.Instance!.SaveItem(new() { templateId = id, name = $"Item {id}", groundPrefab = drop });
        }
        Inventory.Instance!.itemdataloaded = true;
        // Built once outside the timed call, so only the handling is measured.
        var snapshot = Snapshot();
        Pace.Call($"a snapshot of {Items} items", () => Inventory.Instance.HandleBagInventoryUpdate(snapshot));
        if (!Inventory.Instance.BagsAreKnown) throw new InvalidOperationException("The snapshot is broken.");

        var ground = Scatter();
        Pace.Measure($"{Drops} drops with labels");
        Pace.Call("placing their labels while nothing moves", ground.CheckPositionsOfLabels);
        var view = Camera.Main!.Object;
        var turn = 1;
        Pace.Call("placing them while the camera turns", () =>
        {
            // Turns by -1 and +1 in alternation, so the view changes at each call without drifting
            // away from the drops.
            view.Rotation *= Quaternion.About(Vector3.Up, turn = -turn);
            ground.CheckPositionsOfLabels();
        });
        Engine.Stop();
    }

    internal static Dictionary<string, EncodedValue> Snapshot(int items = Items)
    {
        var values = new Dictionary<string, EncodedValue> { ["SellFactor"] = 0.25f, ["numBags"] = items / SlotsOfABag, ["numItems"] = items };
        for (var bag = 0; bag < items / SlotsOfABag; bag++) Add($"bag_{bag}", ("ID", bag), ("Name", "Bag"), ("TId", -1), ("NumSlots", SlotsOfABag));
        for (var n = 0; n < items; n++)
        {
            // Item 61 goes to bag 1, slot 1, under keys such as item_61BagNum. With the default
            // count, TemplateID n + 1 meets the ids 1 to 300 saved in Run.
            Add($"item_{n}", ("BagNum", n / SlotsOfABag), ("SlotNum", n % SlotsOfABag), ("TemplateID", n + 1),
                ("Id", new OID(n + 1)), ("Name", "Item"),
                ("Count", 1), ("Bound", false), ("EnergyCost", 0), ("MaxDurability", 60), ("Durability", 50), ("NumResistances", 0), ("NumStats", 2),
                ("Stat_0Name", "muscle"), ("Stat_0Value", 3), ("Stat_1Name", "heart"), ("Stat_1Value", 5),
                ("NumEStats", 0), ("NumSocket", 0), ("NumOfSet", 0), ("ELevel", 0));
        }
        return values;

        void Add(string prefix, params (string Key, EncodedValue Value)[] row)
        {
            foreach (var (key, value) in row) values[prefix + key] = value;
        }
    }

    static GroundLootManager Scatter()
    {
        var ground = GroundLootManager.Instance!;
        var list = new Dictionary<string, EncodedValue> { ["num"] = Drops };
        for (var n = 0; n < Drops; n++)
        {
            list[$"i{n}id"] = new OID(n + 1);
            list[$"i{n}tid"] = n + 1;
            list[$"i{n}s"] = 1;
            // Seven to a row: drop 10 lies at x = 0, z = -2, and the last one, 199, at x = 0, z =
            // 25.
            list[$"i{n}loc"] = new Vector3(n % 7 - 3, 0, n / 7 - 3);
        }
        ground.HandleLootGroundUpdate(list);
        for (var tick = 0; tick < Drops; tick++) ground.RangeTick();
        // An infinite display time keeps the labels from running out while they are measured. The
        // labels have to exist by now, so the ticks come first.
        foreach (var drop in ground.itemsSpawned.Values) drop.uiElementItem!.displayTime = float.PositiveInfinity;
        return ground;
    }
}
