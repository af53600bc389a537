namespace Qel;

/// <summary>The look of a cooldown in timer mode: a seal under a dark veil, both of which go as the time does.</summary>
sealed class TimerSeal
{
    /// <summary>So many steps stand in for none.</summary>
    const int Smooth = 1000;

    readonly Element timer = new() { Name = "cd_ondara", Classes = { "cd-tt" }, IgnoresPointer = true, Displayed = false };
    readonly Element seal = new() { Name = "cd_ondara_seal", Classes = { "cd-tt__seal" }, IgnoresPointer = true };
    readonly Element veil = new() { Name = "cd_ondara_veil", Classes = { "cd-tt__veil" }, IgnoresPointer = true };

    public TimerSeal(Element layer, Func<float> remaining01)
    {
        timer.Add(seal);
        timer.Add(veil);
        layer.Add(timer);
        var picture = QelHudFx.OndaraSeal();
        if (!QelHudFx.OndaraRadial)
        {
            seal.Style.BackgroundImage = picture;
            return;
        }
        veil.Style.BackgroundColour = Colour.Clear;
        AddPie(seal, Colour.White, picture);
        AddPie(veil, CooldownVeil.Usual, null);

        void AddPie(Element part, Colour tint, Texture? texture) => part.AddPaintStep(brush =>
        {
            if (QelHudFx.OndaraTimer) QelHudFx.OndaraPie(brush, part.ContentArea, remaining01(), tint, texture, square: QelDesktopMode.On);
        });
    }

    public void Show(bool shown, float remaining)
    {
        timer.Displayed = shown;
        if (QelHudFx.OndaraRadial)
        {
            seal.Repaint();
            veil.Repaint();
        }
        else if (shown)
        {
            seal.Style.Inset = Length.Percent(50 * Stepped(1 - remaining));
        }
    }

    /// <summary>The last step still leaves something of the seal.</summary>
    static float Stepped(float passed) => QelHudFx.OndaraTimerSteps is >= 1 and var steps
        ? MathF.Min(steps - 1, MathF.Floor(passed * steps)) / steps
        : MathF.Round(passed * Smooth) / Smooth;
}
