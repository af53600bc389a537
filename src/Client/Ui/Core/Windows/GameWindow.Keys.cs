using Selvane;

namespace Qel;

// How the player opens and leaves a window.
public abstract partial class GameWindow
{
    /// <summary>A key of its own that toggles it.</summary>
    public virtual Key Hotkey { get; }

    /// <summary>The action of <see cref="SelvaneKeySettings"/> whose keys toggle it, such as "mail".</summary>
    public string? Binding { get; }

    /// <summary>False lets the key pass to the layers below.</summary>
    public virtual bool TakesEscape => !Device.IsMobile;

    /// <summary>The button that Return presses, such as the verb of the window's own question. Null leaves the key to the layers below.</summary>
    protected virtual Element? MainButton => null;

    /// <summary>Where its questions are put when <see cref="Build"/> gives it a card of its own.</summary>
    protected QuestionCard? QuestionCard { get; set; }

    /// <summary>
    /// Closes what lies on top within the window, such as a sheet or a selection. False when there is nothing, and Escape is for the
    /// window.
    /// </summary>
    protected virtual bool CloseLayer() => false;

    /// <summary>The player leaves, by the close button or by Escape. A window may first call off what was begun.</summary>
    protected virtual void Dismiss() => Close();

    /// <summary>The window that Escape leads back to, and the way on from there.</summary>
    sealed record WayBack(GameWindow Window, WayBack? Before)
    {
        public WayBack? Without(GameWindow window) => Window == window ? Before : this with { Before = Before?.Without(window) };
    }

    /// <summary>Null where the player came from the world.</summary>
    WayBack? cameFrom;

    /// <summary>Closes this window for another, from which Escape leads back here.</summary>
    public void GiveWayTo(GameWindow? next)
    {
        if (next is not { IsOpen: true } || next == this) return;
        WayBack here = new(this, cameFrom);
        Close();
        next.cameFrom = here;
    }

    /// <summary>Closes this window and goes elsewhere. If that opens another, Escape leads from it back here.</summary>
    public void LeaveFor(Action road)
    {
        WayBack here = new(this, cameFrom);
        Close();
        var others = all.FindAll(static window => window.IsOpen);
        road();
        if (all.Find(window => window.IsOpen && window != this && !others.Contains(window)) is { } next) next.cameFrom = here;
    }

    /// <summary>Escape has led back here: opens it where it was left.</summary>
    protected virtual void ComeBack() => Open();

    /// <summary>Its own card, else the set-up's box, else the kit's card within the window. A closed window has only the box.</summary>
    internal IQuestionBox? QuestionBox =>
        !IsOpen ? Door<IQuestionBox>.Window : QuestionCard ?? Door<IQuestionBox>.Window ?? (QuestionCard = QuestionCard.AddTo(built, Root));

    bool TakeEscape()
    {
        if (!TakesEscape || !IsInSight || QelSafeClient.UIHasFocus()) return false;
        if (CloseLayer()) return true;
        var back = cameFrom;
        Dismiss();
        if (IsOpen || back?.Window.Live() is not { } earlier) return true;
        earlier.ComeBack();
        if (earlier.IsOpen) earlier.cameFrom = back.Before;
        return true;
    }

    bool TakeReturn() => !QelSafeClient.UIHasFocus() && MainButton.TakeReturn();

    /// <summary>
    /// Opens and closes windows by their keys: with one look for all of them, and only in a frame in which a key went down.
    /// </summary>
    internal static void TakeHotkeys()
    {
        if (!Input.AnyWasPressed || QelSafeClient.UIHasFocus()) return;
        foreach (var window in all.ToArray())
            if (window.TakeHotkey()) window.Toggle();
    }

    bool TakeHotkey()
    {
        if (Router.Take(Hotkey)) return true;
        if (Binding is null || SelvaneSettings.Instance is not { } settings) return false;
        if (QelDesktopMode.KeysInUse(settings.GetKeySettings())[Binding] is not { } keys) return false;
        return Router.Take(keys.key) || Router.Take(keys.altKey);
    }
}
