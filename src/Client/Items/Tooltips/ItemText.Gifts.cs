/*
 * Appends to the tooltip what an item gains from its enchantment, its own gem effects, the gems in
 * its sockets and its set. Write calls the sections in that order and all add to the same text, so
 * the order of calls is the order of rows. Effects and abilities share one path: the caller passes
 * the lookup that turns an id into a Gift.
 */
using static Selvane.Wording;

namespace Selvane;

// What an item gains from its enchantment, its gems and its set.
public sealed partial class ItemText
{
    void Enchantment()
    {
        // Most enchantments raise stats alone, which stand with the others.
        if (item.enchantLeval < 1 || item.enchantEffects.Count + item.enchantAbilities.Count == 0) return;
        text.Heading("Enchant Effects");
        Granted(item.enchantEffects, Gift.Effect);
        Granted(item.enchantAbilities, Gift.Ability);

        void Granted(Dictionary<int, int> timesById, Func<int, Gift?> find)
        {
            foreach (var (id, times) in timesById)
            {
                // An id that the lookup does not know adds no row.
                if (find(id) is { } gift) text.Socket(gift.Told(times), gift.Icon);
            }
        }
    }

    void GiftsAsGem()
    {
        Section("Effects ", "SocketEffect", Gift.Effect);
        Section("Abilities ", "SocketAbility", Gift.Ability);

        void Section(string title, string kind, Func<int, Gift?> find)
        {
            if (item.itemEffectTypes.Contains(kind)) text.Heading(title);
            foreach (var gift in GiftsOf(item, kind, find)) text.Socket(gift.Told(), gift.Icon);
        }
    }

    void Sockets()
    {
        if (item.socketSlots.Count > 0) text.Separator();
        foreach (var (type, sockets) in item.socketSlots)
        {
            text.Heading($"{Say("Sockets of")} {Say(type)}");
            foreach (var template in sockets.Values)
            {
                // Zero or less, an id without a definition and a missing Inventory all end as
                // "Empty". The icon is handed over as a function, so that it can be asked again
                // once the picture has come.
                if (template > 0 && Inventory.Instance?.GetItemByTemplateID(template) is { } gem) text.Socket(Told(gem), () => gem.Icon);
                else text.Socket(Say("Empty"));
            }
        }
    }

    /// <summary>
    /// Puts a whole gem into one socket row. Each stat brings its own line break and gifts are
    /// joined by one, so a stat of 5 and two gifts make three lines, the first ending in "+5".
    /// </summary>
    static string Told(SelvaneInventoryItem gem)
    {
        var stats = gem.EffectsOf("Stat").Select(stat => $"{Capital(stat.Name)} {Signed(stat.Number)}\n");
        var gifts = GiftsOf(gem, "SocketEffect", Gift.Effect).Concat(GiftsOf(gem, "SocketAbility", Gift.Ability));
        return string.Concat(stats) + string.Join('\n', gifts.Select(gift => gift.Told()));
    }

    static IEnumerable<Gift> GiftsOf(SelvaneInventoryItem gem, string kind, Func<int, Gift?> find) =>
        Gift.All(gem.EffectsOf(kind).Select(effect => effect.Number), find);

    void Set()
    {
        if (item.setId < 1 || Inventory.Instance?.GetItemBySetID(item.setId) is not { } set) return;
        text.Separator();
        text.Heading($"{Say("Set Effects")} {Say(set.Name)}");
        set.levelList.ForEach(SetLevel);
    }

    void SetLevel(SelvaneInventoryItemSetLevel level)
    {
        // Heading and gifts are dimmed apart from each other's tone only when the level is
        // reached: with a setCount of 3, levels of 2 and 3 parts are lit and one of 5 is inactive
        // throughout.
        var (titleTone, tone) = item.setCount >= level.NumerOfParts ? (Tone.Section, Tone.Set) : (Tone.InactiveSet, Tone.InactiveSet);
        text.Heading($"{Say("Set")} {level.NumerOfParts} {Say("parts")}", titleTone);
        Raise("Damage", level.DamageValue, level.DamageValuePercentage);
        // The three lists are matched by position, and the shortest ends the loop.
        foreach (var (stat, amount, percentage) in level.itemStatName.Zip(level.itemStatValues, level.itemStatValuesPercentage))
            Raise(stat, amount, percentage);
        foreach (var gift in Gift.All(level.itemEffects, Gift.Effect).Concat(Gift.All(level.itemAbilities, Gift.Ability)))
            text.Full(gift.Name, gift.Text, tone);

        // A flat amount and a percentage are separate rows, and zero adds none: 5 and 10 give "+5"
        // and "+10%".
        void Raise(string stat, int amount, int percentage)
        {
            if (amount != 0) text.Half(Capital(stat), Signed(amount), tone);
            if (percentage != 0) text.Half(Capital(stat), Signed(percentage) + "%", tone);
        }
    }
}
