using Silk.NET.OpenGL;
using SkiaSharp;
using static Diya.Gpu;

namespace Diya;

/// <summary>A picture on the graphics processor that can be drawn into: colour, depth and stencil.</summary>
sealed class FrameBuffer
{
    readonly uint colours, depth;
    FrameBuffer? joined;

    public uint Id { get; }
    /// <summary>The texture that holds the picture; 0 when each pixel has several samples.</summary>
    public uint Colour { get; }
    public int Width { get; }
    public int Height { get; }
    public int Samples { get; }
    public int Generation { get; } = Gpu.Generation;

    /// <param name="isFlat">Nothing is drawn into it that could hide another, so it needs no depth.</param>
    public FrameBuffer(int width, int height, int samples = 1, bool isFlat = false)
    {
        (Width, Height, Samples) = (width, height, samples);
        using var turn = Draw();
        Id = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Id);
        if (samples == 1)
        {
            Colour = MakeTexture();
            Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Colour, 0);
        }
        else
        {
            colours = MakeStore(InternalFormat.Rgba8);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, colours);
        }
        if (!isFlat)
        {
            depth = MakeStore(InternalFormat.Depth24Stencil8);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, depth);
        }
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
    }

    /// <summary>The one that is kept when it has this size, or a new one in its place.</summary>
    public static FrameBuffer Fit(ref FrameBuffer? kept, int width, int height, int samples)
    {
        samples = Math.Clamp(samples, 1, Gpu.MostSamples);
        if (kept is not null && kept.Generation == Gpu.Generation && (kept.Width, kept.Height, kept.Samples) == (width, height, samples)) return kept;
        kept?.Release();
        kept = new(width, height, samples);
        if (samples == 1 || kept.IsComplete) return kept;
        Log.Warning($"The graphics driver refuses a picture of {width} by {height} with {samples} samples: edges are not smoothed.");
        Gpu.GoWithoutSamples();
        kept.Release();
        return kept = new(width, height);
    }

    bool IsComplete
    {
        get
        {
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Id);
            return Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) == GLEnum.FramebufferComplete;
        }
    }

    unsafe uint MakeTexture()
    {
        var texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        // Said first: a driver makes room for smaller copies where it expects any.
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        return texture;
    }

    uint MakeStore(InternalFormat format)
    {
        var store = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, store);
        Gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, Samples == 1 ? 0 : (uint)Samples, format, (uint)Width, (uint)Height);
        return store;
    }

    /// <summary>The same picture as Skia paints into it.</summary>
    public SKSurface ToSurface()
    {
        const uint Rgba8 = 0x8058;
        using var target = new GRBackendRenderTarget(Width, Height, 0, depth == 0 ? 0 : 8, new GRGlFramebufferInfo(Id, Rgba8));
        return Hold(SKSurface.Create(Skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888));
    }

    /// <summary>Copies the picture into another one, stretched to its size.</summary>
    public void CopyTo(FrameBuffer other)
    {
        var resized = (Width, Height) != (other.Width, other.Height);
        if (resized && Samples > 1)
        {
            // OpenGL joins the samples or stretches the picture, but not both at once.
            CopyTo(joined ??= new(Width, Height));
            joined.CopyTo(other);
            return;
        }
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Id);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other.Id);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, other.Width, other.Height, ClearBufferMask.ColorBufferBit, resized ? BlitFramebufferFilter.Linear : BlitFramebufferFilter.Nearest);
    }

    /// <summary>Four bytes a pixel, premultiplied, the bottom row first.</summary>
    public byte[] Read()
    {
        var pixels = new byte[Width * Height * 4];
        using var turn = Draw();
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Id);
        Gl.ReadPixels<byte>(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        return pixels;
    }

    public void Release()
    {
        if (Generation != Gpu.Generation) return;
        joined?.Release();
        Gl.DeleteFramebuffer(Id);
        if (depth != 0) Gl.DeleteRenderbuffer(depth);
        if (colours != 0) Gl.DeleteRenderbuffer(colours);
        if (Colour != 0) Gl.DeleteTexture(Colour);
    }
}
