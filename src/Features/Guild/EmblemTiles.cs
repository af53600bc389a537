/*
 * Fills a host element with emblem tiles in small batches, so that drawing their pictures is
 * spread over many frames. Offer empties the list and wakes the laying job, which adds tiles until
 * all are there and then pauses itself. Select may come before its tile is laid, as the choice is
 * kept and applied again after each batch.
 */
namespace Qel;

/// <summary>
/// Grounds or marks of emblems to choose from. Their pictures are drawn as they are first asked for, so they are laid out a few at a time.
/// </summary>
public sealed class EmblemTiles
{
    /// <param name="Price">In Dovoz.</param>
    public sealed record Tile(bool IsMark, int Id, long Price);

    const int TilesAFrame = 4;

    /// <summary>
    /// Keyed by kind and id together, since marks and grounds both count from 1.
    /// </summary>
    readonly KeyedList<(bool, int), Tile> tiles;
    readonly ScheduledJob laying;
    Tile[] offered = [];
    (bool, int) chosen;

    public EmblemTiles(Element host, Action<Tile> choose)
    {
        tiles = new(host, "guild/tile", static tile => (tile.IsMark, tile.Id), Bind)
        {
            SelectedClass = "gl__mt--on",
            Clicked = (tile, _) =>
            {
                QelUIAudio.Tick();
                choose(tile);
            },
        };
        laying = host.Schedule.Every(0, Lay);
        laying.Pause();
    }

    /// <summary>
    /// Counts all that is offered, including tiles not laid yet.
    /// </summary>
    public int Count => offered.Length;

    public static Tile[] Marks { get; } =
        [.. Enumerable.Range(1, GuildEmblemData.SYM_COUNT).Select(static id => new Tile(IsMark: true, id, GuildEmblemData.SymbolTier(id)))];

    /// <summary>The backgrounds that a guild of this faction may wear.</summary>
    public static Tile[] Grounds(int faction) =>
    [
        .. Enumerable.Range(1, GuildEmblemData.BG_COUNT).Where(id => GuildEmblemData.IsBackgroundAllowed(id, faction))
            .Select(static id => new Tile(IsMark: false, id, GuildEmblemData.BackgroundTier(id))),
    ];

    public void Offer(Tile[] fresh)
    {
        offered = fresh;
        // Must be emptied first, because Lay takes the number of tiles shown as its progress.
        tiles.Show([]);
        laying.Resume();
    }

    public void Select(bool isMark, int id)
    {
        chosen = (isMark, id);
        tiles.Select(chosen);
    }

    void Lay()
    {
        // Ten tiles are laid as 4, 8 and 10, after which the job pauses; an empty offer pauses at
        // its first run.
        tiles.Show(offered.Take(tiles.Items.Count + TilesAFrame));
        tiles.Select(chosen);
        if (tiles.Items.Count == offered.Length) laying.Pause();
    }

    static void Bind(Element element, Tile tile)
    {
        var price = QelNum.N(tile.Price);
        element.Tooltip = $"{(tile.IsMark ? "Mark" : "Ground")} {tile.Id}  ·  {price} Dovoz";
        element.Need<Label>("price").Text = price;
        var art = element.Need("art");
        art.Classes.Set("gl__mti--sym", tile.IsMark);
        art.Style.BackgroundImage = tile.IsMark ? GuildEmblemSet.Active?.Symbol(tile.Id) : GuildEmblemSet.Active?.Background(tile.Id);
    }
}
