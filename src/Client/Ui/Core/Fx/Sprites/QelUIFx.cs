namespace Qel;

/// <summary>
/// Small fireworks for rewards and invitations, each made of plain elements that show a picture. A tint colours the picture, and its alpha
/// is the effect's greatest opacity. Without a host or a picture there is no effect; with reduced motion only flares show, and they only fade.
/// </summary>
public static partial class QelUIFx
{
    public const string Star = "fxp_star", Rays = "fxp_rays", Ring = "fxp_ring", Twinkle = "fxp_twinkle", Soft = "fxp_soft", Sheen = "fxp_sheen";

    /// <summary>Stands in for a side of a host that has not been laid out yet.</summary>
    const float UnknownSide = 160;

    /// <summary>Milliseconds between two steps of whatever moves quickly.</summary>
    const float Step = 16;

    static readonly Dictionary<string, Texture?> cache = new(8);

    static double NowMs => Clock.UnscaledTime * 1000;

    public static Texture? Art(string? name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        return cache.TryGetValue(name, out var known) ? known : cache[name] = Resources.Load<Texture>("UIFx/" + name);
    }

    /// <summary>Gives a host an element that shows a picture, still unseen.</summary>
    public static Element New(Element host, Texture? texture, Colour tint, bool behind = false)
    {
        var fx = new Element { IgnoresPointer = true, Style = { Position = Placement.Absolute, Opacity = 0 } };
        fx.Style.BackgroundImage = texture;
        fx.Style.BackgroundSize = BackgroundSize.Contain;
        fx.Style.Tint = tint.WithAlpha(1);
        host.Insert(behind ? 0 : host.Children.Count, fx);
        return fx;
    }

    /// <summary>Makes an effect a square in the middle of its host, so many times as large as the host's shorter side.</summary>
    public static void Size(Element fx, Element host, float mult) => Put(fx, Short(host) * mult, new(0.5f, 0.5f));

    /// <param name="middle">In shares of the host's size.</param>
    static void Put(Element fx, float side, Vector2 middle)
    {
        fx.Style.Width = fx.Style.Height = side;
        fx.Style.MarginLeft = fx.Style.MarginTop = -side / 2;
        (fx.Style.Left, fx.Style.Top) = (Length.Percent(100 * middle.X), Length.Percent(100 * middle.Y));
    }

    public static float Short(Element host)
    {
        static float Known(float side) => side > 1 ? side : UnknownSide;
        return MathF.Min(Known(host.Resolved.Width), Known(host.Resolved.Height));
    }

    /// <summary>Quick at first, then slower.</summary>
    public static float Ease(float share) => 1 - (1 - share) * (1 - share);

    public static void Kill(Element? fx) => fx?.Parent?.Remove(fx);
}
