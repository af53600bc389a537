using Selvane;

namespace Qel;

/// <summary>
/// The target in the older HUD. A strong one has its health in several bars that lie over one another, and another player can be talked
/// and traded with through a menu.
/// </summary>
sealed class QelHudTargetModule(QelHudContext hud) : QelHudModule
{
    const string Portrait = "OfficialWindow/Quillmere Enemy Portrait", Bar = $"{Portrait}/QelTargetBar", Menu = $"{Portrait}/PopupMenu";
    // In seconds.
    const float PollEvery = 0.25f, LongestStep = 0.2f;

    static readonly string[] watched = ["health", "health-max", "level", "reaction", "faction"];

    readonly Element frame = hud.E(Portrait), face = hud.E($"{Portrait}/Face/Portrait"), menu = hud.E(Menu), opener = hud.E($"{Portrait}/PopUp");
    readonly Element clip = hud.E($"{Bar}/Clip"), fill = hud.E($"{Bar}/Clip/Fill"), trail = hud.E($"{Bar}/Clip/Trail");
    readonly Element edge = hud.E($"{Bar}/Clip/Edge"), edgeCore = hud.E($"{Bar}/Clip/Edge/EdgeCore"), edgeBleed = hud.E($"{Bar}/Clip/Edge/EdgeBleed");
    readonly Element[] pips = [.. Enumerable.Range(0, 5).Select(pip => hud.E($"{Bar}/Pips/Pip{pip}"))];
    readonly Label name = hud.L($"{Bar}/Text Name"), numbers = hud.L($"{Bar}/Text (1)"), count = hud.L($"{Bar}/BarCount");
    readonly OlderSeal seal = new(hud, $"{Portrait}/QelTargetLevel");

    readonly QelBossHealthBars rules = new();
    readonly QelTargetVisibilityFilter filter = new();
    readonly HealthLayers layers = new();
    readonly Wiring watch = new();

    SelvaneMobNode? node;
    SceneObject? body;
    bool isPlayer;
    double pollAt, lastAnim;

    protected override void Attach(Wiring wiring)
    {
        QelHudFx.AddGloss(clip);
        frame.Displayed = menu.Displayed = false;
        // The second click on a verb means nothing that the menu covered.
        menu.Meaning = menu;
        hud.Claim(Bar, wiring, ToggleMenu);
        hud.Claim($"{Portrait}/PopUp", wiring, ToggleMenu);
        // Its buttons do what they do, and that is all that was wanted of it.
        wiring.On<Click>(menu, _ => menu.Displayed = false, Way.Down);
        wiring.Events([EVENTS.PLAYER_TARGET_CHANGED, EVENTS.TARGET_CLEAR], Rebind);
        wiring.AtEnd(watch.Dispose);
        Rebind();
    }

    protected override void Tick(double now)
    {
        if (now >= pollAt)
        {
            pollAt = now + PollEvery;
            Refresh();
        }
        var step = Math.Clamp((float)(now - lastAnim), 0, LongestStep);
        lastAnim = now;
        if (frame.Displayed) Animate(step, now);
    }

    void Rebind()
    {
        pollAt = 0;
        if (node == QelSafeClient.Target) return;
        watch.Dispose();
        node = QelSafeClient.Target;
        layers.Reset();
        menu.Displayed = false;
        if (node is not null) watch.Properties(node, watched, () => pollAt = 0);
    }

    void Refresh()
    {
        // A target that leaves the world says no word.
        if (node != QelSafeClient.Target) Rebind();
        frame.Displayed = node is not null && !filter.Hides(node);
        isPlayer = frame.Displayed && QelSocialGate.Allows(node, out _);
        opener.Displayed = isPlayer;
        if (!isPlayer) menu.Displayed = false;
        if (node is null || !frame.Displayed) return;

        name.Plain = Portrayed.TranslatedNameOf(node);
        seal.Show(QelSafeClient.Stat(node, "level"));
        hud.E($"{Menu}/Guild").Displayed = TargetVerbs.MayInviteToGuild;
        if (body != node.SceneObject) face.Style.BackgroundImage = UTILS.GetPortrait(node);
        body = node.SceneObject;
    }

    void ToggleMenu()
    {
        Router.CountOnce();
        menu.Displayed = isPlayer && !menu.Displayed;
    }

    void Animate(float step, double now)
    {
        var (health, most) = (Read("health"), Read("health-max"));
        // Health of 0 on somebody who lives only means that the server has not told it yet.
        if (health <= 0 && !node!.CheckBooleanProperty("deadstate")) health = most;
        var isKnown = most > 0 && health >= 0;
        numbers.Text = isKnown ? $"{QelNum.N((long)health)}/{QelNum.N((long)most)}" : "";
        if (isKnown) layers.Follow(health, most, rules.ResolveBars(node!, most), step, rules.fillSpeed, rules.trailSpeed);
        else layers.Follow(1, 1, 1, step, rules.fillSpeed, rules.trailSpeed);

        fill.Style.Width = Length.Percent(layers.Fill * 100);
        trail.Style.Width = Length.Percent(layers.Trail * 100);
        fill.Style.Tint = rules.SegmentColor(layers.FromTop);
        count.Text = layers.Bars > 1 ? $"x{layers.BarsLeft}" : "";
        for (var i = 0; i < pips.Length; i++)
        {
            pips[i].Displayed = layers.Bars > 1 && i < Math.Min(layers.BarsLeft, rules.maxPips);
            pips[i].Style.BackgroundColour = rules.SegmentColor(layers.FromTop + i);
        }
        BeatEdge(now);
    }

    /// <summary>The light at the end of the filling swells and ebbs.</summary>
    void BeatEdge(double now)
    {
        const float Speed = 5.4f, HalfWidth = 6, Start = 10, End = 16;
        edge.Displayed = layers.HasEdge;
        if (!edge.Displayed) return;
        var beat = (float)Math.Sin(now * Speed) * 0.5f + 0.5f;
        var width = clip.Box.Width;
        edge.Style.Left = Math.Clamp(width * layers.Fill - HalfWidth, Start, MathF.Max(width - End, Start));
        edge.Style.Opacity = 0.82f + 0.18f * beat;
        edge.Style.Scale = new(1 + 0.07f * beat, 0.94f + 0.18f * beat);
        var glow = rules.GlowColor(layers.FromTop);
        edgeCore.Style.Tint = QelHudFx.Lighten(glow, 0.72f);
        edgeCore.Style.Opacity = 0.88f + 0.12f * beat;
        edgeBleed.Style.Tint = glow.WithAlpha(0.78f);
        edgeBleed.Style.Opacity = 0.56f + 0.34f * beat;
        edgeBleed.Style.Scale = new(1 + 0.16f * beat, 0.9f + 0.24f * beat);
    }

    float Read(string property) => node!.Properties.GetValueOrDefault(property).ToFloat(-1);
}
