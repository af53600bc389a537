/*
 * Runs the reset tab: it asks the server for the state of each socket, shows a row for each, and
 * sends the orders to reclaim, destroy or collect a gem. RequestReset asks, Hear takes the reply
 * and TakeDetail stores it, while Watch gives up on lost questions, asks again when due and moves
 * the clocks. Reclaim and destroy go from OpenResetAsk through AskedStakes to Commit; collect is
 * sent at once. Both ways begin a rite in Send, which Hear ends. The stored detail may belong to
 * an item chosen earlier, so the rows are built through Detail, which checks the item.
 */
using Selvane;
using static Qel.ForgeKit;
using static Qel.GemSockets;
using static Qel.QelForgeWindow;
using static Qel.QelNum;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>
/// Emptying sockets: a row for each, with the three things that can be done with its gem. The rows stay while their clocks run, so that no
/// press on one is lost.
/// </summary>
sealed class ResetPage : ForgePage
{
    enum Ask { AskReclaim, AskDestroy }

    /// <param name="Told">What the server says of it; null until the detail has come.</param>
    sealed record ResetRow(GemSetting Setting, ResetSock? Told)
    {
        /// <summary>
        /// Before the detail comes, the item's own data gives "empty" or "set"; the other states
        /// need the server.
        /// </summary>
        public string State => Told?.state ?? (Setting.IsOpen ? "empty" : "set");
        public string GemName => (Told?.gemName).Or(Setting.Gem?.name ?? (Setting.IsOpen ? "" : "A gem"));

        /// <summary>One that is on its way back has left the socket already: the server tells its name alone.</summary>
        public Item? Gem => Setting.Gem ?? (Told is { gemName: { Length: > 0 } name } ? Named(name) : null);

        /// <summary>
        /// The match is on the exact name, and the first hit is taken. No match gives null, which
        /// BindReset shows as "?".
        /// </summary>
        static Item? Named(string name) =>
            SelvanePrefabManager.Instance?.GetItemPrefabData().FirstOrDefault(item => item.name == name) is { } known ? Src.Template(known.templateId) : null;
    }

    /// <summary>Seconds after which the detail is asked for again.</summary>
    const float ResetEvery = 30;
    /// <summary>
    /// TakeDetail compares against this text, so that a late answer clears this message and leaves
    /// a refusal standing.
    /// </summary>
    const string Unanswered = "The server did not answer. Tap the item to ask again.";

    readonly IForge forge;
    readonly KeyedList<int, ResetRow> resetRows;
    readonly Segments resetCurrencies;
    /// <summary>
    /// Notes the item asked about at each request. Hear reads an "Update" just when this accepts it
    /// as a reply, and takes from it the item that the reply belongs to.
    /// </summary>
    readonly OpenQuestions<long> detailsAsked = new();
    ResetData? reset;
    bool resetPending;
    /// <summary>
    /// Both are times on the clock of Now: when the open question was sent, and when the next one
    /// is due.
    /// </summary>
    double resetAskedAt, resetNextAt;
    string resetErr = "";
    /// <summary>
    /// The -1 matches no second of the clock, so the first idle Watch paints the clocks.
    /// </summary>
    int rstCurrency = VeridaId, lastSecond = -1;

    /// <summary>The socket that the open card is about, and what is to be done with it.</summary>
    ResetSock? askSock;
    Ask ask;

    public ResetPage(Element root, AltarPlace place, IForge forge) : base(root, place)
    {
        this.forge = forge;
        // What was known of the sockets is dropped when this event comes, and Detail is null until
        // a new answer is read.
        place.Laid += ForgetDetail;
        resetCurrencies = CurrencySegments(Parts["fg_rst_cur"], forge, () => rstCurrency, id => rstCurrency = id);
        resetRows = new(Parts["fg_rst_grid"], "crafting/reset-row", row => row.Setting.Number, BindReset) { SelectedClass = null };
        // The press came from this very row, so RowOf is expected to find it.
        resetRows.OnButton("well", row => ShowCard(row.Gem, resetRows.RowOf(row.Setting.Number)!.Need("well")));
        resetRows.OnButton("reclaim", row => OpenResetAsk(row.Told, Ask.AskReclaim));
        resetRows.OnButton("destroy", row => OpenResetAsk(row.Told, Ask.AskDestroy));
        resetRows.OnButton("collect", row => CollectSocket(row.Told));
    }

    static double Now => Clock.UnscaledTime;

    public override Choice Chosen => new(KindReset, Place.Oid, Level);
    public override Step NextStep =>
        HasTarget ? new("RESET PER GEM ABOVE", Message: resetErr) : new("CHOOSE THE ITEM", IsLive: true, resetErr);

    /// <summary>The detail, if it is of the chosen item.</summary>
    ResetData? Detail => reset?.itemOid == Place.Oid ? reset : null;

    /// <summary>
    /// Drops the detail without asking for another; the next Baseline does that, since it finds
    /// Detail null.
    /// </summary>
    public void ForgetDetail() => reset = null;
    public void ForgetError() => resetErr = "";

    public override Outlook OutlookOf(Item item) => new(GemSetting.CountWords(item));
    public override Offer OfferOf(Picker slot, int index) => GemSetting.Gear("CHOOSE THE ITEM TO RESET", Place);

    /// <summary>Each row has buttons of its own.</summary>
    public override void PressGo() { }

    public override void Baseline(bool reask)
    {
        // A detail that belongs to another item counts as none, so a change of item asks even
        // without reask.
        if (reask || Detail is null) RequestReset();
    }

    /// <summary>Asks anew when the player comes back to the window, who thus sees what has happened since.</summary>
    public void Reopened()
    {
        if (!resetPending && !QelAltarVeil.Up) RequestReset();
    }

    void RequestReset()
    {
        // With no item chosen nothing is marked as pending, so no wait can run out.
        if (Cur is not { } item) return;
        resetPending = true;
        resetAskedAt = Now;
        resetNextAt = Now + ResetEvery;
        // The question is noted before it is sent, so that the reply finds it on the list.
        detailsAsked.Asked(Place.Oid);
        Src.ResetDetail(item);
    }

    /// <returns>Whether the window has to be painted.</returns>
    public bool Watch(State st)
    {
        if (!HasTarget || QelAltarVeil.Up) return false;
        // A question counts as lost once it has been open for longer than QuoteWait.
        var isLost = resetPending && Now - resetAskedAt > QuoteWait;
        if (isLost)
        {
            resetPending = false;
            // An error that is already there is kept, since it tells more than the missing answer
            // does.
            resetErr = resetErr.Or(Unanswered);
            detailsAsked.GiveUp();
        }
        // No repeat goes out while the confirmation is open or an answer is still awaited. One
        // that fell due meanwhile goes out on the first call after that.
        if (!resetPending && Now >= resetNextAt && st != State.Confirm) RequestReset();
        // Watch may run many times within a second. The whole second is compared, so 12.1 and 12.9
        // share one paint, and 13.0 brings the next.
        if ((int)Now != lastSecond && st == State.Idle)
        {
            lastSecond = (int)Now;
            PaintClocks();
        }
        // Just a lost question calls for a full paint, because it changes the message; the clocks
        // have been written above.
        return isLost;
    }

    public void Hear(string phase, ReplyReader reply)
    {
        switch (phase)
        {
            // An "Update" that is not accepted as a reply to this page matches no case and is
            // dropped.
            case "Update" when detailsAsked.TakeReply():
                TakeDetail(ResetData.Read(reply, detailsAsked.Latest ?? Place.Oid));
                break;
            // The rite has changed the sockets, so the stored detail is out of date, and a new one
            // is asked for once the verdict has been handed over.
            case "Completed":
                resetErr = "";
                forge.EndRite(this, VerdictOf(ResetOutcome.Read(reply)));
                RequestReset();
                break;
            // A failure ends the rite as well, with no verdict. The reason goes into resetErr,
            // which NextStep passes on as its message.
            case "Failed":
                resetErr = reply.Text("ErrorMsg").Or("The server refused the reset. Nothing was taken.");
                forge.EndRite(this, verdict: null);
                RequestReset();
                break;
        }
    }

    void TakeDetail(ResetData detail)
    {
        reset = detail;
        resetPending = false;
        if (resetErr == Unanswered) resetErr = "";
        // COLLECT is due the moment a wait is over.
        var waits = detail.socks.Where(socket => socket.state == "reclaiming").Select(socket => (float)Math.Max(1, socket.leftS));
        // The next question comes at the earliest end of a wait, or after ResetEvery: with 12 and
        // 300 seconds left it is asked in 12. The floor of 1 second keeps a wait that has reached
        // 0, but is still called "reclaiming", from being asked about at every Watch.
        resetNextAt = Now + waits.Append(ResetEvery).Min();
    }

    public override void Paint()
    {
        var item = Cur;
        var told = Detail?.socks ?? [];
        MarkCurrency(resetCurrencies, rstCurrency);
        // Sockets are paired by id, and failing that by position, where Number 1 is index 0. A
        // socket that the server did not list gets a null Told, and its buttons stay dead.
        resetRows.Show(GemSetting.All(item).Select(setting =>
            new ResetRow(setting, told.Find(one => one.id == setting.Socket.id) ?? told.ElementAtOrDefault(setting.Number - 1))));
        Parts.Set("fg_rst_cap", item is null ? "" : $"{Filled(item)} OF {resetRows.Items.Count}");
        var error = Detail is { ok: false } refused ? refused.error : "";
        Parts.Set("fg_rst_empty",
            item is null ? "Choose an item on the left to see its gems."
            : resetRows.Items.Count == 0 ? "This item has no sockets."
            : error);
        // With rows on show this line can hold nothing but the server's error.
        Parts.Mark("fg_rst_empty", "k-warn", resetRows.Items.Count > 0);
    }

    void BindReset(Element element, ResetRow row)
    {
        var state = row.State;
        var told = row.Told;
        // The row's own Gem is used, not the setting's, so a gem that has already left the socket
        // still shows its icon while it is on its way back.
        var gem = state == "empty" ? null : row.Gem;
        element.Classes.Set("rr--open", state == "empty");
        Wells.Fill(element.Need("icon"), gem);
        element.Set("plus", state == "empty" ? "+" : gem is null ? "?" : "");
        element.Set("name", state == "empty" ? "Open socket" : row.GemName);
        var tier = GemTierWord(row.GemName) is { Length: > 0 } word ? $"{word.ToUpperInvariant()}  ·  " : "";
        element.Set("caption", tier + row.Setting.Caption);

        // The first arm catches a missing detail, so that the second can read told. "ready" and
        // "empty" have neither price nor terms.
        var (price, terms) = state switch
        {
            "set" when told is null => (resetPending && Detail is null ? "…" : "—", "TO RECLAIM"),
            "set" => (Money(PriceOf(told), rstCurrency),
                told.waitS > 0 ? $"TO RECLAIM  ·  WAIT {ForgeWords.Hours(told.waitS).ToUpperInvariant()}" : "TO RECLAIM"),
            "reclaiming" => (ClockText.Of(LeftS(told)), "UNTIL IT COMES BACK"),
            _ => ("", ""),
        };
        element.Set("price", price);
        element.Set("terms", terms);
        Offer("reclaim", state == "set", told is not null && !forge.Busy);
        Offer("destroy", state == "set", told is not null && !forge.Busy);
        Offer("waiting", state == "reclaiming", isLive: false);
        Offer("collect", state == "ready", !forge.Busy);

        // Within BindReset this name means the local function, not the picker's Offer. What is
        // shown follows the state, and what can be pressed also needs the forge to be free.
        void Offer(string name, bool isShown, bool isLive)
        {
            var button = element.Need(name);
            button.Displayed = isShown;
            Gate(button, isLive);
        }
    }

    /// <summary>
    /// Writes into the rows as they stand and does not rebuild them. The state is not changed here,
    /// so a clock at zero waits for the next detail.
    /// </summary>
    void PaintClocks()
    {
        foreach (var row in resetRows.Items.Where(row => row.State == "reclaiming"))
            resetRows.RowOf(row.Setting.Number)!.Set("price", ClockText.Of(LeftS(row.Told)));
    }

    /// <summary>
    /// The server's figure is counted down from the moment the detail was read: 90 seconds left,
    /// read at 100, gives 60 at 130.7, as the fraction is cut off. It stops at 0, and without a
    /// detail it is 0 as well.
    /// </summary>
    int LeftS(ResetSock? socket) => socket is null || reset is null ? 0 : Math.Max(0, socket.leftS - (int)(Now - reset.at));

    /// <summary>The price of reclaiming a gem, in the chosen currency.</summary>
    long PriceOf(ResetSock socket) => rstCurrency == DovozId ? socket.dovoz : socket.verida;

    /// <summary>
    /// A purse that reads 0 is checked against the figure in the last detail, and counts as 0 if
    /// there is none.
    /// </summary>
    long ResetPurse =>
        Src.Purse(rstCurrency) is not 0 and var held ? held : (rstCurrency == DovozId ? reset?.purseT : reset?.purseR) ?? 0;

    void OpenResetAsk(ResetSock? socket, Ask kind)
    {
        if (socket is null || forge.Busy || QelAltarVeil.Up) return;
        // The socket and the kind are stored before the card is opened, because AskedStakes reads
        // both and counts on the socket being there.
        askSock = socket;
        ask = kind;
        forge.OpenAsk();
    }

    public override Stakes AskedStakes
    {
        get
        {
            var socket = askSock!;
            var subject = $"{socket.gemName.Or("the gem")}  ·  from {(Cur?.name).Or("the item")}";
            // Destroying has no price and no wait, so it returns before the purse is looked at.
            if (ask == Ask.AskDestroy)
                return new("DESTROY THE GEM?", subject, [new("PRICE", "free"), new("THE GEM", QelLocalize.T("LOST", "Thing"), "no")],
                    "THE GEM IS LOST. This cannot be undone.", "DESTROY", IsGrave: true);

            var price = PriceOf(socket);
            // A price of 500 against 320 held leaves -180, shown as "short by 180". The card still
            // opens; it is Commit that turns the order down.
            var left = ResetPurse - price;
            List<Fact> facts =
            [
                new("PRICE", Money(price, rstCurrency)),
                left < 0 ? new("PURSE AFTER", $"short by {N(-left)}", "no") : new("PURSE AFTER", N(left)),
            ];
            // The wait changes the whole story: with one, the gem is collected here later; without
            // one it goes straight to the bag, which then needs room.
            if (socket.waitS > 0) facts.Add(new("WAIT", ForgeWords.Hours(socket.waitS)));
            facts.Add(new("THE GEM", socket.waitS > 0 ? "back in your bag after the wait" : "back in your bag now", "up"));
            var warning = socket.waitS > 0
                ? "The socket empties now. Come back after the wait and COLLECT the gem here."
                : "If your bag is full the altar refuses, and nothing is taken.";
            return new("RECLAIM THE GEM?", subject, facts, warning, $"RECLAIM  ·  {N(price)}");
        }
    }

    public override bool Commit()
    {
        if (Cur is not { } item || askSock is not { } socket) return false;
        // The purse is checked again at the press, and just for reclaiming, as destroying is free.
        // False is returned before anything is sent, with the reason left in resetErr.
        if (ask == Ask.AskReclaim && ResetPurse < PriceOf(socket))
        {
            resetErr = $"Not enough {CurName(rstCurrency)}.";
            return false;
        }
        return PaidRequests.Went(() => Send(item, socket, ask == Ask.AskReclaim ? "reclaim" : "destroy"));
    }

    void CollectSocket(ResetSock? socket)
    {
        // Collecting costs nothing more and loses nothing, so it goes without a question and does
        // not pass through Commit.
        if (!forge.Busy && socket is not null && Cur is { } item) Send(item, socket, "collect");
    }

    void Send(Item item, ResetSock socket, string action)
    {
        // The rite begins before the request goes out, so that the reply finds one to end.
        forge.BeginRite();
        Src.ResetSocket(item, socket.id, action, rstCurrency);
    }

    static Verdict VerdictOf(ResetOutcome outcome)
    {
        var gem = outcome.gemName.Or("the gem");
        // The charge is added to the reclaiming text alone, and is left out when it is below 1.
        var charge = outcome.charged >= 1 ? $"\n{Money(outcome.charged, outcome.currency)} was charged." : "";
        // A result that is not known here still gives a verdict, with the server's own word quoted
        // in it.
        return outcome.result switch
        {
            "reclaiming" => Verdict.Won(
                "RECLAIMING", $"{gem} left the socket. It comes back to your bag when the wait is over: COLLECT it on this tab.{charge}"),
            "destroyed" => Verdict.Lost("DESTROYED", $"{gem} is gone. The socket is empty."),
            "collected" => Verdict.Won("COLLECTED", $"{gem} is back in your bag."),
            _ => Verdict.Won("DONE", $"The server answered: {outcome.result}."),
        };
    }
}
