/*
 * Runs the mail window as a frame around its pages. Build creates the shared desk first, then the
 * list, reader, compose page and bag, and joins them through events, so that replying or leaving a
 * letter switches the page. The fields folder and composing decide what is visible; clicks change
 * them and ask for a repaint. Paint draws the rail and then either the letter with the bag or the
 * list with the reader.
 */
using Selvane;
using static Qel.LetterFacts;
using static Qel.MailFolders;

namespace Qel;

/// <summary>The player's letters, and the one that is being written.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelMailWindow()
    : GameWindow<QelMailWindow>("mail/Qel_Mail", order: 33650, suppressor: "mail", binding: "mail"), IMailDoor
{
    const float SideMargin = 44, TopMargin = 26, FootMargin = 34, AlmostFull = 0.9f;
    const int MostOnABadge = 99;

    static readonly int[] RailFolders = [AllLetters, Gifts, FromTheRealm];

    NamedParts parts = null!;
    MailDesk desk = null!;
    LetterList list = null!;
    LetterReader reader = null!;
    ComposePage compose = null!;
    MailBag bag = null!;
    int folder;
    /// <summary>
    /// True while the writing page is shown instead of the list and the reader.
    /// </summary>
    bool composing;

    /// <summary>How many letters the meter calls full; 0 hides it.</summary>
    public static int MailboxCap { get; set; } = 100;

    protected override string Tag => "[Qel Mail]";
    protected override bool MayOpen => true;
    public override bool TakesEscape => true;

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.MAILBOX_OPEN, EVENTS.SHOW_MAIL], Open);
        wiring.Event(EVENTS.CLOSE_MAIL_WINDOW, Close);
        wiring.Events([EVENTS.MAIL_UPDATE, EVENTS.NEW_MAIL, EVENTS.NO_NEW_MAIL, EVENTS.CURRENCY_UPDATE, EVENTS.ITEM_RELOAD], PaintSoon);
        // The bags are painted only on the writing page, so their changes need no repaint
        // elsewhere.
        wiring.Event(EVENTS.INVENTORY_UPDATE, () =>
        {
            if (composing) PaintSoon();
        });
        // This event lives outside the window, so the handler must be taken off at the end, or it
        // would keep calling a finished window.
        QelPatronState.OnChanged += PaintSoon;
        wiring.AtEnd(() => QelPatronState.OnChanged -= PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        Toast = Toast.Float(parts["ml_toast"]);
        desk = new(wiring, this);
        // The list and the reader get the same claims object, just as the compose page and the bag
        // share one Enclosures below.
        var claims = new LetterClaims(wiring, desk);
        list = new(wiring, parts["ml_listpane"], desk, claims);
        reader = new(wiring, parts["ml_read"], desk, claims);
        reader.Deleted += list.Deselect;
        // compose is assigned only further down. That works because the handler reads the field
        // when a reply happens, not now.
        reader.Replied += letter =>
        {
            compose.Reply(letter);
            Show(toCompose: true);
        };
        var enclosures = new Enclosures(wiring, parts["ml_letter"], desk);
        compose = new(wiring, parts["ml_letter"], desk, enclosures);
        compose.Left += () => Show(toCompose: false);
        bag = new(wiring, parts["ml_bagpane"], desk, enclosures);

        wiring.Click(parts["ml_tab_inbox"], () => Turn(toCompose: false));
        wiring.Click(parts["ml_tab_compose"], () => Turn(toCompose: true));
        wiring.Click(parts["ml_rempty_go"], () => Turn(toCompose: true));
        foreach (var shown in RailFolders) wiring.Click(parts[$"ml_fold_{shown}"], () => ChooseFolder(shown));
        QelRailFx.Attach(parts["mlz_rail"]);
    }

    protected override void Opened(Wiring wiring)
    {
        // Each opening starts at the letters, even if the window was closed while writing, and
        // asks the server for a new list.
        composing = false;
        Mailing.Instance?.RequestMailList();
        QelWindowGround.Paint(parts["mlz_ground"], "zurorud");
        QelWindowGround.Paint(parts["mlz_rpaint"], "ravodeze");
        compose.Open(wiring);
    }

    /// <summary>
    /// Questions lie above the window and must not outlast it.
    /// </summary>
    protected override void Closed() => desk.WithdrawQuestions();

    protected override void PlayEntrance()
    {
        QelUIAudio.Open();
        parts["ml_frame"].PlayIn("k-in", 24, 450);
        parts["ml_listpane"].PlayIn("k-pane-in", 24, 560);
        parts["ml_read"].PlayIn("k-pane-in", 64, 600);
    }

    protected override void Dock() => PadToSafeArea(parts["ml_pad"], SideMargin, TopMargin, FootMargin);

    protected override void Paint()
    {
        parts.Mark("ml_cols", "ml--compose", composing);
        parts.Mark("ml_tab_inbox", "k-tab--on", !composing);
        parts.Mark("ml_tab_compose", "rw-ri--on", composing);
        parts.Set("ml_hp_purse", QelNum.N(Purse(out _)));
        PaintRail();
        if (composing)
        {
            compose.Paint();
            bag.Paint();
            return;
        }
        // The list goes first, because the reader shows whatever letter the list holds as current
        // after its own paint.
        list.Paint(folder);
        reader.Paint(list.Cur);
    }

    /// <summary>
    /// Switches without a sound or a check, for callers that have prepared the page already; the
    /// tabs go through Turn.
    /// </summary>
    void Show(bool toCompose)
    {
        composing = toCompose;
        PaintSoon();
    }

    void Turn(bool toCompose)
    {
        if (composing == toCompose) return;
        QelUIAudio.Tick();
        // The draft has to be there before the writing page is painted.
        if (toCompose) compose.EnsureDraft();
        Show(toCompose);
    }

    void ChooseFolder(int chosen)
    {
        // The same folder is ignored only while the list is visible; from the writing page the
        // click leads back.
        if (chosen == folder && !composing) return;
        QelUIAudio.Tick();
        folder = chosen;
        // Selection and scroll position belong to the old folder, so both are dropped before the
        // new one is painted.
        list.Deselect();
        list.ScrollToTop();
        Show(toCompose: false);
    }

    void PaintRail()
    {
        var total = Box.Count;
        var unread = CountIn(Unread);
        var gifts = CountIn(Gifts);
        var system = CountIn(FromTheRealm);
        // No folder is lit while composing, since ml_tab_compose has the mark then.
        foreach (var shown in RailFolders) parts.Mark($"ml_fold_{shown}", "rw-ri--on", shown == folder && !composing);
        parts.Set("ml_folds_0", (unread > 0 ? $"{unread} unread  ·  " : "") + Counted(total, " letter", " letters"));
        parts.Set("ml_folds_2", gifts > 0 ? $"{gifts} to take" : "Nothing to take");
        parts.Set("ml_folds_3", system > 0 ? Counted(system, " letter", " letters") : "None");
        parts.Show("ml_foldp_0", unread > 0);
        parts.Show("ml_foldp_2", gifts > 0);
        // 99 is still written out, 100 becomes "99+", and 0 leaves the badge empty.
        parts.Set("ml_unread", unread > MostOnABadge ? "99+" : unread > 0 ? $"{unread}" : "");
        PaintMeter(total);
    }

    void PaintMeter(int letters)
    {
        // With a cap of 50 the warning begins at 45 letters, and from 50 on the text says FULL
        // while the colour stays the same.
        var isNearlyFull = letters >= AlmostFull * MailboxCap;
        var warning = letters >= MailboxCap ? "FULL   ·   " : isNearlyFull ? "ALMOST FULL   ·   " : "";
        parts.Show("ml_meter", MailboxCap > 0);
        parts["ml_meter_fill"].FillTo(letters, MailboxCap);
        parts.Mark("ml_meter_fill", "k-bar-fill--warn", isNearlyFull);
        parts.Set("ml_meter_t", $"{warning}{letters} / {MailboxCap}");
        parts.Mark("ml_meter_t", "k-warn", isNearlyFull);
    }
}
