/*
 * Checks what a place does to music, banners, shelter and sky. Tests started through Play open the
 * main world directly and move a debug position with Stand, which the zone director reads in place
 * of a walking character. Tests that need scene changes or the realm's clock go through Visit
 * instead. Director and Banner look up the live objects at each use, so they stay valid after a
 * scene change. Since zones react over time, the seconds passed to Stand are part of what is
 * tested.
 */
using Qel;

namespace Tests.Maps;

public class ZoneTests
{
    /// <summary>
    /// Village, gate and fields lie on one line at falling Z (-15, -44, -112), so standing at them
    /// in turn amounts to walking out through the gate.
    /// </summary>
    static readonly Vector3 village = new(0, 0, -15), causeway = new(0, 0, 50), gate = new(0, 0, -44),
        fields = new(0, 0, -112), redEarth = new(148, 4, -222);

    static QelZoneDirector Director => QelZoneDirector.Live!;

    /// <summary>What the banner says now; null while there is none.</summary>
    static string? Banner => Scenes.FindComponent<QelZoneBanner>() is { IsShowing: true } banner && banner.Get<Document>()!.Root is { } root
        ? $"{root.Find<Label>("zb_eyebrow")!.Text} {root.Find<Label>("zb_title")!.Text}" : null;

    static void Play(Func<Game, Task> body) => Game.Play(body, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Qel_MainWorld" });

    /// <summary>
    /// The position must be set before time runs. It stays in force afterwards, so a plain wait
    /// after this call keeps standing at the same place.
    /// </summary>
    static Task Stand(Game game, Vector3 at, double seconds)
    {
        QelZoneDirector.DebugPosition = at;
        return game.Seconds(seconds);
    }

    [Fact]
    public void The_music_crosses_over_at_the_gate_without_a_gap() => Play(async game =>
    {
        await Stand(game, village, 2);
        Assert.Equal(("Music/town|", 0.85f, 0f), (Director.SafeKey, Director.SafeVolume, Director.OutsideVolume));
        await Stand(game, gate, 1);
        Assert.InRange(Director.SafeBlend, 0.45f, 0.55f);
        // The two volumes are blended so that the root of their squares' sum stays at 0.85.
        // Halfway each is about 0.60, and 0.60² + 0.60² gives roughly 0.85² again, so there is no
        // dip at the gate.
        Assert.Equal(0.85f, new Vector2(Director.SafeVolume, Director.OutsideVolume).Length, 0.01f);
        await Stand(game, fields, 1);
        Assert.Equal((0f, 0.85f, null), (Director.SafeVolume, Director.OutsideVolume, Director.CurrentRegion));
        await Stand(game, causeway, 2);
        // The causeway is on the safe side as well but has its own track, so the safe key changes
        // from that of the village.
        Assert.Equal("Music/temple|", Director.SafeKey);
    });

    [Fact]
    public void Every_map_has_its_music_and_the_forge_gives_its_name() => Visit.ToTheWorld(async visit =>
    {
        // A map with both music names empty has a summed length of zero and is excused from having
        // a table entry.
        Assert.All(MapDescription.All.Where(static map => map.Music.Outside.Length + map.Music.Safe.Length > 0),
            static map => Assert.NotNull(Director.table!.Find(map.Scene)));
        await visit.GoTo("Qel_Forge");
        await visit.Game.Until(() => Banner == "ENTERING Huge Forge" && Director.SafeVolume > 0.8f);
    });

    [Fact]
    public void The_banner_gives_way_to_a_new_level_and_comes_back() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld");
        await visit.Game.Seconds(1);
        Director.PreviewBanner("The Shore");
        var card = Scenes.FindComponent<QelZoneBanner>()!.Get<Document>()!.Root!.Need("zb_card");
        await visit.Game.Seconds(1);
        QelOverlay.LevelUp(2);
        await visit.Game.Seconds(0.4);
        // The card is hidden 0.4 seconds after the level-up and must be back 2.8 seconds after it,
        // while the previewed banner is still running.
        Assert.Equal(0, card.Style.Opacity);
        await visit.Game.Seconds(2.4);
        Assert.Equal(1, card.Style.Opacity);
    });

    [Fact]
    public void A_quarter_is_named_once_and_the_pvp_ground_on_both_sides() => Play(async game =>
    {
        await Stand(game, causeway, 1);
        Assert.Equal("ENTERING Lantern Causeway", Banner);
        await Stand(game, fields, 4);
        await Stand(game, causeway, 1);
        await Stand(game, redEarth, 0.4);
        await Stand(game, fields, 1);
        // This covers two silences: the second visit to the causeway brought no new banner, and
        // 0.4 seconds on the red earth were too short to announce either entering or leaving.
        Assert.Null(Banner);
        await Stand(game, redEarth, 1);
        Assert.Equal("PVP · GODS AT WAR The Red Earth", Banner);
        // The debug position is still on the red earth, so this time counts as a longer stay there
        // before the body leaves.
        await game.Seconds(4);
        await Stand(game, fields, 1);
        Assert.Equal("LEAVING PVP The Red Earth", Banner);
    });

    /// <summary>
    /// The gate is at Z -44. A probe on the safe layer still counts as inside at -45, just past it,
    /// but no longer at -48. On the indoor layer no such margin is granted.
    /// </summary>
    [Theory]
    [InlineData("safe", -45f, true)]
    [InlineData("safe", -48f, false)]
    [InlineData("indoor", -30f, false)]
    public void Only_the_safe_area_is_left_by_a_margin(string layer, float z, bool staysInside) => Play(async game =>
    {
        var field = OndaraZoneProbe.ActiveField!;
        field.WorldToCell(village, out var column, out var row);
        // A layer holds one bit per cell, eight cells to a byte. Cell 19, for example, is bit 3 of
        // byte 2, which is the value 8. Only the village's cell is set here.
        var room = new byte[field.grid * field.grid / 8];
        var cell = column + row * field.grid;
        room[cell >> 3] = (byte)(1 << (cell & 7));
        field.layers = [.. field.layers, new() { name = "indoor", bits = room }];
        var probe = Scenes.Active.Add("Probe", place =>
        {
            place.Position = village;
            place.Add<OndaraZoneProbe>(probe => probe.layer = layer);
        }).Get<OndaraZoneProbe>()!;
        // The probe has to be inside first, because the margin matters only to one that is
        // leaving.
        Assert.True(probe.IsInside);
        probe.Object.Position = new(0, 0, z);
        await game.Frames(2);
        Assert.Equal(staysInside, probe.IsInside);
    });

    /// <summary>
    /// A window whose start is later than its end runs over the new year, so 12-01 to 01-06
    /// contains January 6 but not January 7. A bound written with a slash yields false even for a
    /// day that would lie between the two.
    /// </summary>
    [Theory]
    [InlineData("09-01", "12-25", 12, 25, true)]
    [InlineData("09-01", "12-25", 12, 26, false)]
    [InlineData("12-01", "01-06", 1, 6, true)]
    [InlineData("12-01", "01-06", 1, 7, false)]
    [InlineData("09/01", "12-25", 10, 1, false)]
    public void A_season_includes_both_its_ends(string from, string to, int month, int day, bool isIn) =>
        Assert.Equal(isIn, QelMusicTable.InWindow(new(2026, month, day), from, to));

    [Fact]
    public void The_village_is_a_sanctuary_but_for_its_ring() => Play(async game =>
    {
        await game.Frames(2);
        var sheltered = Visit.MainWorld.Places.Where(place => Selvane.SelvaneRegionUtils.IsPositionInSanctuary(place.Value));
        Assert.Equal(["Gate", "Market", "Smithy", "Altar", "Waygate", "Temple"], sheltered.Select(place => place.Key));
        // The distance is measured to the edge of the sanctuary: from the fields at Z -112 to the
        // gate at Z -44 makes 68.
        Assert.Equal(68, Selvane.SelvaneRegionUtils.SanctuaryDistance(fields), 1.5f);
    });

    [Fact]
    public void Who_arrives_in_the_fields_is_not_welcomed_to_the_village() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Game.Seconds(1);
        // Entering the second scene afterwards shows that banners do work in this run, so the
        // silence here is not an empty pass.
        Assert.Null(Banner);
        await visit.GoTo("Qel_Vedid");
        await visit.Game.Until(() => Banner == "ENTERING War Camp");
    });

    [Fact]
    public void The_sky_follows_the_realm() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_Vedid");
        // The cycle is read only once the bridge has the realm's time; before that the hour need
        // not be the realm's.
        await visit.Game.Until(() => Scenes.FindComponent<OndaraServerTimeBridge>() is { HasServerTime: true });
        var cycle = Scenes.FindComponent<OndaraDayNightCycle>()!;
        Assert.Equal(21, cycle.timeOfDay, 0.1f);
        Assert.False(cycle.IsDaytime);
        await visit.Try("hour 12 sky");
        await visit.Game.Seconds(0.3);
        // At noon the light points almost straight down: a Y below -0.99 is within about 8 degrees
        // of vertical.
        Assert.True(cycle.IsDaytime && Light.Sun!.Object.Forward.Y < -0.99f);
    });
}
