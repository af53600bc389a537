/*
 * Turns a player's belongings into keyed tables and sends them to the client as one named message
 * per list: bags, a bank page, worn gear, pet gear, purse or mail. The lists are read from the
 * belongings as they stand at the call, so a deal must put the new state in place before it calls
 * ShowChanges, which compares old with new to decide whether gear and mail go too. Item rows are
 * built by Describe, which needs a definition, so the bag, bank and gear lists first pass through
 * Known. Rows are numbered from 0 under a count.
 */
namespace Realm;

public sealed partial class Ledger
{
    /// <summary>The share of an item's price that merchants pay.</summary>
    public const float SellFactor = 0.25f;

    /// <summary>Sends bags, equipment and currencies. A deal does that by itself, unless it closes quietly.</summary>
    public void Show(Player player)
    {
        // Mail is not among these, so a quiet deal that changes letters needs ShowMail as well.
        ShowBags(player);
        ShowWorn(player);
        ShowPurse(player);
    }

    /// <summary>Sends one page of the bank. Which page a player looks at is not the ledger's to know, so no deal does it.</summary>
    public void ShowBank(Player player, int page, bool opens)
    {
        var values = new Properties { ["open"] = opens, ["numBags"] = 1 };
        WriteBag(values, 0, "Bank", template: -1, BankSlots);
        // The page goes out as the only bag, number 0, whichever page it is; Container only picks
        // the items.
        WriteItems(values, player, player.Belongings.In(Area.Bank).Where(item => item.Spot.Container == page), static _ => 0);
        player.Tell("BankInventoryUpdate", values);
    }

    public void ShowMail(Player player)
    {
        var values = new Properties { ["numMail"] = player.Belongings.Mail.Count };
        // Some windows show them in this order, and the newest would lie below the fold.
        foreach (var (n, letter) in player.Belongings.Mail.Reverse().Index())
        {
            // Amount is sent and not Money, which reads 0 for a letter on delivery: a price of 50
            // goes out as 50, and CoD tells it from enclosed money.
            var row = new Properties
            {
                ["ID"] = (int)letter.Id, ["SenderOid"] = new Oid(letter.SenderId), ["SenderName"] = letter.Sender,
                ["Subject"] = letter.Subject, ["Message"] = letter.Text, ["Read"] = letter.IsRead, ["NumItems"] = letter.Places,
                ["CurrencyType"] = letter.Currency, ["CurrencyAmount"] = letter.Amount, ["CoD"] = letter.IsOnDelivery,
            };
            if (letter.Expires is { } end) row["Expiry"] = TextRows.UnixMs(end);
            // Walks the places and not the items left, so positions hold. If the second of three
            // items is taken, place 1 is sent as template 0 and count 0, and the third stays at
            // place 2.
            for (var place = 0; place < letter.Places; place++)
            {
                var item = player.Belongings.At(Spot.InLetter(letter.Id, place));
                row[$"ItemTemplate{place}"] = item?.Template ?? 0;
                row[$"ItemCount{place}"] = item?.Count ?? 0;
                if (item is not null) row[$"ItemShown{place}"] = $"{InFull(item)};S{SocketsOf(item).Replace(";", ";S")};W{item.Durability}";
            }
            values.AddRow($"mail_{n}", row);
        }
        player.Tell("MailList", values);
    }

    /// <summary>An item's entry in any list: of bags, loot, stalls or auctions.</summary>
    public Properties Describe(Item item)
    {
        var definition = DefinitionOf(item);
        // Base stats and gains go separately: a stat of 50 at level 2 gives Stat 50 and EStat 6,
        // since 50 * 2 * 6 / 100 is 6.
        var (stats, gains) = (definition.Numbers("stats"), GainsOf(item));
        var row = new Properties
        {
            ["Id"] = new Oid(item.Id), ["TemplateID"] = item.Template, ["Name"] = definition.Name, ["BaseName"] = definition.Name,
            ["Count"] = item.Count, ["Bound"] = item.IsBound, ["EnergyCost"] = 0, ["ELevel"] = item.Level,
            ["MaxDurability"] = definition.Int("durability"), ["Durability"] = item.Durability,
            ["NumStats"] = stats.Length, ["NumResistances"] = 0, ["NumEStats"] = gains.Length, ["NumOfSet"] = 0,
        };
        foreach (var (n, stat) in stats.Index()) (row[$"Stat_{n}Name"], row[$"Stat_{n}Value"]) = stat;
        foreach (var (n, gain) in gains.Index()) (row[$"EStat_{n}Name"], row[$"EStat_{n}Value"]) = gain;
        DescribeSockets(item, row);
        if (item.Level > 0) (row["NumEEffects"], row["NumEAbilities"]) = (0, 0);
        // Only weapons carry the fields below. Their damage is already raised by level, unlike the
        // stats above.
        if (definition.Text("type") != "Weapon") return row;
        (row["DamageValue"], row["DamageValueMax"]) = DamageOf(item);
        row["DamageType"] = DamageTypeOf(item);
        row["Delay"] = definition.Thousandths("seconds a strike", 2);
        return row;
    }

    internal void ShowAll(Player player)
    {
        ShowPurse(player);
        ShowBags(player);
        ShowWorn(player);
        ShowMail(player);
    }

    /// <summary>Equipment and mail go only when they may differ from what the client has: each costs it a body or a list built anew.</summary>
    internal void ShowChanges(Player player, Belongings? before, bool hasMoved)
    {
        var now = player.Belongings;
        // Without an earlier state both comparisons find no change, so worn gear goes only if
        // hasMoved and mail not at all.
        before ??= now;
        ShowBags(player);
        if (hasMoved || !before.In(Area.Worn).SequenceEqual(now.In(Area.Worn))) ShowWorn(player);
        ShowPurse(player);
        // Both checks are needed: taking an item out leaves its letter as it was, and marking a
        // letter read leaves the items as they were.
        if (!before.Mail.SequenceEqual(now.Mail) || !before.In(Area.Mail).SequenceEqual(now.In(Area.Mail))) ShowMail(player);
    }

    void ShowBags(Player player)
    {
        var owned = player.Belongings;
        var values = new Properties { ["SellFactor"] = SellFactor, ["numBags"] = Bags };
        for (var bag = 0; bag < Bags; bag++)
        {
            // The first bag has no item as its holder. Another place that is empty, or whose bag
            // has lost its definition, is still sent, with no name, template -1 and 0 slots.
            var holder = owned.At(Spot.AsBag(bag)) is { } item ? FindDefinition(item) : null;
            WriteBag(values, bag, holder?.Name ?? (bag == 0 ? "Backpack" : ""), holder?.Id ?? -1, SlotsOf(owned.Items, bag));
        }
        WriteItems(values, player, owned.In(Area.Bags), static item => (int)item.Spot.Container);
        player.Tell("BagInventoryUpdate", values);
    }

    void ShowWorn(Player player)
    {
        var worn = Known(player.Belongings.In(Area.Worn));
        // These two are not part of the belongings, so a change in them alone does not make
        // ShowChanges send this list.
        var loadout = player.State<Loadout>();
        var values = new Properties { ["numSlots"] = worn.Length, ["setSelected"] = loadout.WeaponSet, ["equippedAmmo"] = loadout.Ammo };
        foreach (var (n, item) in worn.Index()) values.AddRow($"item_{n}", new(Describe(item, player)) { ["Slot"] = item.Spot.Name });
        player.Tell("EquippedInventoryUpdate", values);
    }

    /// <summary>Shows the gear of the player's pet, for its own window.</summary>
    public void ShowPet(Player player)
    {
        var worn = Known(player.Belongings.In(Area.Pet));
        var values = new Properties { ["numSlots"] = worn.Length };
        foreach (var (n, item) in worn.Index()) values.AddRow($"item_{n}", new(Describe(item, player)) { ["Slot"] = item.Spot.Name });
        player.Tell("EquippedPetInventoryUpdate", values);
    }

    void ShowPurse(Player player)
    {
        var currencies = world.Book["currencies"];
        var values = new Properties { ["SellFactor"] = SellFactor, ["numCurrencies"] = currencies.Count };
        // Goes by the book and not the purse, so a currency the player never held is sent as 0.
        foreach (var (n, currency) in currencies.Index())
            values.AddRow($"currency{n}", new() { ["ID"] = currency.Id, ["Current"] = player.Belongings.Purse.GetValueOrDefault(currency.Id) });
        player.Tell("currencies", values);
    }

    /// <summary>An item's entry for its owner, who also reads how many pieces of its set are worn.</summary>
    Properties Describe(Item item, Player owner)
    {
        var row = Describe(item);
        // WornOf counts through GearOf, which leaves out broken pieces: three worn with one broken
        // give 2.
        if (DefinitionOf(item).Text("set") is { Length: > 0 } set) row["NumOfSet"] = WornOf(set, owner);
        return row;
    }

    static void WriteBag(Properties values, int bag, string name, int template, int slots) =>
        values.AddRow($"bag_{bag}", new() { ["ID"] = bag, ["Name"] = name, ["TId"] = template, ["NumSlots"] = slots });

    void WriteItems(Properties values, Player owner, IEnumerable<Item> items, Func<Item, int> bagOf)
    {
        var known = Known(items);
        values["numItems"] = known.Length;
        foreach (var (n, item) in known.Index())
            values.AddRow($"item_{n}", new(Describe(item, owner)) { ["BagNum"] = bagOf(item), ["SlotNum"] = item.Spot.Slot });
    }

    /// <summary>
    /// One item without a definition would make Describe throw and stop the whole list. Callers
    /// take their count from this result, so it matches the rows.
    /// </summary>
    Item[] Known(IEnumerable<Item> items) => [.. items.Where(item => FindDefinition(item) is not null)];
}
