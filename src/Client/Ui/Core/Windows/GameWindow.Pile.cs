namespace Qel;

// Of the open windows the one that was asked for last lies in front, and the others keep their places behind it.
public abstract partial class GameWindow
{
    /// <summary>
    /// Open, shown, and behind no window that fills the screen. What is told to the player, counted down for him or taken from the keyboard
    /// asks this; what he has begun goes on unseen.
    /// </summary>
    public bool IsInSight => IsShown && !IsCovered;

    bool IsCovered => InFront.Any(window => window.FillsScreen && window != Neighbour);

    /// <summary>Fills the screen but leaves room for this one, wherever the two lie in the pile.</summary>
    protected virtual GameWindow? Neighbour => null;

    /// <summary>Hides whatever lies behind it.</summary>
    protected virtual bool ShowsWorldAlone => false;

    /// <summary>Ends by itself when the player walks away.</summary>
    protected virtual bool EndsOnTheWay => false;

    IEnumerable<GameWindow> InFront => pile.Skip(pile.IndexOf(this) + 1);

    /// <summary>Whether the world is out of sight behind a window.</summary>
    public static bool AnyFillsScreen => pile.Exists(static window => window is { FillsScreen: true, ShowsWorldAlone: false });

    /// <summary>Open, and hides the world.</summary>
    public bool FillsScreen => Suppressor is not null && IsShown;

    /// <summary>
    /// Closes what hides the world, since the player has set out or looks for a place to build. Nothing else puts a window away for another.
    /// </summary>
    public static void ClearTheView()
    {
        foreach (var window in FromTheFront.ToArray())
            if (window is { Suppressor: not null, EndsOnTheWay: false }) window.Close();
    }

    /// <summary>
    /// Lies before all other windows, and is asked before them what Escape and Return are for. A window that opens another beside itself
    /// calls it afterwards.
    /// </summary>
    public void ComeToFront()
    {
        if (!IsOpen) return;
        pile.Remove(this);
        var order = pile.Aggregate(SortingOrder, static (highest, window) => MathF.Max(highest, window.Root.Panel!.Order));
        pile.Add(this);
        Root.Panel!.Order = order;
        document!.BringToFront();
        Router.OnEscape(order, TakeEscape);
        Router.OnReturn(order, TakeReturn);
        QuestionCard?.WaitForKeys();
        FollowHud();
        if (Suppressor is not null) QelTooltip.StayOnlyWith(Root.Panel);
        CameToFront(order);
    }

    /// <summary>For whoever shows parts of the window on a panel of their own.</summary>
    protected virtual void CameToFront(float order) { }

    /// <summary>Adds where each open window lies, in pixels from the top left, and gives the order of the lowest.</summary>
    internal static float AddPlaces(List<Rect> into)
    {
        var lowest = float.PositiveInfinity;
        foreach (var window in pile)
        {
            if (!window.IsShown || (window.Root.FindByClass("win") ?? window.Card) is not { IsShown: true, Panel: { } panel } card) continue;
            into.Add(WholePieces.InPixels(card));
            lowest = MathF.Min(lowest, panel.Order);
        }
        return lowest;
    }

    void LeavePile()
    {
        pile.Remove(this);
        Router.OffEscape(TakeEscape);
        Router.OffReturn(TakeReturn);
    }
}
