/*
 * Holds the selection and paints the pane that describes it. Select is the one way to change
 * `selected`: it brings the spot into view on the map and asks for a repaint. PaintDetail then
 * switches between legend and selection, and passes the level and the facts on to PaintLevel and
 * PaintFacts. These run again with every refresh, so distance and bearing follow the player.
 */
namespace Qel;

// What is known of the selection. Without one, the legend stands there.
public sealed partial class QelWayfinderWindow
{
    const float NearWithin = 40;
    const int NamesNear = 3;

    Destination? selected;

    /// <summary>
    /// "OLD TOWN" becomes "Old town"; a missing or blank name gives "this map".
    /// </summary>
    static string MapName => MapChart.Current?.Coords.mapDisplayName.Trim() is [var first, .. var rest]
        ? char.ToUpperInvariant(first) + rest.ToLowerInvariant()
        : "this map";

    void Select(Destination? destination)
    {
        selected = destination;
        if (destination is not null) map.Reveal(destination.World);
        PaintSoon();
    }

    void Pulse() => Need("GoGlow").Classes.Toggle("wf__glow--high");

    void PaintDetail()
    {
        Need("Legend").Displayed = selected is null;
        // The buttons are disabled along with the pane, and the handler of Btn_Focus relies on
        // that when it reads the selection.
        Need("Selection").Displayed = Need("Cta").Displayed = Need("Btn_Go").Enabled = Need("Btn_Focus").Enabled = selected is not null;
        Need<Label>("GoText").Text = selected is null ? "CHOOSE A DESTINATION" : $"WALK TO {RichText.Escape(selected.Name.ToUpperInvariant())}";
        if (selected is null) return;
        Need<Label>("SelKind").Text = RichText.Escape(selected.KindWord);
        Need<Label>("SelName").Plain = QelLocalize.T(selected.Name);
        portraits.Show(Need("SelPortrait"), selected, "wf__selart--marker");
        // People and places are passed as 0, which hides the pips.
        PaintLevel(selected.Kind == OndaraMarkerKind.Mob ? selected.Level : 0);
        PaintFacts(selected);
    }

    void PaintLevel(int level)
    {
        var verdict = MapWords.LevelVsYou(level, QelSafeClient.Stat(QelSafeClient.Player, "level"));
        var match = Need<Label>("SelMatch");
        Need("SelPips").Displayed = level > 0;
        Need<Label>("SelLevel").Text = QelLevel.Text(level, upper: true);
        match.Text = verdict.ToUpperInvariant();
        match.Displayed = verdict.Length > 0;
        // The classes hang on the exact words that LevelVsYou returns; if these change there, they
        // must change here.
        match.Classes.Set("k-pip--warn", verdict is "far above you" or "above you");
        match.Classes.Set("k-pip--on", verdict is "your match");
    }

    void PaintFacts(Destination goal)
    {
        // Without a player the goal stands in for their position, so that the bearing can still be
        // asked for. The distance is then null, which hides that fact together with its bearing.
        var me = Me ?? goal.World;
        var hasMany = goal.Spawns.Count > 1;
        var bearing = MapWords.Bearing(MapChart.Current?.Coords, me, goal.World);
        var distance = Me is null ? null : MapWords.DistanceText(Vector3.Distance(me, goal.World)).ToLowerInvariant();
        Fact("Distance", "DISTANCE", distance, bearing.Length == 0 ? "you are here" : $"to the {bearing}");
        // A single spot gives null and the fact is left out; seven on "Vedid" read "7 on Vedid".
        var haunts = hasMany ? $"{goal.Spawns.Count} on {MapName}" : null;
        Fact("Spawns", goal.Kind == OndaraMarkerKind.Npc ? "POSTS" : "SPAWNS", haunts, "every one is marked");
        // Neighbours are named for places and marked spots only, to help tell where they lie.
        Fact("Near", "NEAR IT", goal.IsAlive ? null : MapWords.PeopleNear(directoryAsset, goal.World, NearWithin, NamesNear), "");
        Fact("Where", "WHERE", MapWords.Coordinates(goal.World), hasMany ? "the nearest one" : "");
    }

    /// <summary>A fact without a value is left out.</summary>
    void Fact(string name, string key, string? value, string remark)
    {
        var fact = Need("SelFacts").Need(name);
        fact.Displayed = value is not null;
        fact.Need<Label>("key").Text = key;
        fact.Need<Label>("value").Plain = value ?? "";
        fact.Need<Label>("remark").Text = remark;
    }
}
