namespace Qel;

/// <summary>The glow of enchanted weapons. This is what the player and the machine say about it.</summary>
public sealed partial class QelWeaponGlow : Component
{
    public enum Mode { All, Mine, Off }

    const string KeyMode = "qel.glow.mode", KeyHideMine = "qel.glow.hidemine";

    /// <summary>How many glows of other characters a phone shows at most.</summary>
    public static int BudgetMobile = 12;

    /// <summary>Whose weapons glow on this screen.</summary>
    public static Mode Current
    {
        get => (Mode)Math.Clamp(Preferences.GetInt(KeyMode), (int)Mode.All, (int)Mode.Off);
        set => Store(KeyMode, (int)value);
    }

    /// <summary>Other players shall not see the player's glow.</summary>
    public static bool HideMine
    {
        get => Preferences.GetInt(KeyHideMine) == 1;
        set => Store(KeyHideMine, value ? 1 : 0);
    }

    static void Store(string key, int value)
    {
        Preferences.Set(key, value);
        Preferences.Save();
    }
}
