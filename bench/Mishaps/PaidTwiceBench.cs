using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// No speeds: somebody who presses everything again since nothing seems to happen. Each button of each window that costs something is pressed
/// twice while the line holds all answers back for five seconds, and the realm's own purse, bags and ranks are counted before and after. On a
/// good line five quick purchases are five.
/// </summary>
static class PaidTwiceBench
{
    const int Quick = 5;

    /// <summary>What asks whether one means it, in all set-ups.</summary>
    static readonly string[] yes = ["ov_cnf_yes", "button-yes"];

    [Measures("paid-twice")]
    public static void Run()
    {
        foreach (var ui in Setup.Names)
        {
            using var child = System.Diagnostics.Process.Start(Environment.ProcessPath!, ["paid-twice-in", ui]);
            child.WaitForExit();
        }
    }

    [Measures("paid-twice-in", IsPart = true)]
    public static void Play(string ui)
    {
        Log.Output = null;
        Visit.ToTheWorld(visit => new Hand(visit, ui).Press(), new() { Ui = ui, Inhabited = true });
    }

    sealed class Hand(Visit visit, string ui)
    {
        readonly HashSet<string> pressed = [];
        int paying, twice;

        static Realm.Switches Line => GameServers.OwnRealm!.Switches;

        public async Task Press()
        {
            visit.Game.Expect("");
            await visit.Arrange("give Verida 9000");
            await BuyQuickly();
            await visit.Arrange("level 60", "as Ana wait", "points 50", "give Tikoy Power Pack", "give Tikoy Power Pack", "kit dailies", "kit money");
            foreach (var (name, deed) in Deeds()) await DoTwice(name, deed);
            await visit.Arrange("kit market", "kit bags", "kit events", "kit forge", "kit pass", "kit crafting", "kit alchemy",
                "kit boons", "kit land", "kit passes", "godpoints 5", "urn 9000", "patron 1", "guild rank 0", "letters");
            await PressAll("Barro's wares", AskForWares);
            foreach (var kind in Scenes.FindComponents<IDoor>().Select(static door => door.GetType()).Distinct().ToArray())
            {
                Close();
                await PressAll(kind.Name, () => Open(kind));
            }
            Console.WriteLine($"{ui}: of {pressed.Count} buttons {paying} cost something, {twice} of them twice");
        }

        /// <summary>What no button does before something was chosen: the services do it for the windows of all set-ups.</summary>
        IEnumerable<(string Name, Action Deed)> Deeds()
        {
            yield return ("a rank", static () => Skills.Instance!.IncreaseSkill(Skills.Instance.PlayerSkills.Values.First(static skill => skill.talent).id));
            yield return ("a skill point", static () => Skills.Instance!.PurchaseSkillPoint());
            yield return ("a boon", () => visit.Carried("Tikoy Power Pack").Activate());
            yield return ("a turn of the wheel", static () => NetworkAPI.SendRequest("sv.QEL_DAILY", "spin", "paid"));
            yield return ("a letter with coins", static () =>
            {
                var mail = Mailing.Instance!;
                mail.StartComposingMail("Ana");
                mail.SetMailCurrencyAmountConvert(1, 100);
                mail.SendMail();
            });
            yield return ("a ware", () => NpcInteraction.Instance!.PurchaseItemFromMerchant(NpcInteraction.Instance.MerchantItems
                .Find(static ware => ware.purchaseCurrency == 1)!.itemID, 1));
        }

        async Task DoTwice(string name, Action deed)
        {
            await AskForWares();
            var had = visit.Belongings();
            Line.Delay = TimeSpan.FromSeconds(5);
            deed();
            await visit.Game.Seconds(1.5);
            var left = visit.Belongings();
            deed();
            await visit.Game.Seconds(0.3);
            var again = Visit.Lost(left, visit.Belongings());
            Console.WriteLine($"  {ui}: {name} costs {Visit.Lost(had, left)}{(again.Length > 0 ? " AND IS PAID TWICE" : "")}");
            Line.Delay = TimeSpan.Zero;
            await visit.Game.Seconds(0.5);
            await visit.Answered();
        }

        async Task PressAll(string window, Func<Task<bool>> open)
        {
            // Whoever was led away by a button comes back.
            for (var last = ""; await WayIn.Find(visit.Game) && await open() && await Next() is { } name; last = name) await TryTwice(window, open, last, name);
        }

        /// <summary>False for a window that needs more than a living world.</summary>
        static Task<bool> Open(Type kind)
        {
            var window = Scenes.FindComponents<IDoor>().FirstOrDefault(door => door.GetType() == kind && door is Component { IsActive: true });
            if (window is { IsOpen: false }) window.Open();
            return Task.FromResult(window is { IsOpen: true });
        }

        async Task<bool> AskForWares()
        {
            if (Line.Delay > TimeSpan.Zero) return true;
            visit.InRealm(world => world.SetDown(visit.Guest, world.Home.Things.First(static thing => thing.Name == "Barro").Place));
            await visit.Answered();
            await visit.Game.Seconds(1);
            var talk = NpcInteraction.Instance!;
            if (QelSafeClient.World!.GetMobNodes().Find(static node => node.Name == "Barro") is not { } merchant) return false;
            talk.GetInteractionOptionsForNpc(merchant.Oid);
            await visit.Answered();
            talk.InteractionOptions.Find(static reply => reply.interactionType == "Merchant")?.StartInteraction();
            await visit.Answered();
            return talk.MerchantItems.Count > 0;
        }

        static void Close()
        {
            foreach (var open in Scenes.FindComponents<IDoor>().Where(static open => open.IsOpen)) open.Close();
        }

        async Task<string?> Next()
        {
            await visit.Game.Frames(3);
            return Buttons().Select(static button => button.Name).FirstOrDefault(pressed.Add);
        }

        static IEnumerable<(string Name, Vector2 Place)> Buttons() =>
            Panel.TopDown.SelectMany(static panel => panel.Root.FindAll<Button>()).Where(static button => button.IsShown && button.EnabledInTree)
                .Select(static button => ($"{button.Name} {(button.Text.Length > 0 ? button.Text : button.Find<Label>()?.Text)}", Visitor.PlaceOf(button)))
            .Concat(Scenes.FindComponents<IClickable>().OfType<Component>()
                .Where(static button => button.Object.Box is { IsShown: true } && button is not CanvasButton { Interactable: false })
                .Select(static button => ($"{button.Object.Name} {button.Object.GetInChildren<CanvasLabel>()?.Text}", Visitor.PlaceOf(button))));

        /// <summary>A card within a window asks, too: the button before it has opened that.</summary>
        async Task TryTwice(string window, Func<Task<bool>> open, string before, string name)
        {
            var had = visit.Belongings();
            Line.Delay = TimeSpan.FromSeconds(5);
            await Click(name);
            await visit.Game.Seconds(0.1);
            var left = visit.Belongings();
            if (Visit.Lost(had, left) is { Length: > 0 } price)
            {
                paying++;
                await visit.Game.Seconds(1.5);
                await open();
                if (Buttons().All(button => button.Name != name)) await Click(before);
                await Click(name);
                await visit.Game.Seconds(0.1);
                var isPaidTwice = Visit.Lost(left, visit.Belongings()).Length > 0;
                if (isPaidTwice) twice++;
                Console.WriteLine($"  {ui}: {window}, \"{name}\" costs {price}{(isPaidTwice ? " IS PAID TWICE" : "")}");
            }
            Line.Delay = TimeSpan.Zero;
            await visit.Answered();
        }

        async Task Click(string name)
        {
            if (Buttons().FirstOrDefault(button => button.Name == name) is not { Name: not null, Place: var place }) return;
            await Click(place);
            await visit.Game.Seconds(0.5);
            if (yes.Select(WayIn.Shown).OfType<Element>().FirstOrDefault() is { } agreement) await Click(Visitor.PlaceOf(agreement));
        }

        async Task Click(Vector2 at)
        {
            await visit.Game.Point(InputKind.PointerMove, at);
            await visit.Game.Point(InputKind.PointerDown, at);
            await visit.Game.Point(InputKind.PointerUp, at);
        }

        async Task BuyQuickly()
        {
            await AskForWares();
            var talk = NpcInteraction.Instance!;
            var ware = talk.MerchantItems.Find(static ware => ware.purchaseCurrency == 1)!.itemID;
            var had = visit.Inventory.GetCountOfItem(ware);
            Line.Delay = TimeSpan.FromMilliseconds(250);
            var went = 0;
            for (var time = 0; time < Quick; time++)
            {
                if (talk.PurchaseItemFromMerchant(ware, 1)) went++;
                await visit.Game.Seconds(0.12);
            }
            Line.Delay = TimeSpan.Zero;
            await visit.Game.Seconds(1);
            await visit.Answered();
            Console.WriteLine($"{ui}: of {Quick} quick purchases {went} were sent, and {visit.Inventory.GetCountOfItem(ware) - had} things are in the bags");
        }
    }
}
