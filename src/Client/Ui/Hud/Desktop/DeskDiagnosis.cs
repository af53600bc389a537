/*
 * Gathers evidence while the game runs, in two independent ways: Shots saves numbered screenshots
 * to a folder named on the command line, and MoveDiag logs the state of input and focus when a
 * movement key goes down. Both read the input of the current frame, so a press in a frame without
 * a call is missed.
 */
using Selvane;
using static Qel.QelDesktopMode;

namespace Qel;

/// <summary>For finding out what went wrong on a player's machine.</summary>
sealed class DeskDiagnosis
{
    // Seconds between two shots: while the view is turned, and at most.
    const float ShotsWhileTurning = 1.5f, ShotsAtRest = 10;

    readonly string? ShotDir = ArgAfter(ShotSwitch);
    double shotAt;
    int shotN;

    /// <summary>
    /// Null when the word is absent or is the last argument; Shots then does nothing.
    /// </summary>
    static string? ArgAfter(string word) => Engine.Options.Arguments.SkipWhile(argument => argument != word).ElementAtOrDefault(1);

    public void Shots()
    {
        if (string.IsNullOrEmpty(ShotDir)) return;
        var since = Clock.UnscaledTime - shotAt;
        // A release of the left button is due at once, whatever the time since the last shot.
        var isDue = Input.WasReleased(Key.Mouse0) || Input.IsHeld(Key.Mouse1) && since > ShotsWhileTurning || since >= ShotsAtRest;
        if (!isDue) return;
        // Set before the attempt, so that a failing shot also waits for its next turn.
        shotAt = Clock.UnscaledTime;
        Attempt("shot failed", Shoot);
    }

    void Shoot()
    {
        Directory.CreateDirectory(ShotDir!);
        var picture = Screen.Capture();
        var file = picture.ToPng(quickly: true);
        picture.Destroy();
        // Numbers start at shot_001.png for each instance and overwrite files of the same name.
        File.WriteAllBytes(Path.Combine(ShotDir!, $"shot_{++shotN:D3}.png"), file);
    }

    /// <summary>Names all that can keep a movement key from moving the player.</summary>
    public static void MoveDiag()
    {
        var isPressed = Input.WasPressed(Key.W) || Input.WasPressed(Key.A) || Input.WasPressed(Key.S) || Input.WasPressed(Key.D);
        if (isPressed && QelSafeClient.HasPlayer) Attempt("move diag failed", static () => Log.Info(MoveState()));
    }

    static string MoveState()
    {
        var push = SelvaneInputSystemManager.Instance.MoveVector;
        var forward = SelvaneSettings.Instance is { } settings ? KeysInUse(settings.GetKeySettings()).moveForward : null;
        return FormattableString.Invariant($"{Tag} move key: moveVector=({push.X:F2}, {push.Y:F2})")
            + $" fwdKey={(forward is null ? "no keys" : $"{forward.key}/{forward.altKey}")}"
            + $" uiFocus={ClientAPI.UIHasFocus()} uiElementFocused={ClientAPI.Instance.Live() is { UiElementFocused: true }}"
            + $" selected={KeyboardFocus.Element?.Name ?? "-"}"
            + $" input={(Controller is { } input ? $"{input.GetType().Name} controllable={input.IsControllable}" : "none")}"
            + $" typing={QelSafeClient.UIHasFocus()}";
    }
}
