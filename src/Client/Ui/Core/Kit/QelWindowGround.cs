namespace Qel;

/// <summary>
/// Paints large pictures behind windows. Each is loaded once for all who show it. The last few that nobody shows any more are kept, because
/// players open the same windows again and again.
/// </summary>
public static class QelWindowGround
{
    sealed class Held(QelLoaderArt art)
    {
        public readonly QelLoaderArt art = art;
        public int refs;
    }

    const int MostResting = 3;

    static readonly Dictionary<string, Held> held = new(8);
    // Those that nobody shows, the oldest first.
    static readonly List<string> resting = new(MostResting + 1);
    static readonly Dictionary<Element, string> painted = new(16);

    /// <summary>How many records of art are shown.</summary>
    public static int Shown => held.Count - resting.Count;

    /// <summary>
    /// Shows a picture of the art with a key, such as "forge", until it is released. An element that shows this art keeps its picture.
    /// </summary>
    public static bool Paint(Element? ground, string? key, int image = 0)
    {
        if (ground is null || string.IsNullOrEmpty(key)) return false;
        if (painted.GetValueOrDefault(ground) == key) return true;
        Release(ground);
        if (Hold(key) is not { art: var art } holding || Pick(art, image) is not { } picture) return false;
        if (holding.refs++ == 0) resting.Remove(key);
        held[key] = holding;
        painted[ground] = key;
        ground.Style.BackgroundImage = picture;
        ground.Style.Tint = art.tint;
        ground.Style.BackgroundPosition = new(Percent(art.focus.X), Percent(art.focus.Y));
        return true;

        static Length Percent(float share) => Length.Percent(Maths.Clamp01(share) * 100);
    }

    /// <summary>
    /// The same for what lies behind a window's words and buttons: the place without its brightest lights, which would shine through them.
    /// </summary>
    public static bool PaintBehind(Element? ground, string? key, int image = 0) =>
        !string.IsNullOrEmpty(key) && Paint(ground, $"quiet/{key}", image);

    static Held? Hold(string key)
    {
        if (held.TryGetValue(key, out var known)) return known;
        return Resources.Load<QelLoaderArt>(QelLoaderArt.Folder + key) is { images.Length: > 0 } art ? new(art) : null;
    }

    /// <summary>Any number picks a picture, counting round; for a missing one the first that is there stands in.</summary>
    public static Texture? Pick(QelLoaderArt art, int image) =>
        art.images.Length == 0 ? null : art.images[Math.Abs(image % art.images.Length)].Live() ?? Array.Find(art.images, other => other.Exists());

    public static void Release(Element? ground)
    {
        if (ground is null || !painted.Remove(ground, out var key)) return;
        ground.Style.BackgroundImage = null;
        ground.Style.Tint = null;
        if (--held[key].refs > 0) return;
        resting.Add(key);
        if (resting.Count <= MostResting) return;
        held.Remove(resting[0], out var oldest);
        resting.RemoveAt(0);
        foreach (var picture in oldest!.art.images) Resources.Unload(picture);
        Resources.Unload(oldest.art);
    }

    /// <summary>Releases an element and all in it, as a window does when it closes.</summary>
    public static void ReleaseUnder(Element? root)
    {
        if (root is null || painted.Count == 0) return;
        foreach (var ground in painted.Keys.Where(root.Holds).ToArray()) Release(ground);
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        held.Clear();
        resting.Clear();
        painted.Clear();
    }
}
