/*
 * Weighs one attempt to refine an item, for a quote as well as for a rite. WeighUpgrade settles
 * stone and aids, then reckons chance, fee, gain and possible loss. It and its helpers write into
 * the quote as they go, so a Denial leaves standing what was found before it. The dice are thrown
 * only in the returned Rite's roll, which runs when the rite completes and puts all that is used
 * up, and the item's new level, into the deal.
 */
namespace Realm;

// One more level, for a stone, a fee and a roll.
public sealed partial class Altar
{
    /// <summary>
    /// What By measures depends on Kind: points of chance for "rateup", levels lost for "decrease".
    /// </summary>
    sealed record Aid(Item Item, string Kind, int By);

    Rite WeighUpgrade(Player player, Properties request, Properties quote)
    {
        quote["qelMode"] = "refine";
        var item = Piece(player, request, "itemOid");
        var gear = Ledger.DefinitionOf(item);
        var level = item.Level;
        quote["qelLevel"] = level;
        quote["qelMax"] = TopLevel;
        if (LadderOf(gear) < 1 || !gear.Flag("refines", true)) throw new Denial("The altar does not refine this item.");
        if (level >= TopLevel) throw new Denial($"The item is at +{TopLevel}.");

        var stone = request.ContainsKey("stoneOid") ? Piece(player, request, "stoneOid") : FittingStone(player, level);
        var baseChance = WeighStone(Ledger.DefinitionOf(stone), level, quote);
        var aids = WeighAids(player, request, quote);
        Aid? With(string kind) => aids.Find(aid => aid.Kind == kind);

        var urn = World.Get<Urn>().Points;
        // All in percent: a stone of 30, an urn of 5 and an aid of 10 make 45, and the sum stops
        // at 100.
        var chance = Math.Min(100, baseChance + urn + (With("rateup")?.By ?? 0));
        // Grows with the level aimed at and is cut to a whole number. A price of 1000 costs 200 at
        // +0 and 2425 at +3; a discount halves the latter to 1212.
        var fullFee = (long)(gear.Long("price") * 0.2 * Math.Pow(level + 1, 1.8));
        var fee = With("discount") is null ? fullFee : fullFee / 2;
        // A bonus gains two levels, but not beyond the top: at +14 it still gains one.
        var top = Math.Min(TopLevel, level + (With("bonus") is null ? 1 : 2));
        // Without aids, a failure costs nothing up to +3, the whole level from +4 to +6, and one
        // more from +7 on, which breaks the item. With jade it falls back to +6 at worst: at +8
        // the drop is 2.
        var drop = DropOf(level, aids);
        quote.AddRow("qel", new()
        {
            ["Chance"] = chance, ["Urn"] = urn, ["Fee"] = fee, ["FeeBase"] = fullFee, ["OnSuccess"] = top - level,
            ["Fail"] = drop == 0 ? "none" : drop < level ? $"drop:{drop}" : drop == level ? "reset" : "break",
        });
        var keepsStone = With("protect") is not null;
        quote["qelStoneKept"] = keepsStone;
        quote["creationCost"] = fee;
        quote["creationCurrency"] = VeridaId;
        quote["nextLevel"] = top;
        Foretell(item with { Level = top }, quote);
        // Checked only now, so that the quote is complete, and because the urn or an aid can lift
        // a stone's chance of 0.
        if (chance == 0) throw new Denial($"This stone has no chance at +{level}.");

        return new(fee, "Verida", deal =>
        {
            var wins = World.Dice.Wins(player, chance / 100.0);
            // Below 0 means broken: a failure at +7 with a drop of 8 gives -1.
            var reached = wins ? top : level - drop;
            // Stone and aids are used up whether the roll wins or not. Only "protect" spares the
            // stone, and that aid is itself spent.
            if (!keepsStone) deal.Take(player, stone.Id, 1);
            foreach (var aid in aids) deal.Take(player, aid.Item.Id, 1);
            if (reached < 0) deal.Take(player, item.Id, lyingIn: item.Spot.Area);
            else deal.Change(player, item.Id, old => old with { Level = reached });
            return new()
            {
                ["qelMode"] = "refine", ["qelItemName"] = gear.Name, ["qelLevel"] = Math.Max(0, reached),
                ["qelResult"] = wins ? "success" : reached < 0 ? "break" : drop == 0 ? "stay" : reached == 0 ? "reset" : "drop",
                ["qelDestroyed"] = reached < 0, ["qelStoneKept"] = keepsStone,
            };
        });
    }

    /// <summary>For a smith who is asked without one: the plainest stone in the bags that has any chance.</summary>
    Item FittingStone(Player player, int level) => player.Belongings.In(Area.Bags)
        .Select(item => (Item: item, Grade: Ledger.DefinitionOf(item).Int("stone grade", -1)))
        .Where(stone => stone.Grade >= 0 && Data.Part("chances").Ints($"{stone.Grade}")[level] > 0)
        .OrderBy(static stone => stone.Grade).FirstOrDefault().Item
            ?? throw new Denial("That takes an Altar stone, and you carry none that would do.");

    int WeighStone(Definition stone, int level, Properties quote)
    {
        quote["qelStoneName"] = stone.Name;
        quote["qelStoneOk"] = stone.Has("stone grade");
        if (!stone.Has("stone grade")) throw new Denial("That is not an Altar stone.");
        // The stone's grade picks the row and the item's level the place in it. A negative entry
        // bars the stone at that level, while 0 passes here and is judged with the aids.
        var chance = Data.Part("chances").Ints($"{stone.Int("stone grade")}")[level];
        quote["qelBaseChance"] = chance;
        return chance >= 0 ? chance : throw new Denial($"This stone cannot take +{level} to +{level + 1}.");
    }

    List<Aid> WeighAids(Player player, Properties request, Properties quote)
    {
        List<Aid> aids = [];
        foreach (var (key, prefix) in ((string, string)[])[("aidOid", "qelAid"), ("aid2Oid", "qelAid2")])
        {
            if (!request.ContainsKey(key)) continue;
            var item = Piece(player, request, key);
            var definition = Ledger.DefinitionOf(item);
            var aid = new Aid(item, definition.Text("aid"), definition.Int("aids by"));
            // The second place takes only "discount" or "rateup", so every other kind must come
            // first. Two of one kind are refused, which lets callers look an aid up by its kind
            // alone.
            var objection = aid.Kind.Length == 0 ? "That is not an Altar aid."
                : key == "aid2Oid" && aid.Kind is not ("discount" or "rateup") ? "The second aid must cut the fee or boost the chance."
                : aids.Exists(other => other.Kind == aid.Kind) ? "Two aids of one kind do not add up."
                : null;
            // Written before the throw, so that the quote shows which aid was refused.
            quote.AddRow(prefix, new() { ["Name"] = definition.Name, ["Ok"] = objection is null, ["Rule"] = definition.Text("rule") });
            aids.Add(objection is null ? aid : throw new Denial(objection));
        }
        return aids;
    }

    /// <summary>The levels that a failure takes. More than the item has, and it breaks.</summary>
    static int DropOf(int level, List<Aid> aids) =>
        level <= 3 ? 0
        : aids.Exists(aid => aid.Kind == "jade") ? Math.Max(0, level - 6)
        : aids.Find(aid => aid.Kind == "decrease" && aid.By <= level)?.By ?? (level <= 6 ? level : level + 1);

    void Foretell(Item raised, Properties quote)
    {
        // Damage leads the list only where there is any; other items show just their stats.
        var (least, most) = Ledger.DamageOf(raised);
        (string Name, int Number)[] stats = most > 0 ? [("dmg-base", least), ("dmg-max", most), .. Ledger.StatsOf(raised)] : Ledger.StatsOf(raised);
        quote["statNumber"] = stats.Length;
        // Numbers the stats from 0, each as a pair of keys such as "stat0name" and "stat0value";
        // "statNumber" tells how many there are.
        foreach (var (n, stat) in stats.Index()) (quote[$"stat{n}name"], quote[$"stat{n}value"]) = stat;
    }
}
