/*
 * Walks the player through a list of events, one card at a time. Announce stores the list before
 * it opens the window, because MayOpen refuses an empty one. While the card stands, a repeating
 * Turn compares the clock with turnAt and calls Step, as do the arrows, the dots and a swipe. Step
 * moves the index and asks for a repaint, and Paint reads everything anew from the event at that
 * index. Leave marks the whole list as seen before closing.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.RewardPieces;

namespace Qel;

/// <summary>
/// The card that greets a character: the events that it should not miss, one after another, and a way to each. It comes by itself, once
/// after each entry into the world.
/// </summary>
[StandsIn(Setups.Game)]
public sealed class QelEventPopup()
    : GameWindow<QelEventPopup>("events/popup", order: 33697, suppressor: "almanac.pop", hold: "Qel.Almanac.Popup")
{
    const float SwipeDistance = 90;
    /// <summary>
    /// Counts only rewards that pay, since Paint filters before it cuts the row.
    /// </summary>
    const int MostRewards = 5;
    /// <summary>Seconds for which a card stands, and how much longer once the player has turned to it.</summary>
    const double CycleSeconds = 6, ReadingSeconds = 4;

    List<Ev> events = [];
    /// <summary>
    /// Index into events. Step wraps it within the list and Announce sets it back to 0, so that
    /// Shown finds an entry as long as the list isn't empty.
    /// </summary>
    int at;
    double turnAt;
    /// <summary>
    /// X at which the pointer went down on the card, null when no press is held. While it is set,
    /// Turn does not change the card.
    /// </summary>
    float? heldFrom;

    Ev Shown => events[at];

    protected override bool MayOpen => IsWorldReady && events.Count > 0;

    /// <summary>The player goes on without it.</summary>
    public static void Skip()
    {
        if (IsOpen) Instance!.Leave();
    }

    protected override void Build(Wiring wiring)
    {
        Festival.AddEmbers(Need("evp_fx"));
        wiring.Tap(Need("evp_later"), Leave);
        wiring.Tap(Need("evp_prev"), () => Step(-1, byHand: true));
        wiring.Tap(Need("evp_next"), () => Step(1, byHand: true));
        wiring.Click(Need("evp_go"), Go);
        WireSwipe(wiring);
    }

    void WireSwipe(Wiring wiring)
    {
        var card = Need("evp_card");
        wiring.On<PointerDown>(card, press => heldFrom = press.Position.X, Way.Down);
        // A drag that leaves the card is dropped: a later release finds no start and counts as no
        // travel, and the timer may turn the card again.
        wiring.On<PointerLeave>(card, _ => heldFrom = null);
        wiring.On<PointerUp>(card, release =>
        {
            // Pressed at 300 and released at 200 gives -100, which is beyond 90 and shows the next
            // card. A release at 390 gives exactly 90 and does nothing.
            var travelled = release.Position.X - (heldFrom ?? release.Position.X);
            heldFrom = null;
            if (MathF.Abs(travelled) > SwipeDistance) Step(travelled < 0 ? 1 : -1, byHand: true);
        }, Way.Down);
    }

    /// <summary>Opens on these, the first one first. Nothing for none.</summary>
    public void Announce(IEnumerable<Ev> news)
    {
        events = [.. news];
        at = 0;
        heldFrom = null;
        SetOpen(true);
    }

    protected override void Opened(Wiring wiring)
    {
        turnAt = Clock.UnscaledTime + CycleSeconds;
        wiring.Every(Root, 250, Turn, 250);
        Changed += PaintSoon;
        wiring.AtEnd(() => Changed -= PaintSoon);
    }

    protected override void Closed()
    {
        // The almanac window uses the same banners, so they are let go only when it isn't open.
        if (!QelAlmanacWindow.IsOpen) ReleaseBanners();
    }

    /// <summary>Notes the events as seen, by Escape or by the card's buttons. Whatever else closes it leaves them unseen.</summary>
    protected override void Dismiss() => Leave();

    void Leave()
    {
        // Covers the whole list, also events whose card never came up.
        foreach (var one in events) MarkPopupSeen(one);
        Close();
    }

    void Go()
    {
        QelUIAudio.Confirm();
        var id = Shown.id;
        Leave();
        QelAlmanacWindow.OpenFeed(id);
    }

    void Turn()
    {
        // Holding the card keeps at least a quarter of a second ahead, so it does not flip at the
        // moment of release. A later turnAt stays as it is.
        if (heldFrom is not null) turnAt = Math.Max(turnAt, Clock.UnscaledTime + 0.25);
        else if (Clock.UnscaledTime >= turnAt) Step(1, byHand: false);
    }

    void Step(int by, bool byHand)
    {
        // Set before the check for a single event, or Turn would find the time passed at each
        // call. By hand the next turn comes after 10 seconds, otherwise after 6.
        turnAt = Clock.UnscaledTime + CycleSeconds + (byHand ? ReadingSeconds : 0);
        if (events.Count < 2) return;
        // Adding the count keeps the remainder from going negative: with 3 events, a step of -1
        // from 0 gives 2 % 3 = 2, the last one.
        at = (at + by + events.Count) % events.Count;
        PaintSoon();
        foreach (var part in (string[])["evp_art", "evp_body"]) Need(part).PlayIn(by > 0 ? "evp-r" : "evp-l", 24);
    }

    protected override void Paint()
    {
        var one = Shown;
        var isSoon = StateOf(Shown) == State.Upcoming;
        var isAlone = events.Count < 2;
        Need<Label>("evp_chip").Text = isSoon ? "COMING SOON" : "NEW EVENT";
        Need("evp_chip").Classes.Set("k-pip--warn", isSoon);
        Need<Label>("evp_count").Text = isAlone ? "" : $"{at + 1} / {events.Count}";
        SetPlain("evp_kick", Kicker(one));
        SetPlain("evp_name", one.name);
        Need<Label>("evp_dates").Text = WhenOf(one);
        SetPlain("evp_line", Either(one.tagline, one.body));
        Need("evp_prev").Displayed = Need("evp_next").Displayed = !isAlone;
        Need("evp_rw").Refill(one.rewards.Where(static reward => reward.Pays).Take(MostRewards).Select(RewardCell));
        Need("evp_dots").Refill(isAlone ? [] : events.Select((_, index) => Dot(index)));
        _ = PaintArt(one);
    }

    static Element RewardCell(Reward reward)
    {
        // A count of 0 or less is shown as 1.
        var amount = Math.Max(1, reward.count);
        return Group("rw__c",
            Group($"k-well ew ew--mid {PlateOf(reward)}", Icon(reward, "k-ico ew__i")),
            Words(reward.item > 0 ? $"x{QelNum.N(amount)}" : AlmanacTexts.Short(amount), "rw__a num"),
            Words(PrizeName(reward), "rw__l"));
    }

    Element Dot(int index) => new Button().With("evp__dot").With("evp__dot--on", index == at).Tapped(() => Step(index - at, byHand: true));

    /// <summary>"3 MAR  –  9 MAR   ·   ENDS IN 2D 05H".</summary>
    static string WhenOf(Ev one)
    {
        var left = StateOf(one) switch
        {
            State.Live when one.HasEnd => "ENDS IN " + Span(SecondsToEnd(one)),
            State.Upcoming => "OPENS IN " + Span(SecondsToStart(one)),
            _ => "",
        };
        // The separator appears only when both halves have text; otherwise the one that is there
        // stands alone.
        return Dates(one) is { Length: > 0 } dates && left.Length > 0 ? $"{dates}   ·   {left}" : Dates(one) + left;
    }

    static string Kicker(Ev one) => one.kicker.Length > 0 ? one.kicker.ToUpperInvariant()
        : Festival.IsOn ? $"{Festival.Name}  ·  {KindWord(one.kind)}"
        : KindWord(one.kind);

    static string KindWord(string kind) => Norm(kind) switch
    {
        "pass" => "EVENT PASS",
        "item" => "SPECIAL ITEM",
        "shop" => "EVENT SHOP",
        "login" => "LOGIN EVENT",
        "map" => "MAP EVENT",
        "loot" => "LOOT EVENT",
        "rerun" => "RETURNING EVENT",
        _ => "EVENT",
    };

    /// <summary>
    /// A banner already at hand is set without waiting. Otherwise a placeholder is painted first,
    /// and after the wait the picture is used only if the same event is still shown and the window
    /// is still built.
    /// </summary>
    async Task PaintArt(Ev one)
    {
        var art = Need("evp_art");
        var picture = BannerNow(one.banner);
        if (picture is null)
        {
            AlmanacPicture.PaintPlace(art, one.art);
            picture = await Banner(one.banner);
        }
        // It may have turned to another event meanwhile.
        if (picture is null || events.ElementAtOrDefault(at) != one || !IsBuilt) return;
        QelWindowGround.Release(art);
        art.Style.BackgroundImage = picture;
    }
}
