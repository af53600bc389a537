namespace Qel;

/// <summary>Puts a glow on the bar of the framework's loading screen.</summary>
[Needs(typeof(Document))]
public sealed class QelLoaderFX : Component
{
    protected override void OnEnabled() => GlowOn(Get<Document>()!.Root?.Find<ProgressBar>("BarSlider"));

    /// <summary>The glow at the moving end of a bar, which is made when the bar has none yet.</summary>
    public static Element? GlowOn(ProgressBar? bar)
    {
        if (bar?.Fill is not { } fill) return null;
        fill.Style.Overflow = Overflow.Visible;
        if (fill.Find("qel_glow") is null) fill.Add(new Element { Name = "qel_glow", Classes = { "qel-ldglow" }, IgnoresPointer = true });
        return fill.Find("qel_glow");
    }
}
