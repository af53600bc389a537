/*
 * Offers to craft the selected recipe with a pass from the bag. Paint shows the button only while
 * PassFor finds a pass that is held, and a press opens a confirmation. Agreeing sends the pass
 * through QelStarterPacks and opens the wait on the CraftRequest shared with the pane. The outcome
 * arrives later through the Answered event, which ends that wait and writes the receipt.
 */
using static Qel.QelCraftingWindow;
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

/// <summary>The button for a crafting pass, which makes one of the recipes that it covers, for nothing and without a roll.</summary>
sealed class CraftPass
{
    sealed record Pass(int Item, string Name, int Held, CraftRecipe Recipe);

    readonly NamedParts parts;
    readonly Bookmark place;
    readonly CraftRequest request;
    /// <summary>
    /// The callback of the latest question, kept because it is what WithdrawQuestion hands over to
    /// cancel it.
    /// </summary>
    Action<bool>? askingForPass;

    public CraftPass(Wiring wiring, Element pane, Bookmark place, CraftRequest request, Action changed)
    {
        parts = new(pane);
        this.place = place;
        this.request = request;
        wiring.Tap(parts["cw_craftpass"], OfferPass);
        QelStarterPacks.CraftScopeChanged += changed;
        QelStarterPacks.Answered += OnPassAnswered;
        // The events are static and would keep this pane alive and called after its wiring has
        // ended.
        wiring.AtEnd(() =>
        {
            QelStarterPacks.CraftScopeChanged -= changed;
            QelStarterPacks.Answered -= OnPassAnswered;
        });
    }

    static Pass? PassFor(Entry entry)
    {
        if (Direct?.Of(entry.Id) is not { } recipe) return null;
        // The first pass in the list that the bag holds is taken. Find gives 0 when there is none,
        // and the return below turns that 0 into null.
        var item = QelStarterPacks.PassesFor(recipe.id).Find(pass => Src.Count(pass) >= 1);
        var usual = item == QelStarterPacks.CraftPassI ? "CRAFTING PASS I" : "CRAFTING PASS II";
        var name = QelStarterPacks.CraftPassName.GetValueOrDefault(item).Or(usual).ToUpperInvariant();
        return item == 0 ? null : new(item, name, Src.Count(item), recipe);
    }

    public void Paint(Entry entry)
    {
        var button = parts.Get<Button>("cw_craftpass");
        var pass = PassFor(entry);
        button.Displayed = pass is not null;
        if (pass is null) return;
        button.Text = request.IsIdle ? $"USE {pass.Name}  ·  {QelNum.N(pass.Held)} LEFT" : "SENDING...";
        parts.Gate("cw_craftpass", request.IsIdle, OffLook);
    }

    void OfferPass()
    {
        // The pass is looked up anew, since the bag may have changed after the button was painted.
        if (request.awaiting || place.Selected is not { } entry || PassFor(entry) is not { } pass) return;
        var title = place.Book.Title(entry.Recipe);
        var question = new QelOverlay.ConfirmSpec
        {
            title = $"USE {pass.Name}?", subject = QelLocalize.T(title).ToUpperInvariant(), meta = $"{QelNum.N(pass.Held)} IN YOUR BAG",
            icon = Src.ItemIcon(RecipeBook.ResultOf(entry.Recipe)), yes = "CRAFT", no = "CANCEL",
            message = $"Crafts {Math.Max(1, pass.Recipe.qty)} x {title} now. No materials, no Verida, and it always succeeds. The pass is used up.",
        };
        // Must come before askingForPass is overwritten, or the earlier question could no longer
        // be named.
        WithdrawQuestion();
        QelOverlay.Confirm(question, askingForPass = agreed =>
        {
            // Another craft may have begun while the question stood open. The pass and the recipe
            // are those of the press, even if the selection has moved since.
            if (!agreed || request.awaiting) return;
            if (QelStarterPacks.CraftPass(pass.Recipe.id, pass.Item)) request.Await(1, $"{title} with a {pass.Name.ToLowerInvariant()}");
        });
    }

    public void WithdrawQuestion() => QelOverlay.Cancel(askingForPass);

    void OnPassAnswered(string verb, bool ok, string reason, string detail)
    {
        // Answers to other verbs arrive here too and must not end the wait for a craft.
        if (verb != "craftpass") return;
        request.StopWaiting();
        if (ok) request.Receipt("Crafted with your pass. It is in your bag (or your mail, when the bag was full).", CraftRequest.Good);
        else request.Receipt(QelStarterPacks.Why(reason), CraftRequest.Bad);
    }
}
