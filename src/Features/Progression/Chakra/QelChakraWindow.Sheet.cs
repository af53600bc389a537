/*
 * Turns the player's properties into the texts and bars of the window. RefreshIdentity paints the
 * head of the pane, its standing, pools and experience; RefreshPurse and RefreshPath stand apart
 * and can be called alone, as RefreshChakra does with the path. Values pass through PropInt or
 * PropText, which try several names in order, and then through small helpers that choose what to
 * show when nothing usable was sent.
 */
using System.Globalization;
using Selvane;
using static Qel.QelNum;

namespace Qel;

// Who the player is, read afresh from the player's properties: the head of the left pane, the name under the figure, the purse.
public sealed partial class QelChakraWindow
{
    const string Unknown = "-", Dot = "  ·  ";

    /// <summary>
    /// Keyed by a skill's Key. A key that is not listed only drops the "PATH OF THE" part from
    /// ChakraPath.
    /// </summary>
    static readonly Dictionary<string, string> PathBySkill = new()
    {
        ["muscle"] = "MUSCLE", ["nerve"] = "NERVES", ["heart"] = "HEART", ["mental"] = "MENTAL",
    };

    void RefreshIdentity()
    {
        // Without a player the pane keeps what it last showed.
        if (!QelSafeClient.HasPlayer) return;
        Need<Label>("IdName").Plain = QelSafeClient.Player?.Name is { Length: > 0 } name ? name : Unknown;
        string[] lineage = [PropText("raceName", "race"), PropText("aspectName", "className", "job")];
        WriteInCapitals("IdSubtitle", InWords.Joined(Dot, lineage), otherwise: "");

        QelHudFx.SplitLevel(Math.Max(0, PropInt("level") ?? 0), out var level, out var isRidez);
        Set("RankWord", isRidez ? "RIDEZ" : "LEVEL");
        Set("RankNum", $"{level}");

        RefreshStanding();
        Pool("HpValue", "HpFill", PropInt("health"), PropInt("health-max"));
        Pool("TpValue", "TpFill", PropInt("mana"), PropInt("mana-max"));
        RefreshExperience();
        RefreshAttrRows();
    }

    void RefreshStanding()
    {
        // Only 9, 10 and 11 have a fixed name; a missing or other number leaves it to the texts,
        // and if those are empty too, Unknown is shown.
        var god = PropInt("faction") switch { 9 => "BRAHMA", 10 => "VISHNU", 11 => "SHIVA", _ => PropText("factionName", "godName") };
        WriteInCapitals("KvGod", god, otherwise: Unknown);

        // The order of the names is their rank: "rank" is read only when the four before it give
        // no text.
        var (caste, casteLevel) = SplitCaste(PropText("pvpRankName", "casteName", "caste", "casteTitle", "rank"));
        WriteInCapitals("KvCaste", caste, otherwise: Unknown);
        WriteInCapitals("KvCasteLv", casteLevel, otherwise: "");

        var karma = PropInt("karma", "karmaPoints");
        Set("KvKarma", karma is { } known ? Signed(known) : Unknown);
        // Both classes are set on each refresh, so a karma that goes from 5 to -5 swaps one for
        // the other, and 0 or unknown clears both.
        Need("KvKarma").Classes.Set("cks__kvv--jade", karma > 0);
        Need("KvKarma").Classes.Set("cks__kvv--danger", karma < 0);

        var ashram = Need<Label>("KvAshram");
        var guild = GuildName.Bare(PropText("guildName"));
        if (guild == "") ashram.Text = "No Ashram";
        else ashram.Plain = guild;
        ashram.Classes.Set("cks__kvv--dim", guild == "");
    }

    /// <summary>"Vaisya Level 3" is the rank "Vaisya" with "LEVEL 3".</summary>
    static (string Rank, string Level) SplitCaste(string text)
    {
        const string Between = " Level ";
        // Trimming comes before the search, so a text that ends in "Level" with no number after it
        // has no match and stays whole.
        text = text.Trim();
        var at = text.IndexOf(Between, StringComparison.OrdinalIgnoreCase);
        return at < 0 ? (text, "") : (text[..at].Trim(), $"LEVEL {text[(at + Between.Length)..].Trim()}");
    }

    void Pool(string label, string fill, int? current, int? maximum)
    {
        // The pattern also refuses null, so below it the maximum is a number above 0.
        if (maximum is not (> 0 and var most))
        {
            Set(label, Unknown);
            return;
        }
        // With a maximum of 100, a missing current value shows as 100 and -5 as 0.
        var left = Math.Max(0, current ?? most);
        Set(label, $"{N(left)} / {N(most)}");
        Need(fill).FillTo(left, most);
    }

    void RefreshExperience()
    {
        if (PropInt("experience-max") is not (> 0 and var needed))
        {
            Set("ExpValue", Unknown);
            return;
        }
        // Held between 0 and what is needed, so the percentage stays within 0 to 100.
        var gained = Math.Clamp(PropInt("experience") ?? 0, 0, needed);
        Set("ExpValue", $"{100L * gained / needed}%");
        Need("ExpFill").FillTo(gained, needed);
    }

    /// <summary>
    /// A purse of 0 is an amount and is shown; only a negative one counts as unknown.
    /// </summary>
    void RefreshPurse() =>
        Set("ck_purse", QelFoundationPage.Purse is >= 0 and var amount ? N(amount) : Unknown);

    /// <summary>
    /// One label serves both tabs, so it has to be set again when foundationTab changes.
    /// </summary>
    void RefreshPath() => Set("IdPath", foundationTab ? FoundationsRaised() : ChakraPath());

    static string FoundationsRaised() => QelFoundationClient.Ready
        ? $"FOUNDATIONS NEVER FAIL{Dot}{N(QelFoundationPage.LevelsRaised)} / {N(QelFoundationPage.LevelsInAll)} RAISED"
        : QelFoundationPage.AwaitingLine;

    string ChakraPath()
    {
        // The highest chakra names the path, but the count after it adds up all the cards, as
        // longs so that the sum can't overflow an int.
        if (HighestChakra() is not { } highest) return "UNAWAKENED";
        var path = PathBySkill.TryGetValue(highest.Key, out var word) ? $"PATH OF THE {word}{Dot}" : "";
        return $"{path}{N(cards.Sum(static card => (long)card.Level))} AWAKENED";
    }

    /// <summary>
    /// Only the text is escaped. What is given as otherwise goes to the label as it stands, so it
    /// has to be fit for display already.
    /// </summary>
    void WriteInCapitals(string label, string text, string otherwise) =>
        Set(label, text == "" ? otherwise : RichText.Escape(text.ToUpperInvariant()));

    /// <summary>
    /// The plus is added by hand for numbers above 0; 0 gets no sign.
    /// </summary>
    static string Signed(long number) => number > 0 ? $"+{N(number)}" : N(number);

    /// <summary>The first of these properties that is a number, or a text that reads as one.</summary>
    static int? PropInt(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            var value = QelSafeClient.OfPlayer(name);
            if (value.Is(out int whole)) return whole;
            // Keeps the low 32 bits of a long without throwing: 4294967301 gives 5.
            if (value.Is(out long wide)) return unchecked((int)wide);
            // The cast cuts the fraction off towards zero, so 7.9 gives 7 and -7.9 gives -7.
            if (value.Is(out float single)) return (int)single;
            if (value.Is(out double exact)) return (int)exact;
            // The invariant culture makes the reading independent of the player's system. A text
            // such as "3.5" or "1,000" is no whole number here, and the next name is tried.
            if (value.Is(out string? text) && int.TryParse(text, CultureInfo.InvariantCulture, out var read)) return read;
        }
        // Null tells "not sent" apart from a real 0, and each caller chooses its own substitute.
        return null;
    }

    /// <summary>The first of these properties that is a text and not empty.</summary>
    static string PropText(params ReadOnlySpan<string> names)
    {
        // A property of another kind, such as a number, is passed over just like an empty text.
        foreach (var name in names)
            if (QelSafeClient.OfPlayer(name).Is(out string? text) && text != "") return text;
        return "";
    }
}
