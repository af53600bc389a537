namespace Qel;

/// <summary>The mark of a chakra on the seated body. It tells what is staged, and throws up its light at the awakening.</summary>
sealed class ChakraSeal
{
    const float SealSize = 46;

    readonly Colour tint;
    readonly Label chip;

    public ChakraSeal(Element root, string glyph, Colour tint)
    {
        Root = root;
        this.tint = tint;
        chip = root.Need<Label>("chip");
        root.Need<Label>("glyph").Plain = glyph;
        root.Style.Width = root.Style.Height = SealSize;
        root.Style.Colour = root.Style.BorderColour = chip.Style.BorderColour = tint;
    }

    public Element Root { get; }

    /// <summary>Moves the seal. It follows the body many times a second, so it is not laid out anew.</summary>
    public void MoveTo(Vector2 centre) => Root.Style.Translate = new(centre.X - SealSize / 2, centre.Y - SealSize / 2);

    public void ShowStaged(int levels, string name) => chip.Plain = levels > 0 ? $"+{QelNum.N(levels)} {name}" : "";

    public void Awaken(int levels)
    {
        if (!CalmMotion.IsOn)
        {
            SealPulse();
            SealBeam();
        }
        SealFloat($"+{QelNum.N(levels)}");
    }

    void SealPulse()
    {
        var ring = new Element { Classes = { "ck-seal__pulse" }, Style = { BorderColour = tint } };
        Play(ring, 1100, u =>
        {
            ring.Style.Scale = Vector2.One * (1 + 1.9f * u);
            ring.Style.Opacity = 1 - u;
        });
        Animate(Root, 420, u => Root.Style.Scale = Vector2.One * (1 + 0.35f * MathF.Sin(MathF.PI * u)), () => Root.Style.Scale = null);
    }

    void SealBeam()
    {
        var beam = new Element { Classes = { "ck-seal__beam" }, Style = { BackgroundColour = tint.WithAlpha(0.85f) } };
        Play(beam, 900, u =>
        {
            beam.Style.Height = 10 + 180 * Maths.Clamp01(1.6f * u);
            beam.Style.Opacity = u < 0.2f ? u / 0.2f : 1 - (u - 0.2f) / 0.8f;
        });
        beam.SendToBack();
    }

    void SealFloat(string text)
    {
        var number = new Label { Plain = text, Classes = { "ck-seal__float" } };
        Play(number, 1300, u =>
        {
            number.Style.Translate = new(0, -52 * u);
            number.Style.Opacity = u < 0.15f ? u / 0.15f : 1 - Maths.Clamp01((u - 0.55f) / 0.45f);
        });
    }

    /// <summary>Shows an effect on the seal for so many milliseconds.</summary>
    void Play(Element effect, float ms, Action<float> step)
    {
        effect.IgnoresPointer = true;
        Root.Add(effect);
        Animate(effect, ms, step, effect.RemoveFromParent);
    }

    /// <param name="step">Is given the share of the time that has passed.</param>
    static void Animate(Element element, float ms, Action<float> step, Action done)
    {
        var start = Clock.UnscaledTime;
        ScheduledJob job = null!;
        step(0);
        job = element.Schedule.Every(16, () =>
        {
            var share = Maths.Clamp01((float)(Clock.UnscaledTime - start) * 1000 / ms);
            step(share);
            if (share < 1) return;
            job.Pause();
            done();
        });
    }
}
