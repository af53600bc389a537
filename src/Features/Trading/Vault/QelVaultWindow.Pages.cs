/*
 * Turns between the two vault pages and paints the tabs, the counts and the meter. TurnTo checks
 * the patronage, RequestPage sends the request and resets what belonged to the old page, and
 * PaintPages picks a bag to show from whatever the storage holds by then. The page number changes
 * at once but the storage only later, and IsTurningPage covers the time between.
 */
using Selvane;

namespace Qel;

// Cargo I, which everybody has, and the patrons' Cargo II.
public sealed partial class QelVaultWindow
{
    const int PatronsPage = 1;
    const float PageTimeout = 4;

    /// <summary>The page that was asked for last, and the key of its bag that is shown.</summary>
    int page, vault;

    /// <summary>Requests that have had no bank update yet. The new page is there when all have.</summary>
    int unanswered;
    /// <summary>
    /// Set only by RequestPage, so a store or a retrieval alone does not make the page count as
    /// turning.
    /// </summary>
    double pageDue;

    /// <summary>The storage may still hold the old page, and a move planned from it would land in the new one.</summary>
    bool IsTurningPage => unanswered > 0 && Clock.UnscaledTime < pageDue;

    string PageName => page == PatronsPage ? "Cargo II" : "Cargo I";

    Bag? CurrentVault() => Src.Storage.GetValueOrDefault(vault);

    void BuildPages(Wiring wiring)
    {
        wiring.Click(Piece("vt_page0"), () => TurnTo(0));
        wiring.Click(Piece("vt_page1"), () => TurnTo(PatronsPage));
    }

    void TurnTo(int wanted)
    {
        if (wanted == PatronsPage && !QelPatronState.Holds)
        {
            Say("Cargo II opens with a patronage, VIP or VVIP. Nothing inside is ever lost when it locks.");
            Door<IPatronDoor>.Window?.Open();
        }
        else if (wanted != page)
        {
            QelUIAudio.Tick();
            RequestPage(wanted);
            PaintSoon();
        }
    }

    void RequestPage(int wanted)
    {
        page = wanted;
        selectedOid = 0;
        // A sort was planned for the old page, and its next move would land in the new one.
        sorting = null;
        pageDue = Clock.UnscaledTime + PageTimeout;
        unanswered++;
        Src.RequestPage(wanted);
    }

    void PaintPages()
    {
        var isPatron = QelPatronState.Holds;
        // The patronage can end while its page is open. RequestPage sets page to 0 at once, so the
        // next paint does not ask again.
        if (page == PatronsPage && !isPatron)
        {
            RequestPage(0);
            Say("Cargo II locks when the patronage ends. What is inside waits for your next month.");
        }
        var usable = Src.Storage.Ordered.Where(bag => bag.Value.numSlots > 0).ToArray();
        // Keeps the current key while its bag has slots; otherwise takes the first usable bag.
        // With none usable the key stays as it was.
        if (CurrentVault() is not { numSlots: > 0 } && usable is [var first, ..]) vault = first.Key;

        Piece("vt_page0").Classes.Set("k-tab--on", page == 0);
        Piece("vt_page1").Classes.Set("k-tab--on", page == PatronsPage);
        Piece("vt_page1").Classes.Set("k-tab--off", !isPatron);
        Show("vt_page1_chip", !isPatron);
        Set("vt_vaultn", Src.Storage.Count == 0 ? "No vault on this client yet"
            : usable.Length == 0 ? ""
            : $"{PageName} · {usable.Sum(bag => bag.Value.items.Count)} / {usable.Sum(bag => (long)bag.Value.numSlots)}");

        var shown = CurrentVault();
        var terms = page == PatronsPage ? "A patron's page. It locks when the month and its grace end; what is inside waits."
            : isPatron ? "Cargo II is open to you as a patron."
            : "Cargo II opens with a patronage, VIP or VVIP.";
        Set("vt_vname", shown is null ? "No vault" : page == PatronsPage ? $"{PageName} · Patron" : PageName);
        Set("vt_vused", shown is null ? "" : $"{shown.items.Count} / {shown.numSlots}");
        Set("vt_expand", shown is null ? "" : $"{terms} Coin stays in your purse.");
        Meter("vt_vmeter", shown?.items.Count ?? 0, shown?.numSlots ?? 0);
    }

    void Meter(string name, int used, int slots)
    {
        const double NearlyFull = 0.9;
        // No slots gives an empty bar instead of a division by zero, and an overfull bag stops at
        // 1. With 45 of 50 used the bar stands at 90 percent and already warns.
        var share = slots < 1 ? 0 : Math.Min((double)used / slots, 1);
        Piece(name).Style.Width = Length.Percent((float)share * 100);
        Piece(name).Classes.Set("k-bar-fill--warn", share >= NearlyFull);
    }
}
