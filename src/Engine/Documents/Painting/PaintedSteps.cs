using SkiaSharp;

namespace Diya;

/// <summary>The paint steps of one element as they came out the last time, ready to be shown again.</summary>
sealed class PaintedSteps
{
    static readonly Brush brush = new();

    SKPicture? picture;

    /// <summary>How far they reach, in the element's local units.</summary>
    public Rect Reach { get; private set; }

    /// <summary>A live picture that they show.</summary>
    public Picture? Live { get; private set; }

    public void Forget()
    {
        picture?.Dispose();
        picture = null;
    }

    /// <summary>Runs the steps, unless what they painted last still holds.</summary>
    public PaintedSteps Of(Element element, List<Action<Brush>> steps)
    {
        if (picture is not null) return this;
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(-1e6f, -1e6f, 1e6f, 1e6f));
        brush.Begin(canvas, element.Box);
        brush.Pixel = 1 / (element.Panel?.PixelsPerUnit ?? 1);
        foreach (var step in steps.ToArray())
        {
            try
            {
                step(brush);
                brush.Finish();
            }
            catch (Exception exception)
            {
                Log.Error($"A paint step of {element} failed", exception);
            }
        }
        (Reach, Live) = (brush.Reach, brush.Live);
        picture = Live is null ? recorder.EndRecording() : Gpu.Hold(recorder.EndRecording());
        return this;
    }

    public void Paint(SKCanvas canvas, float opacity)
    {
        if (opacity >= 1)
        {
            canvas.DrawPicture(picture!);
            return;
        }
        canvas.SaveLayer(Reach.ToSkia(), Paints.FillWith(Colour.White, opacity));
        canvas.DrawPicture(picture!);
        canvas.Restore();
    }
}
