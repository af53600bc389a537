using SkiaSharp;

namespace Diya;

/// <summary>
/// The paint steps of one element as they came out the last time, ready to be shown again.
/// Steps that make nothing but meshes, as effects do, need neither a recording nor a layer to fade in, and allocate nothing.
/// </summary>
sealed class PaintedSteps : IBrushGround
{
    static readonly Brush brush = new();

    /// <summary>The meshes that were painted before the recording began, if it ever did.</summary>
    readonly KeptMeshes meshes = new();

    SKPictureRecorder? recorder;
    SKPicture? picture;
    bool isPainted;

    /// <summary>How far they reach, in the element's local units.</summary>
    public Rect Reach { get; private set; }

    /// <summary>A live picture that they show.</summary>
    public Picture? Live { get; private set; }

    KeptMeshes IBrushGround.Meshes => meshes;

    SKCanvas IBrushGround.BeginCanvas() => (recorder = new()).BeginRecording(new SKRect(-1e6f, -1e6f, 1e6f, 1e6f));

    public void Forget()
    {
        meshes.Clear();
        picture?.Dispose();
        picture = null;
        isPainted = false;
    }

    /// <summary>Runs the steps, unless what they painted last still holds.</summary>
    public PaintedSteps Of(Element element, Action<Brush>[] steps)
    {
        if (isPainted) return this;
        brush.Begin(this, element.Box, pixel: 1 / (element.Panel?.PixelsPerUnit ?? 1));
        foreach (var step in steps)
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
        Reach = brush.Reach;
        Live = brush.Live;
        isPainted = true;
        if (recorder is null) return this;
        picture = Live is null ? recorder.EndRecording() : Gpu.Hold(recorder.EndRecording());
        recorder.Dispose();
        recorder = null;
        return this;
    }

    public void Paint(SKCanvas canvas, float opacity)
    {
        if (picture is null)
        {
            meshes.Draw(canvas, opacity);
            return;
        }
        if (opacity < 1) canvas.SaveLayer(Reach.ToSkia(), Paints.FillWith(Colour.White, opacity));
        meshes.Draw(canvas);
        canvas.DrawPicture(picture);
        if (opacity < 1) canvas.Restore();
    }
}
