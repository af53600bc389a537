namespace Diya;

/// <summary>
/// A window onto a <see cref="Diya.Stage"/>, drawn anew thirty times a second while it can be seen, twenty without a graphics processor.
/// Meanwhile things live there; otherwise the stage sleeps.
/// </summary>
public class StageView : Element
{
    public StageView()
    {
        IgnoresPointer = true;
        Schedule.Every(MsAPicture, Draw);
        On<Detach>(_ => Stage.Live()?.Object.Active = false);
    }

    /// <summary>How long each picture of a stage is shown.</summary>
    public static float MsAPicture => Quality.IsSoftware ? 50 : 1000f / 30;

    public Stage? Stage { get; set; }

    void Draw()
    {
        var stage = Stage.Live();
        var isCovered = IsShown && IsCovered;
        stage?.Object.Active = IsShown && !isCovered;
        // The last picture stays, for when it comes to light again.
        if (isCovered) return;
        if (stage is null || !IsShown)
        {
            Style.BackgroundImage = null;
            return;
        }
        // The size that it is laid out with: a window that grows in as it opens needs no new picture for every step.
        var pixels = Box.Size * Panel!.PixelsPerUnit;
        if (pixels.X < 1 || pixels.Y < 1 || !Screen.IsWatched) return;
        stage.Draw((int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
        Style.BackgroundImage = stage.Picture;
    }
}
