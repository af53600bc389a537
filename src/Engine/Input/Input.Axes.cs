namespace Diya;

public static partial class Input
{
    // How fast a key moves its axis, per second; a full push takes a third of a second.
    const float AxisSpeed = 3;
    const float AxisPerPixel = 0.1f, AxisPerNotch = 0.1f;
    static float horizontal, vertical;

    /// <summary>
    /// The device's named axes: "Horizontal" and "Vertical" follow the arrow keys and W, A, S, D from -1 to 1; and rest while keys write
    /// text; "Mouse X" and "Mouse Y" are this frame's movement; "Mouse ScrollWheel" is positive away from the player. 0 for any other name.
    /// </summary>
    public static float Axis(string name) => name switch
    {
        "Horizontal" => horizontal,
        "Vertical" => vertical,
        "Mouse X" => PointerStep.X * AxisPerPixel,
        "Mouse Y" => PointerStep.Y * AxisPerPixel,
        "Mouse ScrollWheel" => -Wheel.Y * AxisPerNotch,
        _ => 0,
    };

    static void UpdateAxes()
    {
        PointerStep = Pointer - lastPointer;
        horizontal = Follow(horizontal, Direction(Key.RightArrow, Key.D) - Direction(Key.LeftArrow, Key.A));
        vertical = Follow(vertical, Direction(Key.UpArrow, Key.W) - Direction(Key.DownArrow, Key.S));
    }

    static int Direction(Key key, Key other) => !Router.IsTyping && (IsHeld(key) || IsHeld(other)) ? 1 : 0;

    /// <summary>Turning round starts from the middle.</summary>
    static float Follow(float value, int wanted) =>
        Maths.MoveTowards(value * wanted < 0 ? 0 : value, wanted, AxisSpeed * Clock.UnscaledStep);
}
