using static Qel.ForgePage;

namespace Qel;

/// <summary>The card that asks before a rite.</summary>
sealed class AskCard : FormPart
{
    readonly KeyedList<string, Fact> askFacts;

    public AskCard(Wiring wiring, Element root, Action yes, Action no) : base(root)
    {
        askFacts = ForgeKit.FactList(Piece("fg_ask_rows"));
        wiring.Click(Piece("fg_ask_no"), no);
        wiring.Click(Piece("fg_ask_dim"), no);
        wiring.Click(Button, yes);
    }

    public Element Button => Piece("fg_ask_go");

    public void PlayIn() => Piece("fg_ask_card").PlayIn("k-in");

    /// <param name="stakes">None while the card is closed.</param>
    public void Paint(Stakes? stakes)
    {
        Root.Classes.Set("rpc--on", stakes is not null);
        if (stakes is null) return;
        var hindrance = stakes.Hindrance;
        Set("fg_ask_t", stakes.Title);
        Set("fg_ask_s", stakes.Subject);
        askFacts.Show(stakes.Facts);
        Set("fg_ask_warn", stakes.Warning);
        Tone("fg_ask_warn", "rpc__warn--break", stakes.IsGrave);
        Set("fg_ask_go_t", hindrance ?? stakes.Verb);
        Gate(Button, hindrance is null);
        Tone("fg_ask_go", "k-b--danger", stakes.IsGrave && hindrance is null);
        Tone("fg_ask_go", "k-b--go", !stakes.IsGrave);
    }
}
