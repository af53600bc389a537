using Qel;

namespace Selvane;

/// <summary>Shows a guild's emblem. Without one it shows nothing.</summary>
public sealed class GuildEmblemView : CanvasPart
{
    /// <summary>The picture on its own object when not set.</summary>
    public CanvasPicture? image;

    public void Show(GuildEmblemSet? set, int bg, int sym, Colour centerColor) => Apply(GuildEmblemCompositor.Compose(set, bg, sym, centerColor));

    public void ShowFromString(GuildEmblemSet? set, string? emblem, int ownerFaction) =>
        Apply(GuildEmblemCompositor.Compose(set, emblem, ownerFaction));

    public void Apply(Sprite? sprite)
    {
        image ??= Get<CanvasPicture>();
        image?.Picture = sprite ?? Picture.None;
        image?.Enabled = sprite is not null;
    }
}
