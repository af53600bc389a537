/*
 * Serves the house's tributes from one entry, DonateOrLevel. While a tribute is unmet it opens a
 * sheet with a row for each, where GIVE leads to Donate with the amount typed in the sheet; once
 * all are met it offers the level-up to a player with that right and does nothing for others.
 * Neither path changes the figures itself: rows and totals are read from the source.
 */
using Selvane;
using static Qel.GuildWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>Gives tribute for the next level of the house, or spends it once it is complete.</summary>
sealed class TributeSheet(AshramDesk desk)
{
    GuildSource Src => desk.Src;

    public void DonateOrLevel()
    {
        // An empty tribute list counts as complete, because TrueForAll is true for no elements.
        if (!Array.TrueForAll(Src.Tributes, static line => line.IsMet)) OpenDonate();
        else if (desk.May(levelUp))
            desk.Ask("LEVEL THE ASHRAM?",
                $"Every tribute for level {Src.Level} is in. The server spends them and raises the ashram to the next level.",
                "The tribute plates reset for the level after.", "LEVEL UP", () =>
                {
                    if (Src.LevelUp()) desk.Say("Level up requested.");
                });
    }

    void OpenDonate() => desk.Sheet.Show(new("DONATE A TRIBUTE",
        "Type how many, then GIVE on the item. The server verifies your bag; the plates move when it answers.",
        AshramSheet.Done, static () => true)
    {
        Longest = TypedAmount.MostLetters, Text = "1", Note = static () => "Tribute is spent on donation and does not come back.",
        Rows = () => Src.Tributes.Select(line => new SheetRow($"{line.Item}", Src.ItemName(line.Item),
            Joined($"HALL HOLDS {N(line.Have)} / {N(line.Need)}", $"YOU HOLD {N(Src.BagCount(line.Item))}"),
            line.IsMet ? "DONE" : "", line.IsMet,
            Go: "GIVE", Accept: line.IsMet || Src.BagCount(line.Item) < 1 ? null : () => Donate(line.Item), Item: line.Item)),
    });

    void Donate(int item)
    {
        // An empty field means 1, while a written amount below 1 is rejected and leaves the sheet
        // as it is.
        var amount = desk.Sheet.Written.Length == 0 ? 1 : TypedAmount.Read(desk.Sheet.Written);
        if (amount < 1)
        {
            desk.Sheet.Reject(TypedAmount.NoNumber);
            return;
        }
        // Cut down to what the bag holds before the cast to int: 50 typed with 12 held sends 12.
        var count = (int)Math.Min(amount, Src.BagCount(item));
        if (!PaidRequests.Went(() => Src.Donate(item, count))) return;
        desk.Say($"Donated {count} x {Src.ItemName(item)} - the server verifies your bag.");
    }
}
