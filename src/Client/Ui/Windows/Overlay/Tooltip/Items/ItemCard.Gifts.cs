/*
 * Writes the effects and abilities that come with an enchantment or a gem, then the sockets with
 * their gems, then the levels of the set. Gifts goes through Section, so its empty sections
 * vanish. Sockets and Set open theirs on body directly, as their titles already say something.
 * Fill must therefore have set body before it calls them.
 */
using Selvane;
using static Qel.CardWords;
using static Qel.QelTooltip;

namespace Qel;

// What an item gains from its enchantment, its gems and its set.
sealed partial class ItemCard
{
    const string Indent = "   ";

    void Gifts()
    {
        if (item.enchantLeval > 0) Section("Enchant effects", Gold, Enchantment);
        AsGem("Effects", "SocketEffect", Gift.Effect);
        AsGem("Abilities", "SocketAbility", Gift.Ability);

        // The number of each matching effect is an id that find looks up. An item without such
        // effects leaves the section empty, and Section drops it.
        void AsGem(string title, string kind, Func<int, Gift?> find) =>
            Section(title, Gold, section => item.EffectsOf(kind).ForEach(effect => Tell(section, find(effect.Number))));
    }

    void Enchantment(Element section)
    {
        foreach (var (id, times) in item.enchantEffects) Tell(section, Gift.Effect(id), times);
        foreach (var (id, times) in item.enchantAbilities) Tell(section, Gift.Ability(id), times);
    }

    static void Tell(Element section, Gift? gift, int times = 1)
    {
        // An id that finds nothing, or a gift without a name, is passed over without a row.
        if (gift is not { Name.Length: > 0 }) return;
        section.Row(times > 1 ? $"{gift.Name} ×{times}" : gift.Name, keyColour: Gold);
        if (gift.Text.Length > 0) section.Words("note", gift.Text);
    }

    void Sockets()
    {
        foreach (var (type, sockets) in item.socketSlots)
        {
            // The title counts the filled sockets: templates 5001, 0 and 0 give "1 / 3".
            var section = body.Section($"Sockets{Dot}{Tr(type)}{Indent}{sockets.Values.Count(gem => gem > 0)} / {sockets.Count}");
            foreach (var (_, template) in sockets.OrderBy(socket => socket.Key))
            {
                // A template of 0 or less is a free socket. An id without a definition still gets
                // a row with its number, so that the rows agree with the count in the title.
                if (template <= 0) section.SocketRow(null, "Empty socket", Dim);
                else if (Definition(template) is not { } gem) section.SocketRow(null, $"Gem #{template}");
                else section.SocketRow(() => gem.Icon, gem.ShownName, QualityColour(gem.quality), StatsInALine(gem));
            }
        }
    }

    static string StatsInALine(SelvaneInventoryItem gem) =>
        string.Join(Indent, gem.OwnStats.Where(stat => stat.Amount != 0).Select(stat => $"{StatName(stat.Name)} {Signed(stat.Amount)}"));

    void Set()
    {
        if (item.setId < 1 || Inventory.Instance?.GetItemBySetID(item.setId) is not { } set) return;
        var section = body.Section($"Set{Dot}{Tr(set.Name)}{Indent}{item.setCount} worn", Gold);
        foreach (var level in set.levelList) SetLevel(section, level);
    }

    void SetLevel(Element section, SelvaneInventoryItemSetLevel level)
    {
        // With 3 pieces worn, the level for 2 is gold and ACTIVE, and the level for 4 is dim.
        var isMet = item.setCount >= level.NumerOfParts;
        var colour = isMet ? Gold : Dim;
        Row($"{level.NumerOfParts} PIECES", isMet ? "ACTIVE" : "");
        Raise("Damage", level.DamageValue, level.DamageValuePercentage);
        // The three lists are matched by position. Where a list of values is shorter, the default
        // 0 stands in, and Raise writes no row for 0.
        foreach (var (i, stat) in level.itemStatName.Index())
            Raise(StatName(stat), level.itemStatValues.ElementAtOrDefault(i), level.itemStatValuesPercentage.ElementAtOrDefault(i));
        foreach (var gift in Gift.All(level.itemEffects, Gift.Effect).Concat(Gift.All(level.itemAbilities, Gift.Ability)))
            Row(Indent + gift.Name, "");

        void Row(string key, string value) => section.Row(key, value, colour, keyColour: colour);

        // Flat and percentage gains get a row each: 5 and 10 give "+5" and "+10%".
        void Raise(string name, int amount, int percentage)
        {
            if (amount != 0) Row(Indent + name, Signed(amount));
            if (percentage != 0) Row(Indent + name, Signed(percentage) + "%");
        }
    }
}
