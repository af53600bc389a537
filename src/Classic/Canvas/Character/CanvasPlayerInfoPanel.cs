/*
 * Fills the labels from the player's properties, turning ids into names through the prefab
 * manager. RefreshAll does all the work; it runs when the window is shown and whenever one of the
 * wired properties changes.
 */
using Qel;

namespace Selvane;

/// <summary>The player's particulars: people, class, ashram, god, rank and karma.</summary>
public sealed class CanvasPlayerInfoPanel : CanvasWindowBase
{
    public CanvasLabel? unitNameRich, levelRich, tribeRich, jobRich, ashramRich, godRich, casteRich, karmaRich;
    /// <summary>The picture of the player's people.</summary>
    public CanvasPicture? avatar;

    static SelvanePrefabManager? Definitions => SelvanePrefabManager.Instance;

    public void RefreshAll()
    {
        if (QelSafeClient.Player is not { } player) return;
        // Null tells a missing property from one that is 0, so callers can skip the label or use
        // other words.
        int? Number(string property) => player.PropertyExists(property) ? QelSafeClient.Stat(player, property) : null;
        // An empty text counts as missing, so a guildName of "" shows No Ashram.
        string Text(string property, string or) => player.Properties.GetValueOrDefault(property).Is(out string? text) && text.Length > 0 ? text : or;

        unitNameRich?.Text = player.Name;
        // Without a level the label keeps its former text; the race and class labels behave alike.
        if (Number("level") is { } level) levelRich?.Text = $"{level}";
        var race = Number("race") is { } raceId ? Definitions?.GetRaceData().GetValueOrDefault(raceId) : null;
        // An id without a definition is shown as the number itself: race 7 reads "7".
        if (Number("race") is { } tribe) tribeRich?.Text = race?.name ?? $"{tribe}";
        // Classes are looked up within the race, so both properties are needed.
        if (Number("race") is not null && Number("aspect") is { } job) jobRich?.Text = race?.classList.GetValueOrDefault(job)?.name ?? $"{job}";
        ashramRich?.Plain = GuildName.Bare(Text("guildName", or: QelLocalize.T("No Ashram")));
        godRich?.Text = Number("faction") is { } faction ? Definitions?.LoadFactionData(faction)?.name ?? $"{faction}" : "None";
        casteRich?.Plain = Text("pvpRankName", or: QelLocalize.T("Unranked"));
        karmaRich?.Text = $"{Number("karmaPoints") ?? 0}";
        var face = race is null ? null : Definitions?.GetRaceIconByID(race.id);
        avatar?.Picture = face;
        // Turned off without a face, so no empty picture is drawn.
        avatar?.Enabled = face is not null;
    }

    protected override void Listen(Wiring wiring)
    {
        // Keep this list in step with what RefreshAll reads, or a change will not show until the
        // window is opened again.
        if (QelSafeClient.Player is { } player)
            wiring.Properties(player, ["level", "race", "aspect", "guildName", "faction", "pvpRankName", "karmaPoints"], RefreshAll);
    }

    protected override void Shown() => RefreshAll();
}
