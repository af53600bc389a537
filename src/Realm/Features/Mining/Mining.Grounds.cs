namespace Realm;

// Where the nodes stand, and how they wake.
public sealed partial class Mining
{
    /// <summary>In degrees: by so much each hollow's veins are turned against the last one's.</summary>
    const float HollowTurn = 47;

    /// <summary>The wild plants and veins of a map. No plant means a vein.</summary>
    sealed record Field(Map Map, (ResourceFamily? Plant, Place Place)[] Nodes);

    readonly Dictionary<Instance, Ground> grounds = [];
    readonly Field[] fields;
    /// <summary>Null in a realm without its map.</summary>
    readonly Ground? ruzize;

    /// <summary>The maps where plants grow wild, each with its main plant first.</summary>
    public IEnumerable<(Map Map, ResourceFamily[] Plants)> Gardens => fields
        .Select(static wild => (wild.Map, wild.Nodes.Select(static node => node.Plant).OfType<ResourceFamily>().Distinct().ToArray()));

    protected override void Inhabit()
    {
        foreach (var field in fields)
        {
            if (World.PublicInstance(field.Map.Scene) is not { } instance) continue;
            foreach (var (plant, place) in field.Nodes) Wake(Sow(instance, plant, place));
        }
    }

    [On]
    void ForgetCopy(InstanceEnded ended) => grounds.Remove(ended.Instance);

    Ground? GroundOf(Player player)
    {
        if (player.Instance == ruzize?.Instance) StirRuzize();
        return grounds.GetValueOrDefault(player.Instance);
    }

    Field? ReadField(Definition field)
    {
        if (World.Maps.GetValueOrDefault(field.Text("map")) is not { } map) return null;
        return new(map, [.. field.Parts("nodes").Select(node => (PlantOf(node), map.PlaceOf(node)))]);

        ResourceFamily? PlantOf(Definition node) => !node.Has("plant") ? null
            : Plants.FirstOrDefault(plant => plant.Key == node.Text("plant")) ?? throw node.Fault("names no plant of \"plants\"");
    }

    Ground? DigRuzize(Definition plan)
    {
        if (World.PublicInstance(plan.Text("map")) is not { } instance) return null;
        var ground = grounds[instance] = new(instance, [.. plan.Texts("chambers").Select(ReadChamber)]);
        foreach (var chamber in ground.Chambers)
        {
            var isCamp = chamber.Kind == "camp";
            var (sin, cos) = MathF.SinCos(isCamp ? 0 : float.DegreesToRadians((chamber.Id - 1) * HollowTurn));
            foreach (var (index, spot) in plan.Points(isCamp ? "shards" : "veins").Index())
            {
                var place = chamber.Stone + new Place(spot.X * cos + spot.Y * sin, 0, spot.Y * cos - spot.X * sin);
                ground.Nodes.Add(new(ground, chamber, chamber.Id * 100 + index + 1, isCamp ? "shard" : "vein", place));
            }
        }
        return ground;

        Chamber ReadChamber(string name, int index)
        {
            var stone = instance.Map.Places.TryGetValue(name, out var place) ? place : throw plan.Fault($"names \"{name}\", which is no place");
            var (row, column) = Math.DivRem(index, plan.Int("columns"));
            return new(index + 1, name == plan.Text("camp") ? "camp" : "hollow", name, row + 1, column + 1, stone + plan.Place("landing"), stone);
        }
    }

    /// <summary>Adds a dark node to a map, which becomes a field if it had none.</summary>
    Node Sow(Instance instance, ResourceFamily? plant, Place place)
    {
        if (!grounds.TryGetValue(instance, out var ground))
            ground = grounds[instance] = new(instance, [new(1, "field", instance.Map.Sheet.Name)]);
        var chamber = ground.Chambers.MinBy(chamber => Combat.Apart(chamber.Stone, place))!;
        var kind = plant?.Kind switch { "herb" => "herb", "fruit" => "tree", _ => "vein" };
        var node =
            new Node(ground, chamber, ground.Nodes.Select(static node => node.Id).DefaultIfEmpty().Max() + 1, kind, place) { Family = plant };
        ground.Nodes.Add(node);
        return node;
    }

    /// <summary>
    /// Half of each hollow's veins are awake, and the lode's all. It waits for the first visitor, so that a realm that nobody mines in
    /// rolls no dice for it.
    /// </summary>
    void StirRuzize()
    {
        if (ruzize is null || ruzize.Nodes.Exists(static node => node.Family is not null)) return;
        foreach (var node in ruzize.Nodes.Where(static node => node.IsVein))
        {
            Deal(node);
            if (node.Id % 2 == 1 || node.Chamber.Id == Lode) Wake(node);
        }
        ScatterShards();
    }

    void ScatterShards()
    {
        foreach (var node in ruzize?.Nodes.Where(static node => node.Kind == "shard") ?? [])
            node.Status = Set.WantsShards ? NodeStatus.Live : NodeStatus.Dark;
    }

    void Wake(Node node, Variety? variety = null)
    {
        node.Status = NodeStatus.Live;
        node.Variety = variety ?? RollVariety(node);
        Deal(node);
    }

    Variety RollVariety(Node node)
    {
        var roll = World.Dice.Fraction() * 100;
        if (node.Kind == "herb") return roll < chances.Int("sacred") * (IsInBloom(node.Ground) ? 2 : 1) ? Variety.Sacred : Variety.Normal;
        if (!node.IsVein) return Variety.Normal;
        var rich = chances.Int("rich") * (IsLode(node) ? 2 : 1);
        return roll < rich ? Variety.Rich : roll < rich + chances.Int("confluence") ? Variety.Confluence : Variety.Normal;
    }

    /// <summary>In a hollow any of the dark veins may be the next to wake, so that the miner has to move.</summary>
    void Exhaust(Node node)
    {
        node.Status = NodeStatus.Dark;
        node.Ground.Show(node);
        node.Ground.Instance.After(World.Dice.Between(seconds.Int("least to wake"), seconds.Int("most to wake")), () =>
        {
            Node[] sleepers = [.. node.Ground.Nodes.Where(other => other.Status == NodeStatus.Dark && MayWakeFor(node, other))];
            if (sleepers.Length == 0) return;
            var next = sleepers[World.Dice.Between(0, sleepers.Length - 1)];
            Wake(next);
            node.Ground.Show(next);
        });
    }

    bool MayWakeFor(Node exhausted, Node other) =>
        exhausted.Kind == "shard" ? other == exhausted && Set.WantsShards
        : exhausted is { IsVein: true, Chamber.Kind: "hollow" } ? other.IsVein && other.Chamber == exhausted.Chamber
        : other == exhausted;
}
