namespace Qel;

/// <summary>Keeps a canvas box clear of notches and round corners.</summary>
public sealed class QelSafeAreaRoot : CanvasPart
{
    /// <summary>Less than this share of the screen cannot be right.</summary>
    const float LeastShare = 0.1f;

    public bool applyHorizontal = true, applyVertical = true;
    /// <summary>In pixels, on every side that is followed.</summary>
    public float extraPaddingPx;

    (Rect Area, int Width, int Height) last;

    protected override void OnEnabled() => OnFrame();

    protected override void OnFrame()
    {
        var now = (Screen.SafeArea, Screen.Width, Screen.Height);
        if (now == last || Screen.Width < 1 || Screen.Height < 1) return;
        last = now;
        var safe = Screen.SafeArea;
        var (left, right) = Between(applyHorizontal, safe.X, safe.Width, Screen.Width);
        var (foot, top) = Between(applyVertical, safe.Y, safe.Height, Screen.Height);
        if (right - left < LeastShare || top - foot < LeastShare) return;
        Box.LowerAnchor = new(left, foot);
        Box.UpperAnchor = new(right, top);
        Box.AnchoredPosition = Box.SizeOffset = Vector2.Zero;
    }

    (float From, float To) Between(bool isFollowed, float start, float length, float whole)
    {
        var padding = MathF.Max(extraPaddingPx, 0);
        return isFollowed ? ((start + padding) / whole, (start + length - padding) / whole) : (0, 1);
    }
}
