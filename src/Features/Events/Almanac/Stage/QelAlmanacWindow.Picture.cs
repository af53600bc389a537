using static Qel.KitElements;

namespace Qel;

// The picture of a page: its place in the world as the ground, and on that the event's banner.
public sealed partial class QelAlmanacWindow
{
    const string GroundDefault = "zurorud";
    const float BannerAspect = 2;
    internal static readonly Colour NightTint = new(0.52f, 0.45f, 0.68f);

    Element Banner => Need("ev_ban");

    /// <param name="mapKey">The place; an empty or unknown one is the village.</param>
    void StageArt(string mapKey, string bannerUrl = "")
    {
        PaintGround(mapKey);
        if (bannerUrl.Length == 0 || Banner.UserData as string != bannerUrl) SetBanner(null);
        Banner.UserData = bannerUrl;
        if (bannerUrl.Length > 0) _ = FetchBanner(bannerUrl);
    }

    void PaintGround(string mapKey)
    {
        PaintPlace(Need("alz_paint"), mapKey);
        if (themeOn.Length > 0) Need("alz_paint").Style.Tint = NightTint;
    }

    internal static void PaintPlace(Element ground, string mapKey)
    {
        if (!QelWindowGround.Paint(ground, mapKey)) QelWindowGround.Paint(ground, GroundDefault);
    }

    /// <summary>The pictures were given back at the last closing.</summary>
    void ForgetBanner()
    {
        Banner.UserData = null;
        SetBanner(null);
    }

    async Task FetchBanner(string url)
    {
        var picture = QelEventFeed.BannerNow(url) ?? await QelEventFeed.Banner(url);
        // The player may have turned the page meanwhile.
        if (IsUp && Banner.UserData as string == url) SetBanner(picture);
    }

    void SetBanner(Texture? picture)
    {
        Banner.Style.BackgroundImage = picture;
        Banner.Displayed = picture is not null;
    }

    /// <summary>As wide as the room beside the panel, in the form in which banners are drawn.</summary>
    void FitBanner()
    {
        if (Need("ev_art").Box is { Width: > 0 } room) Banner.Style.Height = MathF.Min(room.Height, room.Width / BannerAspect);
    }

    /// <summary>Puts the event's banner behind a card, and until it comes a place.</summary>
    Element WithArt(Element card, QelEventFeed.Ev one, string mapKey)
    {
        var art = Group("art__bg");
        card.Insert(0, art);
        card.Insert(1, Group("art__veil"));
        if (one.banner.Length > 0) _ = Fetch();
        if (art.Style.BackgroundImage is null) QelWindowGround.Paint(art, mapKey);
        return card;

        async Task Fetch()
        {
            if ((QelEventFeed.BannerNow(one.banner) ?? await QelEventFeed.Banner(one.banner)) is not { } picture) return;
            QelWindowGround.Release(art);
            art.Style.BackgroundImage = picture;
        }
    }
}
