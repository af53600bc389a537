namespace Realm;

// What upgrades and gems make of a piece of gear.
public sealed partial class Ledger
{
    /// <summary>The gain of each level, for every figure of an item.</summary>
    const int PercentALevel = 6;

    /// <summary>The item's own stats, as its level has raised them.</summary>
    public (string Name, int Number)[] StatsOf(Item item) =>
        [.. DefinitionOf(item).Numbers("stats").Select(stat => (stat.Name, Raised(stat.Number, item.Level)))];

    /// <summary>The gain from its level, for each of them. Its gear score comes whole: that is how clients take it.</summary>
    (string Name, int Number)[] GainsOf(Item item) =>
    [
        .. from stat in DefinitionOf(item).Numbers("stats")
           let gain = Raised(stat.Number, item.Level) - stat.Number
           where gain != 0
           select (stat.Name, gain),
        .. item.Level > 0 && DefinitionOf(item).Int("score") is > 0 and var score ? [("gearScore", Raised(score, item.Level))] : Array.Empty<(string, int)>(),
    ];

    /// <summary>
    /// For whoever sees the item on somebody: "1002;D64|88|slash;Tmuscle|7;E9;SGem|0|7030" is its template, then what its level makes of damage
    /// and stats, the level, and its sockets.
    /// </summary>
    public string InShort(Item item)
    {
        var sockets = SocketsOf(item).Replace(";", ";S");
        return (item.Level == 0 ? $"{item.Template}" : InFull(item)) + (sockets.Length > 0 ? $";S{sockets}" : "");
    }

    /// <summary>For whoever is offered the item, or gets it by mail.</summary>
    public string InFull(Item item)
    {
        var (least, most) = DamageOf(item);
        string[] parts =
        [
            $"{item.Template}", .. most > 0 ? [$"D{least}|{most}|{DamageTypeOf(item)}"] : Array.Empty<string>(),
            .. GainsOf(item).Select(static gain => $"T{gain.Name}|{gain.Number}"), $"E{item.Level}",
        ];
        return string.Join(';', parts);
    }

    string DamageTypeOf(Item item) => DefinitionOf(item).Text("damage type", "slash");

    public (int Least, int Most) DamageOf(Item item)
    {
        var weapon = DefinitionOf(item);
        return (Raised(weapon.Int("damage"), item.Level), Raised(weapon.Int("highest damage", weapon.Int("damage")), item.Level));
    }

    /// <summary>All that it gives its wearer, gems included.</summary>
    public IEnumerable<(string Name, int Number)> BonusesOf(Item item) =>
        StatsOf(item).Concat(SeatedGems(item).SelectMany(gem => world.Book.Find("items", gem.Template)?.Numbers("stats") ?? []));

    /// <summary>The bonuses of sets, by how many of their pieces are worn.</summary>
    public IEnumerable<(string Name, int Number)> SetBonusesOf(Player player) =>
        from set in world.Book["item-sets"]
        let worn = WornOf(set.Name, player)
        from level in set.Parts("levels")
        where worn >= level.Int("worn")
        from stat in level.Numbers("stats").Concat(level.Texts("effects").SelectMany(effect => world.Book.Find("effects", effect)!.Numbers("stats")))
        select stat;

    int WornOf(string set, Player player) => GearOf(player).Count(worn => DefinitionOf(worn).Text("set") == set);

    /// <summary>The worn items that are not broken: only they do their wearer any good.</summary>
    public IEnumerable<Item> GearOf(Player player) =>
        from item in player.Belongings.In(Area.Worn)
        let piece = FindDefinition(item)
        where piece is not null && (item.Durability > 0 || !piece.Has("durability"))
        select item;

    static int Raised(int figure, int level) => figure + (int)Math.Ceiling(Math.Max(0, figure) * (double)level * PercentALevel / 100);

    static IEnumerable<SetGem> SeatedGems(Item item) => item.Gems?.Where(gem => gem.BackAt is null) ?? [];

    void DescribeSockets(Item item, Properties row)
    {
        var types = DefinitionOf(item).Texts("sockets");
        row["NumSocket"] = types.Length;
        foreach (var (n, type) in types.Index())
        {
            row.AddRow($"socket_{n}", new() { ["Type"] = type, ["Id"] = n, ["Item"] = GemIn(item, n), ["ItemOid"] = 0L });
        }
    }

    /// <summary>In short, for somebody who is offered the item: the type, number and gem of each.</summary>
    public string SocketsOf(Item item) =>
        TextRows.Of(DefinitionOf(item).Texts("sockets").Index(), socket => TextRows.Row(socket.Item, socket.Index, GemIn(item, socket.Index)));

    /// <summary>-1 for an open socket.</summary>
    static int GemIn(Item item, int socket) => SeatedGems(item).FirstOrDefault(gem => gem.Socket == socket)?.Template ?? -1;
}
