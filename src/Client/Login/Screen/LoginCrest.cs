namespace Qel;

/// <summary>The login's wordmark, and the breathing edge of its button. Both flare up at a login.</summary>
public sealed class LoginCrest
{
    static readonly Colour Rose = new(1, 156 / 255f, 156 / 255f), Gold = new(1, 227 / 255f, 143 / 255f);

    static readonly CrestLook Look = new(
        "qel-logo-glow", "qel-logo-glow-warm", "qel-logo-halo", "qel-logo-halo2", "qel-logo", "qel-logo-shine", "qel-logo-sparks",
        "qel-spark", SparkSize: 2, ShineMargin: 0.22f);

    readonly QelCrestFxUI fx;

    public LoginCrest(Element root)
    {
        fx = QelCrestFxUI.Attach(root, Look)!;
        root.Schedule.Every(Breath.TickMs, () => fx.Tick(Breath.Now, Breath.TickMs / 1000));
        if (root.Find("loginButton") is { } button) SetupGateBreath(button);
    }

    /// <summary>0 at rest, 1 right after a login.</summary>
    public float crestBoost => fx.boost;

    public void Awaken() => fx.Flare();

    void SetupGateBreath(Element button) => button.Schedule.Every(50, () =>
    {
        if (button.Classes.Has("qel-press")) return;
        button.Style.BorderColour = Colour.Lerp(Rose, Gold, Maths.Clamp01(Breath.Swell(1.3f * Breath.Now) * 0.45f + 0.5f * crestBoost));
    });
}
