using Silk.NET.OpenGL;
using SkiaSharp;

namespace Diya;

/// <summary>
/// The player's screen: a window, or a picture in memory of the same size. Cameras draw first, then everything flat is laid over that. The finished
/// picture stands until something changes it.
/// </summary>
public static class Screen
{
    static FrameBuffer? picture;
    static SKSurface? surface;
    static int generation;
    static bool changed, shown, hadCamera, isSkipped, isHasty;
    /// <summary>Set while a picture is painted that nobody has seen yet: it stands once everything before this mark is drawn.</summary>
    static nint unseen;

    /// <summary>In pixels.</summary>
    public static int Width { get; private set; }
    public static int Height { get; private set; }

    /// <summary>The part that no notch or bar covers, in pixels from the bottom left.</summary>
    public static Rect SafeArea =>
        Window.IsOpen && Window.SafeArea is { IsEmpty: false } area
            ? new(area.X, Height - area.Bottom, area.Width, area.Height)
            : new(0, 0, Width, Height);

    /// <summary>The part that an on-screen keyboard covers, in pixels from the bottom left; a desktop has none.</summary>
    public static Rect KeyboardArea => default;

    /// <summary>Changes the size, as a player does who pulls at the window's edge.</summary>
    public static void Resize(int width, int height)
    {
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        Window.Size = (Width, Height);
        Refit();
    }

    /// <summary>While false, frames pass undrawn, as behind a minimised window: for whoever looks only now and then.</summary>
    public static bool IsWatched
    {
        get;
        set
        {
            if (value && !field) Repaint();
            field = value;
        }
    }

    /// <summary>Something hides the world while a scene comes in: as much of it as possible is made ready in each frame.</summary>
    public static bool IsCovered { get; set; }

    /// <summary>One frame in so many is drawn, to save power; the game itself runs in all of them.</summary>
    public static int DrawInterval { get; set => field = Math.Max(1, value); } = 1;

    /// <summary>Whether this frame is drawn at all: there is a screen, and somebody can see it.</summary>
    internal static bool IsVisible => Gpu.IsReady && IsWatched && !isSkipped && !Window.IsMinimised;

    /// <summary>
    /// Set while a frame is drawn whose picture starts anew, because a camera drew or the size changed: all that is flat must be painted.
    /// Otherwise the last picture still stands, and only what changed needs painting, followed by <see cref="MarkChanged"/>.
    /// </summary>
    internal static bool StartsAnew { get; private set; }

    /// <summary>
    /// Set while a frame is drawn in which the world stands still: cameras leave the screen alone, and what is flat is laid over the last picture.
    /// </summary>
    internal static bool KeepsWorld { get; private set; }

    /// <summary>
    /// A player waits for what has just opened. Without a graphics processor the world takes most of a frame, so the next one shows it as it was,
    /// and the new window sooner. What the window hides may shine through it for that moment.
    /// </summary>
    public static void Hasten() => isHasty = true;

    /// <summary>For painting straight onto this frame; null when nothing is drawn.</summary>
    internal static SKSurface? Surface => IsVisible ? surface ??= picture!.ToSurface() : null;

    internal static FrameBuffer? Picture => picture;

    /// <summary>
    /// Whether the world is all there. Right after a scene was loaded, things of a new kind come into view one after another: a loading
    /// veil waits for this.
    /// </summary>
    public static bool IsComplete => FirstUse.Waiting == 0;

    /// <summary>Where something flat hides the world entirely in this frame, in pixels from the top left.</summary>
    internal static List<Rect> Hidden { get; } = [];

    /// <summary>The pictures, letters and layers that the painter keeps to draw with them again, in bytes.</summary>
    public static long PainterMemory => Gpu.SkiaMemory;

    /// <summary>Says that the picture is not the one that was last shown.</summary>
    internal static void MarkChanged() => changed = true;

    /// <summary>Lets the next frame start anew, as when its ground was changed by something that no painter knows of.</summary>
    public static void Repaint() => shown = false;

    /// <summary>The finished picture as the player sees it: of this frame from its end on, of the last one before.</summary>
    public static Texture Capture()
    {
        if (picture is null) throw new InvalidOperationException("Nothing is drawn, so there is no picture to capture.");
        var pixels = picture.Read();
        // Nobody sees through the screen, whatever alpha the last painter left.
        for (var alpha = 3; alpha < pixels.Length; alpha += 4) pixels[alpha] = 255;
        return Texture.FromPixels(picture.Width, picture.Height, pixels);
    }

    /// <summary>Follows the window's size.</summary>
    internal static void Refit()
    {
        ForgetUnseen();
        if (!Gpu.IsReady) return;
        (Width, Height) = Window.Size is { Width: > 0, Height: > 0 } size ? size : (Math.Max(1, Width), Math.Max(1, Height));
        shown = false;
        if (picture is not null && generation == Gpu.Generation && (picture.Width, picture.Height) == (Width, Height)) return;
        surface?.Dispose();
        surface = null;
        if (generation == Gpu.Generation) picture?.Release();
        generation = Gpu.Generation;
        picture = new(Width, Height);
    }

    static void Begin()
    {
        ShowFinished(TimeSpan.MaxValue);
        // What changed in a frame that was skipped is not remembered, so the next picture starts anew.
        var followsSkipped = isSkipped;
        isSkipped = shown && Clock.Frame % DrawInterval != 0;
        if (!IsVisible) return;
        Gpu.LetGo();
        RenderTarget.CopyWanted();
        // Also once after the last camera has gone, whose picture must not stay behind the UI.
        // Never twice in a row, and stepped frames have all the time there is.
        KeepsWorld = isHasty && !KeepsWorld && shown
            && !followsSkipped && hadCamera && Camera.AnyOnScreen && Gpu.IsSoftware && Clock.SteppedBy is null;
        isHasty = false;
        if (KeepsWorld) return;
        StartsAnew = !shown || followsSkipped || Camera.AnyOnScreen || hadCamera;
        hadCamera = Camera.AnyOnScreen;
        if (!StartsAnew) return;
        changed = shown = true;
        if (!Camera.CoversScreen) picture!.Blacken();
    }

    /// <summary>Shows what was painted without waiting for the frame's end.</summary>
    internal static void ShowNow()
    {
        ForgetUnseen();
        if (Engine.Options.Screen == ScreenKind.Window) CopyToWindow();
        shown = false;
    }

    static void Present()
    {
        StartsAnew = false;
        if (IsVisible && changed)
        {
            changed = false;
            // A graphics processor shows it when it is finished, and nobody waits.
            if (Engine.Options.Screen == ScreenKind.Window && !Gpu.IsSoftware) CopyToWindow();
            else LeaveUnseen();
            if (KeepsWorld) ShowFinished(TimeSpan.MaxValue);
        }
        if (Gpu.IsReady && Clock.SteppedBy is null) FramePace.Keep();
    }

    /// <summary>
    /// Without a graphics processor, whoever shows a picture waits until it is drawn. So the next frame begins meanwhile, and the picture is shown
    /// as soon as there is time, at the latest before another one is painted.
    /// </summary>
    static void LeaveUnseen()
    {
        ForgetUnseen();
        unseen = Gpu.Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        Gpu.Gl.Flush();
    }

    /// <summary>Shows the last picture if it is finished within a time; false when it is not.</summary>
    internal static bool ShowFinished(TimeSpan within)
    {
        if (unseen == 0) return true;
        var nanoseconds = (ulong)Math.Min(within.TotalNanoseconds, long.MaxValue);
        if (Gpu.Gl.ClientWaitSync(unseen, SyncObjectMask.Bit, nanoseconds) == GLEnum.TimeoutExpired) return false;
        ForgetUnseen();
        if (Engine.Options.Screen == ScreenKind.Window) CopyToWindow();
        return true;
    }

    static void ForgetUnseen()
    {
        // The marks of an older context went with it.
        if (unseen != 0 && Gpu.IsReady && generation == Gpu.Generation) Gpu.Gl.DeleteSync(unseen);
        unseen = 0;
    }

    static void CopyToWindow()
    {
        using (Gpu.Draw())
        {
            Gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture!.Id);
            Gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
            Gpu.Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        }
        Window.Show();
    }

    [OnLoad(StartStep.Screen)]
    static void Reset()
    {
        (Width, Height) = (Engine.Options.Width, Engine.Options.Height);
        IsWatched = true;
        IsCovered = false;
        DrawInterval = 1;
        isSkipped = false;
        isHasty = false;
        KeepsWorld = false;
        Gpu.Stop();
        if (Window.Open(Engine.Options)) Gpu.Start();
        Refit();
        Engine.Each(FrameStep.NewPicture, Begin);
        Engine.Each(FrameStep.Showing, Present);
    }
}
