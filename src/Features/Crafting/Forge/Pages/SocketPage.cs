/*
 * Shows an item's sockets beside the gems that fit, and takes one gem from choice to verdict. The
 * choice is a single template id, GemTemplate: Gem looks up that kind, while GemInBag finds a real
 * piece of it to price and to send. Paint rebuilds both rows from the bag and the item, and the
 * overrides hand captions, readiness and prices to PricedPage. Remember counts filled sockets and
 * gems, and Read compares later counts with that snapshot to tell success from loss.
 */
using static Qel.ForgeKit;
using static Qel.GemSockets;
using static Qel.QelForgeWindow;
using static Qel.QelNum;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The item's sockets, and the gems in the bags that fit one.</summary>
sealed class SocketPage : PricedPage
{
    /// <summary>
    /// Stands for no choice, so Gem tests for it before looking up a template.
    /// </summary>
    public const int NoGem = -1;
    const string NoGemFits = "No gem in your bag fits an open socket of this item.";

    readonly AltarPrice price;
    readonly KeyedList<int, Item> gemCards;
    readonly KeyedList<int, GemSetting> socketTiles;

    public SocketPage(Element root, AltarPlace place, AltarPrice price, IForge forge) : base(root, place, price, forge)
    {
        this.price = price;
        // A gem chosen for one item may not fit the next, so laying an item clears the choice.
        place.Laid += () => GemTemplate = NoGem;
        // Cards are keyed by template id, which is why Paint must pass one gem per kind.
        gemCards = new(Parts["fg_gem_row"], "crafting/gem-card", gem => gem.templateId, BindGem)
        {
            SelectedClass = null,
            Empty = Parts["fg_gem_empty"],
            Clicked = (gem, _) => forge.Choose(Picker.PickGem, gem.templateId),
        };
        // The handler reads socketTiles only when clicked, after this assignment is done; hence
        // the null-forgiving mark.
        socketTiles = new(Parts["fg_soc_row"], "crafting/socket", setting => setting.Number, BindSocket)
        {
            SelectedClass = null,
            Clicked = (setting, _) => ShowCard(setting.Gem, socketTiles!.RowOf(setting.Number)!.Need("well")),
        };
    }

    /// <summary>The chosen gem, which is any of its kind.</summary>
    public int GemTemplate { get; set; } = NoGem;

    /// <summary>
    /// Looked up by template and not in the bag, so Read can still name the gem once its last piece
    /// has gone.
    /// </summary>
    Item? Gem => GemTemplate == NoGem ? null : Src.Template(GemTemplate);
    Item? GemInBag => Src.Bag().Find(item => item.templateId == GemTemplate && AltarItems.Oid(item) != 0);

    protected override string Verb => "SET GEM";
    protected override bool IsReady => GemFits(Gem) && GemInBag is not null;

    public override Choice Chosen => new(KindSocket, Place.Oid, Level, GemTemplate);

    protected override (Picker, int)? MissingSlot => IsReady ? null : (Picker.PickGem, 0);

    /// <summary>
    /// The arms run from the widest lack to the narrowest. A chosen gem that no longer fits, or has
    /// left the bag, reaches the fourth.
    /// </summary>
    protected override Step? MissingPiece => Cur switch
    {
        null => new("CHOOSE THE ITEM", IsLive: true),
        var item when Sockets(item).Count == 0 => new("NO SOCKETS"),
        var item when GemTemplate == NoGem =>
            new("CHOOSE A GEM", Message: OpenOf(item) == 0 ? "Every socket is set. RESET frees one." : ""),
        _ when !IsReady => new("CHOOSE ANOTHER GEM"),
        _ => null,
    };

    /// <summary>
    /// Counts only open sockets of the gem's own type: an item with two open sockets of another
    /// type still refuses it.
    /// </summary>
    bool GemFits(Item? gem) => gem is not null && OpenOf(Cur, gem.sockettype) > 0;

    protected override void AskPrice(Item item) => Src.SocketQuote(item, GemInBag);
    protected override void Send(Item item) => Src.Socket(item, GemInBag);

    public override void Paint()
    {
        var item = Cur;
        // Both rows must be shown before their Items are counted for the captions below.
        gemCards.Show(Src.Bag().Where(one => IsGem(one) && GemFits(one)).DistinctBy(gem => gem.templateId));
        socketTiles.Show(GemSetting.All(item));
        var gems = gemCards.Items.Count;
        var sockets = socketTiles.Items.Count;
        // Open sockets are tested first, so the last two texts are reached only when none is open.
        Parts.Set("fg_gem_empty",
            item is null ? "Choose the item on the left first."
            : OpenOf(item) > 0 ? NoGemFits
            : sockets == 0 ? "This item has no sockets."
            : "Every socket on this item is set. RESET frees one.");
        Parts.Set("fg_gem_cap", item is null ? "" : gems == 1 ? "1 FITS AN OPEN SOCKET" : $"{gems} FIT AN OPEN SOCKET");
        Parts.Set("fg_soc_cap", item is null ? "" : sockets == 0 ? "NONE" : $"{OpenOf(item)} OF {sockets} OPEN");
        Parts.Set("fg_soc_fee_v", price.Matches ? N(price.Cost) : price.IsPending ? "…" : "—");
        Parts.Mark("fg_soc_fee_v", "odds__big--no", price.Poor);
        Parts.Set("fg_soc_fee_s",
            price.Poor ? price.Shortfall : price.Matches ? CurName(price.Currency) : Gem is null ? "Choose a gem" : "");
    }

    void BindGem(Element card, Item gem)
    {
        string[] kind = [GemTierWord(gem.name), gem.sockettype];
        BindCard(card, InWords.Joined("  ·  ", kind), gem, gem.name, $"×{CountOf(gem.templateId)}");
        card.Classes.Set("gc--on", gem.templateId == GemTemplate);
    }

    static void BindSocket(Element tile, GemSetting setting)
    {
        tile.Classes.Set("sk--open", setting.IsOpen);
        Wells.Fill(tile.Need("icon"), setting.Gem);
        // A filled socket whose gem is unknown has a null Gem and shows "?" and "A gem"; a known
        // gem shows its name and no sign.
        tile.Set("plus", setting.IsOpen ? "+" : setting.Gem is null ? "?" : "");
        tile.Set("name", setting.Gem?.name ?? (setting.IsOpen ? "Open" : "A gem"));
        tile.Set("caption", setting.Caption);
    }

    public override Outlook OutlookOf(Item item) => new(GemSetting.CountWords(item));

    /// <summary>
    /// With ByKind the picked value is a template id, not an item's oid, so it goes straight into
    /// GemTemplate.
    /// </summary>
    public override Offer OfferOf(Picker slot, int index) => slot != Picker.PickGem ? GemSetting.Gear("CHOOSE THE ITEM TO SOCKET", Place)
        : new("CHOOSE A GEM", gem => IsGem(gem) && GemFits(gem), gem => $"Fits {gem.sockettype}  ·  {OpenOf(Cur, gem.sockettype)} open",
            HasTarget ? NoGemFits : "Choose the item first.", GemTemplate, template => GemTemplate = (int)template) { ByKind = true };

    protected override Stakes StakesOf(string item) => new(
        "SET THE GEM?", $"{(Gem?.name).Or("the gem")}  →  {item}",
        [new("SOCKET", $"first open {Gem?.sockettype}"), new("PRICE", price.Fee), new("IF IT FAILS", "the gem is lost", "no")],
        "The gem leaves your bag before the roll. The item is never harmed.", GoCaption);

    /// <summary>
    /// Filled sockets are counted for the gem's type alone, and Read must count them the same way.
    /// </summary>
    protected override Snapshot Remember(Snapshot now) =>
        now with { filled = Filled(Cur, Gem?.sockettype), gemCount = CountOf(GemTemplate) };

    protected override Verdict? Read(Item? item, Snapshot was, Ending ending)
    {
        if (item is null) return Verdict.ItemIsGone;
        var gem = (Gem?.ShownName).Or("the gem");
        if (Filled(item, Gem?.sockettype) > was.filled) return Verdict.Won("GEM SET", $"{gem} sits in {item.ShownName}.");
        // The gem leaves the bags before worn gear is told anew, and then only the time tells a loss from a slow success.
        var isTold = !IsWorn(item) || ending.IsTimedOut;
        // With 3 gems before and 2 now, and no more sockets filled, the gem was lost. If the count
        // has not dropped the result is null: no verdict yet.
        return isTold && CountOf(GemTemplate) < was.gemCount
            ? Verdict.Lost("FAILED  ·  GEM LOST", $"{gem} was destroyed. {item.ShownName} is unharmed.")
            : null;
    }
}
