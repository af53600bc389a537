namespace Qel;

/// <summary>Keeps the ground of a waiting screen alive: a picture that breathes and drifts, and before it a glow, a glare and embers.</summary>
public static class QelLivingWallUI
{
    public const string Tag = "qel-living-wall", FxTag = "qel-living-fx";
    const int EmberSeed = 41;

    /// <summary>The glare crosses in the first part of every so many seconds.</summary>
    const float GlareEvery = 9, GlareShare = 0.45f;

    /// <summary>Phase and period are in seconds; the drift is how far it swings aside.</summary>
    sealed record Ember(Element el, float phase, float period, float drift);

    /// <summary>Gives a wall the life that all waiting screens have.</summary>
    public static void Dress(Element? wall, Element? fx)
    {
        Attach(wall, zoom: 0.06f, driftPx: 26, period: 22);
        AttachFx(fx, emberCount: 18);
    }

    public static void Attach(Element? wall, float zoom, float driftPx, float period)
    {
        if (wall is null || wall.Classes.Has(Tag)) return;
        wall.Classes.Add(Tag);
        // No two walls move in step.
        var offset = Chance.Range(0f, 100f);
        Breath.Move(wall, time =>
        {
            var turn = (time - offset) * MathF.Tau / period;
            wall.Style.Scale = Vector2.One * (1 + zoom * Breath.Swell(turn / 2));
            wall.Style.Translate = new Vector2(MathF.Sin(turn), 0.6f * MathF.Sin(0.63f * turn + 1.3f)) * driftPx;
        });
    }

    public static void AttachFx(Element? host, int emberCount)
    {
        if (host is null || host.Classes.Has(FxTag)) return;
        host.Classes.Add(FxTag);
        host.Clear();
        var glow = new Element { Name = "fx_glow", Classes = { "qel-fx-glow" }, IgnoresPointer = true };
        var glare = new Element { Name = "fx_glare", Classes = { "qel-fx-glare" }, IgnoresPointer = true };
        host.Add(glow);
        host.Add(glare);
        var dice = new Random(EmberSeed);
        Ember[] embers = [.. Enumerable.Range(0, emberCount).Select(_ => Scatter(host, dice))];
        Breath.Move(host, time =>
        {
            if (host.Box is not { Height: > 0 } box) return;
            var swell = Breath.Swell(0.55f * time);
            glow.Style.Opacity = 0.10f + 0.12f * swell;
            glow.Style.Scale = Vector2.One * (1 + 0.08f * swell);
            Sweep(glare, Maths.Clamp01(time % GlareEvery / GlareEvery / GlareShare), box.Width);
            foreach (var ember in embers) Rise(ember, time, box.Height);
        });
    }

    static Ember Scatter(Element host, Random dice)
    {
        float Roll(float from, float span) => from + span * dice.NextSingle();
        return new(Speck.Add(host, Roll(3, 5), Roll(0, 100), Roll(60, 45), "qel-fx-ember"), Roll(0, 10), Roll(6, 7), Roll(-30, 60));
    }

    static void Sweep(Element glare, float way, float width)
    {
        glare.Style.Translate = new Vector2((1.45f * way - 0.35f) * width, 0);
        glare.Style.Opacity = way < 1 ? 0.16f * MathF.Sin(MathF.PI * way) : 0;
    }

    static void Rise(Ember ember, float time, float height)
    {
        var way = (time + ember.phase) / ember.period % 1;
        ember.el.Style.Translate = new Vector2(ember.drift * MathF.Sin(ember.phase + MathF.Tau * way), -0.7f * height * way);
        ember.el.Style.Opacity = 0.7f * Speck.Light(way, litAt: 0.15f, dimsAt: 0.15f);
    }
}
