using System.Runtime.Intrinsics;
using Silk.NET.OpenGL;
using SkiaSharp;
using static Diya.Gpu;

namespace Diya;

/// <summary>
/// A picture on the graphics processor that can be drawn into: colour, depth and stencil. It goes when it is released, or when nobody holds it
/// any longer.
/// </summary>
sealed class FrameBuffer
{
    /// <summary>For pixels on their way to the graphics processor, the bottom row first.</summary>
    static byte[] rows = [];

    readonly GpuName target;
    readonly GpuName? texture, colours, depth;
    FrameBuffer? joined;

    public uint Id => target.Id;
    /// <summary>The texture that holds the picture; 0 when each pixel has several samples.</summary>
    public uint Colour => texture?.Id ?? 0;
    public int Width { get; }
    public int Height { get; }
    public int Samples { get; }
    public int Generation { get; } = Gpu.Generation;

    /// <param name="isFlat">Nothing is drawn into it that could hide another, so it needs no depth.</param>
    public FrameBuffer(int width, int height, int samples = 1, bool isFlat = false)
    {
        Width = width;
        Height = height;
        Samples = samples;
        using var turn = Draw();
        target = new(Gl.GenFramebuffer(), GpuName.FrameBuffer);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Id);
        if (samples == 1)
        {
            texture = new(MakeTexture(), GpuName.Texture);
            Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Colour, 0);
        }
        else
        {
            colours = MakeStore(InternalFormat.Rgba8);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
                RenderbufferTarget.Renderbuffer, colours.Id);
        }
        if (!isFlat)
        {
            depth = MakeStore(InternalFormat.Depth24Stencil8);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment,
                RenderbufferTarget.Renderbuffer, depth.Id);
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

    GpuName MakeStore(InternalFormat format)
    {
        var store = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, store);
        Gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, Samples == 1 ? 0 : (uint)Samples, format, (uint)Width, (uint)Height);
        return new(store, GpuName.RenderBuffer);
    }

    /// <summary>The same picture as Skia paints into it.</summary>
    public SKSurface ToSurface()
    {
        const uint Rgba8 = 0x8058;
        using var target = new GRBackendRenderTarget(Width, Height, 0, depth is null ? 0 : 8, new GRGlFramebufferInfo(Id, Rgba8));
        return Hold(SKSurface.Create(Skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888));
    }

    public void Blacken()
    {
        using var turn = Draw();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Id);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Takes over a part of what was painted in memory, where the top row comes first. The part is in pixels from the top left.</summary>
    public unsafe void Write(byte* pixels, Rect part)
    {
        part = Rect.Intersect(part, new(0, 0, Width, Height));
        int left = (int)part.X, top = (int)part.Y, width = (int)MathF.Ceiling(part.Right) - left, height = (int)MathF.Ceiling(part.Bottom) - top;
        if (width <= 0 || height <= 0) return;
        var length = width * 4;
        if (rows.Length < length * height) rows = new byte[length * height];
        var from = pixels + ((long)top * Width + left) * 4;
        for (var row = height - 1; row >= 0; row--, from += Width * 4) Reorder(new(from, length), rows.AsSpan(row * length));
        using var turn = Draw();
        Gl.BindTexture(TextureTarget.Texture2D, Colour);
        fixed (byte* first = rows)
            Gl.TexSubImage2D(TextureTarget.Texture2D, 0, left, Height - top - height, (uint)width, (uint)height,
                PixelFormat.Rgba, PixelType.UnsignedByte, first);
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
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, other.Width, other.Height, ClearBufferMask.ColorBufferBit,
            resized ? BlitFramebufferFilter.Linear : BlitFramebufferFilter.Nearest);
    }

    /// <summary>Between the order of colours that Skia paints fastest in and that of OpenGL, whichever way.</summary>
    static void Reorder(ReadOnlySpan<byte> from, Span<byte> to)
    {
        if (PaintSurface.Colours == SKColorType.Rgba8888)
        {
            from.CopyTo(to);
            return;
        }
        var order = Vector128.Create((byte)2, 1, 0, 3, 6, 5, 4, 7, 10, 9, 8, 11, 14, 13, 12, 15);
        var at = 0;
        for (; at <= from.Length - 16; at += 16) Vector128.Shuffle(Vector128.Create(from[at..]), order).CopyTo(to[at..]);
        for (; at < from.Length; at += 4)
        {
            to[at] = from[at + 2];
            to[at + 1] = from[at + 1];
            to[at + 2] = from[at];
            to[at + 3] = from[at + 3];
        }
    }

    /// <summary>Copies a part into the same place of another picture; in pixels from the bottom left.</summary>
    public void CopyTo(FrameBuffer other, int left, int bottom, int right, int top)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Id);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other.Id);
        Gl.BlitFramebuffer(left, bottom, right, top, left, bottom, right, top, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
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

    /// <summary>The same into memory that is large enough, but the top row first.</summary>
    public unsafe void ReadTo(nint memory)
    {
        var length = Width * 4;
        if (rows.Length < length * Height) rows = new byte[length * Height];
        using (Draw())
        {
            Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Id);
            Gl.ReadPixels<byte>(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, rows);
        }
        for (var row = 0; row < Height; row++) Reorder(rows.AsSpan((Height - 1 - row) * length, length), new((byte*)memory + row * length, length));
    }

    public void Release()
    {
        joined?.Release();
        target.Release();
        depth?.Release();
        colours?.Release();
        texture?.Release();
    }
}
