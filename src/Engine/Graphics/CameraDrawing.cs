namespace Diya;

public sealed partial class Camera
{
    /// <summary>Draws at once, also while disabled.</summary>
    public void DrawNow()
    {
        Current = this;
        AboutToDraw?.Invoke(this);
        Current = null;
    }

    [OnLoad(LoadPhase.Reset, -930)]
    static void Reset()
    {
        all.Clear();
        AboutToDraw = null;
        Current = null;
    }
}
