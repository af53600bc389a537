/*
 * Paints one picture of a place on the wall element, darkens it with the veil and fades it in.
 * RequestArt loads the art record under its key, clears the old picture and has TakeTurn choose
 * the index. Step then raises WallAlpha once a picture has been painted, and IsReady follows from
 * that. Clear releases the wall and forgets the key, so the same place can be asked for again.
 */
namespace Qel;

/// <summary>The picture of the place that the way leads to. A place with several shows them in turn, from one visit to the next.</summary>
sealed class LoaderBackdrop(Element? wall, Element? veil)
{
    const float FadeSeconds = 0.35f;
    const string TurnKey = "qel.loader.art.";
    static readonly Colour Night = new(5 / 255f, 7 / 255f, 11 / 255f);

    string artKey = "";
    bool hasPicture;

    float WallAlpha
    {
        get;
        set => wall?.Style.Opacity = field = value;
    }

    public bool IsReady => WallAlpha >= 0.99f;

    /// <summary>A preview is there at once, and takes nobody's turn.</summary>
    public void RequestArt(string? key, string? fallback, bool isPreview)
    {
        key = string.IsNullOrEmpty(key) ? fallback : key;
        // Asking again for the key in hand changes nothing, so a running fade is not restarted.
        if (string.IsNullOrEmpty(key) || key == artKey) return;
        Clear();
        artKey = key;
        if (Resources.Load<QelLoaderArt>(QelLoaderAtlas.ArtFolder + key) is { images.Length: > 0 } art)
        {
            hasPicture = QelWindowGround.Paint(wall, key, TakeTurn(art.images.Length, isPreview));
            veil?.Style.BackgroundColour = Night.WithAlpha(Maths.Clamp01(art.veil));
            if (isPreview) WallAlpha = 1;
        }
        else if (!string.IsNullOrEmpty(fallback) && fallback != key)
        {
            Log.Warning($"[QEL Loader] no art for key '{key}'; using '{fallback}'.");
            // This goes one level deep at most, because key and fallback are then equal.
            RequestArt(fallback, fallback, isPreview);
        }
    }

    public void Step(float seconds)
    {
        if (hasPicture) WallAlpha = Maths.MoveTowards(WallAlpha, 1, seconds / FadeSeconds);
    }

    public void Clear()
    {
        artKey = "";
        hasPicture = false;
        WallAlpha = 0;
        QelWindowGround.Release(wall);
    }

    int TakeTurn(int pictures, bool isPreview)
    {
        var wanted = Preferences.GetInt(TurnKey + artKey);
        // The stored number runs one ahead: with 3 pictures a stored 3 gives index 0, and 1 is
        // stored next.
        var index = Math.Abs(wanted % pictures);
        if (pictures > 1 && !isPreview) Preferences.Set(TurnKey + artKey, index + 1);
        return index;
    }
}
