namespace Qel;

/// <summary>A bar with a live edge. What is lost flares at the edge and stays behind as a pale trail, which then closes.</summary>
sealed class HudBar(Element fill, Element trail, Element edge)
{
    /// <summary>Seconds in which the trail of a whole bar closes.</summary>
    const float TrailClose = 1.6f;
    const float LeastTrail = 0.002f, LeastLoss = 0.004f, EdgeHideAbove = 0.985f;
    const float FlareMs = 55, FlareRestMs = 500;

    float value, trailEnd;
    double flareRestsAt;

    public Element Fill => fill;
    public Element Trail => trail;
    public Element Edge => edge;

    /// <summary>"12,345 / 58,110".</summary>
    public static string Amount(double share, int most) => $"{QelNum.N(Math.Clamp(share, 0, 1) * most)} / {QelNum.N(most)}";

    public void Show(double share)
    {
        var next = Maths.Clamp01((float)share);
        if (value - next > LeastLoss) Flare();
        value = next;
        trailEnd = MathF.Max(trailEnd, value);
        fill.Style.Width = edge.Style.Left = trail.Style.Left = Length.Percent(value * 100);
        edge.Displayed = value is > LeastLoss and < EdgeHideAbove;
        PaintTrail();
    }

    public void Advance(float seconds)
    {
        if (trailEnd <= value) return;
        trailEnd = MathF.Max(value, trailEnd - seconds / TrailClose);
        PaintTrail();
    }

    /// <summary>The next value is no loss, whatever it is.</summary>
    public void Forget()
    {
        value = 0;
        trailEnd = 0;
    }

    void PaintTrail()
    {
        trail.Displayed = trailEnd - value > LeastTrail;
        trail.Style.Width = Length.Percent((trailEnd - value) * 100);
    }

    void Flare()
    {
        if (Clock.UnscaledTime < flareRestsAt) return;
        flareRestsAt = Clock.UnscaledTime + FlareRestMs / 1000;
        edge.Classes.Add("hbar__edge--kick");
        edge.Schedule.Once(() => edge.Classes.Remove("hbar__edge--kick"), FlareMs);
    }
}
