/*
 * Paints one row of the gods' rankings. The list in CanvasRankingsPanel calls Bind with a rank and
 * a place; Bind sets each label and colour anew, so a row can be bound again to another place.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>A place in the gods' rankings.</summary>
public sealed class CanvasRankingRow : CanvasPart
{
    const string Nothing = "—";

    public CanvasLabel rankText = null!, raceText = null!, nameText = null!, factionLabel = null!;
    public CanvasLabel pointsText = null!, levelText = null!, classText = null!, guildText = null!;

    /// <summary>The mark of the tribe.</summary>
    public CanvasPicture raceBadge = null!;

    /// <summary>For the first three, and for all others.</summary>
    public Colour goldColor = new(0.83f, 0.69f, 0.22f), silverColor = new(0.75f, 0.75f, 0.75f), bronzeColor = new(0.8f, 0.5f, 0.2f);
    public Colour defaultRankColor = new(0.48f, 0.44f, 0.4f);

    public Colour brahmaColor = new(0.96f, 0.8f, 0.25f), shivaColor = new(0.34f, 0.58f, 0.85f), vishnuColor = new(0.83f, 0.39f, 0.39f);
    public Colour unknownColor = new(0.55f, 0.58f, 0.78f);

    /// <summary>
    /// Groups digits the same way whatever the device's culture: 1234567 becomes 1,234,567. The
    /// panel's footer uses it too, so both show points alike.
    /// </summary>
    internal static string Number(long points) => points.ToString("N0", CultureInfo.GetCultureInfo("en-US"));

    internal void Bind(int rank, GodBoards.Place place)
    {
        rankText.Text = $"#{rank}";
        rankText.Colour = rank switch { 1 => goldColor, 2 => silverColor, 3 => bronzeColor, _ => defaultRankColor };
        // A level below 1 counts as unknown and shows the dash. Levels that IsRidez accepts get
        // their text from QelLevel, others the bare number.
        levelText.Text = place.Level < 1 ? Nothing : QelLevel.IsRidez(place.Level) ? QelLevel.Text(place.Level) : $"{place.Level}";
        raceText.Plain = OrNothing(place.Race);
        classText.Plain = OrNothing(place.Class);
        guildText.Plain = OrNothing(place.Guild);
        raceBadge.Picture = SelvanePrefabManager.Instance?.FindRaceIcon(place.Race);
        // Without an icon the badge is switched off, and on again when the row is bound to a place
        // that has one.
        raceBadge.Enabled = raceBadge.Picture is not null;
        nameText.Plain = place.Name;
        pointsText.Text = Number(place.Points);
        factionLabel.Text = place.God;
        // Places from a board common to all gods carry an empty god, which leaves the label blank
        // and takes the last colour.
        factionLabel.Colour = place.God switch { "Brahma" => brahmaColor, "Shiva" => shivaColor, "Vishnu" => vishnuColor, _ => unknownColor };
    }

    static string OrNothing(string text) => text.Length > 0 ? text : Nothing;
}
