using System.Diagnostics.CodeAnalysis;

namespace Selvane;

public static class InFlight
{
    /// <summary>Tells a player who presses again while <see cref="InFlight{T}.IsHeldUp"/>.</summary>
    public const string HeldUp = "What you sent before may still go through. Wait a moment: nothing was sent again.";
}

/// <summary>
/// One request at a time, with what it was about, so that its answer is not booked to whatever is selected by then.
/// After so many seconds of silence the player may try again; until the next begins, a late answer is still taken. Nothing outlives the stay.
/// </summary>
/// <remarks>
/// A request that is merely held up on the line will still be carried out, and another behind it would be, too: both are paid. So none begins
/// until the line has moved, however long the first has been silent, and also where its window was closed meanwhile.
/// </remarks>
public sealed class InFlight<T>(float seconds)
{
    sealed class Request(T about)
    {
        public readonly T About = about;
        public readonly object Stay = Selvane.Stay.Token;
        public readonly double SentAt = Clock.Time;
        public bool IsLate, IsForgotten;
    }

    /// <summary>The last one that has no answer.</summary>
    Request? Last { get => field?.Stay == Stay.Token ? field : null; set; }
    Request? Current => Last is { IsForgotten: false } request ? request : null;

    /// <summary>Whether an answer is waited for: the button that sends is off meanwhile.</summary>
    public bool IsBusy => Current is { IsLate: false };

    /// <summary>Whether the last request may still be carried out, though nobody waits for it any more.</summary>
    public bool IsHeldUp => !IsBusy && Last is { } request && NetworkAPI.MayBeUnderWay(request.SentAt);

    /// <summary>The subject of the request, until its answer has come.</summary>
    public T? About => Current is { } request ? request.About : default;

    /// <summary>A request has begun, was answered, or is no longer waited for.</summary>
    public event Action? Changed;

    /// <summary>
    /// True when the request may be sent. <paramref name="silent"/> is called when its time is over without an answer. Where the last one is
    /// held up, the player is told; a window with a line of its own asks for that before.
    /// </summary>
    public bool Begin(T about, Action? silent = null)
    {
        if (IsBusy) return false;
        if (IsHeldUp)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(InFlight.HeldUp));
            return false;
        }
        Watch(Last = new(about), silent);
        Changed?.Invoke();
        return true;
    }

    /// <summary>Takes an answer. True once for each request; false when nothing was asked.</summary>
    public bool Land([MaybeNullWhen(false)] out T about)
    {
        about = default;
        var answered = Current;
        Last = null;
        if (answered is null) return false;
        about = answered.About;
        Changed?.Invoke();
        return true;
    }

    public bool Land() => Land(out _);

    /// <summary>Takes news as the answer if it settles what was asked.</summary>
    public bool LandIf(Func<T, bool> settles) => Current is { } request && settles(request.About) && Land();

    /// <summary>Something went wrong, and it may have been this: the next may begin, but an answer is still taken.</summary>
    public void Doubt()
    {
        if (Current is not { IsLate: false } request) return;
        request.IsLate = true;
        AskTheLine();
    }

    /// <summary>Takes no answer any more: the window that asked has closed.</summary>
    public void Forget()
    {
        if (Current is not { } request) return;
        request.IsForgotten = true;
        AskTheLine();
    }

    void AskTheLine()
    {
        NetworkAPI.AskTheLine();
        Changed?.Invoke();
    }

    void Watch(Request request, Action? silent) => Clock.Later(seconds, () =>
    {
        if (Current != request || request.IsLate) return;
        Doubt();
        silent?.Invoke();
    });
}
