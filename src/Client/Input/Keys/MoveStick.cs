using Qel;

namespace Selvane;

/// <summary>Where the player pushes, seen from the camera: the stick on the screen, or else the movement keys.</summary>
public static class MoveStick
{
    /// <summary>X to the right and Y ahead, each from -1 to 1.</summary>
    public static Vector2 Axes
    {
        get
        {
            var stick = new Vector2(VirtualAxis.Read("Horizontal"), VirtualAxis.Read("Vertical"));
            return stick == Vector2.Zero && KeysPush ? SelvaneInputSystemManager.Instance.MoveVector : stick;
        }
    }

    // The desktop mode walks by those keys itself, and each press would count twice.
    static bool KeysPush => !Device.IsMobile && !QelDesktopMode.On && !ClientAPI.UIHasFocus();

    /// <summary>Whether the stick is pushed further than that, along either axis.</summary>
    public static bool IsBeyond(float push) => Axes is var axes && (MathF.Abs(axes.X) > push || MathF.Abs(axes.Y) > push);
}
