using System.Text;
using Selvane;

namespace Qel;

// The events' pictures. Their files stay, so that they show at once the next time, and without a network.
public static partial class QelEventFeed
{
    /// <summary>Reading stops there, and what unpacks to more than so many pixels on a side is no banner.</summary>
    const int MaxBannerBytes = 3 << 20, MaxBannerSide = 4096;
    /// <summary>How many files of former events are kept.</summary>
    const int MaxStaleBanners = 20;
    const string BannerDir = "qel_events", BannerEnding = ".img";

    // The files are named by this hash, so it must never change.
    const ulong HashStart = 1469598103934665603, HashFactor = 1099511628211;

    static readonly Dictionary<string, Task<Texture?>> banners = [];
    static readonly Dictionary<string, Task<byte[]?>> downloads = [];

    /// <summary>The banner, if it has already come.</summary>
    public static Texture? BannerNow(string url) =>
        banners.GetValueOrDefault(url) is { IsCompletedSuccessfully: true } come ? come.Result : null;

    /// <summary>Null when there is none to be had. However many wait for it, it is fetched once.</summary>
    public static async Task<Texture?> Banner(string url)
    {
        if (!MayFetch(url)) return null;
        if (!banners.TryGetValue(url, out var coming)) banners[url] = coming = LoadBanner(url);
        var picture = await coming;
        // The next who asks tries again.
        if (picture is null && banners.GetValueOrDefault(url) == coming) banners.Remove(url);
        return picture;
    }

    /// <summary>Frees the memory that the pictures take.</summary>
    public static void ReleaseBanners()
    {
        foreach (var url in banners.Keys) BannerNow(url)?.Destroy();
        banners.Clear();
    }

    static string BannerPath(string url)
    {
        var hash = HashStart;
        foreach (var letter in Encoding.UTF8.GetBytes(url)) hash = unchecked((hash ^ letter) * HashFactor);
        return Files.DataPath(BannerDir, $"{hash:x16}{BannerEnding}");
    }

    /// <summary>A site on this machine has no certificate, and neither have its pictures.</summary>
    static bool MayFetch(string url) => Uri.TryCreate(url, UriKind.Absolute, out var address) && Web.IsSafe(address)
        && (address.Scheme == Uri.UriSchemeHttps || Uri.TryCreate(Url, UriKind.Absolute, out var site) && site.IsLoopback);

    static async Task<Texture?> LoadBanner(string url)
    {
        var path = BannerPath(url);
        var kept = File.Exists(path) ? await OnTheSide(() => File.ReadAllBytes(path)) : null;
        return await Decode(kept) ?? await Decode(await Download(url));

        static async Task<Texture?> Decode(byte[]? file) =>
            file is { Length: > 0 } ? await PictureLoader.Decode("QEL event banner", file, MaxBannerSide) : null;
    }

    static async Task<byte[]?> Download(string url)
    {
        if (!downloads.TryGetValue(url, out var running)) downloads[url] = running = Fetch();
        var file = await running;
        if (downloads.GetValueOrDefault(url) == running) downloads.Remove(url);
        return file;

        async Task<byte[]?> Fetch()
        {
            var answer = await Web.Send(new(url) { Seconds = 2 * TimeoutSeconds, LargestAnswer = MaxBannerBytes });
            if (answer is { Succeeded: true, Body.Length: > 0 })
            {
                var path = BannerPath(url);
                await OnTheSide(() =>
                {
                    Files.Replace(path, answer.Body);
                    return answer.Body;
                });
                return answer.Body;
            }
            SelvaneLogger.LogDebugMessage($"[QEL EventFeed] banner failed: {url} {answer.Error}");
            return null;
        }
    }

    /// <summary>Fetches the banners, one after another. A newer programme has its own round.</summary>
    static async Task PrefetchBanners(Feed feed)
    {
        foreach (var url in BannersOf(feed))
        {
            if (feed != current) return;
            if (MayFetch(url) && !File.Exists(BannerPath(url))) await Download(url);
        }
    }

    static void PruneBanners()
    {
        var live = BannersOf(current!).Select(BannerPath).ToHashSet();
        try
        {
            var stale = new DirectoryInfo(Path.GetDirectoryName(BannerPath(""))!)
                .GetFiles("*" + BannerEnding).Where(file => !live.Contains(file.FullName));
            foreach (var file in stale.OrderByDescending(static file => file.LastWriteTimeUtc).Skip(MaxStaleBanners)) file.Delete();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            SelvaneLogger.LogDebugMessage($"[QEL EventFeed] old banners stay: {exception.Message}");
        }
    }

    static string[] BannersOf(Feed feed) =>
        [.. feed.events!.OfType<Ev>().Select(static one => one.banner).Where(static url => url.Length > 0).Distinct()];

    /// <summary>Null where the disk refuses.</summary>
    static async Task<byte[]?> OnTheSide(Func<byte[]> work)
    {
        try
        {
            return await Clock.KeepPaceWith(Task.Run(work));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
