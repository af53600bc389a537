/*
 * Fills the labels and bars of the left pane from the player's properties. Paint is the way in: it
 * asks PlayerProps for each value anew, turns it into text and writes it into the pane's parts by
 * name, then lets the attribute list paint itself. No value is kept between two paints, so the
 * pane is only as fresh as the last call.
 */
using Selvane;
using static Qel.PlayerProps;
using static Qel.QelNum;

namespace Qel;

/// <summary>The left pane: lineage, level, standing and pools of the player, over the attributes.</summary>
sealed class ChakraSheet
{
    const string Dot = "  ·  ";

    readonly NamedParts parts;
    readonly AttributeList attributes;

    public ChakraSheet(Element pane)
    {
        parts = new(pane);
        attributes = new(parts.Get<ScrollView>("AttrList"));
    }

    public void Paint()
    {
        string[] lineage = [PropText("raceName", "race"), PropText("aspectName", "className", "job")];
        WriteInCapitals("IdSubtitle", InWords.Joined(Dot, lineage), otherwise: "");

        // A level that is missing or negative is split as 0.
        QelHudFx.SplitLevel(Math.Max(0, PropInt("level") ?? 0), out var level, out var isRidez);
        parts.Set("RankWord", isRidez ? "RIDEZ" : "LEVEL");
        parts.Set("RankNum", $"{level}");

        RefreshStanding();
        Pool("HpValue", "HpFill", PropInt("health"), PropInt("health-max"));
        Pool("TpValue", "TpFill", PropInt("mana"), PropInt("mana-max"));
        RefreshExperience();
        attributes.Paint();
    }

    void RefreshStanding()
    {
        // The faction's number decides first, so 10 gives "VISHNU"; any other number, or none,
        // falls back to the texts.
        var god = PropInt("faction") switch { 9 => "BRAHMA", 10 => "VISHNU", 11 => "SHIVA", _ => PropText("factionName", "godName") };
        WriteInCapitals("KvGod", god, otherwise: Unknown);

        var (caste, casteLevel) = SplitCaste(PropText("pvpRankName", "casteName", "caste", "casteTitle", "rank"));
        WriteInCapitals("KvCaste", caste, otherwise: Unknown);
        WriteInCapitals("KvCasteLv", casteLevel, otherwise: "");

        var karma = PropInt("karma", "karmaPoints");
        parts.Set("KvKarma", karma is { } known ? Signed(known) : Unknown);
        // Comparing a missing karma gives false both times, so an unknown karma, like 0, loses
        // both colours.
        parts["KvKarma"].Classes.Set("cks__kvv--jade", karma > 0);
        parts["KvKarma"].Classes.Set("cks__kvv--danger", karma < 0);

        var ashram = parts.Get<Label>("KvAshram");
        var guild = GuildName.Bare(PropText("guildName"));
        if (guild == "") ashram.Text = "No Ashram";
        else ashram.Plain = guild;
        ashram.Classes.Set("cks__kvv--dim", guild == "");
    }

    /// <summary>"Vaisya Level 3" is the rank "Vaisya" with "LEVEL 3".</summary>
    static (string Rank, string Level) SplitCaste(string text)
    {
        const string Between = " Level ";
        text = text.Trim();
        // In "Vaisya Level 3" the match is at 6 and is 7 long, so the rank is the first 6
        // characters and the level starts at 13. Without a match the whole text is the rank.
        var at = text.IndexOf(Between, StringComparison.OrdinalIgnoreCase);
        return at < 0 ? (text, "") : (text[..at].Trim(), $"LEVEL {text[(at + Between.Length)..].Trim()}");
    }

    void Pool(string label, string fill, int? current, int? maximum)
    {
        if (maximum is not (> 0 and var most))
        {
            parts.Set(label, Unknown);
            return;
        }
        // A missing current value counts as full and a negative one as 0, while one above the
        // maximum is written as it is.
        var left = Math.Max(0, current ?? most);
        parts.Set(label, $"{N(left)} / {N(most)}");
        parts[fill].FillTo(left, most);
    }

    void RefreshExperience()
    {
        if (PropInt("experience-max") is not (> 0 and var needed))
        {
            parts.Set("ExpValue", Unknown);
            return;
        }
        var gained = Math.Clamp(PropInt("experience") ?? 0, 0, needed);
        // The long keeps 100 times the gain from overflowing an int, which it would from about
        // 21.5 million on. The division rounds down: 999 of 1000 is 99%.
        parts.Set("ExpValue", $"{100L * gained / needed}%");
        parts["ExpFill"].FillTo(gained, needed);
    }

    void WriteInCapitals(string label, string text, string otherwise) =>
        parts.Set(label, text == "" ? otherwise : RichText.Escape(text.ToUpperInvariant()));
}
