/*
 * Switches between the vault's two pages and paints the tabs and the head of the open one. A click
 * on a tab runs TurnTo, which asks the keeper for the page and has the counter paint soon. Paint
 * reads the page back from the keeper, so no copy of it is held here. It also turns away from the
 * patrons' page once the patronage is gone, before it marks the tabs.
 */
using static Qel.QelVaultWindow;
using static Qel.VaultKeeper;

namespace Qel;

/// <summary>Cargo I, which everybody has, and the patrons' Cargo II: their tabs, and the head of the one that is open.</summary>
sealed class VaultPages
{
    readonly NamedParts parts;
    readonly VaultKeeper keeper;
    readonly ICounter counter;

    public VaultPages(Wiring wiring, Element root, VaultKeeper keeper, ICounter counter)
    {
        parts = new(root);
        this.keeper = keeper;
        this.counter = counter;
        wiring.Click(parts["vt_page0"], () => TurnTo(0));
        wiring.Click(parts["vt_page1"], () => TurnTo(PatronsPage));
    }

    string PageName => keeper.Page == PatronsPage ? "Cargo II" : "Cargo I";

    void TurnTo(int wanted)
    {
        if (wanted == PatronsPage && !QelPatronState.Holds)
        {
            counter.Say("Cargo II opens with a patronage, VIP or VVIP. Nothing inside is ever lost when it locks.");
            Door<IPatronDoor>.Window?.Open();
        }
        else if (wanted != keeper.Page)
        {
            // Reached only when the page differs from the one asked for last, so a second click on
            // the same tab sends no request.
            QelUIAudio.Tick();
            keeper.RequestPage(wanted);
            counter.PaintSoon();
        }
    }

    public void Paint()
    {
        var isPatron = QelPatronState.Holds;
        if (keeper.Page == PatronsPage && !isPatron)
        {
            // The keeper sets its Page at once, so the tabs below are marked for page 0 already
            // and the next paint does not ask again.
            keeper.RequestPage(0);
            counter.Say("Cargo II locks when the patronage ends. What is inside waits for your next month.");
        }
        // Has to come before PaintHead, which shows the bag that is picked here.
        keeper.PickVault();
        parts.Mark("vt_page0", "k-tab--on", keeper.Page == 0);
        parts.Mark("vt_page1", "k-tab--on", keeper.Page == PatronsPage);
        parts.Mark("vt_page1", "k-tab--off", !isPatron);
        parts.Show("vt_page1_chip", !isPatron);
        PaintHead(isPatron);
    }

    void PaintHead(bool isPatron)
    {
        var isPatronsPage = keeper.Page == PatronsPage;
        var usable = Src.Storage.Values.Where(static bag => bag.numSlots > 0).ToArray();
        var shown = keeper.CurrentVault();
        var terms = isPatronsPage ? "A patron's page. It locks when the month and its grace end; what is inside waits."
            : isPatron ? "Cargo II is open to you as a patron."
            : "Cargo II opens with a patronage, VIP or VVIP.";
        // Adds up the bags that have slots: 12 of 30 and 5 of 20 read "17 / 50". Slots are summed
        // as long because a sum of int throws when it overflows.
        parts.Set("vt_vaultn", Src.Storage.Count == 0 ? "No vault on this client yet"
            : usable.Length == 0 ? ""
            : $"{PageName} · {usable.Sum(static bag => bag.items.Count)} / {usable.Sum(static bag => (long)bag.numSlots)}");
        parts.Set("vt_vname", shown is null ? "No vault" : isPatronsPage ? $"{PageName} · Patron" : PageName);
        parts.Set("vt_vused", shown is null ? "" : $"{shown.items.Count} / {shown.numSlots}");
        parts.Set("vt_expand", shown is null ? "" : $"{terms} Coin stays in your purse.");
        VaultMeter.Show(parts["vt_vmeter"], shown?.items.Count ?? 0, shown?.numSlots ?? 0);
    }
}
