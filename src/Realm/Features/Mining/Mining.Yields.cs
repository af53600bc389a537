/*
 * Turns finished work into items, wear, counts and news. Finish is called by the alarm of the
 * work; it rolls the yield, delivers it to the bags or by mail, wears the pickaxe, exhausts the
 * node and passes the deeds on to the missions. RollYield decides what was found and whether a
 * rare item comes with it, and DeedsOf puts the same haul into the words that missions count by.
 */
namespace Realm;

// What a node gives when its time is up.
public sealed partial class Mining
{
    /// <param name="Rare">Which of the items is a rare find; 0 for none.</param>
    sealed record Yield(List<(int Id, int Count)> Items, int Rare = 0);

    internal static readonly Letter KeptYield = new("The Warden", "Your yield", "Your bags were full, so it was kept for you.");

    void Finish(Player player, Work work)
    {
        var node = work.Node;
        // The pickaxe may have been given away meanwhile.
        if (work.Pickaxe is { } used && CountOf(player, used) == 0)
        {
            // The work is still entered at this point, so Stop can find it and free the node. A
            // foretold omen is kept too.
            Cancel(player);
            return;
        }
        // From here on neither a strike nor a cancel finds the work, and Exhaust settles the node
        // instead of Stop.
        works.Remove(player);
        omens.Remove(player, out var omen);
        var haul = RollYield(player, work, omen == Omen.Rare);
        var wasMailed = Deliver(player, haul, byMail: omen == Omen.Mailed);
        var mine = player.State<Miner>();
        if (node.IsVein) mine.Mined++;
        if (node.Kind == "shard") mine.Shards++;
        var wear = work.Pickaxe is { } pickaxe ? WearDown(player, pickaxe, wholly: omen == Omen.Break) : 0;
        var wearMax = work.Pickaxe?.MostWear ?? 0;
        player.Tell("qelMine.result", new()
        {
            ["node"] = node.Id, ["kind"] = node.Kind, ["fam"] = node.Family?.Key ?? "", ["var"] = (int)node.Variety,
            ["items"] = TextRows.Counts(haul.Items), ["rare"] = haul.Rare, ["mailed"] = Flag(wasMailed),
            ["wear"] = wear, ["wearMax"] = wearMax, ["broke"] = Flag(wearMax > 0 && wear >= wearMax),
            ["strikes"] = work.Strikes, ["auto"] = Flag(work.IsAuto), ["mined"] = mine.Mined,
        });
        Exhaust(node);
        player.Set("qelMine", "");
        ShowMe(player);
        World.Get<MiningMissions>().Count(player, DeedsOf(work, haul));
        foreach (var (item, count) in haul.Items) World.Raise(new Gathered(player, NameOf(item), count));
    }

    /// <summary>
    /// A node without a family gives one shard and never a rare find. Veins rely on the pickaxe
    /// that Start demanded; herbs and trees are rolled without one.
    /// </summary>
    Yield RollYield(Player player, Work work, bool isRareAnyway)
    {
        var node = work.Node;
        if (node.Family is not { } family) return new([(shard, 1)]);
        var (found, rare) = node.Kind switch
        {
            "herb" => (World.Dice.Between(1, 3), rareAmongHerbs),
            "tree" => (World.Dice.Between(2, 4), family.Form(1)),
            _ => (work.Pickaxe!.RollCount(World.Dice) * (node.Variety == Variety.Rich ? 2 : 1), family.Form(1)),
        };
        List<(int Id, int Count)> items = [(family.Form(0), found)];
        if (node.Variety == Variety.Sacred) items.Add((family.Form(1), 1));
        if (node.SecondFamily is { } second) items.Add((second.Form(0), work.Pickaxe!.RollCount(World.Dice)));
        // With 5 percent, 1 more for each strike, two strikes and a luck of 150, this is (5 + 2) *
        // 150 / 100 = 10.5. Without a pickaxe luck counts as 100.
        var percent = (chances.Int("rare") + work.Strikes * chances.Int("rare for each strike")) * (work.Pickaxe?.Luck ?? 100) / 100.0;
        // A family without a second form has 0 here and gives nothing rare, even if it was
        // foretold. A foretold find skips the dice.
        return rare != 0 && (isRareAnyway || World.Dice.Wins(player, percent / 100)) ? new([.. items, (rare, 1)], rare) : new(items);
    }

    /// <summary>Whether any of it went to the mail.</summary>
    bool Deliver(Player player, Yield haul, bool byMail)
    {
        Item[] items = [.. haul.Items.Select(item => Ledger.Make(NameOf(item.Id), item.Count))];
        var deal = Ledger.Deal().OrByMail(KeptYield);
        if (byMail) deal.Send(player, KeptYield, items);
        else foreach (var item in items) deal.Give(player, item);
        // The deal must close before WasMailed is asked. A deal that does not close counts as not
        // mailed.
        return deal.CloseOrTell(player) && (byMail || deal.WasMailed);
    }

    /// <summary>
    /// Worked out only while Count walks it, which is after Exhaust. The words must equal the kinds
    /// of the missions, and a shard yields no deeds.
    /// </summary>
    IEnumerable<MissionDeed> DeedsOf(Work work, Yield haul)
    {
        var node = work.Node;
        if (node.Family is not { } family) yield break;
        yield return new(node.Kind switch { "herb" => "gather", "tree" => "fruit", _ => "mine" });
        if (node.Variety != Variety.Normal) yield return new(node.Variety.ToString().ToLowerInvariant());
        if (node.IsVein)
        {
            // May be 0, which moves no mission forward.
            yield return new("strike", work.Strikes);
            if (haul.Rare != 0) yield return new("rare");
            if (IsLode(node)) yield return new("lode");
            if (node.Chamber.Kind == "hollow") yield return new("hollows", Which: node.Chamber.Name);
        }
        else
        {
            yield return new("species", Which: family.Key);
            yield return new("maps", Which: node.Ground.Instance.Map.Scene);
            if (IsInBloom(node.Ground)) yield return new("bloom");
        }
    }
}
