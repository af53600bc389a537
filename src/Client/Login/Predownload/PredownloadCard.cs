/*
 * Draws the download offer from a PredownloadNumbers value and passes presses on through Go and
 * Skip; it starts and stops no download itself. Of wraps the card of a login document, and
 * QelPredownloadUI then calls Show and Paint each frame, or Hide when the card should give way.
 * Paint updates the bar at once but holds the texts to a slower beat, remembering what it last
 * drew in lastFill, lastPhase and lastText. When the document is rebuilt, IsAttached turns false
 * and a new card has to be made.
 */
using System.Globalization;
using static Qel.QelContentPreload;

namespace Qel;

/// <summary>The card that offers to fetch the world's data before play, and shows how far that is.</summary>
public sealed class PredownloadCard
{
    const string InClass = "qel-pdl--in";
    const float EnterMs = 30, LeaveMs = 380;
    const double TextSeconds = 0.25;
    /// <summary>
    /// A twentieth of a percent of the bar, and 64 KiB a second.
    /// </summary>
    const float SmallestStep = 0.0005f, SlowestShownRate = 65536;

    readonly Element card;
    readonly Label? title, line, sub, pct;
    readonly Element? bar, fill;
    readonly Button? go, skip;
    bool shown;
    Phase lastPhase;
    /// <summary>
    /// Outside the range of a fraction, so the first paint draws the bar even at 0.
    /// </summary>
    float lastFill = -1;
    double lastText = double.NegativeInfinity;

    PredownloadCard(Element card)
    {
        this.card = card;
        title = card.Find<Label>("qel_pdlTitle");
        line = card.Find<Label>("qel_pdlLine");
        sub = card.Find<Label>("qel_pdlSub");
        pct = card.Find<Label>("qel_pdlPct");
        bar = card.Find("qel_pdlBar");
        fill = card.Find("qel_pdlFill");
        go = card.Find<Button>("qel_pdlGo");
        skip = card.Find<Button>("qel_pdlSkip");
        // The event is looked up at the press, so handlers added after construction are heard.
        go?.Clicked += () => Go?.Invoke();
        skip?.Clicked += () => Skip?.Invoke();
    }

    /// <summary>The card of a login document; null when it has none.</summary>
    public static PredownloadCard? Of(Element? root) => root?.Find("qel_pdlCard") is { } card ? new(card) : null;

    public event Action? Go, Skip;

    /// <summary>False once its document was built anew.</summary>
    public bool IsAttached => card.Panel is not null;

    public void Show()
    {
        if (shown) return;
        shown = true;
        // Makes the next Paint write the texts at once, as they may be stale from before the card
        // was hidden.
        lastText = double.NegativeInfinity;
        card.Style.Display = Display.Flex;
        // Reads shown when it runs, not now: a Hide within these 30 ms leaves the class off.
        card.Schedule.Once(() => card.Classes.Set(InClass, shown), EnterMs);
    }

    public void Hide()
    {
        if (!shown) return;
        shown = false;
        card.Classes.Remove(InClass);
        card.Schedule.Once(() =>
        {
            // A Show during the 380 ms of leaving has set shown again, and the card must then stay
            // displayed.
            if (!shown) card.Style.Display = Display.None;
        }, LeaveMs);
    }

    /// <summary>The bar follows every frame; the texts change no faster than one can read.</summary>
    public void Paint(in PredownloadNumbers now)
    {
        PaintBar(now);
        // A new phase is written immediately; a change of note or connection alone can wait up to
        // a quarter of a second.
        if (now.Phase == lastPhase && Clock.UnscaledTime - lastText < TextSeconds) return;
        lastPhase = now.Phase;
        lastText = Clock.UnscaledTime;
        // The cases below are tried in order: running comes before finished, and finished before
        // offline, so a device that has everything is not told about its connection.
        var isHere = now.Phase == Phase.Complete || now.Left < 1;
        var isOffline = now.Connection == Reachability.None;
        if (now.IsRunning)
        {
            // Slow rates are left blank, and Join then drops their separator. 3,670,016 bytes a
            // second gives "3.5 MB/s", with a point in every culture.
            var rate = now.BytesPerSecond > SlowestShownRate
                ? string.Create(CultureInfo.InvariantCulture, $"{now.BytesPerSecond / (1 << 20):0.0} MB/s")
                : "";
            Tell("DOWNLOADING THE WORLD", $"{Bytes(now.Left)} left of {Bytes(now.Total)}", Join(Join(now.Wave, rate), "Logging in pauses this."));
            Offer("STOP", null);
        }
        else if (isHere)
        {
            Tell("WORLD DATA", $"All {Bytes(now.Total)} is on this device.", "Nothing will download while you play.");
            Offer(null, null);
        }
        else if (isOffline)
        {
            Tell("WORLD DATA", $"{Bytes(now.Left)} is not on this device yet.", "No connection. The world will load it when you are back online.");
            Offer(null, null);
        }
        else
        {
            Tell("WORLD DATA",
                now.Held < 1 ? $"{Bytes(now.Left)} to download." : $"{Bytes(now.Left)} left. {Bytes(now.Held)} is already on this device.",
                now.Note.Length > 0 ? now.Note + "."
                : now.Connection == Reachability.Carrier ? "You are on mobile data — this will come out of your allowance."
                : "Get it now and the world never stops to load while you play.");
            Offer(now.Note.Length > 0 ? "TRY AGAIN" : "DOWNLOAD", "RETRY");
        }
    }

    void PaintBar(in PredownloadNumbers now)
    {
        // Hidden when nothing is left, and also while idle with nothing held yet, when it would
        // only be an empty bar.
        bar?.Style.Display = now.Left > 0 && (now.IsRunning || now.Held > 0) ? Display.Flex : Display.None;
        // Compared with the last drawn value, so small steps add up: from 0.4200, 0.4203 is
        // skipped and 0.4206 is drawn.
        if (MathF.Abs(now.Fraction - lastFill) <= SmallestStep) return;
        lastFill = now.Fraction;
        fill?.Style.Width = Length.Percent(lastFill * 100);
        pct?.Text = $"{MathF.Round(lastFill * 100)}%";
    }

    void Tell(string heading, string what, string remark)
    {
        title?.Text = heading;
        line?.Text = what;
        sub?.Text = remark;
    }

    void Offer(string? onGo, string? onSkip)
    {
        Caption(go, onGo);
        Caption(skip, onSkip);
    }

    /// <summary>
    /// A null text hides the button and leaves its old caption in place.
    /// </summary>
    static void Caption(Button? button, string? text)
    {
        if (button is null) return;
        button.Style.Display = text is null ? Display.None : Display.Flex;
        if (text is not null) button.Text = text;
    }

    static string Join(string a, string b) => a.Length == 0 ? b : b.Length == 0 ? a : $"{a}  ·  {b}";
}
