namespace Selvane;

/// <summary>The tool bar's way out of an arena or a dungeon.</summary>
public sealed class CanvasInstanceExit : CanvasPart
{
    public void LeaveInstance() => InstanceExit.LeaveInstance(this);
}
