using static Qel.QelForgeWindow;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The card that tells how a rite has ended.</summary>
sealed class ResultCard : FormPart
{
    public ResultCard(Wiring wiring, Element root, Action dismiss) : base(root)
    {
        wiring.Click(Button, dismiss);
        // It lies over the foot, whose button says "DONE".
        wiring.Click(Piece("fg_result_dim"), dismiss);
    }

    public Element Button => Piece("fg_result_ok");

    public void PlayIn() => Piece("fg_result_card").PlayIn("k-in");

    /// <param name="verdict">None while the card is closed.</param>
    /// <param name="next">What the button says.</param>
    public void Paint(Verdict? verdict, Item? item, string next)
    {
        Root.Classes.Set("rpc--on", verdict is not null);
        if (verdict is null) return;
        Root.Classes.Set("rpc--lose", !verdict.IsWin);
        Set("fg_result_t", verdict.Title);
        Set("fg_result_s", verdict.Words);
        Wells.Fill(Piece("fg_result_ico"), item);
        Show("fg_result_well", item is not null || verdict.IsWin);
        Set("fg_result_ok_t", next);
    }
}
