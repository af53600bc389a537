using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

// How a camera makes its picture.
public sealed partial class Camera
{
    static readonly DrawList list = new();
    static readonly ViewBlock view = new();
    static FrameBuffer? scene;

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

    /// <summary>Draws at once, also while disabled.</summary>
    public void DrawNow()
    {
        if (!IsReady) return;
        if (Target is { } target)
        {
            if (target.Buffer is { } buffer) Draw(buffer);
        }
        else if (Screen.Picture is { } picture)
        {
            Draw(picture);
            Screen.MarkChanged();
        }
    }

    void Draw(FrameBuffer into)
    {
        Current = this;
        AboutToDraw?.Invoke(this);
        using var turn = Gpu.Draw();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Id);
        var (x, y, width, height) = ((int)(Viewport.X * into.Width), (int)(Viewport.Y * into.Height), (uint)(Viewport.Width * into.Width), (uint)(Viewport.Height * into.Height));
        Gl.Viewport(x, y, width, height);
        ClearPicture(x, y, width, height, whole: width == into.Width && height == into.Height);

        var viewProjection = Projection * View;
        view.Upload(viewProjection, this, width, height);
        var frustum = new Frustum(viewProjection);
        list.Begin(this);
        foreach (var renderer in Renderer.All)
        {
            if (renderer.ForcedOff || !Layers.Contains(Mask, renderer.Object.Layer)) continue;
            var bounds = renderer.Bounds;
            if (!frustum.Meets(bounds)) continue;
            renderer.SeenIn = Clock.Frame;
            list.Collect(renderer, bounds, this);
        }
        Instances.Collect(list, this);
        list.Draw(this, null);
        (DrawnTriangles, Draws) = (list.Triangles, list.Draws);
        Gl.DepthMask(true);
        Current = null;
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

    /// <summary>Draws every active camera, the screen's ones into a picture of their own when it has another size or more samples.</summary>
    static void DrawAll()
    {
        if (Screen.IsVisible)
        {
            using var turn = Gpu.Draw();
            GpuName.ReleaseForgotten();
            var picture = Screen.Picture!;
            var into = Scene(picture);
            var onScreen = false;
            // By number: a listener may add or remove cameras.
            for (var i = 0; i < all.Count; i++)
            {
                var camera = all[i];
                if (camera.Target is null)
                {
                    onScreen = true;
                    camera.Draw(into);
                }
                else
                {
                    camera.DrawNow();
                }
            }
            if (onScreen && into != picture) into.CopyTo(picture);
        }
        Instances.Clear();
    }

    static FrameBuffer Scene(FrameBuffer picture)
    {
        var scale = Math.Clamp(Quality.RenderScale, 0.25f, 2);
        var (width, height, samples) = ((int)(picture.Width * scale), (int)(picture.Height * scale), Math.Clamp(Quality.Samples, 1, 8));
        if (width == picture.Width && height == picture.Height && samples == 1) return picture;
        if (scene is not null && scene.Generation == Generation && (scene.Width, scene.Height, scene.Samples) == (width, height, samples)) return scene;
        scene?.Release();
        return scene = new(width, height, samples);
    }

    [OnLoad(LoadPhase.Reset, -930)]
    static void Reset()
    {
        all.Clear();
        AboutToDraw = null;
        Current = null;
        Instances.Clear();
        Engine.Each(FrameMoment.Draw, DrawAll);
    }
}
