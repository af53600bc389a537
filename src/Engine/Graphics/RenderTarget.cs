using SkiaSharp;

namespace Diya;

/// <summary>
/// A picture that cameras draw into, with alpha where they drew nothing. Shown in the UI it is live: what the camera draws next appears by
/// itself.
/// </summary>
public sealed class RenderTarget : Texture
{
    /// <summary>The pictures that are kept for later use: as many as the finish of a picture takes in turn.</summary>
    const int MostSpare = 18;

    static readonly List<RenderTarget> spare = [], wanted = [];

    FrameBuffer? buffer, samples;
    SKImage? view;
    /// <summary>The picture as Skia paints with it in memory, and of which version that is.</summary>
    SKData? copy;
    int version, copied, drawnIn;
    bool isWanted, isLate;

    public RenderTarget(int width, int height, string name = "") : base(Math.Max(1, width), Math.Max(1, height))
    {
        Name = name;
        Wrap = TextureWrap.Clamp;
        Filter = TextureFilter.Linear;
    }

    /// <summary>Samples for each pixel, which smooth edges: 1, 2, 4 or 8.</summary>
    public int Samples { get; set; } = 1;

    /// <summary>For flat painting alone: without a place for depths it takes half the memory.</summary>
    public bool IsFlat { get; init; }

    public override bool IsLive => true;
    internal override int Version => Painted;

    /// <summary>Nobody has drawn into it yet.</summary>
    public bool IsEmpty => version == 0;

    /// <summary>Elements go without it while it is empty: to make its memory while a window is painted would cut that work in two.</summary>
    internal override bool IsPending => Painted == 0;

    /// <summary>
    /// The version that elements show. What Skia paints in memory, it can only paint with a copy, for which the drawing must be over.
    /// So it comes a frame later, when that is so. Stepped frames wait.
    /// </summary>
    int Painted
    {
        get
        {
            if (!Gpu.IsSoftware || Clock.SteppedBy is not null) return version;
            if (!isWanted) wanted.Add(this);
            isWanted = true;
            return copied;
        }
    }

    /// <summary>Called when everything that the last frame drew is finished. What was drawn in this one already has time until the next.</summary>
    internal static void CopyWanted()
    {
        foreach (var picture in wanted)
        {
            picture.isWanted = false;
            if (picture.copied == picture.version) continue;
            // One that is drawn anew in every frame would never be finished: every other time it is waited for.
            if (picture.drawnIn == Clock.Frame && !picture.isLate) picture.isLate = true;
            else picture.Copy();
        }
        wanted.Clear();
    }

    void Copy()
    {
        if (Buffer is not { } target) return;
        copied = version;
        isLate = false;
        copy ??= SKData.Create(Width * Height * 4);
        target.ReadTo(copy.Data);
    }

    /// <summary>Says that something was drawn into it.</summary>
    internal void MarkDrawn()
    {
        version += 1;
        drawnIn = Clock.Frame;
    }

    /// <summary>A picture for a moment; <see cref="GiveBack"/> it in the same frame.</summary>
    public static RenderTarget Borrow(int width, int height)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        for (var i = spare.Count - 1; i >= 0; i--)
        {
            if (spare[i] is not { Destroyed: false } found || (found.Width, found.Height) != (width, height)) continue;
            spare.RemoveAt(i);
            return found;
        }
        return new(width, height, "Borrowed");
    }

    public void GiveBack()
    {
        spare.Add(this);
        if (spare.Count <= MostSpare) return;
        spare[0].Destroy();
        spare.RemoveAt(0);
    }

    /// <summary>Draws a picture over the whole of this one, through a material when there is one. Some shaders work in several passes.</summary>
    public void Fill(Texture from, Material? material = null, int pass = 0)
    {
        if (Buffer is not { } target) return;
        PicturePass.Draw(from, target, material, pass);
        // Skia keeps the smaller copies that it has made of an image, and would go on showing those.
        view?.Dispose();
        view = null;
        MarkDrawn();
    }

    /// <summary>Null while nothing is drawn at all.</summary>
    internal FrameBuffer? Buffer
    {
        get
        {
            if (!Gpu.IsReady || Destroyed) return null;
            if (buffer is not null && buffer.Generation == Gpu.Generation) return buffer;
            view?.Dispose();
            view = null;
            return buffer = new(Width, Height, isFlat: IsFlat);
        }
    }

    /// <summary>The buffer that a camera draws into; <see cref="FrameBuffer.CopyTo"/> brings it into the picture when that is another one.</summary>
    internal FrameBuffer? Canvas => Samples > 1 && Buffer is not null ? FrameBuffer.Fit(ref samples, Width, Height, Samples) : Buffer;

    internal override SKImage Image
    {
        get
        {
            if (Buffer is not { } target) return base.Image;
            if (Gpu.IsSoftware)
            {
                if (copy is null || Clock.SteppedBy is not null && copied != version) Copy();
                return view ??= SKImage.FromPixels(new SKImageInfo(Width, Height, PaintSurface.Colours, SKAlphaType.Premul), copy, Width * 4);
            }
            if (view is not null) return view;
            const uint Texture2D = 0x0DE1, Rgba8 = 0x8058;
            using var texture = new GRBackendTexture(Width, Height, false, new GRGlTextureInfo(Texture2D, target.Colour, Rgba8));
            return view = Gpu.Hold(SKImage.FromTexture(Gpu.Skia, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul));
        }
    }

    internal override void Bind(int unit)
    {
        Gpu.Gl.ActiveTexture(Silk.NET.OpenGL.TextureUnit.Texture0 + unit);
        Gpu.Gl.BindTexture(Silk.NET.OpenGL.TextureTarget.Texture2D, Buffer!.Colour);
    }

    /// <summary>For flat drawing into the picture.</summary>
    internal PaintSurface MakeSurface() => new(Buffer!);

    /// <summary>The picture as it is now, as a texture that stays so.</summary>
    public Texture Read() => FromPixels(Width, Height, Buffer?.Read() ?? new byte[Width * Height * 4], premultiplied: true);

    private protected override byte[] ReadBytes() => Read().Bytes.ToArray();

    protected override void OnRelease()
    {
        base.OnRelease();
        view?.Dispose();
        view = null;
        buffer?.Release();
        samples?.Release();
        copy?.Dispose();
        buffer = null;
        samples = null;
        copy = null;
    }
}
