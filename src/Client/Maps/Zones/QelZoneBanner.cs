/*
 * Shows one place name at a time on a card. Show fills in the texts and starts elapsed at zero,
 * OnFrame moves it on, and Paint works out the whole look from elapsed and presence. While other
 * large words are up, elapsed stands still and presence sinks, so the card later goes on where it
 * stopped. Bind must have found the card and title first.
 */
namespace Qel;

/// <summary>The card that names a place: it rises into view, stays a moment and fades.</summary>
public sealed class QelZoneBanner : Component
{
    /// <summary>Below the HUD and every window: while one fills the screen, the banner passes unseen.</summary>
    const float Order = 29000;
    const float GlowSettlesIn = 0.9f, GivesWayIn = 0.15f;

    public Layout? tree;
    public StyleSheet?[] sheets = [];
    public Panel? panel;
    public float fadeInSeconds = 0.55f, holdSeconds = 2.4f, fadeOutSeconds = 0.9f, rise = 26, glowStrength = 0.6f;

    Document document = null!;
    Element? lane, card, rule, bed, glow;
    Label? eyebrow, title;
    float ruleWidth = 220;
    /// <summary>From 1 down to 0 while other large words have the top of the screen.</summary>
    float presence;
    float elapsed;
    bool shownPvp;

    public bool IsShowing { get; private set; }
    public bool IsShowingPvp => IsShowing && shownPvp;

    public void Show(string? place, string? kicker, bool pvp)
    {
        // The document may have had no root when this was enabled, so binding is tried once more.
        if (card is null) Bind();
        if (card is null || title is null) return;
        shownPvp = pvp;
        elapsed = 0;
        IsShowing = true;
        // Starts at 0 under other large words, so that the card does not flash up before giving
        // way.
        presence = LargeWords.AreShown ? 0 : 1;
        card.Classes.Set("zb-card--pvp", pvp);
        title.Text = place ?? "";
        eyebrow?.Text = kicker ?? "";
        document.Root?.Displayed = true;
        // The new text has no width until it is laid out; until then the rule keeps its former
        // measure.
        title.Schedule.AfterLayout(MeasureRule);
        Paint();
    }

    public void HideNow()
    {
        IsShowing = false;
        document.Root?.Displayed = false;
    }

    protected override void OnCreated()
    {
        // Panel and layout are read only here, so they must be set before the component is
        // created.
        document = Object.GetOrAdd<Document>();
        document.Panel = panel;
        document.Layout = tree;
        if (panel is not null) document.TakeOwnPanel("Zone banner", Order);
    }

    protected override void OnEnabled() => Bind();

    protected override void OnFrame()
    {
        if (!IsShowing) return;
        var waits = LargeWords.AreShown;
        presence = Maths.MoveTowards(presence, waits ? 0 : 1, Clock.UnscaledStep / GivesWayIn);
        if (!waits) elapsed += Clock.UnscaledStep;
        // By default 0.55 + 2.4 + 0.9 = 3.85 seconds, not counting the time spent waiting.
        if (elapsed >= fadeInSeconds + holdSeconds + fadeOutSeconds) HideNow();
        else Paint();
        // A suppressed HUD hides only the lane; the time runs on, so the banner may pass unseen.
        lane?.Displayed = presence > 0 && QelHudSystem.Instance is not { IsSuppressed: true };
    }

    void Bind()
    {
        if (document.Root is not { } root) return;
        root.IgnoresPointer = true;
        foreach (var sheet in sheets.OfType<StyleSheet>()) root.AddSheet(sheet);
        card = root.Find("zb_card");
        rule = root.Find("zb_rule");
        bed = root.Find("zb_bed");
        glow = root.Find("zb_glow");
        eyebrow = root.Find<Label>("zb_eyebrow");
        title = root.Find<Label>("zb_title");
        lane = root.Find("zb_lane");
        if (lane is not null) Lanes.Open(lane, LaneRank.Place);
        HideNow();
    }

    void MeasureRule()
    {
        // A width of 1 or less is taken as not yet measured. A title 400 wide gives a rule of 220.
        if (title!.Resolved.Width > 1) ruleWidth = Math.Clamp(0.55f * title.Resolved.Width, 120, 900);
    }

    void Paint()
    {
        // A fade of no length counts as finished, which also avoids dividing by zero.
        var entered = fadeInSeconds > 0 ? Maths.Clamp01(elapsed / fadeInSeconds) : 1;
        var left = fadeOutSeconds > 0 ? Maths.Clamp01((elapsed - fadeInSeconds - holdSeconds) / fadeOutSeconds) : 0;
        // Quick at first, then slower: halfway through the fade-in eased is 0.75, and 6.5 of the
        // 26 remain to rise.
        float opacity = presence * entered * (1 - left), eased = 1 - (1 - entered) * (1 - entered);
        // The glow swells to 1 with the card, then settles to 0.35 within 0.9 seconds; both halves
        // meet at 1, so it does not jump.
        var swell = entered < 1 ? MathF.Sin(entered * MathF.PI / 2) : 1 - 0.65f * Maths.Clamp01((elapsed - fadeInSeconds) / GlowSettlesIn);
        card!.Style.Opacity = opacity;
        card.Style.Translate = new(0, rise * (1 - eased));
        bed?.Style.Opacity = 0.9f * opacity;
        glow?.Style.Opacity = opacity * swell * glowStrength;
        rule?.Style.Width = opacity * eased * ruleWidth;
    }
}
