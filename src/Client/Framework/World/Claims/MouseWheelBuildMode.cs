namespace Selvane;

/// <summary>What the wheel does to the piece that hangs on the pointer.</summary>
public enum MouseWheelBuildMode
{
    Rotate,
    MoveVertical,
}
