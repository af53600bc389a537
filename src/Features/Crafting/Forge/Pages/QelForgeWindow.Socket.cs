/*
 * Lists the chosen item's sockets as tiles and the fitting gems from the bag as cards, with the
 * fee for setting one. Settings and FittingGems are worked out anew from the current item and the
 * bag at each read. PaintSocket hands them to two keyed lists, bound by BindSocket and BindGem,
 * and then takes its counts from those lists. A click on a gem card goes through ChooseGem into
 * the same Choose that the picker's rows use.
 */
using static Qel.GemSockets;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// The item's sockets, and the gems in the bags that fit one.
public sealed partial class QelForgeWindow
{
    const string NoGemFits = "No gem in your bag fits an open socket of this item.";

    /// <param name="Number">From 1.</param>
    /// <param name="Gem">Null for an open socket, and for a gem that has no definition.</param>
    sealed record Setting(int Number, Socket Socket, Item? Gem)
    {
        /// <summary>
        /// A gem value below 1 is an open socket; from 1 up it is the template id that Settings
        /// looks up.
        /// </summary>
        public bool IsOpen => Socket.gem < 1;
        public string Caption => $"SOCKET {Number}  ·  {Socket.type.ToUpperInvariant()}";
    }

    KeyedList<int, Item> gemCards = null!;
    KeyedList<int, Setting> socketTiles = null!;

    /// <summary>
    /// Gem is null both for an open socket and for an unknown template, so ask IsOpen to tell the
    /// two apart.
    /// </summary>
    IEnumerable<Setting> Settings =>
        Sockets(Cur).Select((socket, at) => new Setting(at + 1, socket, socket.gem < 1 ? null : Src.Template(socket.gem)));

    /// <summary>
    /// Two stacks of the same gem give one card, as the cards are keyed by template id. The number
    /// on the card comes from CountOf instead.
    /// </summary>
    IEnumerable<Item> FittingGems => Src.Bag().Where(item => IsGem(item) && GemFits(item)).DistinctBy(gem => gem.templateId);

    void BuildSocket()
    {
        gemCards = new(Piece("fg_gem_row"), "crafting/gem-card", gem => gem.templateId, BindGem)
        {
            SelectedClass = null, Empty = Piece("fg_gem_empty"), Clicked = (gem, _) => ChooseGem(gem),
        };
        socketTiles = new(Piece("fg_soc_row"), "crafting/socket", setting => setting.Number, BindSocket)
        {
            SelectedClass = null, Clicked = (setting, _) => ShowCard(setting.Gem, socketTiles.RowOf(setting.Number)!.Need("well")),
        };
    }

    void ChooseGem(Item gem)
    {
        if (Busy || QelAltarVeil.Up) return;
        // Choose gets a bare key, and the picker field says which slot it is for. It is set here
        // because a card is clicked without the picker having been opened.
        picker = Picker.PickGem;
        Choose(gem.templateId);
    }

    void PaintSocket()
    {
        var item = Cur;
        gemCards.Show(FittingGems);
        socketTiles.Show(Settings);
        // The counts are read after both Show calls, so that they belong to the item now painted.
        var (gems, sockets) = (gemCards.Items.Count, socketTiles.Items.Count);
        // This is the text for an empty gem list, from the nearest cause on. With 1 of 3 sockets
        // open the bag is at fault; with 0 of 3 open the sockets are full, and RESET is named as
        // the way out.
        Set("fg_gem_empty",
            item is null ? "Choose the item on the left first."
            : OpenOf(item) > 0 ? NoGemFits
            : sockets == 0 ? "This item has no sockets."
            : "Every socket on this item is set. RESET frees one.");
        Set("fg_gem_cap", item is null ? "" : gems == 1 ? "1 FITS AN OPEN SOCKET" : $"{gems} FIT AN OPEN SOCKET");
        Set("fg_soc_cap", item is null ? "" : sockets == 0 ? "NONE" : $"{OpenOf(item)} OF {sockets} OPEN");
        // An amount is shown just for a quote that matches the present choice, so a fee from an
        // earlier gem does not linger.
        Set("fg_soc_fee_v", QuoteMatches ? N(Cost) : quotePending ? "…" : "—");
        Tone("fg_soc_fee_v", "odds__big--no", Poor);
        Set("fg_soc_fee_s", Poor ? Shortfall : QuoteMatches ? CurName(CostCurrency) : Gem is null ? "Choose a gem" : "");
    }

    void BindGem(Element card, Item gem)
    {
        string[] kind = [GemTierWord(gem.name), gem.sockettype];
        BindCard(card, InWords.Joined("  ·  ", kind), gem, gem.name, $"×{CountOf(gem.templateId)}");
        card.Classes.Set("gc--on", gem.templateId == gemTemplate);
    }

    /// <summary>
    /// Gem cards and donor tiles share this binder. A null item, which a donor tile can have, shows
    /// the plus in place of an icon.
    /// </summary>
    static void BindCard(Element card, string kind, Item? item, string name, string mark)
    {
        Icon(card.Need("icon"), item);
        card.Need("plus").Displayed = item is null;
        Write(card, "kind", kind.ToUpperInvariant());
        Write(card, "name", name);
        Write(card, "mark", mark);
    }

    static void BindSocket(Element tile, Setting setting)
    {
        tile.Classes.Set("sk--open", setting.IsOpen);
        Icon(tile.Need("icon"), setting.Gem);
        // The "?" marks a socket that is filled with a gem that has no definition, so it does not
        // pass for an open one.
        Write(tile, "plus", setting.IsOpen ? "+" : setting.Gem is null ? "?" : "");
        Write(tile, "name", setting.Gem?.name ?? (setting.IsOpen ? "Open" : "A gem"));
        Write(tile, "caption", setting.Caption);
    }
}
