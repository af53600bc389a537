namespace Selvane;

/// <summary>Switches the pictures of a faded panel off. Canvases here pass such a panel over anyway, so no played one has it.</summary>
public sealed class CanvasGroupImageOptimizer : Component
{
    /// <summary>The one beside it, when not set.</summary>
    public CanvasGroup? canvasGroup;
    /// <summary>The opacity up to which they are off.</summary>
    public float disableThreshold = 0.01f;

    (CanvasPicture Picture, bool WasOn)[] allImages = [];
    bool imagesEnabled;

    public void RefreshImageCache() =>
        allImages = [.. Object.GetAllInChildren<CanvasPicture>(inactive: true).Select(static picture => (picture, picture.Enabled))];

    public void ToggleImages(bool enable)
    {
        imagesEnabled = enable;
        foreach (var (picture, wasOn) in allImages) picture.Live()?.Enabled = enable && wasOn;
    }

    protected override void OnCreated()
    {
        canvasGroup ??= Get<CanvasGroup>();
        if (canvasGroup is null)
        {
            Log.Error($"CanvasGroupImageOptimizer on {Name}: No CanvasGroup found!", this);
            Enabled = false;
            return;
        }
        RefreshImageCache();
        imagesEnabled = true;
    }

    protected override void OnLateFrame()
    {
        if (canvasGroup.Live() is { } group && group.Opacity > disableThreshold != imagesEnabled) ToggleImages(!imagesEnabled);
    }

    protected override void OnDisabled()
    {
        if (!imagesEnabled) ToggleImages(true);
    }
}
