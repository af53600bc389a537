namespace Qel;

/// <summary>Raises an event listener by listener. One that fails is a warning under the given heading, and the next is still told.</summary>
public static class Listeners
{
    public static void Tell(string heading, Action? listeners) => TellEach(heading, listeners, static listener => listener());
    public static void Tell<T>(string heading, Action<T>? listeners, T news) => TellEach(heading, listeners, listener => listener(news));

    public static void Tell<T, U>(string heading, Action<T, U>? listeners, T first, U second) =>
        TellEach(heading, listeners, listener => listener(first, second));

    public static void TellEach<T>(string heading, T? listeners, Action<T> tell) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                tell(listener);
            }
            catch (Exception failure)
            {
                Log.Warning(heading, failure);
            }
        }
    }
}
