namespace Selvane;

/// <summary>Shows whoever stands on a <see cref="PreviewStand"/>, at the pace of every other stage and only while it is seen.</summary>
public sealed class FigureView : Element
{
    SceneObject? framed;

    public FigureView()
    {
        IgnoresPointer = true;
        Schedule.Every(StageView.MsAPicture, Draw);
    }

    public PreviewStand? Stand { get; set; }

    /// <summary>Draws at once, or forgets the last picture when nobody is there. Otherwise that happens by itself.</summary>
    public void Draw()
    {
        if (!IsShown || Stand is not { Body: { } body, Camera: { } camera })
        {
            Style.BackgroundImage = null;
            framed = null;
            return;
        }
        var pixels = Box.Size * Panel!.PixelsPerUnit;
        if (pixels.X < 1 || pixels.Y < 1 || !Screen.IsWatched) return;
        var isNew = camera.FitTarget((int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y), samples: 4);
        if (isNew || framed != body) Stand.Frame();
        framed = body;
        camera.DrawNow();
        Style.BackgroundImage = camera.Target;
    }
}
