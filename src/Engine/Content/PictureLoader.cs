using SkiaSharp;

namespace Diya;

/// <summary>
/// Reads pictures on other threads and hands them to the frame a few at a time, so that a page of new icons does not make it stumble when
/// they are all first shown.
/// </summary>
public static class PictureLoader
{
    // About what a frame can bring to the graphics processor unnoticed.
    const int PixelsPerFrame = 1 << 20;
    static readonly Queue<(Texture Texture, TaskCompletionSource<Texture?> Taker)> ready = new();

    /// <summary>
    /// The picture in a file's bytes; null when they are none, or one that is longer or wider than the limit, with one line in the log.
    /// </summary>
    public static async Task<Texture?> Decode(string name, byte[] file, int limit = Texture.LongestSide)
    {
        var texture = await Clock.KeepPaceWith(Task.Run(() => Texture.Decode(file, limit)));
        if (texture is null)
        {
            Log.Warning($"\"{name}\" is no picture that can be read.");
            return null;
        }
        texture.Name = name;
        return await TakeTurn(texture);
    }

    /// <summary>
    /// For whoever must answer at once: the picture in its true size, whose pixels follow within a few frames. Elements that show it fill
    /// by themselves. Null when the file does not begin as a picture within the limit.
    /// </summary>
    public static Texture? DecodeSoon(byte[] file, int limit = Texture.LongestSide)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec?.Info is not { Width: > 0, Height: > 0 } size || size.Width > limit || size.Height > limit) return null;
        return MakeSoon(size.Width, size.Height, () => Texture.Decode(file, limit));
    }

    /// <summary>The same for a picture of a known size that is read or drawn by whatever works on any thread.</summary>
    public static Texture MakeSoon(int width, int height, Func<Texture?> make) => new LateTexture(width, height, Task.Run(make));

    /// <summary>Done in the frame that has room for the picture.</summary>
    internal static Task<Texture?> TakeTurn(Texture texture)
    {
        var taker = new TaskCompletionSource<Texture?>();
        ready.Enqueue((texture, taker));
        return taker.Task;
    }

    static void HandOver()
    {
        for (var pixels = 0; pixels < PixelsPerFrame && ready.TryDequeue(out var next);)
        {
            pixels += next.Texture.Width * next.Texture.Height;
            next.Taker.SetResult(next.Texture);
        }
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        ready.Clear();
        Engine.Each(FrameStep.Pictures, HandOver);
    }
}
