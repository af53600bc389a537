/*
 * Reads the player's money, items and faction from the running game for the guild windows, and
 * turns emblem choices into pictures through the active emblem set. Purse and bag lookups go
 * through Inventory.Instance and end in a fallback: 0 for an amount, a labelled id for a name,
 * null for a picture.
 */
using Selvane;

namespace Qel;

// The player's purse and bags, and the pictures of emblems.
public partial class GuildSource
{
    public const int VeridaId = CurrencyIds.Verida, DovozId = CurrencyIds.Dovoz, SilverId = 10;

    static GuildEmblemSet? Set => GuildEmblemSet.Active;

    /// <summary>
    /// The player's own faction property comes first. Without it the guild's FactionId stands in,
    /// and its -1 is raised to 0.
    /// </summary>
    public virtual int PlayerFaction =>
        QelSafeClient.Player is { } player && player.PropertyExists("faction") ? QelSafeClient.Stat(player, "faction") : Math.Max(0, FactionId);

    public Sprite? EmblemSprite(string emblem, int faction) => GuildEmblemCompositor.Compose(Set, emblem, faction);
    public Sprite? EmblemPreview(int background, int symbol, int shade, int faction) =>
        GuildEmblemCompositor.Compose(Set, background, symbol, GuildEmblemData.ColorFor(Set, faction, shade));
    public IReadOnlyList<Colour> Palette(int faction) => GuildEmblemData.PaletteFor(Set, faction);

    public virtual long Currency(int id) => Inventory.Instance?.GetCurrency(id)?.current ?? 0;
    /// <summary>
    /// An empty name counts as a missing one, so id 7 then reads CURRENCY 7.
    /// </summary>
    public virtual string CurrencyName(int id) => Inventory.Instance?.GetCurrencyName(id) is { Length: > 0 } name ? name : $"CURRENCY {id}";
    public virtual string ItemName(int id) => Inventory.Instance?.GetItemByTemplateID(id)?.ShownName is { Length: > 0 } name ? name : $"ITEM {id}";
    public virtual Picture? ItemIcon(int id) => Inventory.Instance?.GetItemByTemplateID(id)?.Icon;
    public virtual int BagCount(int id) => Inventory.Instance?.GetCountOfItem(id) ?? 0;
}
