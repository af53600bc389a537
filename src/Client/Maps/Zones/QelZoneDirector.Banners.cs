namespace Qel;

public sealed partial class QelZoneDirector
{
    const string EnteringPvp = "pvp:", LeavingPvp = "pvp-out:";

    readonly record struct Announcement(string Key, string Place, string Kicker, bool IsPvp);

    /// <summary>The time at which each banner was last shown.</summary>
    readonly Dictionary<string, double> announced = [];
    SoundSource stinger = null!;
    QelZoneBanner? banner;
    /// <summary>The banner that waits for the loading screen to go.</summary>
    Announcement? deferredBanner;

    /// <summary>A place's name stands large on the screen.</summary>
    public bool IsAnnouncing => banner is { IsShowing: true };

    public static string PvpKicker(QelPvpZones.Zone zone) => zone.sides switch
    {
        "gods" => "PVP · GODS AT WAR",
        "guild" => "PVP · GUILD AGAINST GUILD",
        "party" => "PVP · PARTY AGAINST PARTY",
        "everyone" => "PVP · FREE FOR ALL",
        _ => "PVP ZONE",
    };

    public void PreviewBanner(string place) => banner?.Show(place, bannerKicker, pvp: false);

    public void Announce(string? place) => Announce(place ?? "", place, bannerKicker, pvp: false);

    public void Announce(string key, string? place, string kicker, bool pvp)
    {
        if (banner is null || string.IsNullOrEmpty(place)) return;
        if (announced.TryGetValue(key, out var last) && Clock.UnscaledTime - last < bannerRepeatSeconds) return;
        if (!IsLoading) Show(new(key, place, kicker, pvp));
        else if (pvp || deferredBanner is not { IsPvp: true }) deferredBanner = new(key, place, kicker, pvp);
    }

    void AddBanner()
    {
        if (bannerTree is null) return;
        var view = Object.Child("Qel_ZoneBanner");
        view.Active = false;
        banner = view.Add<QelZoneBanner>(card =>
        {
            card.tree = bannerTree;
            card.sheets = bannerSheets;
            card.panel = bannerPanel;
        });
        view.Active = true;
    }

    /// <summary>While a scene loads, the body still stands where it stood in the last one. That place must not greet the player.</summary>
    bool Withdraw(string? key)
    {
        if (deferredBanner is not { } waiting || waiting.Key != key) return false;
        deferredBanner = null;
        return true;
    }

    void ShowDeferred()
    {
        if (IsLoading || deferredBanner is not { } waiting) return;
        deferredBanner = null;
        Show(waiting);
    }

    /// <summary>A warning of PvP takes the banner from anything else; the all-clear yields to everything.</summary>
    void Show(Announcement news)
    {
        if (banner is null || !string.IsNullOrEmpty(QelWindowSystem.Instance?.TopWindow)) return;
        if (!news.IsPvp && (banner.IsShowingPvp || banner.IsShowing && news.Key.StartsWith(LeavingPvp, StringComparison.Ordinal))) return;
        announced[news.Key] = Clock.UnscaledTime;
        banner.Show(news.Place, news.Kicker, news.IsPvp);
        stinger.PlayOnce(bannerSound, bannerVolume);
    }
}
