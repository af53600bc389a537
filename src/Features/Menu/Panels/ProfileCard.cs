/*
 * Fills the profile board from the player's properties: name, a line of level, tribe and god,
 * guild, face and experience. Paint and PaintGround are separate, and neither repeats itself, so
 * the caller has to run them again when the data or the scene changes.
 */
using Selvane;

namespace Qel;

/// <summary>The player's name, people and experience, over a picture of where they are.</summary>
sealed class ProfileCard(Element root)
{
    /// <summary>For a zone without a picture of its own.</summary>
    public const string UsualGround = "zurorud";

    public void Paint()
    {
        var race = PropText("raceName", "race").Trim();
        var guild = GuildName.Bare(PropText("guildName"));
        root.Need<Label>("mnz_name").Plain = QelSafeClient.Player?.Name ?? "";
        root.Need<Label>("mnz_line").Plain = QelLocalize.T(Line(race));

        var house = root.Need<Label>("mnz_house");
        house.Plain = guild.Length > 0 ? guild.ToUpperInvariant() : QelLocalize.T("NO ASHRAM");
        house.Classes.Set("mnz__house--none", guild.Length == 0);

        Tribes.Dress(root.Need("mnz_face"), "mnz__facehead--", race);
        PaintExperience();
    }

    public void PaintGround()
    {
        var ground = root.Need("mnz_paint");
        var zone = QelAtlasWindow.ArtSlug(QelAtlasWindow.PrettyScene(Scenes.Active.Name));
        // Paint answers whether it had a picture for the zone; if not, the usual one is drawn.
        if (!QelWindowGround.Paint(ground, zone)) QelWindowGround.Paint(ground, UsualGround);
    }

    static string Line(string race)
    {
        var level = QelSafeClient.Stat(QelSafeClient.Player, "level");
        var god = Gods.NameOf(QelSafeClient.Stat(QelSafeClient.Player, "faction"), PropText("factionName", "godName"));
        // Turns "ABC" into "Abc". The length test guards race[0], which would throw on an empty
        // text.
        var tribe = race.Length > 0 ? char.ToUpperInvariant(race[0]) + race[1..].ToLowerInvariant() : "";
        string[] parts = [level > 0 ? QelLevel.Text(level) : "", tribe, god];
        return InWords.Joined("  ·  ", parts);
    }

    void PaintExperience()
    {
        var earned = QelSafeClient.OfPlayer("experience").ToLong();
        var needed = QelSafeClient.OfPlayer("experience-max").ToLong();
        // Below 1 there is nothing to divide by, so the bar is empty and the label blank. The cast
        // avoids whole-number division, which would give 0 until the level is full: 250 of 1000
        // gives 25.0%.
        var percent = needed < 1 ? 0 : Maths.Clamp01((float)earned / needed) * 100;
        root.Need("mnz_expf").Style.Width = Length.Percent(percent);
        root.Need<Label>("mnz_expv").Text = needed < 1 ? "" : $"{percent:0.0}%";
    }

    /// <summary>
    /// The names stand in order of preference. A value that is missing, empty or no string is
    /// passed over for the next.
    /// </summary>
    static string PropText(params string[] names) =>
        names.Select(static name => QelSafeClient.OfPlayer(name).Boxed as string).FirstOrDefault(static text => text is [_, ..]) ?? "";
}
