using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>
/// How far away the solid things of a picture are, for what is drawn after them: smoke that melts into a wall, corners that get less light,
/// a distance that blurs.
/// </summary>
sealed class SolidDepth
{
    /// <summary>Where shaders find it, beyond the textures of their materials.</summary>
    public const int Unit = 6;

    uint texture, target;
    int width, height, generation = -1;
    bool isRefused;

    /// <summary>It is there, and belongs to the picture that is being drawn.</summary>
    public bool IsTaken { get; private set; }

    public void Forget() => IsTaken = false;

    /// <summary>Copies it out of a picture with any number of samples.</summary>
    public void Take(FrameBuffer from)
    {
        if (generation != Generation || (width, height) != (from.Width, from.Height)) Make(from.Width, from.Height);
        if (isRefused) return;
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from.Id);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, target);
        Gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, from.Id);
        IsTaken = true;
        Bind();
    }

    public void Bind()
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + Unit);
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.ActiveTexture(TextureUnit.Texture0);
    }

    unsafe void Make(int wide, int high)
    {
        if (generation == Generation)
        {
            Gl.DeleteFramebuffer(target);
            Gl.DeleteTexture(texture);
        }
        width = wide;
        height = high;
        generation = Generation;
        texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Depth24Stencil8, (uint)wide, (uint)high,
            0, PixelFormat.DepthStencil, PixelType.UnsignedInt248, null);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Nearest);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        target = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, TextureTarget.Texture2D, texture, 0);
        Gl.DrawBuffer(DrawBufferMode.None);
        Gl.ReadBuffer(ReadBufferMode.None);
        var refused = Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete;
        if (refused && !isRefused)
            Log.Warning("The graphics driver refuses a readable depth: particles end in lines, and nothing blurs or shades by distance.");
        isRefused = refused;
    }
}
