using System.Globalization;

namespace Selvane;

/// <summary>Shows a badge while the number on a label is above 0.</summary>
public sealed class CanvasNotificationFromRich : Component
{
    public CanvasLabel? sourceRich;
    public CanvasPicture? notificationImage;

    protected override void OnFrame()
    {
        if (int.TryParse(sourceRich.Live()?.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var count))
            notificationImage.Live()?.Enabled = count > 0;
    }
}
