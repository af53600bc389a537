namespace Qel;

// What the player and the machine say about glows.
public sealed partial class QelWeaponGlow
{
    public enum Mode { All, Mine, Off }

    const string KeyMode = "qel.glow.mode", KeyHideMine = "qel.glow.hidemine";
    const int BudgetDesktop = 40;
    /// <summary>In metres from the camera.</summary>
    const float CullDistance = 30;

    /// <summary>How many glows of other characters a phone shows at most.</summary>
    public static int BudgetMobile = 12;
    /// <summary>Nothing glows while the player is in town.</summary>
    public static bool HideInSanctuary = true;
    public static bool ShieldGlow = true;

    static readonly PatronVerb wire = new("glowhide");

    /// <summary>The player's choice of weapons that glow on this screen.</summary>
    public static Mode Current
    {
        get => (Mode)Math.Clamp(Preferences.GetInt(KeyMode), (int)Mode.All, (int)Mode.Off);
        set
        {
            Store(KeyMode, (int)value);
            foreach (var glow in Live) glow.Refresh();
        }
    }

    /// <summary>Other players shall not see the player's glow. On this screen it stays.</summary>
    public static bool HideMine
    {
        get => Preferences.GetInt(KeyHideMine) == 1;
        set
        {
            Store(KeyHideMine, value ? 1 : 0);
            wire.Force();
        }
    }

    public static int Budget => Device.IsMobile ? BudgetMobile : BudgetDesktop;

    static void PumpWire()
    {
        wire.Pump(HideMine);
        // The older windows have nobody else who would tell of a skin.
        if (GameWindow.IsWorldReady) QelSkinWear.PumpWire();
    }

    static void Store(string key, int value)
    {
        Preferences.Set(key, value);
        Preferences.Save();
    }
}
