using System.Diagnostics;
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// No speeds: somebody who pays, and presses again since nothing seems to happen. All tests are played with such clicks, as <c>Impatience</c> does
/// them: once on a line that stalls, and once with five quick presses on a good one. On the stalled line also that is paid which no test clicks on.
/// A line for each paying button tells what the realm took for the first press, and for the further ones: nothing, unless five presses mean
/// five, as with a merchant's wares, one act goes on, such as grinding all, or the price is taken at the end, as for a +1. It takes more than
/// twice as long as the tests.
/// </summary>
static class PaidTwiceBench
{
    static readonly string[] programs = ["Classic.Tests", "Features.Tests", "Client.Tests"];

    [Measures("paid-twice")]
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("qel-paid-");
        foreach (var hand in (string[])["stalled", "quick"])
        {
            if (hand == "stalled")
                foreach (var ui in Setup.Names) Play(Environment.ProcessPath!, "paid-twice-in", ui);
            foreach (var program in programs) Play("dotnet", "run", "--project", $"tests/{program}");
            var lines = folder.GetFiles($"{hand}.*").SelectMany(static file => File.ReadLines(file.FullName));
            Tell(hand, [.. lines.Select(static line => line.Split('\t'))]);

            void Play(string program, params string[] arguments)
            {
                var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
                (start.Environment["IMPATIENT"], start.Environment["IMPATIENT_LOG"]) = (hand, Path.Combine(folder.FullName, hand));
                using var child = Process.Start(start)!;
                child.BeginErrorReadLine();
                child.StandardOutput.ReadToEnd();
                child.WaitForExit();
            }
        }
        folder.Delete(recursive: true);
    }

    /// <param name="clicks">As <c>Impatience</c> writes them.</param>
    static void Tell(string hand, string[][] clicks)
    {
        var paying = clicks.Where(static click => click[3].Length + click[4].Length > 0).ToArray();
        foreach (var button in paying.GroupBy(static click => (Ui: click[0], Name: click[2], Kind: click[3])).OrderBy(static button => button.Key))
        {
            var dearest = button.MaxBy(static click => (click[5].Length, click[4].Length))!;
            var further = dearest[5].Length > 0 ? $", AND {dearest[5]} MORE" : "";
            Console.WriteLine($"{hand}, {button.Key.Ui}: {button.Key.Name} ({button.Key.Kind}) costs {dearest[4]}{further}");
        }
        var reached = paying.SelectMany(static click => click[3].Split(", ")).ToHashSet();
        var missed = string.Join(", ", PaidRequests.Kinds.Except(reached));
        Console.WriteLine($"{hand}: {clicks.Length} clicks, {paying.Length} of them paid; nobody reached {missed}");
    }

    /// <summary>What tests pay with keys, or not at all. The services do it for the windows of all set-ups.</summary>
    [Measures("paid-twice-in", IsPart = true)]
    public static void PayIn(string ui)
    {
        Log.Output = null;
        Visit.ToTheWorld(async visit =>
        {
            visit.Game.Expect("");
            await visit.Arrange("level 60", "points 50", "give Verida 90000", "give Dovoz 9000", "kit pet", "kit pass", "pass",
                "give Tikoy Power Pack 2", "give 5,000,000 Verida 2", "give Electronic Bulletin Board 2", "give Crafting Pass I 2",
                "give Rice Ball 9", "give Moon Iron Ore 20", "give Moth Dagger", "give Hearth Stone 2",
                "give Fortune Token 2", "as Ana wait");
            await visit.PutOn("Kala Ratri");
            await visit.Arrange("pet hungry");
            await Use("Tikoy Power Pack");
            await Use("5,000,000 Verida");
            await Use("Rice Ball");
            await Use("Event Pass");
            await visit.Try("pass anew");
            await Pay("a skill point", static () => Skills.Instance!.PurchaseSkillPoint());
            await Pay("levels of the season", static () => NetworkAPI.SendRequest("sv.QEL_BATTLEPASS", "buylevels", $"1|{QelBattlePass.LevelPrice}"));
            await Pay("the season's paid track", static () =>
                NetworkAPI.SendRequest("sv.QEL_BATTLEPASS", "empower", $"dovoz|{QelBattlePass.EmpowerPrice}"));
            await Pay("a notice on the board", static () =>
                NetworkAPI.SendRequest("sv.GLOBAL_CHAT", new() { ["channel"] = QelBulletinBoard.Channel, ["message"] = " Ore!" }));
            QelStarterPacks.AskCraftScope();
            await visit.Answered();
            await Pay("a recipe by its pass", static () =>
                QelStarterPacks.CraftPass(QelStarterPacks.CraftScope[QelStarterPacks.CraftPassI].First(), QelStarterPacks.CraftPassI));
            await Pay("an auction", () => SelvaneAuction.Instance!.CreateAuction(visit.Carried("Moon Iron Ore"), new() { ["1"] = 100L }, 5, ""));

            await Pay("a turn of the wheel", static () => NetworkAPI.SendRequest("sv.QEL_DAILY", "spin", "paid"));
            await Pay("a +1", () => visit.Inventory.EnchantItem(visit.Carried("Moth Dagger")));
            await Pay("a letter with coins", static () =>
            {
                Mailing.Instance!.StartComposingMail("Ana");
                Mailing.Instance.SetMailCurrencyAmountConvert(1, 100);
                Mailing.Instance.SendMail();
            });

            var guild = SelvaneGuild.Instance!;
            await Pay("an ashram", () => guild.CreateGuild("Kings"));
            await Pay("its emblem", () => guild.SetGuildEmblem("1|2|3"));
            var exams = QelGuildNet.Ensure();
            exams.RequestObjectives();
            await visit.Answered();
            var gift = exams.Objectives.objectives.Find(static task => task.kind == "DONATE_CURRENCY")!;
            await Pay("a gift for its exam", () => exams.Contribute($"{Guid.NewGuid()}", gift.id, 20, exams.Objectives.rev));

            await visit.MoveTo("Reed Bank", own: false);
            await Pay("land", Visit.Builder.PurchaseClaim);
            await visit.MoveTo("Lakeside");
            await Pay("its tax", static () => Visit.Builder.SendPayTaxForClaim(Visit.Land.id, confirmed: true));
            await Pay("more land", Visit.Builder.SendUpgradeClaim);
            await visit.Game.Until(static () => Visit.Pieces("Lamp Post").Count > 0);
            var post = Visit.Pieces("Lamp Post")[0];
            Visit.Builder.RequestClaimObjectInfo(post.id);
            await visit.Answered();
            var material = visit.Inventory.CarriedItems.First(item => post.itemReqs.ContainsKey(item.templateId));
            await Pay("a building's materials", () => Visit.Builder.ImproveBuildObject(post.Object, material, 1));
            await Pay("a building", () => Visit.Builder.SendPlaceClaimObject(post.templateID, null, visit.Player.SceneObject!, -1));

            Task Use(string item) => Pay(item, () => visit.Carried(item).Activate());

            async Task Pay(string what, Action deed)
            {
                await visit.Game.Presses!(what, async () =>
                {
                    deed();
                    await visit.Game.Frames(2);
                });
                await visit.Answered();
            }
        }, new() { Ui = ui, Inhabited = true });
    }
}
