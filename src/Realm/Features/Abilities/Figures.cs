using System.Globalization;
using System.Text.RegularExpressions;

namespace Realm;

/// <summary>
/// The figures on the card of an ability: what each rank does, what it leaves or calls, and what grows with the player. All are read from the very
/// numbers that fights are reckoned with. Clients translate each piece between two dots by itself.
/// </summary>
public static partial class Figures
{
    const string Dot = " · ";

    static readonly Dictionary<string, string> words = new()
    {
        ["defense"] = "+{0} defense", ["reflect_damage_pct"] = "{0}% of each blow thrown back", ["movement_speed"] = "{0}% faster",
    };

    /// <summary>The author's words, with a stat's name in braces for what the ability adds to it, and the figures below them.</summary>
    public static string TextOf(Definition ability)
    {
        var stats = ability.Numbers("stats").ToDictionary(static stat => stat.Name, static stat => stat.Number);
        var text = Slot.Replace(ability.Text("text"), slot => Amount(slot.Groups[1].Value, stats[slot.Groups[1].Value]));
        return string.Join('\n', [text, .. Lines(ability).Where(static line => line.Length > 0)]);
    }

    /// <summary>The author's words for an item, and below them what it does to whoever uses it up.</summary>
    public static string TextOfItem(Definition item)
    {
        if (item.Has("adds to a shot")) return $"{item.Text("text")}\n{Say("+{0} damage for each shot", item.Int("adds to a shot"))}";
        var use = item.Text("type") == "Consumable" ? item.Book.Find("abilities", item.Text("use")) : null;
        return string.Join('\n', [item.Text("text"), .. use is null ? [] : Lines(use).Where(static line => line.Length > 0)]);
    }

    static IEnumerable<string> Lines(Definition ability)
    {
        var book = ability.Book;
        if (ability.Has("hurts"))
        {
            var held = ability.Parts("stages") is [.., var full] ? Dot + Say("Up to {0} times as much when held", full.Float("times")) : "";
            yield return Ranks(ability, "hurts", "{0} damage") + held + Grows(book);
        }
        if (ability.Has("heals")) yield return Ranks(ability, "heals", "{0} health") + Grows(book);
        if (ability.Has("gives mana")) yield return Say("{0} TP", ability.Int("gives mana"));
        if (book.Find("effects", ability.Text("leaves")) is { } effect) yield return Lasting(effect);
        if (book.Find("creatures", ability.Text("calls", ability.Text("looses"))) is { } called) yield return Called(called);
    }

    /// <summary>From this rank to the last, so that everybody sees what the next one brings.</summary>
    static string Ranks(Definition ability, string what, string words)
    {
        var skill = ability.Book["skills"].FirstOrDefault(skill => skill.Part("abilities").Has(ability.Name));
        var ranks = skill?.Amounts("abilities", "abilities") ?? [];
        if (ranks.Length < 2) return Say(words, ability.Int(what));
        var later = ranks.SkipWhile(rank => rank.Id != ability.Id).Select((rank, place) =>
            Say(place == 0 ? $"Rank {rank.Count}: {words}" : $"Rank {rank.Count}: {{0}}", ability.Book.Find("abilities", rank.Id)!.Int(what)));
        return string.Join(Dot, later);
    }

    static string Lasting(Definition effect)
    {
        var pieces = new List<string> { effect.Name };
        if (effect.Float("seconds", Effects.UsualSeconds) is < 3600 and var seconds) pieces.Add(Say("{0} s", seconds));
        Pulse("hurts", "{0} damage every {1} s");
        Pulse("heals", "{0} health every {1} s");
        if (effect.Has("gives mana")) pieces.Add(Say("{0} TP every {1} s", effect.Int("gives mana"), Effects.PulsesEvery));
        Pulse("absorbs", "Takes {0} damage in your place");
        foreach (var (stat, amount) in effect.Numbers("stats").Where(static stat => words.ContainsKey(stat.Name)))
            pieces.Add(amount < 0 ? $"{Amount(stat, -amount)}% slower" : words[stat].Replace("{0}", Amount(stat, amount)));
        return pieces.Count > 1 ? string.Join(Dot, pieces) : "";

        void Pulse(string what, string words)
        {
            if (effect.Has(what)) pieces.Add(Say(words, effect.Int(what), Effects.PulsesEvery) + Grows(effect.Book, effect.Part("power").Float(what)));
        }
    }

    static string Called(Definition creature) => creature.Has("damage")
        ? creature.Name + Dot
            + Say("{0} to {1} damage every {2} s", creature.Int("damage"), creature.Int("highest damage"), creature.Float("seconds a strike"))
            + Grows(creature.Book, creature.Part("power").Float("damage"))
        : "";

    /// <summary>Whatever grows does so by a share of the player's power, which level, muscle and mental make.</summary>
    static string Grows(DefinitionBook book, float share = 1)
    {
        var (aLevel, aPoint) = (book.OfFeature("combat").Part("players").Float("power a level"), Combat.PowerOfAPoint);
        return share <= 0 ? "" : Dot + Say("{0} more for each of your levels", MathF.Round(share * aLevel, 3))
            + Dot + Say("{0} for each muscle and mental", MathF.Round(share * aPoint, 3));
    }

    /// <summary>Speed is told in hundredths of the usual.</summary>
    static string Amount(string stat, int amount) => $"{(stat == Combat.Speed ? 100 * amount / Combat.UsualSpeed : amount)}";

    static string Say(string words, params object[] numbers) => string.Format(CultureInfo.InvariantCulture, words, numbers);

    [GeneratedRegex(@"\{([\w-]+)\}")]
    static partial Regex Slot { get; }
}
