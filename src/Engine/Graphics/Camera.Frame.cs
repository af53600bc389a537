namespace Diya;

// Which cameras draw in a frame, and in which order.
public sealed partial class Camera
{
    const float MostPixelsInSoftware = 1280 * 720;

    static FrameBuffer? scene, frame;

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

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        all.Clear();
        AboutToDraw = null;
        Current = null;
        lastMirror = default;
        Instances.Clear();
        Engine.Each(FrameStep.Stages, DrawTargets);
        Engine.Each(FrameStep.World, DrawOnScreen);
    }
}
