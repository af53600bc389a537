using Selvane;

namespace Qel;

/// <summary>Playing with keyboard and mouse instead of fingers.</summary>
public static partial class QelDesktopMode
{
    internal const string Tag = "[QEL-DESKTOP]";

    /// <summary>Set by a build for keyboard and mouse, and by a tool that previews its layout.</summary>
    public static bool on, ProbeDesktop;

    /// <summary>The last frame in which a movement key was held.</summary>
    internal static int wasdFrame = -10;

    public static bool On => on || ProbeDesktop;

    /// <summary>Whether F1 to F10 cast skills, as they always do in the older sets of windows: nothing else may listen to them then.</summary>
    public static bool FunctionKeysCast => On || Setup.Current != Setups.Game;

    /// <summary>Whether the player means to walk: in this frame or the last, since the keys may be read after whoever asks.</summary>
    public static bool WasdHeld => On && Clock.Frame - wasdFrame < 2;

    internal static SelvaneUniversalInput? Controller =>
        SelvaneClient.Instance.Live()?.WorldManager.ActiveInputController as SelvaneUniversalInput;
    internal static SceneObject? Me => QelSafeClient.Player?.SceneObject;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot()
    {
        if (On) Scenes.Kept.Add("QelDesktopMode", made => made.Add<Runner>());
    }

    /// <summary>Ends the running after a target, also one that is only about to begin.</summary>
    public static void StopChase(string why) => Attempt("stop chase", () => Scenes.FindComponent<AutoChaseHandler>()?.StopChase(why));

    public static bool PickerOpen => DeskPicker.IsOpen;

    public static void ClosePicker() => DeskPicker.Close();

    /// <inheritdoc cref="DeskBar.TickBar"/>
    public static void TickBar(Element root) => DeskBar.TickBar(root);

    /// <inheritdoc cref="DeskPicker.PickSkill"/>
    public static void PickSkill(int action, Element? anchor = null) => DeskPicker.PickSkill(action, anchor);

    internal static void Attempt(string what, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} {what}", failure);
        }
    }
}
