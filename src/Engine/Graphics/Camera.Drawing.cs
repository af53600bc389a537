/*
 * Makes a camera's picture, in its target or on the screen. DrawWhereItShows and the frame's
 * DrawFrame both lead to Draw, which goes straight to Take, or puts borrowed pictures around it
 * when image passes or volume effects follow. Take runs the listeners, paints texts, shadows and a
 * water mirror, then calls the Draw that clears, collects what the frustum meets and has the list
 * paint it, with EndSolids as the step between solid and see-through things. List, view block,
 * shadows and depth are shared by the cameras, so one picture has to end before the next begins.
 */
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

// How a camera makes its picture.
public sealed partial class Camera
{
    static readonly DrawList list = new();
    static readonly ViewBlock view = new();
    static readonly SunShadows shadows = new();
    static readonly SolidDepth depth = new();
    static readonly PictureFinish finish = new();
    /// <summary>
    /// One delegate for all pictures. It takes no arguments, so Draw leaves what EndSolids needs in
    /// solids and shadesSolids first.
    /// </summary>
    static readonly Action solidsStand = EndSolids;
    static FrameBuffer? smooth, solids;
    static bool shadesSolids;

    /// <summary>The cost of the last picture.</summary>
    public int DrawnTriangles { get; private set; }
    public int Draws { get; private set; }

    /// <summary>Draws at once, also while disabled.</summary>
    public void DrawNow()
    {
        // Whoever asks for one picture gets a whole one.
        FirstUse.MayWait = false;
        try
        {
            DrawWhereItShows();
        }
        finally
        {
            FirstUse.MayWait = true;
        }
    }

    void DrawWhereItShows()
    {
        if (!IsReady) return;
        if (Target is { } target)
        {
            // With passes the last copy in Draw goes straight to the buffer; without them the
            // world is drawn on the canvas and copied below if that is another one.
            if ((HasImagePass ? target.Buffer : target.Canvas) is not { } canvas) return;
            Draw(canvas);
            if (canvas != target.Buffer)
                using (Gpu.Draw()) canvas.CopyTo(target.Buffer!);
            target.MarkDrawn();
        }
        else if (Screen.Picture is { } picture)
        {
            Draw(picture);
            Screen.MarkChanged();
        }
    }

    /// <summary>Whether the effects of the scene's volumes are laid over its picture: over one alone, the player's view.</summary>
    internal bool IsFinished => Target is null
        && TakesVolumes && Quality.ImagePasses && Viewport == new Rect(0, 0, 1, 1) && PostVolume.AnyInEffect && Main == this;

    /// <summary>
    /// Whatever way is taken, the finished picture ends up in "into". Passes read one picture and
    /// write another, hence two borrowed ones of the same size, returned at the end.
    /// </summary>
    void Draw(FrameBuffer into)
    {
        var isFinished = IsFinished;
        if (!HasImagePass && !isFinished)
        {
            Take(into);
            return;
        }
        var (from, to) = (RenderTarget.Borrow(into.Width, into.Height), RenderTarget.Borrow(into.Width, into.Height));
        if (Clear is CameraClear.Depth or CameraClear.Nothing)
        {
            // What earlier cameras drew belongs to the picture.
            using (Gpu.Draw()) into.CopyTo(from.Buffer!);
            Take(from.Buffer!);
        }
        else
        {
            // Scene gives the shared frame a single sample as soon as a screen camera has passes,
            // so the samples are taken here, and copied into the plain picture that passes read.
            var canvas = Target is null && Quality.Samples > 1 ? FrameBuffer.Fit(ref smooth, into.Width, into.Height, Quality.Samples) : from.Buffer!;
            Take(canvas);
            if (canvas != from.Buffer)
                using (Gpu.Draw()) canvas.CopyTo(from.Buffer!);
        }
        if (isFinished) finish.Apply(this, Projection * View, depth, ref from, ref to);
        // Passes are called one by one so that the pictures can change places in between: the
        // first writes "to", which the second gets as "from". After the last swap the result is in
        // "from".
        foreach (var pass in HasImagePass ? ImagePass!.GetInvocationList() : [])
        {
            ((Action<RenderTarget, RenderTarget>)pass)(from, to);
            (from, to) = (to, from);
        }
        using (Gpu.Draw()) from.Buffer!.CopyTo(into);
        from.GiveBack();
        to.GiveBack();
    }

    /// <summary>
    /// Passes work on entire pictures, so a camera that fills only part of its picture goes without
    /// them.
    /// </summary>
    bool HasImagePass => ImagePass is not null && Quality.ImagePasses && Viewport == new Rect(0, 0, 1, 1);

    void Take(FrameBuffer into)
    {
        Current = this;
        AboutToDraw?.Invoke(this);
        // Taken after the listeners, so that a camera they move is drawn from its new place.
        var own = new Viewpoint(this);
        using var turn = Gpu.Draw();
        PaintTexts(new Frustum(own.ViewProjection));
        shadows.Draw(this, own);
        // Most water in the camera's direction lies behind something. Whoever wants a single picture cannot learn that from the last one.
        var watches = Target is null && FirstUse.MayWait;
        if (MirroringWater(own) is { } water && (!watches || mirroring.MayShow(water))) DrawMirror(water, into);
        // Set only after the mirror is drawn, so that just the camera's own view is watched.
        list.Watched = watches ? mirroring : null;
        Draw(into, own, Mask);
        list.Watched = null;
        DrawnTriangles = list.Triangles;
        Draws = list.Draws;
        Current = null;
    }

    /// <summary>Most have been painted at the start of the frame. These are for who was moved since.</summary>
    void PaintTexts(in Frustum frustum)
    {
        // A changed number means the atlas was begun anew during the pass. One repeat follows, not
        // a loop, so texts that can never fit together do not hang the frame.
        var filling = TextAtlas.Filling;
        PaintEachText(frustum);
        // It ran full and began anew: those that came before would be missing for a frame.
        if (TextAtlas.Filling != filling) PaintEachText(frustum);
    }

    void PaintEachText(in Frustum frustum)
    {
        foreach (var renderer in Renderer.All)
            if (renderer is WorldText { IsLeftOut: false } text && Layers.Contains(Mask, text.Object.Layer)) text.PaintFor(this, frustum);
    }

    void Draw(FrameBuffer into, in Viewpoint from, int mask)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Id);
        var x = (int)(Viewport.X * into.Width);
        var y = (int)(Viewport.Y * into.Height);
        var width = (uint)(Viewport.Width * into.Width);
        var height = (uint)(Viewport.Height * into.Height);
        Gl.Viewport(x, y, width, height);
        ClearPicture(x, y, width, height, whole: width == into.Width && height == into.Height);
        // After the clearing, which would overwrite these depths. Left out where passes or effects
        // follow, since they work on the picture as a whole.
        if (Target is null && !from.IsMirrored && !HasImagePass && !IsFinished) LeaveOutHidden(into);
        // A mirrored view turns the corners of every triangle the other way round.
        Gl.FrontFace(from.IsMirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);

        depth.Forget();
        // EndSolids sets the viewport to the full size, so it may only be asked for when this
        // picture fills its buffer; both halves of asksForDepth depend on that.
        var isWhole = !from.IsMirrored && Target is null && (width, height) == ((uint)into.Width, (uint)into.Height);
        solids = into;
        shadesSolids = isWhole && IsFinished;
        var asksForDepth = isWhole && Quality.SoftParticles || shadesSolids && PictureFinish.NeedsDepth;
        view.Upload(from, width, height, shadows);
        var frustum = new Frustum(from.ViewProjection);
        list.Begin(from);
        foreach (var renderer in Renderer.All)
            if (!renderer.IsLeftOut && Layers.Contains(mask, renderer.Object.Layer)) Collect(renderer, frustum, from);
        if (!from.IsMirrored) Instances.Collect(list, this);
        list.Draw(Clear == CameraClear.Sky ? Sky.Material.Live() : null, shadows, asksForDepth ? solidsStand : null);
        // Clearing obeys the depth mask, and see-through things may have left it off.
        Gl.DepthMask(true);
        Gl.FrontFace(FrontFaceDirection.CW);
    }

    /// <summary>Between the solid things of a picture and all that one can see through.</summary>
    static void EndSolids()
    {
        depth.Take(solids!);
        if (shadesSolids && depth.IsTaken) finish.ShadeSolids(solids!);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, solids!.Id);
        Gl.Viewport(0, 0, (uint)solids.Width, (uint)solids.Height);
    }

    void Collect(Renderer renderer, in Frustum frustum, in Viewpoint from)
    {
        // This guards the collecting alone; what fails later, while the list draws, is not caught
        // here.
        try
        {
            var bounds = renderer.Bounds;
            if (!frustum.Meets(bounds) || from.IsMirrored && !IsWorthMirroring(renderer, bounds, from.Eye)) return;
            renderer.SeenIn = Clock.Frame;
            list.Collect(renderer, bounds, from);
        }
        catch (Exception exception)
        {
            // One thing that cannot be drawn must not take the world with it.
            renderer.ForcedOff = true;
            Log.Error($"{renderer} cannot be drawn and is switched off", exception, renderer);
        }
    }

    void ClearPicture(int x, int y, uint width, uint height, bool whole)
    {
        if (Clear == CameraClear.Nothing) return;
        // Clearing ignores the viewport, so a camera with part of the picture needs the scissor to
        // spare the rest.
        if (!whole)
        {
            Gl.Enable(EnableCap.ScissorTest);
            Gl.Scissor(x, y, width, height);
        }
        Gl.DepthMask(true);
        // Colours are multiplied by their opacity: red 0.8 at opacity 0.5 is written as 0.4.
        Gl.ClearColor(Background.R * Background.A, Background.G * Background.A, Background.B * Background.A, Background.A);
        Gl.Clear(ClearBufferMask.DepthBufferBit | (Clear == CameraClear.Depth ? 0 : ClearBufferMask.ColorBufferBit));
        Gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Where a window hides the world, everything counts as lying behind the nearest point.</summary>
    static void LeaveOutHidden(FrameBuffer into)
    {
        if (Screen.Hidden.Count == 0) return;
        float across = (float)into.Width / Screen.Width, down = (float)into.Height / Screen.Height;
        Gl.Enable(EnableCap.ScissorTest);
        Gl.ClearDepth(0);
        foreach (var area in Screen.Hidden)
        {
            // Edges are rounded inwards, so a pixel that is only partly hidden is still drawn. At
            // half scale, 101 to 301 becomes 51 to 150.
            int left = (int)MathF.Ceiling(area.X * across), right = (int)(area.Right * across);
            // Screen areas count from the top, the scissor from the bottom, so the area's lower
            // edge gives "bottom".
            int bottom = (int)MathF.Ceiling((Screen.Height - area.Bottom) * down), top = (int)((Screen.Height - area.Y) * down);
            // Rounding can put right before left, as 101 to 101.5 at half scale gives 51 and 50;
            // unsigned, that -1 would be a huge width.
            Gl.Scissor(left, bottom, (uint)Math.Max(0, right - left), (uint)Math.Max(0, top - bottom));
            Gl.Clear(ClearBufferMask.DepthBufferBit);
        }
        // ClearPicture relies on this value without setting it.
        Gl.ClearDepth(1);
        Gl.Disable(EnableCap.ScissorTest);
    }
}
