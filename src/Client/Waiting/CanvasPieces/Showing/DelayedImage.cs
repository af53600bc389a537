namespace Selvane;

/// <summary>Keeps a picture back for a moment.</summary>
public sealed class DelayedImage : Component
{
    const float Seconds = 2;

    public CanvasPicture? uiImage;

    protected override void OnStarted()
    {
        uiImage.Live()?.Enabled = false;
        After(Seconds, () => uiImage.Live()?.Enabled = true);
    }
}
