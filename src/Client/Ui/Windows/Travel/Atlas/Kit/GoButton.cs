namespace Qel;

/// <summary>A page's gold button, over the glow that breathes while it can be pressed: the layout "atlas/go".</summary>
sealed class GoButton
{
    const float GlowLow = 0.22f, GlowHigh = 0.62f;

    readonly Button button;
    readonly Element glow;
    bool pulseHi;

    public GoButton(Wiring wiring, Element page, string name, Action press)
    {
        button = page.Need<Button>(name);
        glow = button.Parent!.Need("glow");
        wiring.Click(button, press);
    }

    public void Set(string caption, bool enabled)
    {
        button.Find<Label>()!.Text = caption;
        button.Enabled = enabled;
        SyncGlow();
    }

    public void Disable()
    {
        button.Enabled = false;
        SyncGlow();
    }

    public void PulseTick()
    {
        pulseHi = !pulseHi && !CalmMotion.IsOn;
        SyncGlow();
    }

    void SyncGlow()
    {
        // Without the class it has no transition, and so goes dark at once.
        glow.Classes.Set("go-glow--lit", button.EnabledInTree);
        glow.Style.Opacity = !button.EnabledInTree ? 0 : pulseHi ? GlowHigh : GlowLow;
    }
}
