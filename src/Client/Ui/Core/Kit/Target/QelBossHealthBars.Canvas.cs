using Selvane;

namespace Qel;

// On a canvas it shows the bars of the player's target itself.
public sealed partial class QelBossHealthBars
{
    /// <summary>How far the colour at the end of the fill goes towards white, and how much of its glow covers what is behind.</summary>
    const float CoreWhiteness = 0.65f, BleedOpacity = 0.78f;

    /// <summary>All that belongs to a target: hidden while there is none.</summary>
    public SceneObject? layers;

    public CanvasPicture? fill, trail;

    /// <summary>The glow that rides on the end of the fill.</summary>
    public CanvasBox? edgeRoot;
    public CanvasPicture? edgeCore, edgeBleed;

    /// <summary>A pip for each bar that is left, the one that drains first.</summary>
    public List<CanvasPicture> pips = [];
    public CanvasLabel? countLabel;

    readonly HealthLayers shown = new();
    SelvaneObjectNode? target;

    protected override void OnDisabled() => shown.Reset();

    protected override void OnLateFrame()
    {
        if (layers is null && fill is null) return;
        var next = QelSafeClient.Target;
        if (next != target) shown.Reset();
        target = next;
        var (health, most) = (Read("health"), Read("health-max"));
        var isKnown = health >= 0 && most > 0;
        layers?.Active = isKnown;
        if (isKnown)
        {
            shown.Follow(health, most, ResolveBars(target!, most), Clock.Step, fillSpeed, trailSpeed);
            DrawBars();
        }
        ShowPips(isKnown && shown.Bars > 1 ? shown.BarsLeft : 0);

        float Read(string property) => target?.Properties.GetValueOrDefault(property).ToFloat(-1) ?? -1;
    }

    void DrawBars()
    {
        fill?.FillAmount = shown.Fill;
        if (segmentColors.Count > 0) fill?.Colour = SegmentColor(shown.FromTop);
        trail?.FillAmount = shown.Trail;

        edgeRoot?.Object.Active = shown.HasEdge;
        if (edgeRoot is not null)
        {
            edgeRoot.LowerAnchor = edgeRoot.LowerAnchor with { X = shown.Fill };
            edgeRoot.UpperAnchor = edgeRoot.UpperAnchor with { X = shown.Fill };
        }
        var glow = GlowColor(shown.FromTop);
        edgeCore?.Colour = Colour.Lerp(glow, Colour.White, CoreWhiteness);
        edgeBleed?.Colour = glow.WithAlpha(BleedOpacity);
    }

    void ShowPips(int left)
    {
        countLabel?.Text = left > 0 ? $"x{left}" : "";
        for (var i = 0; i < pips.Count; i++)
        {
            pips[i].Object.Active = i < Math.Min(left, maxPips);
            pips[i].Colour = SegmentColor(shown.FromTop + i);
        }
    }
}
