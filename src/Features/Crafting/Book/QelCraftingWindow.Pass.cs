/*
 * Lets a player spend a craft pass from the bag on the selected recipe, which works only while
 * direct crafting is live. PassFor looks the pass up afresh for each paint and each offer, so the
 * button and the question go by the bag of that moment. OfferPass asks first and sends the request
 * only on a yes; OnPassAnswered then clears awaiting and shows the outcome.
 */
using Entry = Qel.RecipeBook.Entry;

namespace Qel;

// A crafting pass makes one of the recipes that it covers, for nothing and without a roll.
public sealed partial class QelCraftingWindow
{
    sealed record Pass(int Item, string Name, int Held, CraftRecipe Recipe);

    Action<bool>? askingForPass;

    void ListenForPasses(Wiring wiring)
    {
        QelStarterPacks.CraftScopeChanged += PaintSoon;
        QelStarterPacks.Answered += OnPassAnswered;
        wiring.AtEnd(() =>
        {
            QelStarterPacks.CraftScopeChanged -= PaintSoon;
            QelStarterPacks.Answered -= OnPassAnswered;
        });
    }

    static Pass? PassFor(Entry entry)
    {
        if (Direct?.Of(entry.Id) is not { } recipe) return null;
        // The first pass in the list with at least one in the bag wins. Find gives 0 when none is
        // held, and the last line turns that into null.
        var item = QelStarterPacks.PassesFor(recipe.id).Find(pass => Src.Count(pass) >= 1);
        var usual = item == QelStarterPacks.CraftPassI ? "CRAFTING PASS I" : "CRAFTING PASS II";
        var name = QelStarterPacks.CraftPassName.GetValueOrDefault(item).Or(usual).ToUpperInvariant();
        return item == 0 ? null : new(item, name, Src.Count(item), recipe);
    }

    void PaintPass(Entry entry)
    {
        var button = Piece<Button>("cw_craftpass");
        var pass = PassFor(entry);
        button.Displayed = pass is not null;
        if (pass is null) return;
        button.Text = IsIdle ? $"USE {pass.Name}  ·  {N(pass.Held)} LEFT" : "SENDING...";
        Gate(button, IsIdle);
    }

    void OfferPass()
    {
        if (awaiting || Selected is not { } entry || PassFor(entry) is not { } pass) return;
        var title = Book.Title(entry.Recipe);
        var question = new QelOverlay.ConfirmSpec
        {
            title = $"USE {pass.Name}?", subject = title.ToUpperInvariant(), meta = $"{N(pass.Held)} IN YOUR BAG",
            icon = Src.ItemIcon(RecipeBook.ResultOf(entry.Recipe)), yes = "CRAFT", no = "CANCEL",
            message = $"Crafts {Math.Max(1, pass.Recipe.qty)} x {title} now. No materials, no Verida, and it always succeeds. The pass is used up.",
        };
        QelOverlay.Cancel(askingForPass);
        QelOverlay.Confirm(question, askingForPass = agreed =>
        {
            // The answer comes later than the question, so awaiting is tested again: another
            // request may have begun meanwhile.
            if (!agreed || awaiting) return;
            Await(1, $"{title} with a {pass.Name.ToLowerInvariant()}");
            QelStarterPacks.CraftPass(pass.Recipe.id, pass.Item);
        });
    }

    void OnPassAnswered(string verb, bool ok, string reason, string detail)
    {
        // Answers to other verbs come through the same event and must not clear awaiting.
        if (verb != "craftpass") return;
        awaiting = false;
        if (ok) Receipt("Crafted with your pass. It is in your bag (or your mail, when the bag was full).", Good);
        else Receipt(QelStarterPacks.Why(reason), Bad);
    }
}
