namespace Selvane;

/// <summary>For a window that works with the bags: they open with it, and close with it when the player had not opened them.</summary>
sealed class BagsAtHand
{
    UISelvaneInventory? opened;

    /// <param name="beside">They stand right of it, unless the player has given them a place of their own.</param>
    public void Open(UISelvaneWindowBase? beside = null)
    {
        if (Scenes.FindComponent<UISelvaneInventory>(inactive: true) is not { IsVisible: false } bags) return;
        opened = bags;
        if (beside is null) bags.Show();
        else bags.ShowBeside(beside);
    }

    public void Close()
    {
        if (opened.Live() is { IsVisible: true } bags) bags.Hide();
        opened = null;
    }
}
