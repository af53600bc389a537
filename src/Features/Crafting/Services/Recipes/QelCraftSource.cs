/*
 * Links the crafting screens to QelCraftNet. Register makes the one instance, hands it to
 * QelCraftHub and subscribes it to net replies and to bag and purse changes. Craft finds the
 * recipe and clamps the count, then Send checks means and sends, and the batch counts as in flight
 * from then on. OnReceived or OnRefused lands that batch, and both tell listeners through Said,
 * Crafted and Changed.
 */
using Selvane;

namespace Qel;

/// <summary>Holds the server's book against bags and purse, checks each batch before it is sent, and says what came of it.</summary>
public sealed class QelCraftSource : ICraftSource
{
    public const int VeridaId = CurrencyIds.Verida;
    public const float BusyTimeout = 8;

    readonly InFlight<string> batch = new(BusyTimeout);

    public static QelCraftSource? Instance { get; private set; }

    public bool Ready => QelCraftNet.Ready;
    public bool On => QelCraftNet.On;
    public bool Busy => batch.IsBusy;
    public IReadOnlyList<CraftFamily> Families => QelCraftNet.Families;
    public IReadOnlyList<CraftRecipe> Recipes => QelCraftNet.Recipes;
    public long Verida => Inventory.Instance?.GetCurrency(VeridaId)?.current ?? 0;
    public CraftReceipt? Last { get; private set; }

    public event Action? Changed;
    public event Action<CraftReceipt>? Crafted;
    public event Action<string, bool>? Said;

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Register()
    {
        // A second run would subscribe twice, and each reply would then be handled twice.
        if (Instance is not null) return;
        var source = new QelCraftSource();
        QelCraftHub.Source = Instance = source;
        QelCraftNet.EnsureAttached();
        QelCraftNet.CatalogChanged += source.Raise;
        QelCraftNet.Received += source.OnReceived;
        QelCraftNet.Refused += source.OnRefused;
        SelvaneEventSystem.RegisterEvent("INVENTORY_UPDATE", _ => source.Raise());
        SelvaneEventSystem.RegisterEvent("CURRENCY_UPDATE", _ => source.Raise());
        Stay.Ended += () => source.Last = null;
    }

    public int Have(int tid) => tid > 0 ? Inventory.Instance?.GetCountOfItem(tid) ?? 0 : 0;
    public string ItemName(int tid) => ItemNames.Of(tid);
    public void Ask() => QelCraftNet.Hello(force: false);

    /// <summary>
    /// The lower of the server's limit, taken as at least 1, and the recipe's own if above 0:
    /// limits 20 and 5 give 5, 20 and 0 give 20.
    /// </summary>
    public int MaxTimesFor(CraftRecipe? recipe) =>
        Math.Min(Math.Max(1, QelCraftNet.MaxTimes), recipe is { maxTimes: > 0 } ? recipe.maxTimes : int.MaxValue);

    /// <summary>
    /// The scarcest thing decides: with a limit of 20, 7 of an ingredient that takes 2 allows 3,
    /// and 1000 Verida at a fee of 400 allows 2, so the answer is 2. A recipe without ingredients
    /// gives 0.
    /// </summary>
    public int Affordable(CraftRecipe? recipe)
    {
        if (recipe is not { ings.Length: > 0 }) return 0;
        long most = MaxTimesFor(recipe);
        // Skipping amounts of 0 or less also avoids a division by zero.
        foreach (var ing in recipe.ings)
            if (ing.n > 0) most = Math.Min(most, Have(ing.tid) / ing.n);
        if (recipe.fee > 0) most = Math.Min(most, Verida / recipe.fee);
        return (int)Math.Max(0, most);
    }

    /// <summary>
    /// A press while a batch is in flight is dropped without a word. A count below 1 becomes 1.
    /// </summary>
    public void Craft(string? recipeId, int times)
    {
        if (QelCraftNet.RecipeOf(recipeId) is not { } recipe)
        {
            Warn("That recipe is not in the book any more.");
            QelCraftNet.Hello(force: true);
        }
        else if (!On) Warn("Crafting opens soon.");
        else if (!Busy) Send(recipe, Math.Clamp(times, 1, MaxTimesFor(recipe)));
    }

    void Send(CraftRecipe recipe, int times)
    {
        // Set inside the callback to keep two failures apart: Went returning false means held up,
        // while Went returning true with this still false means the net did not send.
        var isSent = false;
        if (Affordable(recipe) is var affordable && affordable < times) Warn(Shortage(recipe, affordable));
        else if (batch.IsHeldUp || !PaidRequests.Went(() => isSent = QelCraftNet.Craft(recipe.id, times))) Warn(InFlight.HeldUp);
        else if (!isSent) Warn("Not connected. Try again in a moment.");
        else
        {
            // Begun only once the request has gone, so a failed send leaves the player free to try
            // again.
            batch.Begin(recipe.id);
            Raise();
        }
    }

    string Shortage(CraftRecipe recipe, int affordable) =>
        affordable >= 1 ? $"You have enough for {affordable}."
        : recipe.fee > 0 && Verida < recipe.fee ? $"You need {QelNum.N(recipe.fee)} Verida for one craft."
        : "You are missing ingredients.";

    void OnReceived(QelCraftNet.Result result)
    {
        // Landed before anyone is told, so that listeners do not find the finished batch still in
        // flight.
        batch.Land();
        var receipt = Last = new()
        {
            recipe = result.recipe, times = result.times, made = result.made, failed = result.failed,
            tid = result.tid, qty = result.qty, fee = result.fee, mailed = result.mailed,
        };
        receipt.text = ReceiptText(receipt) + (receipt.mailed ? " Your bags were full, so the rest went to your mail." : "");
        Listeners.Tell("[QEL Craft] crafted", Crafted, receipt);
        Raise();
    }

    string ReceiptText(CraftReceipt receipt)
    {
        if (receipt.made < 1)
            return receipt.times < 2
                ? "The craft failed. The materials were used."
                : $"All {receipt.times} crafts failed. The materials were used.";
        // An item without a known name is still counted in words, as in "You made 3 items."
        var name = ItemName(receipt.tid) is { Length: > 0 } known ? known : receipt.qty == 1 ? "item" : "items";
        return $"You made {receipt.qty} {name}." + (receipt.failed > 0 ? $" {receipt.failed} of {receipt.times} crafts failed." : "");
    }

    void OnRefused(string code, string text)
    {
        batch.Land();
        Warn(text.Length > 0 ? text : "The Forge refused that.");
        if (code == "gone") QelCraftNet.Hello(force: true);
        Raise();
    }

    void Warn(string text) => Listeners.Tell("[QEL Craft] said", Said, text, true);
    void Raise() => Listeners.Tell("[QEL Craft] changed", Changed);
}
