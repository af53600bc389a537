namespace Selvane;

/// <summary>Lets a picture flare up and fade when its button is clicked, also while the game pauses.</summary>
public sealed class UIClickPulse : Component
{
    public CanvasPicture? pulseImage;
    public Colour startColor = new(1, 0.85f, 0.4f);
    public float startScale = 1, endScale = 1.5f;
    /// <summary>In seconds.</summary>
    public float duration = 0.3f;
    public bool autoSubscribeToButton = true;

    CanvasButton? cachedButton;
    double? startTime;

    public void Play()
    {
        if (!IsActive || pulseImage is null) return;
        startTime = Clock.UnscaledTime;
        Show(0);
    }

    protected override void OnCreated()
    {
        Show(1);
        if (autoSubscribeToButton) cachedButton = Get<CanvasButton>();
        cachedButton?.Clicked += Play;
    }

    protected override void OnDestroyed() => cachedButton?.Clicked -= Play;
    protected override void OnDisabled() => Show(1);

    protected override void OnFrame()
    {
        if (startTime is { } start) Show(duration > 0 ? Maths.Clamp01((float)(Clock.UnscaledTime - start) / duration) : 1);
    }

    /// <param name="share">1 is over, and not to be seen.</param>
    void Show(float share)
    {
        if (share >= 1) startTime = null;
        if (pulseImage.Live() is not { } picture) return;
        picture.Colour = startColor.WithAlpha(startColor.A * (1 - share));
        var scale = share < 1 ? Maths.Lerp(startScale, endScale, share) : startScale;
        picture.Object.LocalScale = new(scale, scale, 1);
    }
}
