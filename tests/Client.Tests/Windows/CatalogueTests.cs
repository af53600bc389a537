/*
 * Exercises the catalogue's windows in a running world: who may open them, how they stack and
 * close, how the names in a layout give elements their behaviour, and how they follow the realm's
 * data. InTheWorld prepares each test, Open and Click let a few frames pass so that the layout is
 * up to date, and Status reads the line in which a window reports. The windows belong to one
 * QelWindowSystem, so a test that opens several has to mind which is on top.
 */
using Qel;
using Selvane;
using static Qel.QelWindowCatalog;

namespace Tests.Windows;

public class CatalogueTests
{
    static QelWindowSystem Host => QelWindowSystem.Instance!;

    /// <summary>
    /// Waits for the window system to be displayed as well, since entering the world alone does not
    /// mean that windows can be opened.
    /// </summary>
    static void InTheWorld(Func<Visit, Game, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => QelWindowSystem.IsDisplayed);
        Visit.DoWithoutTheVault();
        await body(visit, visit.Game);
    });

    static async Task<QelWindowView> Open(Game game, string id)
    {
        // Host.Open gives null for a window the player may not open; tests of a refusal therefore
        // call the Host themselves and not this helper.
        var view = Host.Open(id)!;
        await game.Frames(3);
        return view;
    }

    static async Task Click(Game game, QelWindowView view, string name)
    {
        await game.Click(view.Q(name)!);
        await game.Frames(2);
    }

    static string Status(QelWindowView view) => view.Q<Label>("WindowStatus")!.Text;

    static Task SetAdminLevel(Visit visit, int level)
    {
        // The level is set in the realm, and the wait lets it reach the client, where the windows
        // are allowed or refused.
        visit.InRealm(_ => visit.Guest.Set("adminLevel", level));
        return visit.Answered();
    }

    /// <summary>
    /// The two sizes differ in shape, 1.78 to 1 and 2.06 to 1, so a window laid out for one fixed
    /// ratio would fail the comparison with its root.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2960, 1440)]
    public void Every_window_passes_both_audits_and_has_its_verbs(int width, int height) => InTheWorld(async (visit, game) =>
    {
        Screen.Resize(width, height);
        // Level 3 is needed to go through the whole catalogue: the tools refuse to open at level
        // 2, and Open counts on a view.
        await SetAdminLevel(visit, 3);
        await visit.Outfit("Helm of the Lamplit Watch");
        List<string> flaws = [];
        foreach (var info in All)
        {
            var view = await Open(game, info.Id);
            Assert.Equal((float)width / height, view.Root.Place.Width / view.Root.Place.Height, 0.01f);
            flaws.AddRange(Visit.FlawsOf(view));
            // Each verb the queue lists for this window must have an element named after it, so
            // "buy" needs "act:buy". Flaws are collected over all windows and reported together,
            // so one run shows the full list.
            flaws.AddRange(from need in QelBackendQueue.All
                           where need.Window == info.Id && view.Q($"act:{need.Verb}") is null
                           select $"{info.Id} lacks {need.Verb}");
            Host.Close(info.Id);
        }
        Assert.True(flaws.Count == 0, string.Join('\n', flaws));
    });

    /// <summary>
    /// Three layers are open: a window, a second one above it, and a dialog in that. Two presses of
    /// Escape must do nothing, and the next two take away one layer each.
    /// </summary>
    [Fact]
    public void One_Escape_closes_one_layer_and_none_while_hidden_or_typing() => InTheWorld(async (_, game) =>
    {
        var (lower, upper) = (await Open(game, Vellumar), await Open(game, Merchant));
        Assert.Equal([true, false], new[] { lower, upper }.Select(view => view.Root.Classes.Has("qel-win--bare")));
        await Click(game, upper, "open:about");

        // While a suppressor hides the display, Escape must not close what the player cannot see.
        // The suppressor is lifted again before the typing is tried, so that each obstacle is
        // tested alone.
        QelHudSystem.Instance!.SetSuppressor("test", true);
        await game.Press(Key.Escape);
        QelHudSystem.Instance.SetSuppressor("test", false);
        var field = new TextField();
        upper.Root.Add(field);
        await game.Frames(2);
        field.Focus();
        await game.Frames(2);
        await game.Press(Key.Escape);
        // One check covers both presses: had either got through, the dialog would be closed.
        Assert.True(upper.AnyModalOpen);

        field.RemoveFromParent();
        await game.Frames(2);
        await game.Press(Key.Escape);
        Assert.Equal((false, Merchant), (upper.AnyModalOpen, Host.TopWindow));
        await game.Press(Key.Escape);
        // The lower window must also take the pointer again, or it would be on top and yet dead to
        // clicks.
        Assert.Equal((Vellumar, false), (Host.TopWindow, lower.Root.IgnoresPointer));
    });

    /// <summary>
    /// Level 2 is just below what the tools ask for. The same dock button is hidden at that level
    /// and must appear at level 3 without being built anew.
    /// </summary>
    [Fact]
    public void Tools_are_for_administrators_and_the_audit_counts_each_refusal() => InTheWorld(async (visit, game) =>
    {
        await SetAdminLevel(visit, 2);
        await Open(game, Vessel);
        var button = Host.Get<Document>()!.Root!.Need($"dock:{Warden}");
        Assert.Equal((null, false), (Host.Open(Warden), button.Displayed));

        var audit = Host.Get<QelWindowAudit>() ?? Host.Add<QelWindowAudit>();
        audit.Run();
        await game.Until(() => QelWindowAudit.Finished);
        // At level 2 the refused windows count as defects, five in all. The audit opens windows as
        // it goes and must leave the one on top that was there before.
        Assert.Equal((5, Vessel), (QelWindowAudit.LastDefectCount, Host.TopWindow));

        await SetAdminLevel(visit, 3);
        Assert.NotNull(Host.Open(Warden));
        Assert.True(button.Displayed);
    });

    /// <summary>
    /// A handler that throws breaks the audit off midway, so Finished stays false. Running it again
    /// must start afresh and not be held back by the broken run.
    /// </summary>
    [Fact]
    public void An_audit_that_fails_can_be_run_again() => InTheWorld(async (_, game) =>
    {
        var audit = Host.Get<QelWindowAudit>() ?? Host.Add<QelWindowAudit>();
        game.Expect("A routine of QelWindowAudit");
        Host.WindowToggled += Fail;
        audit.Run();
        await game.Frames(5);
        Assert.False(QelWindowAudit.Finished);

        // Taking the handler away works because both uses of the static local function make equal
        // delegates.
        Host.WindowToggled -= Fail;
        audit.Run();
        await game.Until(() => QelWindowAudit.Finished);

        static void Fail(string id, bool open) => throw new InvalidOperationException();
    });

    /// <summary>
    /// The part before the colon decides what an element does. Clicking "row:third" selects the row
    /// and shows "detail:third" in place of "detail:first", "toggle:purpose" hides
    /// "target:purpose", and "act:buy" reports in the status line.
    /// </summary>
    [Fact]
    public void The_names_in_a_layout_make_it_work() => InTheWorld(async (_, game) =>
    {
        var view = await Open(game, PlayerShop);
        foreach (var name in (string[])["row:third", "toggle:purpose", "act:buy"]) await Click(game, view, name);
        Assert.Equal(["row:third"], view.Root.FindAllByClass("qel-row--selected").Select(row => row.Name));
        Assert.Equal([false, true, false], ((string[])["detail:first", "detail:third", "target:purpose"]).Select(name => view.Q(name)!.IsShown));
        Assert.Equal("The stall sells stacks whole.", Status(view));

        await Click(game, view, "tab:page:history");
        Assert.Equal(("history", false), (view.ActiveTab("page"), view.Q("panel:page:overview")!.IsShown));

        await Click(game, view, "open:about");
        // A click inside the dialog must not pass for one beside it, so the dialog stays open
        // until its own close button is used.
        await game.Click(view.Root.FindByClass("k-dialog")!);
        Assert.True(view.AnyModalOpen);
        await Click(game, view, "close:about");
        await Click(game, view, "close:window");
        Assert.Equal((false, null), (view.AnyModalOpen, Host.TopWindow));
    });

    [Fact]
    public void What_others_have_written_is_shown_letter_for_letter() => InTheWorld(async (_, game) =>
    {
        const string Hostile = "<b>Ana</b>";
        var view = await Open(game, AshramHall);
        view.SetTitle(Hostile);
        view.FillList("GuildRoster", [new() { Key = "p0", Title = Hostile, Sub = Hostile, Chip = Hostile }]);
        view.FillKv("MemberStanding", [("Note", Hostile, null)]);
        await game.Frames(2);
        // Five labels must show the raw text: the window's title, the title, sub and chip of the
        // one row, and the value of the note. If one of them read the tags as markup, its shown
        // text would be "Ana" and the count would fall short.
        Assert.Equal(5, view.Root.FindAll<Label>().Count(label => label.ShownText == Hostile));
    });

    [Fact]
    public void The_vaults_and_the_vessel_follow_the_realm() => InTheWorld(async (visit, game) =>
    {
        // Both windows are opened before anything changes, so what they show later proves that
        // they follow the realm without being opened again.
        var (vessel, vaults) = (await Open(game, Vessel), await Open(game, Cargo));
        Assert.Equal("Nothing you wear is worn.", vaults.Root.FindByClass<Label>("qel-blank__line")!.Text);

        await visit.Outfit("Helm of the Lamplit Watch");
        await visit.Try("wear 85");
        await visit.Answered();
        await game.Frames(2);
        var carried = Inventory.Instance!.CarriedItems.Count();
        Assert.True(carried > 8);
        Assert.StartsWith($"Bag {carried} of ", Status(vaults));
        // The worn helm is the first row of the repairs, marked as in danger; the same wear gives
        // the single alert among the vessel's 12 slots.
        Assert.NotNull(vaults.Q("row:rp0")!.FindByClass("t-danger"));
        Assert.Equal("Ann", vessel.Q<Label>("WindowTitle")!.Text);
        Assert.Equal((12, 1), (vessel.Q("EquipGrid")!.Children.Count, vessel.Root.FindAllByClass("qel-slot__alert").Count));

        await Click(game, vaults, "act:repairall");
        Assert.Equal("The smith quotes at the counter.", Status(vaults));
    });
}
