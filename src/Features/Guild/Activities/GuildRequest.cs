using Selvane;

namespace Qel;

/// <summary>
/// One request to the guild at a time, for a button that is off meanwhile. Whoever began it asks <see cref="Ended"/> at each answer and in
/// each frame, as a request can also be given up in silence.
/// </summary>
public sealed class GuildRequest
{
    sealed class Flight
    {
        public string? Uuid, GivenUp;
    }

    readonly PerCharacter<Flight> flight = new();

    public bool IsBusy => flight.Value.Uuid is not null;

    /// <summary>Sends under a fresh uuid. False while another one is in flight, or may still be paid.</summary>
    public bool Begin(Action<QelGuildNet, string> send)
    {
        if (IsBusy) return false;
        var uuid = $"{Guid.NewGuid()}";
        if (!PaidRequests.Went(() => send(QelGuildNet.Ensure(), uuid))) return false;
        flight.Value.Uuid = uuid;
        return true;
    }

    /// <summary>
    /// True once for each request; null when no answer came. Should that come after all, it is told as well, as it may have charged.
    /// </summary>
    public bool Ended(out QelGuildAnswer? answer)
    {
        var known = flight.Value;
        var net = QelGuildNet.Instance;
        answer = net?.AnswerTo(known.GivenUp);
        if (answer is not null)
        {
            known.GivenUp = null;
            return true;
        }
        if (known.Uuid is not { } uuid) return false;
        answer = net?.AnswerTo(uuid);
        if (answer is null && net?.IsPending(uuid) == true) return false;
        known.Uuid = null;
        if (answer is null) known.GivenUp = uuid;
        return true;
    }
}
