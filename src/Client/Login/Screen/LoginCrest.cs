namespace Qel;

/// <summary>
/// Keeps the login's wordmark alive: glow, halos, shine and sparks, and the breathing edge of the login button. All of it flares up at a login.
/// </summary>
public sealed class LoginCrest
{
    const float TickMs = 33;
    /// <summary>For each tick: from 1 to nothing in 1.8 seconds.</summary>
    const float Decay = 0.01815f;
    const int SparkCount = 16, SparkSeed = 17;
    const float ShineWidth = 220;
    static readonly Colour Rose = new(1, 156 / 255f, 156 / 255f), Gold = new(1, 227 / 255f, 143 / 255f);

    /// <summary>Phase and period are in seconds.</summary>
    sealed record Spark(Element el, float period)
    {
        public float phase;
    }

    readonly Element? glow, warmGlow, halo, counterHalo, logo, shine, sparkHost, button;
    readonly List<Spark> sparks = [];

    public LoginCrest(Element root)
    {
        (glow, warmGlow) = (root.Find("qel-logo-glow"), root.Find("qel-logo-glow-warm"));
        (halo, counterHalo) = (root.Find("qel-logo-halo"), root.Find("qel-logo-halo2"));
        (logo, shine, sparkHost) = (root.Find("qel-logo"), root.Find("qel-logo-shine"), root.Find("qel-logo-sparks"));
        button = root.Find("loginButton");
        SetupCrestVfx();
        SetupGateBreath();
    }

    /// <summary>0 at rest, 1 right after a login.</summary>
    public float crestBoost { get; private set; }

    /// <summary>Stands still for those who asked for less motion.</summary>
    static float Now => CalmMotion.IsOn ? 0 : (float)Clock.UnscaledTime;

    public void Awaken() => crestBoost = 1;

    void SetupCrestVfx()
    {
        (glow ?? warmGlow)?.Schedule.Every(TickMs, Glow);
        (halo ?? logo)?.Schedule.Every(TickMs, Float);
        if (sparkHost is null) return;
        Scatter(sparkHost);
        sparkHost.Schedule.Every(TickMs, Rise);
    }

    void SetupGateBreath() => button?.Schedule.Every(50, () =>
    {
        if (button.Classes.Has("qel-press")) return;
        button.Style.BorderColour = Colour.Lerp(Rose, Gold, Maths.Clamp01(Swell(1.3f * Now) * 0.45f + 0.5f * crestBoost));
    });

    /// <summary>A sine between 0 and 1.</summary>
    static float Swell(float angle) => 0.5f + 0.5f * MathF.Sin(angle);

    void Glow()
    {
        var boost = crestBoost;
        crestBoost = MathF.Max(0, boost - Decay);
        glow?.Style.Opacity = Maths.Clamp01(Swell(1.05f * Now) * 0.12f + 0.22f + 0.35f * boost);
        glow?.Style.Scale = Vector2.One * (1 + 0.035f * MathF.Sin(1.05f * Now) + 0.08f * boost);
        warmGlow?.Style.Opacity = Maths.Clamp01(Swell(0.8f * Now + 1.2f) * 0.08f + 0.12f + 0.22f * boost);
    }

    void Float()
    {
        halo?.Style.Rotate = 4 * Now % 360;
        halo?.Style.Opacity = MathF.Sin(0.7f * Now) * 0.05f + 0.1f + 0.25f * crestBoost;
        counterHalo?.Style.Rotate = -7 * Now % 360;
        counterHalo?.Style.Opacity = MathF.Sin(0.9f * Now + 1) * 0.06f + 0.14f + 0.3f * crestBoost;
        logo?.Style.Scale = Vector2.One * (1 + 0.012f * MathF.Sin(0.8f * Now) + 0.03f * crestBoost);
        logo?.Style.Translate = new Vector2(0, 3 * MathF.Sin(0.55f * Now));
        if (shine is not null) Sweep(shine);
    }

    /// <summary>The shine crosses the middle of the wordmark at the start of each cycle, and rests for the remainder.</summary>
    void Sweep(Element gleam)
    {
        const float sweeping = 0.28f, margin = 0.22f;
        var cycle = crestBoost > 0.2f ? 2.2f : 6.5f;
        var way = Now % cycle / cycle / sweeping;
        gleam.Style.Opacity = way < 1 ? 0.25f * crestBoost + 0.38f * MathF.Sin(MathF.PI * way) : 0;
        if (logo?.Box.Width is > 0 and var width)
            gleam.Style.Translate = new Vector2(Maths.Lerp(margin * width, (1 - margin) * width - ShineWidth, Maths.Clamp01(way)), 0);
    }

    void Scatter(Element host)
    {
        var dice = new Random(SparkSeed);
        host.Clear();
        for (var i = 0; i < SparkCount; i++)
        {
            var element = new Element { Classes = { "qel-spark", i % 3 == 0 ? "qel-spark--cyan" : "qel-spark--gold" }, IgnoresPointer = true };
            element.Style.Left = Length.Percent(18 + 64 * dice.NextSingle());
            element.Style.Top = Length.Percent(12 + 48 * dice.NextSingle());
            element.Style.Width = element.Style.Height = 2 + 2 * dice.NextSingle();
            host.Add(element);
            var phase = 3.5f * dice.NextSingle();
            sparks.Add(new(element, 2.6f + 2.8f * dice.NextSingle()) { phase = phase });
        }
    }

    /// <summary>A spark lights up over the first fifth of its way, and dies over the rest.</summary>
    void Rise()
    {
        if (CalmMotion.IsOn || sparkHost!.Box.Height is not (> 0 and var height)) return;
        var speed = crestBoost > 0.05f ? 1.35f : 1;
        foreach (var spark in sparks)
        {
            spark.phase += TickMs / 1000;
            var way = speed * spark.phase / spark.period % 1;
            var light = 0.55f * (way < 0.2f ? way / 0.2f : 1 - (way - 0.2f) / 0.8f);
            spark.el.Style.Opacity = crestBoost > 0.2f ? MathF.Min(0.85f, light + 0.2f) : light;
            spark.el.Style.Translate = new Vector2(0, -way * height * (0.32f + 0.12f * crestBoost));
        }
    }
}
