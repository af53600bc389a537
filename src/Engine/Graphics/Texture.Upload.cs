using System.Buffers;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

// The texture as shaders see it.
public partial class Texture
{
    GpuName? uploaded;
    bool hasSmaller;
    (TextureWrap, TextureFilter, int, float) uploadedSettings;

    static Texture? white;

    /// <summary>Stands in where a material has no texture. Looked up in the simplest way, as that happens for most pixels.</summary>
    internal static Texture White => white.Live() ?? (white = Plain());

    static Texture Plain()
    {
        var texture = FromPixels(1, 1, [255, 255, 255, 255]);
        texture.Filter = TextureFilter.Point;
        return texture;
    }

    /// <summary>One number for all that a shader's code for reading it depends on.</summary>
    internal int SamplerKind =>
        1 | (int)Wrap << 1 | (int)Filter << 3 | (int.IsPow2(Width) ? 32 : 0) | (int.IsPow2(Height) ? 64 : 0) | (IsHalfFloat ? 128 : 0);

    /// <summary>A small one that is read in the same way.</summary>
    internal static Texture WithSamplerKind(int kind)
    {
        var (width, height) = ((kind & 32) != 0 ? 4 : 3, (kind & 64) != 0 ? 4 : 3);
        var made = (kind & 128) != 0
            ? FromHalves(width, height, new Half[width * height * 4])
            : FromPixels(width, height, new byte[width * height * 4]);
        made.Wrap = (TextureWrap)(kind >> 1 & 3);
        made.Filter = (TextureFilter)(kind >> 3 & 3);
        return made;
    }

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
        if (IsHalfFloat || Filter != TextureFilter.Smooth)
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        if (halves is not null)
        {
            fixed (Half* first = halves)
                Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba16f, (uint)Width, (uint)Height,
                    0, PixelFormat.Rgba, PixelType.HalfFloat, first);
        }
        else
        {
            // Not kept when they can be had from the picture again.
            var pixels = bytes ?? ReadBytes();
            fixed (byte* first = pixels)
                Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height,
                    0, PixelFormat.Rgba, PixelType.UnsignedByte, first);
            hasSmaller = Filter == TextureFilter.Smooth && IsSoftware && int.IsPow2(Width) && int.IsPow2(Height);
            if (hasSmaller) UploadSmaller(pixels);
        }
        uploadedSettings = ((TextureWrap)(-1), default, 0, 0);
    }

    /// <summary>
    /// The copies for what is far away, each half as wide and high as the last. A software renderer could make them by itself, but before
    /// each one it finishes all that it has begun: a new picture in a fight would hold up the whole frame.
    /// </summary>
    unsafe void UploadSmaller(ReadOnlySpan<byte> full)
    {
        var pixels = ArrayPool<uint>.Shared.Rent(Width * Height);
        MemoryMarshal.Cast<byte, uint>(full).CopyTo(pixels);
        fixed (uint* first = pixels)
            for (int level = 1, width = Width, height = Height; width > 1 || height > 1; level++)
            {
                Halve(pixels, ref width, ref height);
                Gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height,
                    0, PixelFormat.Rgba, PixelType.UnsignedByte, first);
            }
        ArrayPool<uint>.Shared.Return(pixels);
    }

    /// <summary>Makes one pixel of four, two bytes at a time. None is written before it was read.</summary>
    static void Halve(uint[] pixels, ref int width, ref int height)
    {
        const uint TwoBytes = 0x00FF00FF, Half = 0x00020002;
        int right = width > 1 ? 1 : 0, up = height > 1 ? width : 0, from = width;
        (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var at = 2 * y * from + 2 * x;
                uint a = pixels[at], b = pixels[at + right], c = pixels[at + up], d = pixels[at + up + right];
                var low = (a & TwoBytes) + (b & TwoBytes) + (c & TwoBytes) + (d & TwoBytes) + Half;
                var high = (a >> 8 & TwoBytes) + (b >> 8 & TwoBytes) + (c >> 8 & TwoBytes) + (d >> 8 & TwoBytes) + Half;
                pixels[y * width + x] = low >> 2 & TwoBytes | (high >> 2 & TwoBytes) << 8;
            }
    }

    void Apply((TextureWrap Wrap, TextureFilter Filter, int Limit, float Anisotropy) settings)
    {
        void Set(TextureParameterName name, GLEnum value) => Gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
        var wrap = settings.Wrap switch { TextureWrap.Clamp => GLEnum.ClampToEdge, TextureWrap.Mirror => GLEnum.MirroredRepeat, _ => GLEnum.Repeat };
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);
        var smooth = settings.Filter == TextureFilter.Smooth && halves is null;
        if (smooth && !hasSmaller) Gl.GenerateMipmap(TextureTarget.Texture2D);
        hasSmaller |= smooth;
        // Without a graphics processor every texel read counts.
        Set(TextureParameterName.TextureMinFilter, smooth ? IsSoftware ? GLEnum.LinearMipmapNearest
            : GLEnum.LinearMipmapLinear
            : settings.Filter == TextureFilter.Point ? GLEnum.Nearest
            : GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, settings.Filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear);
        // A lower quality level leaves the largest copies out.
        var levels = (int)MathF.Log2(MathF.Max(Width, Height));
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureBaseLevel,
            smooth ? Math.Min(settings.Limit, Math.Max(0, levels - 5)) : 0);
        if (smooth && !IsSoftware)
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxAnisotropy, MathF.Max(1, settings.Anisotropy));
    }
}
