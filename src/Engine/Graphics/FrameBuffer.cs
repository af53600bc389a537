using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>A picture on the graphics processor that can be drawn into: colour, depth and stencil.</summary>
sealed class FrameBuffer
{
    readonly uint depth;

    public uint Id { get; }
    public uint Colour { get; }
    public int Width { get; }
    public int Height { get; }
    public int Generation { get; } = Gpu.Generation;

    public unsafe FrameBuffer(int width, int height)
    {
        (Width, Height) = (width, height);
        using var turn = Draw();
        Colour = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, Colour);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        depth = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        Gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)width, (uint)height);
        Id = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Id);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Colour, 0);
        Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, depth);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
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
        Gl.DeleteFramebuffer(Id);
        Gl.DeleteRenderbuffer(depth);
        Gl.DeleteTexture(Colour);
    }
}
