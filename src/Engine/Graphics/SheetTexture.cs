using Silk.NET.OpenGL;
using SkiaSharp;
using static Diya.Gpu;

namespace Diya;

/// <summary>
/// A picture on the graphics processor that is filled piece by piece and never drawn into. Before a software renderer reads a picture that
/// it has drawn into, it finishes all that was begun, the world included; this one it reads at once.
/// </summary>
sealed class SheetTexture : Texture
{
    GpuName? name;

    public SheetTexture(int width, int height, string title) : base(width, height)
    {
        Name = title;
        Wrap = TextureWrap.Clamp;
        Filter = TextureFilter.Linear;
    }

    /// <summary>Whether its contents are still there: they go with the context.</summary>
    public bool IsThere => !Destroyed && name?.Generation == Gpu.Generation;

    internal override void Bind(int unit)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (IsThere) Gl.BindTexture(TextureTarget.Texture2D, name!.Id);
        else Make();
    }

    unsafe void Make()
    {
        name = new(Gl.GenTexture(), GpuName.Texture);
        Gl.BindTexture(TextureTarget.Texture2D, name.Id);
        void Set(TextureParameterName setting, GLEnum value) => Gl.TexParameter(TextureTarget.Texture2D, setting, (int)value);
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
    }

    /// <summary>Puts pixels at a place, their first row lowest. To be called while the context is ours, as all that follows.</summary>
    public void Write(int x, int y, int width, int height, SKPixmap pixels)
    {
        Bind(0);
        Gl.PixelStore(PixelStoreParameter.UnpackRowLength, pixels.Width);
        Gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height, PixelFormat.Rgba,
            PixelType.UnsignedByte, pixels.GetPixelSpan());
        Gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    /// <summary>Only the world shows it.</summary>
    internal override SKImage Image => throw new NotSupportedException($"{Name} is never shown in a window.");

    protected override void OnRelease()
    {
        base.OnRelease();
        name?.Release();
    }
}
