/*
 * Each life is a new process of the same program on one shared data folder, and it reports to Run
 * through its standard output. The child first prints "found" with four numbers, then "told" with
 * the same four after each deed its client has seen done. Run notes when each "told" arrives, has
 * the child killed a little after one of them, and holds the next life's "found" against those
 * notes. A life therefore has to print "found" before its first deed.
 */
using System.Diagnostics;
using System.Globalization;
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// The client is killed twenty times in the world, within a second and a half of having confirmed something: a purchase, the coin of a letter, the
/// reward of a quest, a level, a note on the device. All that is older than a second has to be there the next time.
/// </summary>
static class ConfirmedBench
{
    const int Lives = 20, LongestWait = 1500, Safe = 1000;
    const string Ware = "Rice Ball", Errand = "Oil for the Night Watch", Debt = "What I owe you";

    /// <summary>
    /// Tick count of the latest kill, by which the next life's "found" is judged. It still belongs
    /// to the life before at that point, since only a "told" sets off a new kill and those come
    /// after "found".
    /// </summary>
    static long killedAt;

    /// <summary>What only ever grows, as the player was told it.</summary>
    sealed record Told(long At, long[] Counts);

    [Measures("confirmed")]
    public static void Run()
    {
        var hand = new Random(1);
        var folder = Directory.CreateTempSubdirectory("qel-confirmed-").FullName;
        var told = new List<Told>();
        var lost = 0;
        for (var life = 1; life <= Lives; life++)
        {
            using var child =
                Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["confirmed-life", folder]) { RedirectStandardOutput = true })!;
            var deeds = 0;
            var wait = hand.Next(LongestWait);
            var verdict = "";
            // The upper bound is exclusive, so 1 to 7 deeds. The child's loop has four to a round,
            // so the kill can follow each kind and reach into a second round.
            var least = hand.Next(1, 8);
            while (child.StandardOutput.ReadLine() is { } line)
            {
                var now = Environment.TickCount64;
                if (line.Split(' ') is not [var word, .. var texts] || word is not ("found" or "told"))
                {
                    Console.WriteLine($"  {line}");
                    continue;
                }
                var counts = Array.ConvertAll(texts, static text => long.Parse(text, CultureInfo.InvariantCulture));
                if (word == "told")
                {
                    told.Add(new(now, counts));
                    // Equality sets off the kill once. The child goes on during the wait, so deeds
                    // can end above least.
                    if (++deeds == least) _ = Kill(child, wait);
                    continue;
                }
                // The newest note that was over a second old at the kill. With a kill at 50,000
                // and notes at 48,700 and 49,400, the first is held to and the second may be gone.
                var safe = told.FindLast(one => one.At < killedAt - Safe);
                var last = told.LastOrDefault();
                var isLost = safe is not null && safe.Counts.Zip(counts).Any(static pair => pair.First > pair.Second);
                if (isLost) lost++;
                verdict = last is null ? "" : isLost ? $"LOST: had {string.Join(' ', safe!.Counts)}, found {string.Join(' ', counts)}"
                    : last.Counts.Zip(counts).Any(static pair => pair.First > pair.Second) ? "found all but the last second" : "found everything";
                // A loss within the last second is allowed, so the old, higher numbers must not be
                // held against later lives.
                told.Clear();
            }
            child.WaitForExit();
            Console.WriteLine($"life {life,2}: {verdict}; {deeds} confirmed, killed {wait} ms after the {least}th");
        }
        // The first life has no earlier one to be compared with, hence one less.
        Console.WriteLine($"{lost} of {Lives - 1} lost something that was older than a second.");
        Directory.Delete(folder, recursive: true);
    }

    static async Task Kill(Process child, int milliseconds)
    {
        await Task.Delay(milliseconds);
        // Taken before the kill, so that a line read afterwards can't pass for an old one.
        killedAt = Environment.TickCount64;
        child.Kill();
    }

    [Measures("confirmed-life", IsPart = true)]
    public static void Live(string folder)
    {
        Log.Output = null;
        Game.Play(game => Clock.KeepPaceWith(Work(game)), Visit.AtTheLogin() with { Screen = ScreenKind.None, DataFolder = folder }, keepsData: true);
    }

    static async Task Work(Game game)
    {
        game.Expect("");
        var visit = await Visit.Begin(game, new() { Returns = GameServers.OwnRealm!.Accounts.FindCharacter("Ann") is not null });
        await game.Until(() => visit.Inventory.BagsAreKnown);
        var price = 0L;
        // Buying lowers the purse, so the second number adds the wares at their price: 100 coins
        // and 2 wares at 5 make 110, and so do 95 coins and 3 wares. The price is read at each
        // call and has to be set before "found".
        void Say(string word) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{word} {visit.CountOf(Ware)} {visit.Purse() + price * visit.CountOf(Ware)} {QelSafeClient.Stat(visit.Player, "level")} {Preferences.GetInt("ledger")}"));

        await visit.Address("Barro");
        await visit.Reply("Show me");
        var ware = NpcInteraction.Instance!.MerchantItems.Find(static row => Inventory.Instance!.GetItemByTemplateID(row.itemID)?.name == Ware)!;
        price = ware.cost;
        Say("found");
        while (true)
        {
            await visit.Try("give Verida 100");
            var wares = visit.CountOf(Ware);
            NpcInteraction.Instance.PurchaseItemFromMerchant(ware.itemID, 1);
            await game.Until(() => visit.CountOf(Ware) > wares);
            Say("told");

            var purse = visit.Purse();
            visit.InRealm(world => world.Ledger.Deal().Post(visit.Guest, new("Devi", Debt), [("Verida", 1200)]).Close());
            Mailing.Instance!.RequestMailList();
            await visit.Answered();
            // A letter emptied by an earlier life may still lie there under the same subject, so
            // only one that holds coins will do.
            var letter = Mailing.Instance.MailList.First(static letter => letter.subject == Debt && letter.currencies.Values.Any(static coins => coins > 0));
            Mailing.Instance.TakeMailCurrency(letter);
            await game.Until(() => visit.Purse() > purse);
            Say("told");

            // The box holds a hundred.
            Mailing.Instance.DeleteMail(letter);

            // It may be in hand from the life before.
            if (Quests.Instance!.QuestLogEntries.Count == 0) await visit.Try($"quest {Errand}");
            await visit.Try("quest done");
            await game.Until(static () => Quests.Instance!.QuestLogEntries.Any(static quest => quest.Complete));
            purse = visit.Purse();
            NetworkAPI.SendRequest("qel.TURNIN_QUEST",
                new() { ["questOID"] = Quests.Instance!.QuestLogEntries.First(static quest => quest.Complete).QuestId!, ["reward"] = -1 });
            await game.Until(() => visit.Purse() > purse && Quests.Instance.QuestLogEntries.Count == 0);
            Say("told");

            var level = visit.Guest.Level;
            await visit.Try($"level {level + 1}");
            await game.Until(() => QelSafeClient.Stat(visit.Player, "level") > level);
            Preferences.Set("ledger", Preferences.GetInt("ledger") + 1);
            Say("told");
        }
    }
}
