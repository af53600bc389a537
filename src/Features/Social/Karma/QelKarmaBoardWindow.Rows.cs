/*
 * Fills the rows of the board and the player's own line, both of which end in PaintValue for the
 * number and the pill. IsJustice switches between two readings: hunts, with laurels for the top
 * rows and no pill, or Karma, in red with a pill for the state. States travel as QelPk numbers
 * that index `pills`.
 */
namespace Qel;

// The lines of the board, and the player's own below them.
public sealed partial class QelKarmaBoardWindow
{
    const string Dash = "—";

    sealed record Line(int Rank, QelPk.Row Row);

    static readonly string[] romans = ["I", "II", "III"];
    /// <summary>
    /// Indexed by the state numbers of QelPk, so the order here has to follow theirs.
    /// </summary>
    static readonly (string Word, string Class)[] pills =
        [("CLEAN", "kb__pill--clean"), ("PURPLE", "kb__pill--purple"), ("RED", "kb__pill--red"), ("LOCKED", "kb__pill--lock")];

    void BindRow(Element element, Line line)
    {
        var (rank, row) = line;
        // Ranks count from 1, hence the rank - 1 when the numeral is looked up.
        var isTop = rank <= romans.Length;
        var number = element.Need<Label>("rank");
        var laurel = element.Need("laurel");
        element.Classes.Set("kb__row--top", isTop);
        laurel.Displayed = isTop && IsJustice;
        // The exact opposite of the line above, so a row shows either the laurel or the number.
        number.Displayed = !(isTop && IsJustice);
        if (isTop) laurel.Classes.Add($"kb__laurel--{rank}");
        element.Need<Label>("roman").Text = isTop ? romans[rank - 1] : "";
        number.Text = QelNum.N(rank);
        number.Classes.Set("kb__num--red", isTop);
        Tribes.Dress(element.Need("face"), "kb__face--", row.tribe);
        string[] facts = [QelPartyCore.LevelText(row.level), row.tribe];
        element.Need<Label>("name").Plain = row.name;
        element.Need<Label>("line").Plain = QelLocalize.T(InWords.Joined("  ·  ", facts));
        element.Need<Label>("guild").Plain = row.guild.Length > 0 ? row.guild : Dash;
        element.Need<Label>("map").Plain = row.map.Length > 0 ? QelLocalize.T(row.map) : Dash;
        PaintValue(element, row.value, isRed: true, row.locked ? QelPk.Locked : QelPk.Red);
    }

    void PaintMe(QelPk.Board? kept)
    {
        // Until a board has arrived, Karma comes from QelPk, while hunts count as 0.
        var value = kept?.meValue ?? (IsJustice ? 0 : QelPk.Karma);
        // A value above 0 means Locked or Red; at 0 the player is Purple or Innocent. On the
        // justice board the value counts hunts, and the state has no visible effect there because
        // PaintValue hides the pill and the red.
        var state = value > 0 ? QelPk.IsLocked ? QelPk.Locked : QelPk.Red : QelPk.State == QelPk.Purple ? QelPk.Purple : QelPk.Innocent;
        Need<Label>("kb_me_rank").Text = kept is { meRank: > 0 } ? QelNum.N(kept.meRank) : Dash;
        // Stays blank without a board, or it would claim that no reds were hunted before that is
        // known.
        Need<Label>("kb_me_s").Text = !IsJustice ? KarmaLine(value, kept) : kept is null ? "" : HuntsLine(value);
        PaintValue(Need("kb_me"), value, isRed: state == QelPk.Red, state);
    }

    static string HuntsLine(long hunts) => hunts switch
    {
        < 1 => "No reds hunted this week",
        1 => "One red hunted this week",
        _ => $"{QelNum.N(hunts)} reds hunted this week",
    };

    static string KarmaLine(long karma, QelPk.Board? kept)
    {
        // A negative meClear counts as not given and QelPk's own figure steps in; if that is
        // negative too, the line names no time.
        var minutes = kept is { meClear: >= 0 } ? kept.meClear : QelPk.ClearMinutes;
        return karma <= 0 ? "No Karma: killing you gives Karma to your killer"
            : minutes < 0 ? "Karma clears with time in the field"
            : $"Clears in {QelPk.ClearText(minutes).ToLowerInvariant()}";
    }

    void PaintValue(Element line, long value, bool isRed, int state)
    {
        var (number, pill) = (line.Need<Label>("value"), line.Need<Label>("pill"));
        number.Text = QelNum.N(value);
        number.Classes.Set("kb__v--red", isRed && !IsJustice);
        pill.Text = pills[state].Word;
        pill.Displayed = !IsJustice;
        // Sets every look on or off, so the pill keeps only the one for the present state.
        foreach (var (index, (_, look)) in pills.Index()) pill.Classes.Set(look, index == state);
    }
}
