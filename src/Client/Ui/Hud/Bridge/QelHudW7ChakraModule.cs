using Selvane;

namespace Qel;

/// <summary>The level seal opens the window of attributes, and wears a dot while there are talent points to spend.</summary>
public sealed class QelHudW7ChakraModule(Element root) : QelHudModule
{
    const float PollEvery = 1;

    readonly Element? notify = root.Find("hud_seal_notify");
    double pollAt;

    protected override void Attach(Wiring wiring)
    {
        if (root.Find("hud_seal") is { } seal) wiring.Click(seal, ToggleWindow);
        else Log.Warning("[QEL HUD] W7 chakra: hud_seal not found on the W7 tree.");
    }

    protected override void Tick(double now)
    {
        if (now < pollAt) return;
        pollAt = now + PollEvery;
        notify?.Displayed = Skills.Instance is { CurrentTalentPoints: > 0 };
    }

    static void ToggleWindow()
    {
        if (Door<IChakraDoor>.Window is { } window) window.Toggle();
        else Log.Warning("[QEL HUD] chakra window is not installed in this scene.");
    }
}
