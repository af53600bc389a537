/*
 * Shows a row for each socket of the chosen item and offers to reclaim, destroy or collect its
 * gem. PaintReset joins the item's own sockets with the server's detail into ResetRows, and
 * BindReset derives texts and buttons from each row's state. Between full paints, PaintClocks
 * rewrites the countdowns alone. A press passes the server's record of the socket on to
 * OpenResetAsk or CollectSocket.
 */
using static Qel.GemSockets;

namespace Qel;

// A row for each socket. The rows stay while their clocks run, so that no press on one is lost.
public sealed partial class QelForgeWindow
{
    /// <param name="Told">What the server says of it; null until the detail has come.</param>
    sealed record ResetRow(Setting Setting, ResetSock? Told)
    {
        /// <summary>
        /// The server's word wins. Without it the item's own data can tell just "empty" from "set",
        /// so "reclaiming" and "ready" need the detail.
        /// </summary>
        public string State => Told?.state ?? (Setting.IsOpen ? "empty" : "set");
        public string GemName => (Told?.gemName).Or(Setting.Gem?.name ?? (Setting.IsOpen ? "" : "A gem"));
    }

    KeyedList<int, ResetRow> resetRows = null!;
    Segments resetCurrencies = null!;

    void BuildReset()
    {
        resetCurrencies = CurrencySegments("fg_rst_cur", () => rstCurrency, id => rstCurrency = id);
        resetRows = new(Piece("fg_rst_grid"), "crafting/reset-row", row => row.Setting.Number, BindReset) { SelectedClass = null };
        resetRows.OnButton("well", row => ShowCard(row.Setting.Gem, resetRows.RowOf(row.Setting.Number)!.Need("well")));
        resetRows.OnButton("reclaim", row => OpenResetAsk(row.Told, Ask.AskReclaim));
        resetRows.OnButton("destroy", row => OpenResetAsk(row.Told, Ask.AskDestroy));
        resetRows.OnButton("collect", row => CollectSocket(row.Told));
    }

    void PaintReset()
    {
        var item = Cur;
        var told = Detail?.socks ?? [];
        resetCurrencies.Mark(Array.IndexOf(currencies, rstCurrency));
        // The server's socket is matched by id first and by position second: Number 3 falls back
        // on index 2. Past the end of the list Told stays null.
        resetRows.Show(Settings.Select(setting =>
            new ResetRow(setting, told.Find(one => one.id == setting.Socket.id) ?? told.ElementAtOrDefault(setting.Number - 1))));
        Set("fg_rst_cap", item is null ? "" : $"{Filled(item)} OF {resetRows.Items.Count}");
        var error = Detail is { ok: false } refused ? refused.error : "";
        Set("fg_rst_empty",
            item is null ? "Choose an item on the left to see its gems." : resetRows.Items.Count == 0 ? "This item has no sockets." : error);
        // Once an item has rows, the one text left for this line is the server's error, hence the
        // warning tone.
        Tone("fg_rst_empty", "k-warn", resetRows.Items.Count > 0);
    }

    void BindReset(Element element, ResetRow row)
    {
        var state = row.State;
        var told = row.Told;
        // The state goes before the item's data: a socket that the server calls empty shows no
        // gem, even if the item still lists one.
        var gem = state == "empty" ? null : row.Setting.Gem;
        element.Classes.Set("rr--open", state == "empty");
        Icon(element.Need("icon"), gem);
        Write(element, "plus", state == "empty" ? "+" : gem is null ? "?" : "");
        Write(element, "name", state == "empty" ? "Open socket" : row.GemName);
        var tier = GemTierWord(row.GemName) is { Length: > 0 } word ? $"{word.ToUpperInvariant()}  ·  " : "";
        Write(element, "caption", tier + row.Setting.Caption);

        // The arm for a missing detail has to come first, since the next one reads told. There "…"
        // means that the answer is on its way, and "—" that none is expected.
        var (price, terms) = state switch
        {
            "set" when told is null => (resetPending && Detail is null ? "…" : "—", "TO RECLAIM"),
            "set" => (Money(ResetPrice(told, rstCurrency), rstCurrency),
                told.waitS > 0 ? $"TO RECLAIM  ·  WAIT {ForgeWords.Hours(told.waitS).ToUpperInvariant()}" : "TO RECLAIM"),
            "reclaiming" => (ClockText.Of(LeftS(told)), "UNTIL IT COMES BACK"),
            _ => ("", ""),
        };
        Write(element, "price", price);
        Write(element, "terms", terms);
        // Reclaim and destroy stay dead until the detail has come, because the question card is
        // built from the server's record.
        Offer("reclaim", state == "set", told is not null && !Busy);
        Offer("destroy", state == "set", told is not null && !Busy);
        // This button is a label in effect: it fills the place of the others during the wait and
        // takes no press.
        Offer("waiting", state == "reclaiming", isLive: false);
        Offer("collect", state == "ready", !Busy);

        void Offer(string name, bool isShown, bool isLive)
        {
            var button = element.Need(name);
            button.Displayed = isShown;
            Gate(button, isLive);
        }
    }

    /// <summary>
    /// A clock that reaches zero does not change its row's state. The row turns to "ready" when a
    /// newer detail is painted.
    /// </summary>
    void PaintClocks()
    {
        foreach (var row in resetRows.Items.Where(row => row.State == "reclaiming"))
            Write(resetRows.RowOf(row.Setting.Number)!, "price", ClockText.Of(LeftS(row.Told)));
    }
}
