using static Qel.QelForgeWindow;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>
/// One of the forge's four pages with the rite that it prepares. All in which the rites differ is here, from what may be laid on the altar
/// to the words on the cards; the window knows none of it.
/// </summary>
/// <param name="place">Where its item lies.</param>
abstract class ForgePage(Element root, AltarPlace place)
{
    /// <summary>The window's one button. It always names the next step, or why there is none.</summary>
    /// <param name="Shines">There is a price to pay.</param>
    public readonly record struct Step(string Label, bool IsLive = false, string Message = "", bool Shines = false);

    /// <summary>The lines below the item in the ring.</summary>
    /// <param name="Level">What it reaches for.</param>
    /// <param name="Gains">What a success would change.</param>
    public sealed record Outlook(string Kind, int? Level = null, IReadOnlyList<string>? Gains = null);

    /// <summary>A key and its value, on a card. The tone is "up", "no" or empty.</summary>
    public sealed record Fact(string Key, string Value, string Tone = "");

    /// <summary>The card that asks before a rite.</summary>
    /// <param name="IsGrave">Something of worth is, or can be, lost for good.</param>
    /// <param name="Hindrance">Why it cannot be agreed to now.</param>
    public sealed record Stakes(
        string Title, string Subject, List<Fact> Facts, string Warning, string Verb, bool IsGrave = false, string? Hindrance = null);

    /// <summary>A picker's list, and how it is shown.</summary>
    /// <param name="Chosen">The key of what the place holds now.</param>
    /// <param name="Take">Is given the key of a row: an item's id, or 0 for none.</param>
    public sealed record Offer(string Title, Func<Item, bool> Lists, Func<Item, string> Line, string Empty, long Chosen, Action<long> Take)
    {
        /// <summary>For gear, which is looked for in the bags and on the body: what is said when nothing is worn that would do.</summary>
        public string? EmptyWorn { get; init; }
        /// <summary>The name of the row that empties the place, where there is one.</summary>
        public string? None { get; init; }
        /// <summary>Whether all of a kind share one row, whose key is the template.</summary>
        public bool ByKind { get; init; }
    }

    public Element Root { get; } = root;
    protected NamedParts Parts { get; } = new(root);

    public AltarPlace Place => place;
    public Item? Cur => place.Item;
    public bool HasTarget => Cur is not null;
    protected int Level => Cur?.enchantLeval ?? 0;

    /// <summary>The picker that a press on the empty ring opens.</summary>
    public virtual Picker ItemSlot => Picker.PickItem;
    public abstract Choice Chosen { get; }
    public abstract Step NextStep { get; }
    public abstract Stakes AskedStakes { get; }

    public abstract void Paint();
    public abstract Outlook OutlookOf(Item item);
    public abstract Offer OfferOf(Picker slot, int index);

    /// <summary>Takes off the altar what has left the bags, besides the item.</summary>
    public virtual void DropWhatIsGone() { }

    /// <summary>Asks the server about what is chosen.</summary>
    /// <param name="reask">Also when it has answered already.</param>
    public abstract void Baseline(bool reask);

    /// <summary>The one button was pressed, and there is an item.</summary>
    public abstract void PressGo();

    /// <summary>Sends the rite. False when something has come between since the card was opened.</summary>
    public abstract bool Commit();

    /// <summary>Reads from the item how the rite has ended; null while that cannot be told.</summary>
    public virtual Verdict? Read(Ending ending) => null;
}
