namespace Selvane;

/// <summary>Where a window was left.</summary>
public sealed class SelvaneWindowsSettings
{
    public string windowName = "";
    public float x, y, z;
}
