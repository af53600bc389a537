namespace Selvane;

/// <summary>Somebody else's body, taken off the server's path so that an effect can move it.</summary>
sealed class BorrowedBody
{
    readonly SelvaneMobNode? node;
    readonly SelvaneMobController? controller;
    /// <summary>The path that it was on, and the last one that the server had told of; that one may long have ended.</summary>
    readonly SelvanePathInterpolator? savedPathInterpolator, lastTold;
    /// <summary>Its mover, if that had to be switched on.</summary>
    readonly Mover? woken;

    public BorrowedBody(Performer whose)
    {
        node = whose.Node as SelvaneMobNode;
        controller = whose.Controller;
        savedPathInterpolator = controller?.PathInterpolator;
        lastTold = node?.Interpolator;
        if (savedPathInterpolator is not null)
        {
            // Without its path it would go straight on for ever.
            controller!.PathInterpolator = null;
            controller.LastDirection = Vector3.Zero;
        }
        woken = whose.Carrier.Get<Mover>() is { Enabled: false } resting ? resting : null;
        woken?.Enabled = true;
    }

    public void GiveBack()
    {
        woken.Live()?.Enabled = false;
        if (node?.Interpolator == lastTold) controller.Live()?.PathInterpolator ??= savedPathInterpolator;
    }
}
