namespace Realm;

/// <summary>Hands out what the files of all features list under "newcomer", "veteran" and "kits".</summary>
[Feature]
public sealed class Gifts : Feature
{
    /// <summary>By the files that they come from: a feature that is added later still gives its own.</summary>
    [Saved("gifts")]
    sealed record Given
    {
        public HashSet<string> Files { get; init; } = [];
    }

    public Gifts(World world) : base(world)
    {
        // So that a wrong name stops the start.
        foreach (var file in World.Book.Features.Values) _ = (file.Goods("newcomer"), file.Goods("veteran"));
        _ = Kits();
    }

    /// <summary>Companions have come in before.</summary>
    protected override void Inhabit()
    {
        foreach (var player in World.Players) Present(player);
    }

    [On]
    void Greet(Entered entered)
    {
        if (IsInhabited) Present(entered.Player);
    }

    void Present(Player player)
    {
        var given = player.State<Given>().Files;
        var list = player.Character.IsVeteran ? "veteran" : "newcomer";
        var due = World.Book.Features.Where(file => file.Value.Has(list) && !given.Contains(file.Key)).ToArray();
        if (due.Length == 0) return;
        if (Give(player, due.SelectMany(file => file.Value.Goods(list)))) given.UnionWith(due.Select(static file => file.Key));
    }

    [Practice("kit")]
    void GiveKit(Player player, string name = "")
    {
        var kits = Kits();
        if (!kits.Contains(name)) throw new Refusal($"The kits are: {string.Join(", ", kits.Select(static kit => kit.Key))}.");
        if (Give(player, kits[name])) player.Inform($"You have the kit {name}.");
    }

    /// <summary>Features that name the same kit fill it together.</summary>
    ILookup<string, (string Name, long Count)> Kits() =>
        (from file in World.Book.Features.Values
         let kits = file.Part("kits")
         from kit in kits.Keys
         from gift in kits.Goods(kit)
         select (kit, gift))
        .ToLookup(static entry => entry.kit, static entry => entry.gift, StringComparer.OrdinalIgnoreCase);

    bool Give(Player player, IEnumerable<(string Name, long Count)> gifts) =>
        gifts.Aggregate(Ledger.Deal(), (deal, gift) => deal.Give(player, gift.Name, gift.Count)).OrByMail().CloseOrTell(player);
}
