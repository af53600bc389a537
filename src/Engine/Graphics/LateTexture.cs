using SkiaSharp;

namespace Diya;

/// <summary>A picture whose file is being read on another thread. One that turns out to be damaged is clear all over.</summary>
sealed class LateTexture : Texture
{
    readonly Task<Texture?> decoding;
    bool isPending = true;

    public LateTexture(int width, int height, Task<Texture?> decoding) : base(width, height)
    {
        this.decoding = decoding;
        _ = Arrive();
    }

    Texture Pixels => field ??= decoding.Result ?? FromPixels(Width, Height, new byte[Width * Height * 4]);

    internal override bool IsPending => isPending;
    internal override int Version => isPending ? 0 : 1;
    internal override SKImage Image => Pixels.Image;
    private protected override byte[] ReadBytes() => Pixels.Bytes.ToArray();

    async Task Arrive()
    {
        try
        {
            await Clock.KeepPaceWith(decoding);
        }
        catch (Exception failure)
        {
            Log.Error($"The picture {this} could not be made", failure, this);
            return;
        }
        await PictureLoader.TakeTurn(this);
        isPending = false;
    }

    protected override void OnRelease()
    {
        base.OnRelease();
        // Nobody waits for a picture that is no longer wanted.
        if (decoding.IsCompletedSuccessfully) Pixels.Destroy();
        else _ = decoding.ContinueWith(static late => late.Result?.Destroy(), TaskContinuationOptions.OnlyOnRanToCompletion);
    }
}
