/*
 * Run starts one process after another on the same data folder and reads what each prints. A child
 * first says what it "has" of wares, settings and notes, then buys without end and says "told" for
 * each number that has to last. Run keeps the highest confirmed numbers through all lives and
 * lists as a fault each "has" that falls below them, as well as each line it can't read as a
 * report.
 */
using System.Diagnostics;
using System.Globalization;
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// The client is killed at twenty random moments, with the realm inside it: while it starts, on the way into the world, in the middle of a purchase.
/// Whatever the player had been told is there the next time.
/// </summary>
static class KilledBench
{
    /// <summary>In milliseconds: from the start of the game, or from the arrival in the world.</summary>
    const int LongestStart = 10_000, LongestVisit = 4000;
    const int Lives = 20;
    const string Ware = "Rice Ball";

    [Measures("killed")]
    public static void Run() => Run("1");

    [Measures("killed-by", IsPart = true)]
    public static void Run(string seed)
    {
        var hand = new Random(int.Parse(seed, CultureInfo.InvariantCulture));
        var folder = Directory.CreateTempSubdirectory("qel-killed-").FullName;
        var told = new Dictionary<string, int>();
        for (var life = 1; life <= Lives; life++)
        {
            // Lives 3, 6, 9, 12, 15 and 18 are killed at a moment counted from their start, the
            // other fourteen at one counted from their first line.
            var diesInTheWorld = life % 3 > 0;
            var faults = new List<string>();
            var clock = Stopwatch.StartNew();
            using var child =
                Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["killed-life", folder]) { RedirectStandardOutput = true })!;
            if (!diesInTheWorld) _ = Kill(child, hand.Next(LongestStart));
            while (child.StandardOutput.ReadLine() is { } line)
            {
                if (diesInTheWorld) _ = Kill(child, hand.Next(LongestVisit));
                // Only the first line starts the countdown, whichever it is; a message from the
                // log counts too.
                diesInTheWorld = false;
                // After "told wares 12", a "has wares 11" is a fault and "has wares 13" is none,
                // since a purchase may be kept before the player hears of it. What was never told
                // counts as 0.
                if (line.Split(' ') is not ["has" or "told", var what, var text] || !int.TryParse(text, out var count)) faults.Add(line);
                else if (line.StartsWith("told", StringComparison.Ordinal)) told[what] = count;
                else if (count < told.GetValueOrDefault(what)) faults.Add($"{what}: {told[what]} were confirmed, {count} are left");
            }
            child.WaitForExit();
            Console.WriteLine($"life {life,2} ends after {clock.Elapsed.TotalSeconds,4:0.0} s  {string.Join(", ", told.Select(one => $"{one.Value} {one.Key}"))}  {string.Join("; ", faults)}");
        }
        Directory.Delete(folder, recursive: true);
    }

    static async Task Kill(Process child, int milliseconds)
    {
        await Task.Delay(milliseconds);
        child.Kill();
    }

    /// <summary>Says what it finds at the start, and then each thing as soon as the player sees it.</summary>
    [Measures("killed-life", IsPart = true)]
    public static void Live(string folder)
    {
        Log.Output = null;
        // These messages about stored data go to standard output, where Run takes them for faults
        // as they don't have the form of a report. Line breaks are removed so that each stays one
        // fault.
        Log.Written += static line =>
        {
            if (line.Level >= Diya.LogLevel.Warning && (line.Text.Contains("kept as") || line.Text.Contains("cannot be read")))
                Console.WriteLine(line.Text.ReplaceLineEndings(" "));
        };
        Game.Play(game => Clock.KeepPaceWith(Shop(game)), Visit.AtTheLogin() with { Screen = ScreenKind.None, DataFolder = folder }, keepsData: true);
    }

    static async Task Shop(Game game)
    {
        game.Expect("");
        var visit = await Visit.Begin(game, new() { Returns = GameServers.OwnRealm!.Accounts.FindCharacter("Ann") is not null });
        await visit.Game.Until(() => visit.Inventory.BagsAreKnown);
        // Counting goes on from what was found, so the numbers told rise from life to life.
        var own = visit.CountOf(Ware);
        var kept = SelvaneSettings.Instance!.GetWindowPosition("Ledger");
        Console.WriteLine($"has wares {own}");
        Console.WriteLine($"has settings {kept.X}");
        Console.WriteLine($"has notes {Preferences.GetInt("ledger")}");
        if (visit.Purse() < 10_000) await visit.Try("give Verida 50000");
        await visit.Address("Barro");
        await visit.Reply("Show me");
        var ware = NpcInteraction.Instance!.MerchantItems.Find(static row =>
            Inventory.Instance!.GetItemByTemplateID(row.itemID)?.name == Ware)!.itemID;
        while (true)
        {
            NpcInteraction.Instance.PurchaseItemFromMerchant(ware, 1);
            own++;
            await game.Until(() => visit.CountOf(Ware) == own);
            Console.WriteLine($"told wares {own}");
            // Both carry the number of wares, so that a later life can read back how far they got.
            // They change with each purchase but are told only after SaveAll, at every fifth:
            // killed at 13, a life has told 13 wares but only 10 for settings and notes.
            SelvaneSettings.Instance.SetWindowPosition("Ledger", new(own, 0, 0));
            Preferences.Set("ledger", own);
            if (own % 5 != 0) continue;
            SelvaneSettings.SaveAll();
            Console.WriteLine($"told settings {own}");
            Console.WriteLine($"told notes {own}");
        }
    }
}
