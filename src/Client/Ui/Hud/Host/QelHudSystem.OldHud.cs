namespace Qel;

// The older HUD, which a key puts in the place of the game's own. Chat, notices and windows stay as they are.
public sealed partial class QelHudSystem
{
    const string OldHudLayout = "canvas/old-hud";

    /// <summary>With a keyboard for the skills, there is no key left for it.</summary>
    public Key legacyToggleKey = QelDesktopMode.On ? Key.None : Key.F7;

    /// <summary>Made when it is asked for, since few ever do.</summary>
    SceneObject? oldHud;

    public bool disableLegacyHud { get; private set; } = true;

    /// <summary>Hides the older HUD and shows the game's own, or the other way round.</summary>
    public void SetLegacyDisabled(bool off)
    {
        if (!off) oldHud ??= Resources.Load<Template>(OldHudLayout)?.Make(Object);
        disableLegacyHud = off || oldHud is null;
        ApplyDisplay();
    }

    void ApplyOldHud() => oldHud.Live()?.Active = !disableLegacyHud && IsDisplayed;
}
