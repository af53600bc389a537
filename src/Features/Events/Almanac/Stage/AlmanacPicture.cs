namespace Qel;

/// <summary>
/// The picture of a page: its place in the world as the ground, and on that the event's banner. While there is a festival, the window
/// wears it.
/// </summary>
sealed class AlmanacPicture
{
    public const string GroundDefault = "zurorud";
    const float BannerAspect = 2;
    public static readonly Colour NightTint = new(0.52f, 0.45f, 0.68f);

    readonly Element screen, ground, banner;
    string themeOn = "", bannerUrl = "";

    public AlmanacPicture(Wiring wiring, Element screen)
    {
        this.screen = screen;
        ground = screen.Need("alz_paint");
        banner = screen.Need("ev_ban");
        var room = screen.Need("ev_art");
        // As wide as the room beside the panel, in the form in which banners are drawn.
        wiring.On<GeometryChange>(room, _ =>
        {
            if (room.Box is { Width: > 0 } box) banner.Style.Height = MathF.Min(box.Height, box.Width / BannerAspect);
        });
        Festival.AddEmbers(screen.Need("alz_fx"));
    }

    public void ApplyTheme(MinuteHand hand)
    {
        // The ground is painted anew in the light of the night, or of the day.
        if (themeOn != QelEventFeed.Theme) QelWindowGround.Release(ground);
        themeOn = QelEventFeed.Theme;
        screen.Classes.Set("al--hw", themeOn == "halloween");
        screen.Need("alz_fest").Displayed = screen.Need("alz_hwglow").Displayed = themeOn.Length > 0;
        if (themeOn.Length > 0) hand.Each(PaintFest);
    }

    void PaintFest()
    {
        screen.SetPlain("alz_fest_t", Festival.Name);
        screen.SetPlain("alz_fest_s", Festival.Line);
    }

    /// <param name="mapKey">The place; an empty or unknown one is the village.</param>
    public void StageArt(string mapKey, string url = "")
    {
        PaintPlace(ground, mapKey);
        if (themeOn.Length > 0) ground.Style.Tint = NightTint;
        if (url.Length == 0 || url != bannerUrl) SetBanner(null);
        bannerUrl = url;
        if (url.Length > 0) _ = FetchBanner(url);
    }

    public static void PaintPlace(Element ground, string mapKey)
    {
        if (!QelWindowGround.Paint(ground, mapKey)) QelWindowGround.Paint(ground, GroundDefault);
    }

    /// <summary>The pictures were given back at the last closing.</summary>
    public void ForgetBanner()
    {
        bannerUrl = "";
        SetBanner(null);
    }

    /// <summary>Takes no picture any more: the window has closed.</summary>
    public void StopWaiting() => bannerUrl = "";

    async Task FetchBanner(string url)
    {
        var picture = QelEventFeed.BannerNow(url) ?? await QelEventFeed.Banner(url);
        // The player may have turned the page meanwhile.
        if (url == bannerUrl) SetBanner(picture);
    }

    void SetBanner(Texture? picture)
    {
        banner.Style.BackgroundImage = picture;
        banner.Displayed = picture is not null;
    }
}
