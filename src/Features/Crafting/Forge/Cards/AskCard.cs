/*
 * Shows and fills the card that asks for consent, from a Stakes record that its caller makes. The
 * constructor finds the parts and wires the buttons once; after that Paint only writes state. With
 * null stakes it takes rpc--on off the root and leaves the old words where they are.
 */
using static Qel.ForgePage;

namespace Qel;

/// <summary>The card that asks before a rite.</summary>
sealed class AskCard
{
    readonly Element root;
    readonly NamedParts parts;
    readonly KeyedList<string, Fact> askFacts;

    public AskCard(Wiring wiring, Element root, Action yes, Action no)
    {
        this.root = root;
        parts = new(root);
        askFacts = ForgeKit.FactList(parts["fg_ask_rows"]);
        wiring.Click(parts["fg_ask_no"], no);
        wiring.Click(parts["fg_ask_dim"], no);
        wiring.Click(Button, yes);
    }

    public Element Button => parts["fg_ask_go"];

    public void PlayIn() => parts["fg_ask_card"].PlayIn("k-in");

    /// <param name="stakes">None while the card is closed.</param>
    public void Paint(Stakes? stakes)
    {
        root.Classes.Set("rpc--on", stakes is not null);
        if (stakes is null) return;
        var hindrance = stakes.Hindrance;
        parts.Set("fg_ask_t", stakes.Title);
        parts.Set("fg_ask_s", stakes.Subject);
        askFacts.Show(stakes.Facts);
        parts.Set("fg_ask_warn", stakes.Warning);
        parts.Mark("fg_ask_warn", "rpc__warn--break", stakes.IsGrave);
        // A hindrance takes the verb's place, so the button that Gate turns off says why.
        parts.Set("fg_ask_go_t", hindrance ?? stakes.Verb);
        ForgeKit.Gate(Button, hindrance is null);
        // Grave stakes with a hindrance get neither k-b--danger nor k-b--go.
        parts.Mark("fg_ask_go", "k-b--danger", stakes.IsGrave && hindrance is null);
        parts.Mark("fg_ask_go", "k-b--go", !stakes.IsGrave);
    }
}
