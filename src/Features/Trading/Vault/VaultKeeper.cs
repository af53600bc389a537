using Selvane;
using static Qel.QelVaultWindow;

namespace Qel;

/// <summary>The keeper of the vault: which page lies open, and what has been asked of him. Every move of the window goes through him.</summary>
sealed class VaultKeeper
{
    public const int PatronsPage = 1;
    const float PageTimeout = 4;

    /// <summary>The key of the bag that is shown.</summary>
    int vault;

    /// <summary>Requests that have had no bank update yet. The new page is there when all have.</summary>
    int unanswered;
    double pageDue;

    /// <summary>Hears that a page was asked for.</summary>
    public Action? Turned { get; set; }

    /// <summary>The page that was asked for last.</summary>
    public int Page { get; private set; }

    /// <summary>The storage may still hold the old page, and a move planned from it would land in the new one.</summary>
    public bool IsTurningPage => unanswered > 0 && Clock.UnscaledTime < pageDue;

    /// <summary>The lowest; -1 when there is none, or no bag.</summary>
    public int FreeVaultSlot => VaultSlots.FirstOrDefault(static place => place.Item is null)?.Slot ?? -1;

    public IEnumerable<GoodsSlot> VaultSlots => CurrentVault() is { } shown ? Holdings.SlotsOf(vault, shown) : [];

    public Bag? CurrentVault() => Src.Storage.GetValueOrDefault(vault);

    /// <summary>A bag without slots gives way to the first that has some.</summary>
    public void PickVault()
    {
        if (CurrentVault() is { numSlots: > 0 }) return;
        if (Src.Storage.Ordered.FirstOrDefault(static bag => bag.Value.numSlots > 0) is { Value: not null } first) vault = first.Key;
    }

    public void Greet()
    {
        unanswered = 0;
        // The storage still holds the page that was asked for last.
        if (Page != 0) RequestPage(0);
    }

    public void TakeAnswer() => unanswered = Math.Max(unanswered - 1, 0);

    /// <summary>The server has opened the vault, which it does on the first page only.</summary>
    public void TakeOpening() => Page = 0;

    public void RequestPage(int wanted)
    {
        Page = wanted;
        pageDue = Clock.UnscaledTime + PageTimeout;
        unanswered++;
        Turned?.Invoke();
        Src.RequestPage(wanted);
    }

    /// <summary>The item may lie in the vault already.</summary>
    public void Store(int slot, SelvaneInventoryItem item, int count)
    {
        unanswered++;
        Src.Store(vault, slot, item, count);
    }

    public void Retrieve(SelvaneInventoryItem item)
    {
        unanswered++;
        Src.Retrieve(item);
    }
}
