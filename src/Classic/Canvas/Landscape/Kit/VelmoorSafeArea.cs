namespace Qel;

/// <summary>Keeps its element within what neither notches nor bars cover of the screen. Its parent fills the screen.</summary>
public sealed class VelmoorSafeArea : CanvasPart
{
    Rect? applied;

    protected override void OnCreated() => Apply();
    protected override void OnFrame() => Apply();

    void Apply()
    {
        var safe = Screen.SafeArea;
        if (safe == applied || Screen.Width < 1 || Screen.Height < 1) return;
        var pixel = new Vector2(1f / Screen.Width, 1f / Screen.Height);
        Box.LowerAnchor = Vector2.Scale(safe.Position, pixel);
        Box.UpperAnchor = Vector2.Scale(safe.Position + safe.Size, pixel);
        Box.SizeOffset = Vector2.Zero;
        Box.AnchoredPosition = Vector2.Zero;
        applied = safe;
    }
}
