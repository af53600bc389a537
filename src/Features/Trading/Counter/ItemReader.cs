namespace Qel;

/// <summary>Shows the card of an item that is held down, or that the pointer rests on. One serves all tiles of a window.</summary>
/// <param name="hoverMs">Null where resting shows nothing.</param>
sealed class ItemReader(float longPressMs, float? hoverMs)
{
    ScheduledJob? pending;
    bool longPressed;
    /// <summary>A finger leaves the tile as it is lifted. The card that it opened stays until the next press.</summary>
    bool staysOpen;

    /// <param name="show">Opens the card of whatever the tile holds by then.</param>
    public void InspectOnHold(Element tile, Action show)
    {
        tile.On<PointerDown>(_ =>
        {
            longPressed = staysOpen = false;
            Await(tile, longPressMs, () =>
            {
                longPressed = staysOpen = true;
                show();
            });
        });
        tile.On<PointerUp>(_ => pending?.Pause());
        tile.On<PointerCancel>(_ => pending?.Pause());
        tile.On<PointerEnter>(_ =>
        {
            if (hoverMs is { } ms && !Device.IsMobile) Await(tile, ms, show);
        });
        tile.On<PointerLeave>(_ =>
        {
            pending?.Pause();
            if (!staysOpen) QelTooltip.Hide();
            staysOpen = false;
        });
    }

    /// <summary>True for the click that ends a long press, which is no tap.</summary>
    public bool EndsLongPress()
    {
        var ends = longPressed;
        longPressed = false;
        return ends;
    }

    public void Cancel()
    {
        pending?.Pause();
        longPressed = staysOpen = false;
    }

    void Await(Element tile, float ms, Action then)
    {
        pending?.Pause();
        pending = tile.Schedule.Once(then, ms);
    }
}
