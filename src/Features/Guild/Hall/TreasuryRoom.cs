/*
 * Shows what the guild's next level needs, takes donations and lets those with the right raise the
 * level. Enter asks the source for fresh data, Paint fills the plates, and Bar sums up the same
 * lines for the raise button. Neither action changes the numbers itself: each sends a request and
 * starts a flight on the desk, which is settled when the source reports a different count or
 * level.
 */
using Selvane;
using static Qel.GuildWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>The needs of the next level, and the house's gifts towards it.</summary>
sealed class TreasuryRoom : IGuildRoom
{
    readonly GuildDesk desk;
    readonly KeyedList<int, GuildTribute> tributes;

    public TreasuryRoom(Element page, GuildDesk desk)
    {
        this.desk = desk;
        // Keyed by item, so a plate is tied to its tribute line by the item's number and a level
        // must not list an item twice.
        tributes = new(page, "guild/tribute", static line => line.Item, BindTribute) { SelectedClass = null };
        tributes.OnButton("give", line =>
        {
            QelUIAudio.Tick();
            AskDonate(line);
        });
    }

    GuildSource Src => desk.Src;

    public void Enter() => Src.RequestData();

    public RoomSign Paint()
    {
        var lines = Src.Tributes;
        tributes.Show(lines);
        // Three cases: no table received, a table without lines for this level, and lines to show.
        // Only the last has a null message, as the plates then speak for themselves.
        var (facts, empty) = Src.TributeNeed is null
            ? ("NOT SENT YET", "The guild service has not sent the treasury to this client yet. It arrives with the ashram itself.")
            : lines.Length == 0
                ? ($"LEVEL {Src.LevelText}",
                    "No tribute is published for this level. The requirement table is the server's, "
                        + "so an empty one here means an empty one there.")
                : ($"LEVEL {Src.LevelText}{Dot}{MetOf(lines)}", null);
        return new($"THE TREASURY{Dot}{facts}", empty);
    }

    /// <summary>
    /// The noun follows the total, not the met count, so it is the length that goes to Counted.
    /// </summary>
    static string MetOf(GuildTribute[] lines) => $"{lines.Count(static line => line.IsMet)} OF {InWords.Counted(lines.Length, "LINE")} MET";

    void BindTribute(Element plate, GuildTribute line)
    {
        var bag = Src.BagCount(line.Item);
        plate.Classes.Set("gl__plate--jade", line.IsMet);
        LateIcon.Show(plate.Need("icon"), () => Src.ItemIcon(line.Item));
        plate.Need<Label>("name").Text = Src.ItemName(line.Item).ToUpperInvariant();
        plate.Need<Label>("line").Text = $"YOUR BAGS HOLD {N(bag)}";
        plate.Need<Label>("count").Text = $"{N(line.Have)} / {N(line.Need)}";
        PlateMeter.Fill(plate, line.Have, line.Need);
        // Lasting obstacles come before the passing one: a finished line, then empty bags, then a
        // busy desk. Null leaves the button live.
        var why = line.Left < 1 ? "MET" : bag < 1 ? "NONE IN YOUR BAGS" : desk.BusyReason;
        var give = plate.Need<Button>("give");
        give.Text = why ?? "DONATE";
        give.Enabled = why is null;
    }

    void AskDonate(GuildTribute line)
    {
        var item = line.Item;
        // Need and bag count are read once for both the question text and the cap. With 40 needed
        // and 12 in the bags, at most 12 can be given.
        var name = Src.ItemName(line.Item);
        var bag = Src.BagCount(line.Item);
        desk.Ask(Joined("DONATE", name.ToUpperInvariant()), "The tribute leaves your bags for the treasury and cannot be taken back. "
            + $"This line still needs {N(line.Left)}, and your bags hold {N(bag)}.", "DONATE", text =>
        {
            // Everything from here runs on confirming, so level and count are those just before
            // the gift. The item and name were fixed when the question opened.
            var amount = (int)TypedAmount.Read(text);
            var level = Src.Level;
            var before = Src.TributeHave.GetValueOrDefault(item);
            // A request that did not go starts no flight, since the count it would wait for might
            // never rise.
            if (!PaidRequests.Went(() => Src.Donate(item, amount))) return;
            // Either sign is enough: more of the item in the treasury, or another level, after
            // which the old count is no longer a fair measure.
            desk.StartFlight("DONATE", $"Donating {N(amount)} x {name}...",
                () => Src.TributeHave.GetValueOrDefault(item) > before || Src.Level != level, "The tribute is in the treasury.");
        }, TypedAmount.Entry(Math.Min(line.Left, bag), static most => $"At most {most} right now."));
    }

    public RoomBar Bar()
    {
        var lines = Src.Tributes;
        var met = lines.Count(static line => line.IsMet);
        // The length test keeps a level without published lines from counting as met, as 0 of 0
        // would.
        var isMet = lines.Length > 0 && met == lines.Length;
        // Permission is checked first, then the lines, then the desk: 4 of 5 lines met leaves a
        // count of 1 in the button's reason.
        return new(Joined($"LEVEL {Src.LevelText}", lines.Length > 0 ? MetOf(lines) : null),
            lines.Length == 0 ? "No tribute is published for this level."
            : isMet ? "Every line is met. The ashram may rise."
            : "Donate from a row; the house rises when every line is met.",
            [new("RAISE THE ASHRAM", AskRaise,
                !Src.Can(levelUp) ? "NO levelUp PERM" : !isMet ? $"{InWords.Counted(lines.Length - met, "LINE")} SHORT" : desk.BusyReason, Verb.Bright)]);
    }

    /// <summary>
    /// Adds one to a numeric level, "7" becoming "8", and falls back to words that still fit the
    /// sentence when the text is no number.
    /// </summary>
    static string Next(string level) => int.TryParse(level, out var number) ? $"{number + 1}" : "the next";

    void AskRaise() => desk.Ask("RAISE THE ASHRAM",
        $"The tribute is spent and the house becomes level {RichText.Escape(Next(Src.LevelText))}. "
        + "The server checks the treasury again before it does anything.", "RAISE IT", _ =>
    {
        // Read before the command goes out, because the flight is done as soon as the level
        // differs from this one.
        var before = Src.Level;
        Src.Command("levelUp");
        desk.StartFlight("LEVELUP", "Raising the ashram...", () => Src.Level != before, "The ashram has risen a level.");
    });
}
