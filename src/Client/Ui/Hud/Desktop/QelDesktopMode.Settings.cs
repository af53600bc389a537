using Selvane;

namespace Qel;

// What the player can set, and which keys are whose.
public static partial class QelDesktopMode
{
    public const float TooltipScale = 0.62f, WindowScale = 1;

    /// <summary>On the command line, with a folder behind it: keeps a series of screenshots there.</summary>
    public const string ShotSwitch = "-qelshot";

    public const string OpacityKey = "Qel_DeskBarOpacity", LockKey = "Qel_DeskBarLocked";

    /// <summary>Marks the top of every document while the mode is on.</summary>
    public const string RootClass = "qel-desktop";

    const float FaintestBar = 0.2f, UsualBar = 0.25f;

    public static readonly Key[] SkillKeys =
    [
        Key.Alpha1, Key.Alpha2, Key.Alpha3, Key.Alpha4, Key.Alpha5, Key.Alpha6, Key.Alpha7, Key.Alpha8, Key.Alpha9, Key.Alpha0,
        Key.F1, Key.F2, Key.F3, Key.F4, Key.F5, Key.F6, Key.F7, Key.F8, Key.F9, Key.F10,
    ];

    public static readonly string[] SkillKeyText =
        ["1", "2", "3", "4", "5", "6", "7", "8", "9", "0", "F1", "F2", "F3", "F4", "F5", "F6", "F7", "F8", "F9", "F10"];

    static readonly SelvaneKeySettings deskKeys = new() { jump = new() { key = Key.Space }, walkRun = new() { key = Key.Z } };

    /// <summary>How dark the ground of the slots is.</summary>
    public static float BarOpacity
    {
        get => Math.Clamp(Preferences.GetFloat(OpacityKey, UsualBar), FaintestBar, 1);
        set
        {
            Preferences.Set(OpacityKey, Math.Clamp(value, FaintestBar, 1));
            Preferences.Save();
        }
    }

    /// <summary>While set, a click on a slot can only use it.</summary>
    public static bool BarLocked
    {
        get => Preferences.GetInt(LockKey) == 1;
        set
        {
            Preferences.Set(LockKey, value ? 1 : 0);
            Preferences.Save();
        }
    }

    /// <summary>
    /// The bindings that answer now. The mode has keys of its own for walking and for windows, so it hides most of the player's;
    /// it never changes them, since they are saved at every pause.
    /// </summary>
    public static SelvaneKeySettings KeysInUse(SelvaneKeySettings chosen)
    {
        if (!On) return chosen;
        deskKeys.autoRun = chosen.autoRun;
        deskKeys.additionalActions = chosen.additionalActions;
        return deskKeys;
    }
}
