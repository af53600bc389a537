namespace Qel;

/// <summary>The names of a crest's parts in its layout, and how it differs from others.</summary>
/// <param name="SparkClass">With "--cyan" or "--gold" behind it for each colour.</param>
/// <param name="SparkSize">Of the smallest; the largest are twice that.</param>
/// <param name="ShineMargin">The share of the logo, on either side, that the shine leaves out.</param>
public sealed record CrestLook(
    string Glow, string WarmGlow, string Halo, string CounterHalo, string Logo, string Shine, string Sparks,
    string SparkClass, float SparkSize, float ShineMargin);

/// <summary>Keeps the game's wordmark alive, at the login and on the loading screen: glow, halos, shine and sparks.</summary>
public sealed class QelCrestFxUI
{
    /// <summary>In a second: a flare is over in 1.8.</summary>
    const float Decay = 0.55f;
    const int SparkCount = 16, SparkSeed = 17;

    static readonly CrestLook OfTheLoader = new(
        "ld_glowCrest", "ld_glowWarm", "ld_halo", "ld_halo2", "ld_logo", "ld_shine", "ld_sparks",
        "ld-spark", SparkSize: 3, ShineMargin: 0.18f);

    /// <summary>Phase and period are in seconds.</summary>
    sealed record Spark(Element el, float phase, float period);

    readonly CrestLook look;
    readonly Element? glowCrest, glowWarm, halo, halo2, logo, shine, sparkHost;
    readonly Spark[] sparks;
    float age;

    QelCrestFxUI(Element crest, CrestLook look)
    {
        this.look = look;
        glowCrest = crest.Find(look.Glow);
        glowWarm = crest.Find(look.WarmGlow);
        halo = crest.Find(look.Halo);
        halo2 = crest.Find(look.CounterHalo);
        logo = crest.Find(look.Logo);
        shine = crest.Find(look.Shine);
        sparkHost = crest.Find(look.Sparks);
        sparks = sparkHost is null ? [] : BuildSparks(sparkHost);
    }

    /// <summary>0 at rest, 1 right after a flare.</summary>
    public float boost { get; private set; }

    public static QelCrestFxUI? Attach(Element? crest, CrestLook? look = null) => crest is null ? null : new(crest, look ?? OfTheLoader);

    public void Flare() => boost = 1;

    public void Tick(float time, float step)
    {
        age += step;
        Glow(time);
        Float(time);
        Sweep(time);
        Rise();
        boost = MathF.Max(0, boost - Decay * step);
    }

    Spark[] BuildSparks(Element host)
    {
        var dice = new Random(SparkSeed);
        float Roll(float from, float span) => from + span * dice.NextSingle();
        Element Scatter(string colour) =>
            Speck.Add(host, Roll(1, 1) * look.SparkSize, Roll(18, 64), Roll(12, 48), look.SparkClass, look.SparkClass + colour);
        host.Clear();
        var colours = Enumerable.Range(0, SparkCount).Select(i => i % 3 == 0 ? "--cyan" : "--gold");
        return [.. colours.Select(colour => new Spark(Scatter(colour), Roll(0, 3.5f), Roll(2.6f, 2.8f)))];
    }

    void Glow(float time)
    {
        glowCrest?.Style.Opacity = Maths.Clamp01(0.22f + 0.12f * Breath.Swell(1.05f * time) + 0.35f * boost);
        glowCrest?.Style.Scale = Vector2.One * (1 + 0.035f * MathF.Sin(1.05f * time) + 0.08f * boost);
        glowWarm?.Style.Opacity = Maths.Clamp01(0.12f + 0.08f * Breath.Swell(0.8f * time + 1.2f) + 0.22f * boost);
    }

    void Float(float time)
    {
        halo?.Style.Rotate = 4 * time % 360;
        halo?.Style.Opacity = 0.1f + 0.05f * MathF.Sin(0.7f * time) + 0.25f * boost;
        halo2?.Style.Rotate = -7 * time % 360;
        halo2?.Style.Opacity = 0.14f + 0.06f * MathF.Sin(0.9f * time + 1) + 0.3f * boost;
        logo?.Style.Scale = Vector2.One * (1 + 0.012f * MathF.Sin(0.8f * time) + 0.03f * boost);
        logo?.Style.Translate = new Vector2(0, 3 * MathF.Sin(0.55f * time));
    }

    /// <summary>The shine crosses the middle of the logo at the start of each cycle, and rests for the remainder.</summary>
    void Sweep(float time)
    {
        const float Sweeping = 0.28f;
        if (shine is null || logo is null) return;
        var cycle = boost > 0.2f ? 2.2f : 6.5f;
        var way = time % cycle / cycle / Sweeping;
        shine.Style.Opacity = way < 1 ? 0.25f * boost + 0.38f * MathF.Sin(MathF.PI * way) : 0;
        if (logo.Box.Width is not (> 0 and var width)) return;
        var margin = look.ShineMargin * width;
        shine.Style.Translate = new Vector2(Maths.Lerp(margin, width - margin - shine.Box.Width, way), 0);
    }

    void Rise()
    {
        if (CalmMotion.IsOn || sparkHost?.Box.Height is not (> 0 and var height)) return;
        var speed = boost > 0.05f ? 1.35f : 1;
        foreach (var spark in sparks)
        {
            var way = speed * (spark.phase + age) / spark.period % 1;
            var light = 0.55f * Speck.Light(way, litAt: 0.2f, dimsAt: 0.2f);
            spark.el.Style.Opacity = boost > 0.2f ? MathF.Min(0.85f, light + 0.2f) : light;
            spark.el.Style.Translate = new Vector2(0, -way * height * (0.32f + 0.12f * boost));
        }
    }
}
