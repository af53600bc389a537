namespace Qel;

/// <summary>Shows the card of an item that is held down, or that the pointer rests on. One serves all tiles of a window.</summary>
/// <param name="hoverMs">Null where resting shows nothing.</param>
sealed class ItemReader(float longPressMs, float? hoverMs)
{
    ScheduledJob? pending;
    bool longPressed;

    /// <param name="show">Opens the card of whatever the tile holds by then.</param>
    public void InspectOnHold(Element tile, Action show)
    {
        tile.On<PointerDown>(_ =>
        {
            longPressed = false;
            Await(tile, longPressMs, () =>
            {
                longPressed = true;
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
            if (!longPressed) QelTooltip.Hide();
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
        longPressed = false;
    }

    void Await(Element tile, float ms, Action then)
    {
        pending?.Pause();
        pending = tile.Schedule.Once(then, ms);
    }
}
