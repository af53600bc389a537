/*
 * Runs the treasury room of the guild window: the tribute lines of the current level, gifts
 * towards them, and the raising of the house. BuildTreasury makes the list once, and PaintTreasury
 * and TreasuryBar then read the lines afresh from Src. Donating and raising both ask first, note
 * the state just before sending, and count as done when Src shows a change from it.
 */
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// What the next level takes, and what the house has given towards it.
public sealed partial class QelGuildWindow
{
    KeyedList<int, GuildTribute> tributes = null!;

    void BuildTreasury()
    {
        tributes = new(parts["gl_treasury"], "guild/tribute", static line => line.Item, BindTribute) { SelectedClass = null };
        tributes.OnButton("give", line =>
        {
            QelUIAudio.Tick();
            AskDonate(line);
        });
    }

    void PaintTreasury()
    {
        var lines = Src.Tributes;
        tributes.Show(lines);
        // A null TributeNeed means that nothing has arrived yet, which is told apart from a table
        // that arrived with no lines for this level.
        var (facts, empty) = Src.TributeNeed is null
            ? ("NOT SENT YET", "The guild service has not sent the treasury to this client yet. It arrives with the ashram itself.")
            : lines.Length == 0
                ? ($"LEVEL {LevelText}",
                    "No tribute is published for this level. The requirement table is the server's, "
                        + "so an empty one here means an empty one there.")
                : ($"LEVEL {LevelText}{Dot}{MetOf(lines)}", null);
        RStat($"THE TREASURY{Dot}{facts}");
        Empty(empty);
    }

    static string MetOf(GuildTribute[] lines) => $"{lines.Count(static line => line.IsMet)} OF {lines.Length} LINES MET";

    void BindTribute(Element plate, GuildTribute line)
    {
        var bag = Src.BagCount(line.Item);
        plate.Classes.Set("gl__plate--jade", line.IsMet);
        LateIcon.Show(plate.Need("icon"), () => Src.ItemIcon(line.Item));
        plate.Need<Label>("name").Text = Src.ItemName(line.Item).ToUpperInvariant();
        plate.Need<Label>("line").Text = $"YOUR BAGS HOLD {N(bag)}";
        plate.Need<Label>("count").Text = $"{N(line.Have)} / {N(line.Need)}";
        Fill(plate, line.Have, line.Need);
        // The first reason that applies wins: a met line says so even when the bags are empty, and
        // the busy text comes last because it passes by itself.
        var why = line.Left < 1 ? "MET" : bag < 1 ? "NONE IN YOUR BAGS" : IsBusy ? Sending : null;
        var give = plate.Need<Button>("give");
        give.Text = why ?? "DONATE";
        give.Enabled = why is null;
    }

    void AskDonate(GuildTribute line)
    {
        var item = line.Item;
        var name = Src.ItemName(line.Item);
        var bag = Src.BagCount(line.Item);
        Ask(Joined("DONATE", name.ToUpperInvariant()), "The tribute leaves your bags for the treasury and cannot be taken back. "
            + $"This line still needs {N(line.Left)}, and your bags hold {N(bag)}.", "DONATE", text =>
        {
            var amount = (int)TypedAmount.Read(text);
            var level = Src.Level;
            // Taken at the moment of confirming, not when the question opened, so gifts that
            // landed in between don't count as this one. An item without an entry counts as 0.
            var before = Src.TributeHave.GetValueOrDefault(item);
            Src.Donate(item, amount);
            // A change of level also ends the wait, since the count for this item need not rise
            // above the old one after that.
            StartFlight("DONATE", $"Donating {N(amount)} x {name}...",
                () => Src.TributeHave.GetValueOrDefault(item) > before || Src.Level != level, "The tribute is in the treasury.");
        }, Amount(Math.Min(line.Left, bag), static most => $"At most {most} right now."));
    }

    /// <summary>
    /// Offers the cap itself as the first amount: a line that needs 40 with 12 in the bags starts
    /// at 12. The text never starts below 1, though the objection still works with the cap as
    /// given.
    /// </summary>
    static QuestionEntry Amount(long cap, Func<string, string> tooMuch) => new()
    {
        Text = $"{Math.Max(1, cap)}", Objection = text => TypedAmount.Objection(text, cap, tooMuch),
    };

    Bar TreasuryBar()
    {
        var lines = Src.Tributes;
        var met = lines.Count(static line => line.IsMet);
        // Without the length test, a level with no lines would pass as met, because 0 equals 0.
        var isMet = lines.Length > 0 && met == lines.Length;
        // The button names a missing permission first, then the open lines, then a request under
        // way. With 3 of 5 lines met it reads 2 LINES SHORT.
        return new(RoomNames[(int)Room.Treasury].Name, Joined($"LEVEL {LevelText}", lines.Length > 0 ? MetOf(lines) : null),
            lines.Length == 0 ? "No tribute is published for this level."
            : isMet ? "Every line is met. The ashram may rise."
            : "Donate from a row; the house rises when every line is met.",
            [new("RAISE THE ASHRAM", AskRaise,
                !Src.Can(levelUp) ? "NO levelUp PERM" : !isMet ? $"{lines.Length - met} LINES SHORT" : BusyReason, Verb.Bright)]);
    }

    /// <summary>
    /// LevelText need not be a number: "4" gives "5", and text that doesn't parse gives "the next".
    /// </summary>
    static string Next(string level) => int.TryParse(level, out var number) ? $"{number + 1}" : "the next";

    void AskRaise() => Ask("RAISE THE ASHRAM", $"The tribute is spent and the house becomes level {RichText.Escape(Next(LevelText))}. "
        + "The server checks the treasury again before it does anything.", "RAISE IT", _ =>
    {
        var before = Src.Level;
        Src.Command("levelUp");
        StartFlight("LEVELUP", "Raising the ashram...", () => Src.Level != before, "The ashram has risen a level.");
    });
}
