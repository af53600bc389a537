using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Diya;

/// <summary>The OpenGL context, which our own drawing shares with Skia's.</summary>
static class Gpu
{
    static int drawing;
    static bool isSoftware;
    static GRContext? skia;

    public static GL Gl { get; private set; } = null!;
    /// <summary>Skia's way to the graphics processor. Without one it paints in memory, and this is never made.</summary>
    public static GRContext Skia => skia ??= MakeSkia();

    public static bool IsReady { get; private set; }

    /// <summary>The number of the context. What was uploaded to an older one is gone.</summary>
    public static int Generation { get; private set; }

    public static string Renderer { get; private set; } = "";

    /// <summary>No graphics processor at all: triangles are dear, and shadow maps and blurs are out of reach.</summary>
    public static bool IsSoftware => isSoftware && !Engine.Options.DrawsInFull;

    /// <summary>Whether a draw can begin with any of the places in a buffer.</summary>
    public static bool BeginsAnywhere { get; private set; }

    /// <summary>The most samples that a pixel can have here, up to 8.</summary>
    public static int MostSamples { get; private set; } = 1;

    public static void GoWithoutSamples() => MostSamples = 1;

    /// <summary>Takes over the context that the window has made current.</summary>
    public static void Start()
    {
        drawing = 0;
        IsReady = true;
        if (Generation == Window.Contexts) return;
        Generation = Window.Contexts;
        Gl = GL.GetApi(Window.Procedure);
        Renderer = Gl.GetStringS(StringName.Renderer);
        isSoftware = Renderer.Contains("llvmpipe") || Renderer.Contains("softpipe") || Renderer.Contains("SwiftShader");
        BeginsAnywhere = (Gl.GetInteger(GLEnum.MajorVersion), Gl.GetInteger(GLEnum.MinorVersion)) is ( > 4, _) or (4, >= 2)
            || Gl.IsExtensionPresent("GL_ARB_base_instance");
        MostSamples = Math.Clamp(Gl.GetInteger(GLEnum.MaxSamples), 1, 8);
        Log.Info($"Drawing with {Renderer}, OpenGL {Gl.GetStringS(StringName.Version)}.");
    }

    // Under X11 the context has no EGL functions, but the loader gives addresses for them that crash.
    static GRContext MakeSkia() =>
        GRContext.CreateGl(GRGlInterface.CreateOpenGl(static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : Window.Procedure(name)));

    public static void Stop() => IsReady = false;

    /// <summary>
    /// Called while the context is still there but about to go. Skia gives back what it holds in it, and whatever was drawn with it is
    /// dead.
    /// </summary>
    public static void Leave()
    {
        IsReady = false;
        if (skia is null) return;
        skia.AbandonContext(releaseResources: true);
        skia.Dispose();
        skia = null;
        LetGo();
    }

    /// <summary>
    /// Skia's things in the context may only go on the thread that draws, while the garbage collector has a thread of its own, on which
    /// they would end the process. What nobody holds any more and nobody disposed of waits here for the next frame.
    /// </summary>
    public static T Hold<T>(T thing) where T : SKObject
    {
        GC.SuppressFinalize(thing);
        guards.Add(thing, new(thing));
        return thing;
    }

    /// <summary>The memory that Skia keeps on the graphics processor, in bytes.</summary>
    public static long SkiaMemory
    {
        get
        {
            var bytes = 0L;
            skia?.GetResourceCacheUsage(out _, out bytes);
            return bytes;
        }
    }

    /// <summary>Lets Skia drop what it did not paint with for so many milliseconds.</summary>
    public static void Purge(int unusedFor) => skia?.PurgeUnusedResources(unusedFor);

    public static void LetGo()
    {
        while (left.TryDequeue(out var thing)) thing.Dispose();
    }

    static readonly ConditionalWeakTable<SKObject, Guard> guards = [];
    static readonly ConcurrentQueue<SKObject> left = new();

    /// <summary>Hands a thing of Skia's over to be ended here, once nobody holds it any more.</summary>
    sealed class Guard(SKObject thing)
    {
        ~Guard() => left.Enqueue(thing);
    }

    /// <summary>Between this and its end the context is ours: <c>using (Gpu.Draw()) …</c>. Skia's work so far is done first.</summary>
    public static Turn Draw()
    {
        if (drawing++ == 0) TakeOver();
        return default;
    }

    /// <summary>After Skia: it leaves its own samplers, clip and masks behind. Blending, depth test and culling are set by each material.</summary>
    static void TakeOver()
    {
        skia?.Flush();
        Gl.Disable(EnableCap.ScissorTest);
        Gl.Disable(EnableCap.StencilTest);
        Gl.Enable(EnableCap.Multisample);
        Gl.DepthMask(true);
        Gl.ColorMask(true, true, true, true);
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        Gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        Gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        for (uint unit = 0; unit < 8; unit++) Gl.BindSampler(unit, 0);
        Gl.ActiveTexture(TextureUnit.Texture0);
        Gl.FrontFace(FrontFaceDirection.CW);
    }

    public readonly ref struct Turn
    {
        public void Dispose()
        {
            if (--drawing > 0) return;
            Gl.BindVertexArray(0);
            skia?.ResetContext();
        }
    }
}
