using System.Diagnostics.CodeAnalysis;

namespace Selvane;

/// <summary>
/// One request at a time, with what it was about, so that its answer is not booked to whatever is selected by then.
/// After so many seconds of silence the next may begin; until one does, a late answer is still taken. Nothing outlives the stay.
/// </summary>
public sealed class InFlight<T>(float seconds)
{
    sealed class Request(T about)
    {
        public readonly T About = about;
        public readonly object Stay = Selvane.Stay.Token;
        public bool IsLate;
    }

    Request? Current { get => field?.Stay == Stay.Token ? field : null; set; }

    /// <summary>Whether an answer is waited for: the button that sends is off meanwhile.</summary>
    public bool IsBusy => Current is { IsLate: false };

    /// <summary>What the request was about, until its answer has come.</summary>
    public T? About => Current is { } request ? request.About : default;

    /// <summary>A request has begun, was answered, or is no longer waited for.</summary>
    public event Action? Changed;

    /// <summary>True when the request may be sent. <paramref name="silent"/> is called when its time is over without an answer.</summary>
    public bool Begin(T about, Action? silent = null)
    {
        if (IsBusy) return false;
        Watch(Current = new(about), silent);
        Changed?.Invoke();
        return true;
    }

    /// <summary>Takes an answer. True once for each request; false when nothing was asked.</summary>
    public bool Land([MaybeNullWhen(false)] out T about)
    {
        about = default;
        if (Current is not { } request) return false;
        about = request.About;
        Current = null;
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
        Changed?.Invoke();
    }

    void Watch(Request request, Action? silent) => Clock.Later(seconds, () =>
    {
        if (Current != request || request.IsLate) return;
        Doubt();
        silent?.Invoke();
    });
}
