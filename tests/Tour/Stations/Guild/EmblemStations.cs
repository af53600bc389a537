/*
 * Composes guild emblems and lays them out on contact sheets, and shows some over the heads of
 * founders in the world. The sheet stations describe their emblems as lazy sequences, and Show
 * composes them once its window is laid out. It then hangs the same sprites twice, large and
 * small, so that both sizes can be compared in one picture.
 */
using Qel;

/// <summary>Guild emblems on contact sheets, large and as small as over a head.</summary>
static class EmblemStations
{
    /// <summary>
    /// Sides in pixels of the screen; Show turns them into the sheet's own units.
    /// </summary>
    const int Large = 128, Small = 32;

    /// <summary>
    /// Read anew at each use, and it must be loaded by the time Show runs through a sequence.
    /// </summary>
    static GuildEmblemSet Set => GuildEmblemSet.Active!;

    [Station]
    static async Task The_backgrounds_can_be_told_apart(Tour tour) =>
        await Show(tour, "emblems/backgrounds",
            Enumerable.Range(1, GuildEmblemData.BG_COUNT).Select(id => GuildEmblemCompositor.Compose(Set, id, 0, Colour.White)));

    /// <summary>
    /// The backgrounds go round from 1 to 12 so that neighbouring symbols differ in ground too:
    /// symbol 11 gets 12, symbol 12 gets 1, symbol 13 gets 2.
    /// </summary>
    [Station]
    static async Task The_symbols_can_be_told_apart(Tour tour) => await Show(tour, "emblems/symbols", Enumerable.Range(1, GuildEmblemData.SYM_COUNT)
        .Select(id => GuildEmblemCompositor.Compose(Set, 1 + id % 12, id, Colour.White)));

    /// <summary>In the shades of each god, on one of its own backgrounds.</summary>
    [Station]
    static async Task One_emblem_has_the_colours_of_three_gods(Tour tour) => await Show(tour, "emblems/shades",
        from god in Enumerable.Range(GuildEmblemData.FACTION_BRAHMA, 3)
        from shade in Enumerable.Range(0, GuildEmblemData.PaletteFor(Set, god).Count)
        select GuildEmblemCompositor.Compose(Set, GuildEmblemData.Encode(15 + 20 * (god - GuildEmblemData.FACTION_BRAHMA), 25, shade), god));

    /// <summary>Others found guilds before the player's eyes.</summary>
    [Station]
    static async Task A_new_emblem_is_seen_over_the_heads_of_others(Tour tour)
    {
        var visit = await tour.EnterWorld();
        (string Founder, string Guild, string Emblem)[] guilds =
        [
            ("Belan", "<#F5CC40>Night Herons", "14|52|0"), ("Ana", "Reed Walkers", "9|25|3"), ("Chiro", "The Seventh Lamp", "28|27|8"),
            ("Devi", "Moon Iron", "6|46|2"),
        ];
        // Places 0 to 3 become x = -3, -1, 1 and 3, a row centred before the player.
        foreach (var (place, (founder, guild, emblem)) in guilds.Index()) await visit.SeeFounded(founder, guild, emblem, new(place * 2 - 3, 0, 4));
        await tour.Seconds(2);
        await tour.Save("emblems/over-heads");
    }

    static async Task Show(Tour tour, string name, IEnumerable<Sprite?> emblems)
    {
        var sheet = WindowPanel.Show(new("Emblems"), "combat/blind", "Emblems", 90_000).Root!;
        sheet.Clear();
        sheet.Style.Direction = FlexDirection.Row;
        sheet.Style.Wrap = FlexWrap.Wrap;
        sheet.Style.BackgroundColour = Colour.Parse("#4A5470");
        // The width is zero until the first layout, and the unit below would then be zero and the
        // emblems without size.
        await tour.Until(() => sheet.Box.Width > 0);
        // Units of the sheet for one pixel of the screen, given that the sheet spans it: 960 units
        // on 1920 pixels make 0.5, so a side of 128 pixels becomes 64 units.
        var unit = sheet.Box.Width / Screen.Width;
        // Gathered once, so that the loop over the two sizes does not compose each emblem a second
        // time.
        Sprite?[] all = [.. emblems];
        foreach (var side in (int[])[Large, Small])
            foreach (var emblem in all)
                sheet.Add(new Element { Style = { Width = side * unit, Height = side * unit, Margin = 4 * unit, BackgroundImage = emblem } });
        await tour.Save(name);
    }
}
