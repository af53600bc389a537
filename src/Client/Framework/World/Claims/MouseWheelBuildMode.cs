namespace Selvane;

/// <summary>The use of the mouse wheel while a piece hangs on the pointer.</summary>
public enum MouseWheelBuildMode
{
    Rotate,
    MoveVertical,
}
