/*
 * Runs the giving of items towards the guild's next level. PlaceItem holds an item in resourceItem
 * and opens the count panel, the count methods pass the typed number through Levelling.Clamp, and
 * SendResource or CancelResource ends the offer. ShowLevel draws the progress.
 */
namespace Selvane;

// What the guild gathers for its next level. While it is shown, using an item of the bags offers it.
public sealed partial class CanvasGuildPanel
{
    public CanvasPopup resourcesWindow = null!, resourceCountPanel = null!;
    public List<CanvasItemDisplay> resourceRequired = [], resourceCollected = [];
    public CanvasItemDisplay resourceCountItemDisplay = null!;
    public CanvasField RichCountText = null!;
    public CanvasLabel RichItemName = null!;
    public CanvasButton levelUpButton = null!;

    /// <summary>
    /// The item on offer, null while there is none. CancelResource clears it and hides the count
    /// panel in one go, so the two stay in step.
    /// </summary>
    SelvaneInventoryItem? resourceItem;

    static GuildLevelling Levelling => new(Guild);

    public void ShowResources()
    {
        resourcesWindow.Show();
        ShowLevel();
    }

    public void CloseResources()
    {
        resourcesWindow.Hide();
        CancelResource();
    }

    public void PlaceItem(CanvasSelvaneActivatable activatable)
    {
        // Only an activatable that has an item and no Link is taken; others are passed over
        // without a message.
        if (activatable is not { Link: null, item: { } item }) return;
        if (Levelling.Refusal(item) is { } why)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, why);
            return;
        }
        resourceItem = item;
        resourceCountItemDisplay.SetItemData(item, null);
        RichItemName.Text = SelvaneInventoryItem.Translate(item.name);
        RichCountText.SetSilently("1");
        resourceCountPanel.Show();
    }

    public void ReduceMultipleCount() => UpdateResourceCount(Typed - 1);
    public void IncreaseMultipleCount() => UpdateResourceCount(Typed + 1);

    /// <summary>When the player has written a count.</summary>
    public void UpdateResourceCount() => UpdateResourceCount(Typed);

    public void SendResource()
    {
        // If the request did not go, the panel stays open with its item and count, ready for
        // another try. With no item held it just closes.
        if (resourceItem is { } item && !PaidRequests.Went(() => Levelling.Give(item.templateId, Typed))) return;
        CancelResource();
    }

    public void CancelResource()
    {
        resourceItem = null;
        resourceCountPanel.Hide();
    }

    public void LevelUpClick() => Guild.LevelUp();

    /// <summary>
    /// Text that gives no number counts as 1, so a step up from it asks for 2 and a step down for
    /// 0, which then goes through Clamp.
    /// </summary>
    long Typed => RichCountText.Text.AsLong() ?? 1;

    void UpdateResourceCount(long count)
    {
        if (resourceItem is { } item) RichCountText.SetSilently($"{Levelling.Clamp(item.templateId, count)}");
    }

    void ShowLevel()
    {
        var levelling = Levelling;
        RichLevel.Text = Guild.Level;
        // A need of 0 still gives the slider a range of 1.
        levelProgressSlider.High = Math.Max(1, levelling.Needed);
        levelProgressSlider.SetSilently(levelling.Gathered);
        // Level and progress are set even while the window is closed, the item lists and the
        // button only while it is open. That is why ShowResources opens the window before it calls
        // this.
        if (!resourcesWindow.IsOpen) return;
        CanvasItemDisplay.Fill(resourceRequired, levelling.Required);
        CanvasItemDisplay.Fill(resourceCollected, levelling.Collected);
        levelUpButton.Interactable = levelling.MayLevelUp;
    }

    /// <summary>Shows the chosen gift. An item that has been given away meanwhile can no longer be offered.</summary>
    void ShowDonation()
    {
        if (resourceItem is { } item && Levelling.MostToGive(item.templateId) < 1) CancelResource();
    }
}
