using static Qel.QelSkinWear;
using static Qel.SkinFacts;

namespace Qel;

/// <summary>
/// Where weapon skins are tried on and worn. A skin is an item: loose in a bag, or in one of the sockets that make the gallery.
/// Only the avatar tries on; the body in the world changes when a skin is worn.
/// </summary>
sealed partial class WardrobePage
{
    public const string SkinGroupName = "SKINS";
    const int WardrobeCards = 10;

    readonly Element root;
    readonly ScrollView scroll;
    readonly Wiring wiring;
    readonly ILiveInventorySource source;
    readonly WardrobeMotion motion;
    readonly List<SkinCard> cards = [];
    readonly List<Element> pips = [];

    /// <summary>The loose skins are shown instead of the gallery.</summary>
    bool bagMode;
    List<InvSlotRef> loose = [];
    /// <summary>A socket of the gallery or a cell of the bags, with the skin in it; none for none.</summary>
    InvSlotRef selected;
    /// <summary>The hand whose dagger a skin is for.</summary>
    Hand hand = Hand.Main;

    public WardrobePage(Wiring wiring, Element root, ILiveInventorySource source)
    {
        this.wiring = wiring;
        this.root = root;
        this.source = source;
        motion = new(root);
        scroll = root.Need<ScrollView>("iv_wd_gridscroll");
        QelDragScroll.Enable(scroll);
        EnsureCards(WardrobeCards);
        for (var i = 0; i < WardrobeCards; i++) pips.Add(Piece("pips").Hold(Pieces.Mark("wd__pip")));

        wiring.Click(Piece("tab_gal"), () => ShowCollection(bag: false));
        wiring.Click(Piece("tab_bag"), () => ShowCollection(bag: true));
        wiring.Tap(Piece("hand_main"), () => PickHand(Hand.Main));
        wiring.Tap(Piece("hand_off"), () => PickHand(Hand.Off));
        wiring.Tap(Piece("both"), () => PickHand(hand == Hand.Both ? Hand.Main : Hand.Both));
        wiring.Click(Piece("wear"), WardrobePrimary);
        wiring.Click(Piece("off"), WardrobeTakeOff);
        wiring.Click(Piece("move"), WardrobeToBag);
    }

    /// <summary>Has the whole window painted soon.</summary>
    public required Action Repaint { get; init; }

    /// <summary>The avatar has put on another skin.</summary>
    public required Action TriedOn { get; init; }

    /// <summary>Sounds what became of a request, by its verb; and gives the words for a refusal.</summary>
    public required Func<InvResult, string, InvItem, string?> Report { get; init; }

    /// <summary>The area on which the body is turned; its picture lies in <see cref="View"/>.</summary>
    public Element Seat => Piece("seat");
    public Element View => Piece("view");

    string[] Sockets => source.EquipGroups.FirstOrDefault(static group => group.name == SkinGroupName)?.slots ?? [];

    IEnumerable<InvSlotRef> Gallery => Sockets.Select(source.Worn);

    /// <summary>Begins in the gallery, with the skin that is seen in the player's hands or else the first.</summary>
    public void Enter()
    {
        var wanted = EffectiveMain != 0 ? EffectiveMain : EffectiveOff;
        var filled = Gallery.Where(static socket => !socket.IsEmpty).ToList();
        Select(filled.Find(socket => socket.item!.templateId == wanted) is { IsValid: true } worn ? worn : filled.FirstOrDefault());
        bagMode = false;
        said = null;
        cardsShown = null;
        tried = null;
        root.Classes.Add("wd--on");
        motion.Arrive();
    }

    public void Leave()
    {
        root.Classes.Remove("wd--on");
        motion.Rest();
        ClearPreview();
        View.Style.BackgroundImage = null;
    }

    /// <summary>Lets the wardrobe fill the whole screen, and keeps only what is read and pressed clear of notches.</summary>
    /// <param name="raw">How far those reach in.</param>
    /// <param name="layer">How far its parent has given way to them.</param>
    public void WardrobeInsets(Sides<float> raw, Sides<float> layer)
    {
        root.Style.Left = -layer.Left;
        root.Style.Top = -layer.Top;
        root.Style.Right = -layer.Right;
        root.Style.Bottom = -layer.Bottom;
        var pad = Piece("pad").Style;
        pad.PaddingLeft = MathF.Max(raw.Left + 24, 48);
        pad.PaddingRight = MathF.Max(raw.Right + 24, 48);
        pad.PaddingTop = MathF.Max(raw.Top, 0);
        pad.PaddingBottom = MathF.Max(raw.Bottom + 16, 36);
    }

    Element Piece(string part) => root.Need("iv_wd_" + part);

    Label Line(string part) => root.Need<Label>("iv_wd_" + part);

    void EnsureCards(int count)
    {
        while (cards.Count < count)
        {
            var index = cards.Count;
            var card = new SkinCard(index);
            wiring.Tap(card.Root, () => OnCardTap(index));
            Piece("grid").Add(card.Root);
            cards.Add(card);
        }
    }

    void OnCardTap(int index)
    {
        var cell = (bagMode ? loose : Gallery).ElementAtOrDefault(index);
        if (!cell.IsValid) return;
        Select(cell);
        Repaint();
    }

    void Select(InvSlotRef cell)
    {
        selected = cell.IsEmpty ? InvSlotRef.None : cell;
        if (selected is { IsEquipCell: true, item: { } skin } && IsDaggerSkin(skin) && IsWorn(skin.templateId))
            hand = WornHands(skin.templateId);
    }

    void ShowCollection(bool bag)
    {
        if (bag == bagMode) return;
        bagMode = bag;
        said = null;
        scroll.Offset = Vector2.Zero;
        QelUIAudio.Tick();
        Repaint();
    }

    void PickHand(Hand picked)
    {
        hand = picked;
        Repaint();
    }
}
