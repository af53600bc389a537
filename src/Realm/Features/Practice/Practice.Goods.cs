/*
 * Adds goods to a player's belongings for trying things out. Give reads its line with Wish, looks
 * the thing up with Find and hands it over in a deal, and Fill puts a filler item on the free
 * spots of the bags. Both speak of success only when the deal closes.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Realm;

public sealed partial class Practice
{
    /// <summary>Names have blanks in them, so the line is read from its end.</summary>
    [GeneratedRegex(@"^""?(?<thing>.+?)""?(\s+(?<count>[0-9]{1,18}))?(\s+\+(?<level>[0-9]{1,2}))?$")]
    static partial Regex Wish { get; }

    [Practice("give", Usage = "THING [N] [+LEVEL]")]
    void Give(Player player, string line)
    {
        var wish = Wish.Match(line).Groups;
        // A part left out takes its usual value. The pattern allows at most 18 digits, which fit a
        // long.
        long Number(string name, long usual) => wish[name].Success ? long.Parse(wish[name].Value, CultureInfo.InvariantCulture) : usual;
        var name = wish["thing"].Value;
        var count = Number("count", 1);
        // Items go before currencies of the same name. A currency ignores the level: "Big Sword 2
        // +3" asks for two at level 3.
        var item = Find("items", name);
        var thing = item ?? Find("currencies", name) ?? throw new Refusal($"There is no item or currency {name}.");
        var deal = item is null
            ? Ledger.Deal().Give(player, thing.Name, count)
            : Ledger.Deal().Give(player, Ledger.Make(item.Name) with { Level = (int)Number("level", 0) }, count);
        if (deal.CloseOrTell(player)) player.Inform($"You have {count} more {thing.Name}.");
    }

    [Practice("fill")]
    void Fill(Player player)
    {
        var filler = Ledger.Make(Data.Text("fills bags"));
        var deal = Ledger.Deal();
        foreach (var spot in Ledger.FreeSpots(player.Belongings.Items)) deal.Give(player, filler, spot);
        if (deal.CloseOrTell(player)) player.Inform("Your bags are full.");
    }
}
