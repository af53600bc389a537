namespace Qel;

// The events' pictures. Each is fetched once, however many wait for it.
public static partial class QelEventFeed
{
    const int MaxBannerBytes = 3 << 20;

    static readonly Dictionary<string, Task<Texture?>> banners = [];

    /// <summary>Only one that has already come.</summary>
    public static Texture? BannerNow(string url) =>
        banners.GetValueOrDefault(url) is { IsCompletedSuccessfully: true } come ? come.Result : null;

    /// <summary>Null when there is none to be had.</summary>
    public static async Task<Texture?> Banner(string url)
    {
        if (!url.StartsWith("https://", StringComparison.OrdinalIgnoreCase)) return null;
        if (!banners.TryGetValue(url, out var coming)) banners[url] = coming = FetchBanner(url);
        var picture = await coming;
        if (picture is null) banners.Remove(url);
        return picture;
    }

    static async Task<Texture?> FetchBanner(string url)
    {
        var answer = await Web.Send(new(url) { Seconds = 2 * TimeoutSeconds, LargestAnswer = MaxBannerBytes });
        return answer.Succeeded ? await PictureLoader.Decode("QEL event banner", answer.Body) : null;
    }
}
