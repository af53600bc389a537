namespace Qel;

// The older HUD, which a key puts in the place of the usual one. Chat, notices and windows stay as they are.
public sealed partial class QelHudSystem
{
    /// <summary>False while the player prefers the older HUD, also in the scenes to come.</summary>
    public static bool useW7Hud = true;

    /// <summary>With a keyboard for the skills, there is no key left for it.</summary>
    public Key legacyToggleKey = QelDesktopMode.On ? Key.None : Key.F7;

    /// <summary>Made when it is asked for, since few ever do.</summary>
    OlderHud? older;

    /// <summary>Hides the older HUD and shows the usual one, or the other way round.</summary>
    public void SetLegacyDisabled(bool off)
    {
        useW7Hud = off;
        if (!off) older ??= OlderHud.Make(Object, PanelOrder);
        ApplyDisplay();
    }
}
