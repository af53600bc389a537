namespace Diya;

/// <summary>
/// Reads pictures on other threads and hands them to the frame a few at a time, so that a page of new icons does not make it stumble when they are all first shown.
/// </summary>
public static class PictureLoader
{
    // About what a frame can bring to the graphics processor unnoticed.
    const int PixelsPerFrame = 1 << 20;
    static readonly Queue<(Texture Texture, TaskCompletionSource<Texture?> Taker)> ready = new();

    /// <summary>The picture in a file's bytes; null when they are none, with one line in the log that names it.</summary>
    public static async Task<Texture?> Decode(string name, byte[] file)
    {
        var texture = await Clock.KeepPaceWith(Task.Run(() => Texture.Decode(file)));
        if (texture is null)
        {
            Log.Warning($"\"{name}\" is no picture that can be read.");
            return null;
        }
        texture.Name = name;
        var taker = new TaskCompletionSource<Texture?>();
        ready.Enqueue((texture, taker));
        return await taker.Task;
    }

    static void HandOver()
    {
        for (var pixels = 0; pixels < PixelsPerFrame && ready.TryDequeue(out var next);)
        {
            pixels += next.Texture.Width * next.Texture.Height;
            next.Taker.SetResult(next.Texture);
        }
    }

    [OnLoad(LoadPhase.Reset, -900)]
    static void Reset()
    {
        ready.Clear();
        Engine.Each(FrameMoment.Input, HandOver);
    }
}
