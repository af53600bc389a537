/*
 * Turns the held movement keys into an auto-path goal near the player, with directions taken from
 * the camera. The first push that finds a player, camera and controller runs BeginWasd; wasdOn
 * then stays set until WasdRelease cancels the path.
 */
using Selvane;
using static Qel.QelDesktopMode;

namespace Qel;

/// <summary>Walking by keys.</summary>
sealed class DeskWalk
{
    /// <summary>How far ahead of the player the keys put the goal, in metres.</summary>
    const float Lead = 4;

    bool wasdOn;

    public void Wasd()
    {
        // Opposite keys cancel out: W and S together give 0, which counts as letting go if there
        // is no sideways push.
        var forward = Push(Key.W, Key.UpArrow) - Push(Key.S, Key.DownArrow);
        var side = Push(Key.D, Key.RightArrow) - Push(Key.A, Key.LeftArrow);
        if (forward == 0 && side == 0)
        {
            WasdRelease();
            return;
        }
        wasdFrame = Clock.Frame;
        if (Me is not { } me || Camera.Main?.Object is not { } view || Controller is not { } controller) return;
        if (!wasdOn) BeginWasd();
        var way = view.Forward.Flat.Normalised * forward + view.Right.Flat.Normalised * side;
        // Normalised again because W and D together add up to a length of about 1.41, which would
        // put the goal 5.7 metres away instead of 4.
        controller.AutoPathMoveTo(me.Position + way.Normalised * Lead);
    }

    static int Push(Key key, Key other) => Input.IsHeld(key) || Input.IsHeld(other) ? 1 : 0;

    void BeginWasd()
    {
        wasdOn = true;
        StopChase("desktop WASD");
        Feet.Meet(Happening.Steers);
        AutoAttackController.Instance?.NotifyPlayerMovement();
    }

    public void WasdRelease()
    {
        // Without this check, idle keys would cancel a path that something else had begun.
        if (!wasdOn) return;
        wasdOn = false;
        Controller?.AutoPathCancel();
    }
}
