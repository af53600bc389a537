using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>How far the light gets, as pictures of depth alone: one for each slice of what the camera sees.</summary>
sealed class ShadowMap
{
    /// <summary>Where shaders find it, beyond the textures of their materials.</summary>
    public const int Unit = 7;

    readonly uint texture, target;
    readonly int generation = Generation;

    public int Side { get; }
    public int Slices { get; }

    /// <summary>The driver can draw into it.</summary>
    public bool IsUsable { get; }

    unsafe ShadowMap(int side, int slices)
    {
        Side = side;
        Slices = slices;
        texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2DArray, texture);
        Gl.TexImage3D(TextureTarget.Texture2DArray, 0, InternalFormat.DepthComponent24, (uint)side, (uint)side, (uint)slices, 0,
            PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureCompareMode, GLEnum.CompareRefToTexture);
        Set(TextureParameterName.TextureCompareFunc, GLEnum.Lequal);
        target = Gl.GenFramebuffer();
        Begin(0);
        Gl.DrawBuffer(DrawBufferMode.None);
        Gl.ReadBuffer(ReadBufferMode.None);
        IsUsable = Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) == GLEnum.FramebufferComplete;
        if (!IsUsable) Log.Warning($"The graphics driver refuses a shadow map of {slices} times {side} by {side}: there are no shadows.");
    }

    static void Set(TextureParameterName name, GLEnum value) => Gl.TexParameter(TextureTarget.Texture2DArray, name, (int)value);

    /// <summary>The one that is kept when it fits, or a new one in its place.</summary>
    public static ShadowMap Fit(ref ShadowMap? kept, int side, int slices)
    {
        if (kept is not null && kept.generation == Generation && (kept.Side, kept.Slices) == (side, slices)) return kept;
        kept?.Release();
        return kept = new(side, slices);
    }

    public void Bind()
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + Unit);
        Gl.BindTexture(TextureTarget.Texture2DArray, texture);
        Gl.ActiveTexture(TextureUnit.Texture0);
    }

    /// <summary>Turns to the slice that the next things are drawn into.</summary>
    public void Begin(int slice)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        Gl.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, texture, 0, slice);
        Gl.Viewport(0, 0, (uint)Side, (uint)Side);
    }

    public void Release()
    {
        if (generation != Generation) return;
        Gl.DeleteFramebuffer(target);
        Gl.DeleteTexture(texture);
    }
}
