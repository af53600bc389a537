namespace Selvane;

/// <summary>
/// For a window that works with the bags: they open with it, and close with the last such window when the player had not opened them.
/// </summary>
sealed class BagsAtHand
{
    UISelvaneInventory? bags;

    /// <param name="beside">They stand right of it, unless the player has given them a place of their own.</param>
    public void Open(UISelvaneWindowBase? beside = null)
    {
        bags = Scenes.FindComponent<UISelvaneInventory>(inactive: true);
        bags?.OpenFor(this, beside);
    }

    public void Close()
    {
        bags.Live()?.CloseFor(this);
        bags = null;
    }
}
