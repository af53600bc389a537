using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

// How a camera makes its picture.
public sealed partial class Camera
{
    const float MostPixelsInSoftware = 1280 * 720;
    /// <summary>As a share of the picture.</summary>
    const float LittleWater = 0.01f;

    static readonly ShaderProperty mirrored = "_Mirror", mirrorView = "_MirrorView";
    static readonly Vector4[] mirrorRows = new Vector4[3];
    static readonly DrawList list = new();
    static readonly ViewBlock view = new();
    static readonly SunShadows shadows = new();
    static readonly SolidDepth depth = new();
    static readonly PictureFinish finish = new();
    static readonly Action solidsStand = EndSolids;
    static FrameBuffer? scene, smooth, frame, solids;
    static bool shadesSolids;
    static RenderTarget? mirror;
    static readonly Sight mirroring = new();
    static (Camera?, Water?, int Width, int Frame) lastMirror;

    /// <summary>What the last picture took.</summary>
    public int DrawnTriangles { get; private set; }
    public int Draws { get; private set; }

    internal static bool AnyOnScreen
    {
        get
        {
            foreach (var camera in all)
                if (camera.Target is null) return true;
            return false;
        }
    }

    /// <summary>The first camera on the screen leaves nothing of the old picture.</summary>
    internal static bool CoversScreen
    {
        get
        {
            foreach (var camera in all)
                if (camera.Target is null) return camera.Clear is CameraClear.Sky or CameraClear.Colour && camera.Viewport == new Rect(0, 0, 1, 1);
            return false;
        }
    }

    /// <summary>
    /// It draws nothing while one window hides the whole screen. Not the rule, since behind a loading veil the world has to be drawn
    /// to get ready.
    /// </summary>
    public bool RestsWhenHidden { get; set; }

    /// <summary>In pixels: so much of its edge does not count as hiding anything.</summary>
    internal const float EdgeOfAWindow = 3;

    bool IsResting => RestsWhenHidden
        && Screen.Hidden.Exists(static area => area.Grown(EdgeOfAWindow).Holds(new(0, 0, Screen.Width, Screen.Height)));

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
            var canvas = Target is null && Quality.Samples > 1 ? FrameBuffer.Fit(ref smooth, into.Width, into.Height, Quality.Samples) : from.Buffer!;
            Take(canvas);
            if (canvas != from.Buffer)
                using (Gpu.Draw()) canvas.CopyTo(from.Buffer!);
        }
        if (isFinished) finish.Apply(this, Projection * View, depth, ref from, ref to);
        foreach (var pass in HasImagePass ? ImagePass!.GetInvocationList() : [])
        {
            ((Action<RenderTarget, RenderTarget>)pass)(from, to);
            (from, to) = (to, from);
        }
        using (Gpu.Draw()) from.Buffer!.CopyTo(into);
        from.GiveBack();
        to.GiveBack();
    }

    bool HasImagePass => ImagePass is not null && Quality.ImagePasses && Viewport == new Rect(0, 0, 1, 1);

    void Take(FrameBuffer into)
    {
        Current = this;
        AboutToDraw?.Invoke(this);
        var own = new Viewpoint(this);
        using var turn = Gpu.Draw();
        PaintTexts(new Frustum(own.ViewProjection));
        shadows.Draw(this, own);
        // Most water in the camera's direction lies behind something. Whoever wants a single picture cannot learn that from the last one.
        var watches = Target is null && FirstUse.MayWait;
        if (MirroringWater(own) is { } water && (!watches || mirroring.MayShow(water))) DrawMirror(water, into);
        list.Watched = watches ? mirroring : null;
        Draw(into, own, Mask);
        list.Watched = null;
        (DrawnTriangles, Draws) = (list.Triangles, list.Draws);
        Current = null;
    }

    /// <summary>Most have been painted at the start of the frame. These are for who was moved since.</summary>
    void PaintTexts(in Frustum frustum)
    {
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
        var (x, y, width, height) = ((int)(Viewport.X * into.Width), (int)(Viewport.Y * into.Height),
            (uint)(Viewport.Width * into.Width), (uint)(Viewport.Height * into.Height));
        Gl.Viewport(x, y, width, height);
        ClearPicture(x, y, width, height, whole: width == into.Width && height == into.Height);
        if (Target is null && !from.IsMirrored && !HasImagePass && !IsFinished) LeaveOutHidden(into);
        Gl.FrontFace(from.IsMirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);

        depth.Forget();
        var isWhole = !from.IsMirrored && Target is null && (width, height) == ((uint)into.Width, (uint)into.Height);
        (solids, shadesSolids) = (into, isWhole && IsFinished);
        var asksForDepth = isWhole && Quality.SoftParticles || shadesSolids && PictureFinish.NeedsDepth;
        view.Upload(from, width, height, shadows);
        var frustum = new Frustum(from.ViewProjection);
        list.Begin(from);
        foreach (var renderer in Renderer.All)
            if (!renderer.IsLeftOut && Layers.Contains(mask, renderer.Object.Layer)) Collect(renderer, frustum, from);
        if (!from.IsMirrored) Instances.Collect(list, this);
        list.Draw(Clear == CameraClear.Sky ? Sky.Material.Live() : null, shadows, asksForDepth ? solidsStand : null);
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

    /// <summary>Ripples swallow what stands low or far away; triangles are too dear to draw it for that.</summary>
    static bool IsWorthMirroring(Renderer renderer, in Bounds bounds, Vector3 mirroredEye)
    {
        if (renderer is Water) return false;
        var away = Vector3.Distance(bounds.ClosestPoint(mirroredEye), mirroredEye);
        return bounds.Extents.Y * 2 > away * 0.04f && (renderer is not SkinRenderer || away < 15);
    }

    /// <summary>The nearest visible water that mirrors the world. A camera draws one mirrored picture at most.</summary>
    Water? MirroringWater(in Viewpoint from)
    {
        Water? nearest = null;
        foreach (var renderer in Renderer.All)
        {
            if (renderer is not Water { Mirrors: not 0, IsLeftOut: false } water || !Layers.Contains(Mask, water.Object.Layer)) continue;
            var depth = from.Eye.Y - water.Object.Position.Y;
            if (depth <= 0 || nearest is not null && nearest.Object.Position.Y > water.Object.Position.Y) continue;
            if (new Frustum(from.ViewProjection).Meets(water.Bounds)) nearest = water;
        }
        return nearest;
    }

    void DrawMirror(Water water, FrameBuffer into)
    {
        // Without a graphics processor a picture serves two frames, and four where little water shows: ripples hide the delay.
        var serves = FirstUse.MayWait && mirroring.Pixels < into.Width * into.Height * LittleWater ? 4 : 2;
        var age = lastMirror == (this, water, into.Width, lastMirror.Frame) ? Clock.Frame - lastMirror.Frame : int.MaxValue;
        if (Quality.IsSoftware && age > 0 && age < serves) return;
        lastMirror = (this, water, into.Width, Clock.Frame);
        // Half as wide and a third as high: ripples draw the picture out anyway.
        var (width, height) = (Math.Max(1, into.Width / 2), Math.Max(1, into.Height / 3));
        if (mirror.Live() is not { } picture || (picture.Width, picture.Height) != (width, height))
        {
            mirror?.Destroy();
            mirror = picture = new(width, height, "Mirror");
        }
        var from = new Viewpoint(this, new Mirror(water.Object.Position.Y));
        Draw(picture.Buffer!, from, Mask & water.Mirrors);
        water.Overrides.Set(mirrored, picture);
        var rows = from.ViewProjection.Transposed;
        (mirrorRows[0], mirrorRows[1], mirrorRows[2]) = (rows.X, rows.Y, rows.W);
        water.Overrides.Set(mirrorView, mirrorRows);
    }

    void ClearPicture(int x, int y, uint width, uint height, bool whole)
    {
        if (Clear == CameraClear.Nothing) return;
        if (!whole)
        {
            Gl.Enable(EnableCap.ScissorTest);
            Gl.Scissor(x, y, width, height);
        }
        Gl.DepthMask(true);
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
            int left = (int)MathF.Ceiling(area.X * across), right = (int)(area.Right * across);
            int bottom = (int)MathF.Ceiling((Screen.Height - area.Bottom) * down), top = (int)((Screen.Height - area.Y) * down);
            Gl.Scissor(left, bottom, (uint)Math.Max(0, right - left), (uint)Math.Max(0, top - bottom));
            Gl.Clear(ClearBufferMask.DepthBufferBit);
        }
        Gl.ClearDepth(1);
        Gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Pictures for windows come before the windows, and those before the world: see <see cref="ScreenPainter"/>.</summary>
    static void DrawTargets()
    {
        if (!Screen.IsVisible) return;
        GpuName.ReleaseForgotten();
        // Whoever changes a picture while others are being drawn with it waits for them, so new texts come first.
        if (!Screen.KeepsWorld)
            using (Gpu.Draw())
                foreach (var camera in all)
                    if (camera.Target is null && !camera.IsResting) camera.PaintTexts(new Frustum(camera.Projection * camera.View));
        DrawAll(static camera => camera.Target is not null);
    }

    /// <summary>Draws into a picture of their own when it has another size or more samples.</summary>
    static void DrawOnScreen()
    {
        if (Screen.IsVisible && !Screen.KeepsWorld && AnyOnScreen)
        {
            var picture = Screen.Picture!;
            frame = Scene(picture);
            DrawAll(static camera => camera.Target is null);
            if (frame != picture)
                using (Gpu.Draw()) frame.CopyTo(picture);
        }
        Instances.Clear();
    }

    static void DrawAll(Predicate<Camera> chosen)
    {
        // By number: a listener may add or remove cameras.
        for (var i = 0; i < all.Count; i++)
            if (chosen(all[i])) all[i].Guard(static camera => ((Camera)camera).DrawFrame());
    }

    void DrawFrame()
    {
        if (Target is not null) DrawWhereItShows();
        else if (!IsResting) Draw(frame!);
    }

    static FrameBuffer Scene(FrameBuffer picture)
    {
        var scale = Math.Clamp(Quality.RenderScale, 0.25f, 2);
        // In a large window it would show a few sharp pictures a second. Stepped frames have all the time there is.
        if (Quality.IsSoftware && Clock.SteppedBy is null)
            scale = MathF.Min(scale, MathF.Sqrt(MostPixelsInSoftware / ((float)picture.Width * picture.Height)));
        // A picture that goes through passes gets its samples before them.
        var samples = all.Exists(static camera => camera.Target is null && (camera.HasImagePass || camera.IsFinished)) ? 1 : Quality.Samples;
        var (width, height) = ((int)(picture.Width * scale), (int)(picture.Height * scale));
        return width == picture.Width && height == picture.Height && samples <= 1 ? picture : FrameBuffer.Fit(ref scene, width, height, samples);
    }

    [OnLoad(LoadPhase.Reset, -930)]
    static void Reset()
    {
        all.Clear();
        AboutToDraw = null;
        Current = null;
        lastMirror = default;
        Instances.Clear();
        Engine.Each(FrameMoment.Draw, DrawTargets);
    }

    [OnLoad(LoadPhase.Reset, -910)]
    static void ResetScreen() => Engine.Each(FrameMoment.Draw, DrawOnScreen);
}
