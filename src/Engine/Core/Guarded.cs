namespace Diya;

/// <summary>Raises an event so that a listener that fails is logged, and keeps neither the other listeners nor the raiser from going on.</summary>
public static class Guarded
{
    public static void Raise(Action? listeners) => TellEach(listeners, 0, static (listener, _) => listener());

    public static void Raise<T>(Action<T>? listeners, T news) => TellEach(listeners, news, static (listener, news) => listener(news));

    static void TellEach<TListener, T>(TListener? listeners, T news, Action<TListener, T> tell) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                tell(listener, news);
            }
            catch (Exception failure)
            {
                Log.Error($"The listener {listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed", failure);
            }
        }
    }
}
