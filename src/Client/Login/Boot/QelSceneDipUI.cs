namespace Qel;

/// <summary>A veil of near black that outlives scenes, so that one can dip into it and the next come out.</summary>
public sealed class QelSceneDipUI : Component
{
    const float Order = 10000;

    static QelSceneDipUI? instance;

    readonly Element veil = new()
    {
        Name = "qel_sceneDip",
        Style = { Position = Placement.Absolute, Inset = 0, BackgroundColour = new(0.02f, 0.02f, 0.03f) },
    };

    float alpha;

    public static QelSceneDipUI Get() => instance = instance.Live() ?? Scenes.Kept.Add("QEL_SceneDip", dip =>
    {
        dip.Add<Document>(document =>
        {
            document.Panel = new("QEL_SceneDip_Panel") { Order = Order };
            document.Order = Order;
        });
        dip.Add<QelSceneDipUI>();
    }).Get<QelSceneDipUI>()!;

    /// <summary>Into the dark.</summary>
    public IEnumerable<Wait?> FadeOut(float seconds) => Fade(1, seconds);

    public IEnumerable<Wait?> FadeIn(float seconds) => Fade(0, seconds);

    /// <summary>Sets the opacity at once. A screen that is mostly dark takes the clicks.</summary>
    public void Cut(float a)
    {
        alpha = Maths.Clamp01(a);
        if (Get<Document>()?.Root is { } root && veil.Parent != root) root.Add(veil);
        veil.Style.Opacity = alpha;
        veil.Displayed = alpha > 0.001f;
        veil.IgnoresPointer = alpha <= 0.5f;
    }

    protected override void OnCreated() => Cut(0);

    IEnumerable<Wait?> Fade(float to, float seconds)
    {
        var from = alpha;
        for (var time = 0f; time < seconds; time += Clock.UnscaledStep)
        {
            Cut(Maths.SmoothStep(from, to, time / seconds));
            yield return null;
        }
        Cut(to);
    }
}
