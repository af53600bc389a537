namespace Selvane;

/// <summary>How a service asks a yes or no that the server raised, without knowing what shows it.</summary>
public static class QelAsk
{
    /// <param name="subject">Handed back with the answer.</param>
    /// <param name="seconds">Above 0, a countdown that ends in no.</param>
    public sealed record Request(
        string message, string? title, string? yes, string? no, object? subject, Action<object?, bool>? answer, float seconds, bool danger);

    public static Func<Request, bool>? Router { get; set; }
    public static Func<Action<object?, bool>, bool>? Withdrawer { get; set; }

    /// <summary>False when nobody took the question, and no answer will come.</summary>
    public static bool Ask(string? message, object? subject, Action<object?, bool>? answer,
        float seconds = 0, string? title = null, string? yes = null, string? no = null, bool danger = false)
    {
        if (Router is null || string.IsNullOrEmpty(message)) return false;
        try
        {
            return Router(new(message, title, yes, no, subject, answer, seconds, danger));
        }
        catch (Exception failure)
        {
            Log.Warning("[QelAsk] router threw, falling back", failure);
            return false;
        }
    }

    /// <summary>Takes back the newest question with this callback, which hears no. False when there is none.</summary>
    public static bool Withdraw(Action<object?, bool>? answer)
    {
        if (answer is null || Withdrawer is null) return false;
        try
        {
            return Withdrawer(answer);
        }
        catch (Exception failure)
        {
            Log.Warning("[QelAsk] withdraw threw", failure);
            return false;
        }
    }
}
