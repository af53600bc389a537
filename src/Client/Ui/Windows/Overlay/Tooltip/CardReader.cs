namespace Qel;

/// <summary>Opens the card of what is held down, or what the mouse rests on. One serves all tiles of a window.</summary>
/// <param name="hoverMs">Null where resting shows nothing.</param>
public sealed class CardReader(float holdMs, float? hoverMs)
{
    /// <summary>A press that strays further is a drag: neither a hold nor a tap.</summary>
    const float Slack = 16;

    ScheduledJob? pending;
    Vector2? pressedAt;
    /// <summary>The tile whose card is open.</summary>
    Element? read;
    /// <summary>The press has been a hold or a drag.</summary>
    bool spent;
    /// <summary>A finger leaves the tile as it is lifted. The card that it opened stays until the next press.</summary>
    bool staysOpen;

    /// <param name="show">Opens the card of whatever the tile holds by then, if that has one.</param>
    public void Read(Element tile, Action show)
    {
        tile.On<PointerEnter>(enter =>
        {
            // A finger that taps need not see the card for that moment.
            if (hoverMs is { } ms && enter.Device == PointerDevice.Mouse) Await(tile, ms, () => Open(tile, show));
        });
        tile.On<PointerDown>(press =>
        {
            Await(tile, holdMs, () => spent = staysOpen = Open(tile, show));
            pressedAt = press.Position;
            spent = false;
            staysOpen = false;
        });
        tile.On<PointerMove>(move =>
        {
            if (pressedAt is not { } from || Vector2.Distance(from, move.Position) <= Slack) return;
            spent = true;
            LetGo();
        });
        tile.On<PointerUp>(_ => LetGo());
        tile.On<PointerCancel>(_ => LetGo());
        tile.On<PointerLeave>(_ => Leave());
        tile.On<Detach>(_ =>
        {
            if (read == tile) Close();
        });
    }

    /// <summary>False for the click that ends a hold or a drag. To be asked once for each click.</summary>
    public bool IsTap()
    {
        var isTap = !spent;
        spent = false;
        return isTap;
    }

    /// <summary>Takes its card away, also one that has outlasted the pointer's leaving.</summary>
    public void Close()
    {
        LetGo();
        spent = staysOpen = false;
        if (read is not null) QelTooltip.HideForOtherStack();
        read = null;
    }

    void Await(Element tile, float ms, Action then)
    {
        pending?.Pause();
        if (ms > 0) pending = tile.Schedule.Once(then, ms);
        else then();
    }

    bool Open(Element tile, Action show)
    {
        if (!QelTooltip.IsKeptByPress) read = tile;
        show();
        return QelTooltip.Visible;
    }

    void LetGo()
    {
        pending?.Pause();
        pressedAt = null;
    }

    void Leave()
    {
        LetGo();
        if (!staysOpen) QelTooltip.Hide();
        staysOpen = false;
        if (!QelTooltip.Visible) read = null;
    }
}
