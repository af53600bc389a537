using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

// The texture as shaders see it.
public partial class Texture
{
    GpuName? uploaded;
    (TextureWrap, TextureFilter, int, float) uploadedSettings;

    static Texture? white;

    /// <summary>Stands in where a material has no texture.</summary>
    internal static Texture White => white.Live() ?? (white = FromPixels(1, 1, [255, 255, 255, 255]));

    /// <summary>What a shader's code for reading it depends on, as one number.</summary>
    internal int SamplerKind => 1 | (int)Wrap << 1 | (int)Filter << 3 | (int.IsPow2(Width) ? 32 : 0) | (int.IsPow2(Height) ? 64 : 0);

    /// <summary>Puts the texture where a shader's sampler of that number finds it, after uploading it when needed.</summary>
    internal virtual void Bind(int unit)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        if (uploaded is null || uploaded.Generation != Generation) Upload();
        else Gl.BindTexture(TextureTarget.Texture2D, uploaded.Id);
        var settings = (Wrap, Filter, KeepsFullSize ? 0 : Quality.TextureLimit, Quality.Anisotropy);
        if (settings != uploadedSettings) Apply(uploadedSettings = settings);
    }

    unsafe void Upload()
    {
        uploaded = new(Gl.GenTexture(), GpuName.Texture);
        Gl.BindTexture(TextureTarget.Texture2D, uploaded.Id);
        // Said first: a driver makes room for smaller copies where it expects any.
        if (IsHalfFloat || Filter != TextureFilter.Smooth) Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        if (halves is not null)
        {
            fixed (Half* first = halves)
                Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba16f, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.HalfFloat, first);
        }
        else
        {
            fixed (byte* first = Bytes)
                Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, first);
            if (Filter == TextureFilter.Smooth) Gl.GenerateMipmap(TextureTarget.Texture2D);
        }
        uploadedSettings = ((TextureWrap)(-1), default, 0, 0);
    }

    void Apply((TextureWrap Wrap, TextureFilter Filter, int Limit, float Anisotropy) settings)
    {
        void Set(TextureParameterName name, GLEnum value) => Gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
        var wrap = settings.Wrap switch { TextureWrap.Clamp => GLEnum.ClampToEdge, TextureWrap.Mirror => GLEnum.MirroredRepeat, _ => GLEnum.Repeat };
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);
        var smooth = settings.Filter == TextureFilter.Smooth && halves is null;
        // Without a graphics processor every texel read counts.
        Set(TextureParameterName.TextureMinFilter, smooth ? IsSoftware ? GLEnum.LinearMipmapNearest : GLEnum.LinearMipmapLinear : settings.Filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, settings.Filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear);
        // A lower quality level leaves the largest copies out.
        var levels = (int)MathF.Log2(MathF.Max(Width, Height));
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBaseLevel, smooth ? Math.Min(settings.Limit, Math.Max(0, levels - 5)) : 0);
        if (smooth && !IsSoftware)
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxAnisotropy, MathF.Max(1, settings.Anisotropy));
    }
}
