/*
 * Turns through a few event cards, live or soon to start, in the menu's banner. FeedEvents picks
 * the cards whenever the feed or the server clock changes; the timer, a swipe and the dots all
 * lead to TurnTo, which sets the index and has Paint draw the card, after a fade unless calm
 * motion is on. The index at and the array cards are shared by all of this, and Shown is null when
 * there are no cards. Opened has to run for the cards to be filled and the timer to start.
 */
using static Qel.QelEventFeed;

namespace Qel;

/// <summary>Up to three events that run or come soon, on a card that turns by itself and by a swipe, and leads to the almanac.</summary>
sealed class EventTicker
{
    const int MostCards = 3;
    /// <summary>
    /// Two weeks, or 1,209,600 seconds.
    /// </summary>
    const double SoonSeconds = 14 * 24 * 3600;
    const float TurnMs = 5200, FadeMs = 420, SwipeDistance = 40;
    const string NoEvent = "No event is running right now. The calendar keeps what is coming.";

    readonly Element root, banner, picture;
    readonly Action<string> openAlmanac;
    readonly ScheduledJob fading;
    ScheduledJob? turning;
    Ev[] cards = [];
    int at;
    float? dragFrom;
    /// <summary>
    /// Stays set after the finger lifts, until the next press, so that the click which ends a swipe
    /// does not open the almanac.
    /// </summary>
    bool hasSwiped;

    /// <param name="openAlmanac">At the event with this id; at the list of all for an empty one.</param>
    public EventTicker(Element root, Wiring wiring, Action<string> openAlmanac)
    {
        this.root = root;
        this.openAlmanac = openAlmanac;
        banner = root.Need("evt_banner");
        picture = root.Need("evt_img");
        fading = wiring.Once(picture, Paint, FadeMs);
        // Paused at once, so that it runs when TurnTo restarts it and not on creation.
        fading.Pause();
        WireSwipe(wiring);
        wiring.On<Click>(banner, _ => Enter());
        wiring.Tap(root.Need<Button>("evt_go"), () => openAlmanac(""));
        foreach (var index in Enumerable.Range(0, MostCards)) wiring.Click(Dot(index), () => TurnTo(index));
    }

    Ev? Shown => cards.ElementAtOrDefault(at);

    public void Opened(Wiring wiring)
    {
        turning = wiring.Every(banner, TurnMs, () => Step(1), TurnMs);
        FeedEvents();
        // Either may come only after the menu has opened.
        Changed += FeedEvents;
        QelServerClock.Changed += FeedEvents;
        wiring.AtEnd(() =>
        {
            // Both events are static and would otherwise hold on to this ticker and keep feeding
            // it after the menu is gone.
            Changed -= FeedEvents;
            QelServerClock.Changed -= FeedEvents;
            fading.Pause();
            cards = [];
            dragFrom = null;
        });
    }

    void FeedEvents()
    {
        var shown = Shown;
        var news = Current is { events: { } all } feed && ForMe(feed) ? all.OfType<Ev>().Where(IsNews) : [];
        // False sorts before true, so live events lead, and within each part the earlier start
        // comes first.
        cards = [.. news.OrderBy(static one => StateOf(one) != State.Live).ThenBy(static one => one.startMs).Take(MostCards)];
        // Keeps the reader on the same card when its place has changed. A card that is gone gives
        // -1, which becomes 0, the first.
        at = Math.Max(0, Array.IndexOf(cards, shown));
        Paint();
    }

    static bool IsNews(Ev one) => StateOf(one) switch
    {
        State.Ended => false,
        State.Upcoming => SecondsToStart(one) <= SoonSeconds,
        _ => true,
    };

    void WireSwipe(Wiring wiring)
    {
        wiring.On<PointerDown>(banner, down =>
        {
            dragFrom = down.Position.X;
            hasSwiped = false;
            banner.Capture(down.Pointer);
        });
        wiring.On<PointerMove>(banner, move =>
        {
            // Without a press dragFrom is null, and so is the difference, which ends the handler.
            // A press at 300 moved to 255 gives -45, past the 40 needed, and turns to the next
            // card; hasSwiped then holds it to one turn per press.
            if (hasSwiped || move.Position.X - dragFrom is not { } moved || MathF.Abs(moved) < SwipeDistance) return;
            hasSwiped = true;
            Step(moved < 0 ? 1 : -1);
        });
        wiring.On<PointerUp>(banner, up => banner.ReleaseCapture(up.Pointer));
        wiring.On<CaptureLost>(banner, _ => dragFrom = null);
    }

    void Enter()
    {
        if (!hasSwiped && Shown is { } card) openAlmanac(card.id);
    }

    void Step(int by)
    {
        // Adding the length keeps the index from going negative: from card 0 of 3, a step of -1
        // gives (0 - 1 + 3) % 3 = 2, the last.
        if (cards.Length > 1) TurnTo((at + by + cards.Length) % cards.Length);
    }

    void TurnTo(int index)
    {
        // The index moves at once, while the old card stays in view until Paint runs at the end of
        // the fade.
        at = index;
        turning?.Restart();
        picture.Classes.Set("evt__img--out", !CalmMotion.IsOn);
        if (CalmMotion.IsOn) Paint();
        else fading.Restart();
    }

    void Paint()
    {
        // However a card has come, there is the same time to read it.
        turning?.Restart();
        picture.Classes.Remove("evt__img--out");
        var (tag, title, subtitle) = Shown is { } card
            ? (StateOf(card) == State.Live ? "LIVE EVENT" : "COMING SOON", card.name.ToUpperInvariant(), Subtitle(card))
            : ("ALMANAC", QelLocalize.T("THE ALMANAC"), QelLocalize.T(NoEvent));
        root.Need<Label>("mnz_evttag").Text = tag;
        root.Need<Label>("evt_t").Text = RichText.Escape(title);
        root.Need<Label>("evt_s").Plain = QelLocalize.T(subtitle);
        for (var index = 0; index < MostCards; index++)
        {
            Dot(index).Displayed = index < cards.Length;
            Dot(index).Classes.Set("evt__dot--on", index == at);
        }
        _ = PaintBanner(Shown);
    }

    static string Subtitle(Ev card)
    {
        var lead = StateOf(card) switch
        {
            State.Live => card.HasEnd ? "ENDS IN " + Span(SecondsToEnd(card)) : "LIVE NOW",
            State.Upcoming => "OPENS IN " + Span(SecondsToStart(card)),
            _ => "",
        };
        // With one of the two empty there is nothing to separate, and the plain sum yields the
        // other.
        return lead.Length > 0 && card.tagline.Length > 0 ? $"{lead}  ·  {card.tagline}" : lead + card.tagline;
    }

    async Task PaintBanner(Ev? card)
    {
        var own = card is null ? null : BannerNow(card.banner);
        if (own is null) QelWindowGround.Paint(picture, ProfileCard.UsualGround);
        // The card may have turned while the banner was loading. A picture that comes too late is
        // dropped, or it would cover that of the card now shown.
        if (card is null || (own ?? await Banner(card.banner)) is not { } come || Shown != card) return;
        QelWindowGround.Release(picture);
        picture.Style.BackgroundImage = come;
    }

    Element Dot(int index) => root.Need($"evt_dot_{index}");
}
