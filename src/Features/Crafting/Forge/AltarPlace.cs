using static Qel.QelForgeWindow;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>A place on the altar. It keeps the id of what lies there, since every snapshot of the bags brings new items.</summary>
sealed class AltarPlace
{
    /// <summary>0 while it is empty.</summary>
    public long Oid { get; set; }

    public Item? Item => Find(Oid);

    /// <summary>False once what the player has laid here is no longer at hand.</summary>
    public bool IsAsLaid => AltarItems.Oid(Item) == Oid;

    /// <summary>The player has laid something here, perhaps the same thing again.</summary>
    public event Action? Laid;

    public void Lay(long oid)
    {
        Oid = oid;
        Laid?.Invoke();
    }

    public void DropWhatIsGone()
    {
        if (Item is null) Oid = 0;
    }
}
