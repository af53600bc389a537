using static Qel.QelForgeWindow;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The card that tells how a rite has ended.</summary>
sealed class ResultCard
{
    readonly Element root;
    readonly NamedParts parts;

    public ResultCard(Wiring wiring, Element root, Action dismiss)
    {
        this.root = root;
        parts = new(root);
        wiring.Click(Button, dismiss);
        // It lies over the foot, whose button says "DONE".
        wiring.Click(parts["fg_result_dim"], dismiss);
    }

    public Element Button => parts["fg_result_ok"];

    public void PlayIn() => parts["fg_result_card"].PlayIn("k-in");

    /// <param name="verdict">None while the card is closed.</param>
    /// <param name="next">What the button says.</param>
    public void Paint(Verdict? verdict, Item? item, string next)
    {
        root.Classes.Set("rpc--on", verdict is not null);
        if (verdict is null) return;
        root.Classes.Set("rpc--lose", !verdict.IsWin);
        parts.Set("fg_result_t", verdict.Title);
        parts.Set("fg_result_s", verdict.Words);
        Wells.Fill(parts["fg_result_ico"], item);
        parts.Show("fg_result_well", item is not null || verdict.IsWin);
        parts.Set("fg_result_ok_t", next);
    }
}
