namespace Selvane;

/// <summary>An event as its listeners get it. They share the arguments and do not change them.</summary>
public readonly record struct SelvaneEventData(string eventType, string?[] eventArgs);

public delegate void SelvaneEventHandler(SelvaneEventData eventData);

/// <summary>
/// Tells whoever listens that something happened, by name. Events may be sent from any thread; they are delivered on the main thread, once
/// a frame, in the order they were sent. A component listens with a notice <c>OnEvent</c>, which its whole scene object hears, and ignores
/// the names it does not know.
/// </summary>
public static class SelvaneEventSystem
{
    /// <summary>
    /// The listeners of each name, in the order they came. The lock is held while they run; they may register, unregister and send.
    /// </summary>
    sealed class Registry<T> where T : class
    {
        readonly Lock gate = new();
        readonly Dictionary<string, List<T>> listeners = [];

        public int Count
        {
            get { lock (gate) return listeners.Values.Sum(list => list.Count); }
        }

        public void Add(string eventName, T listener)
        {
            lock (gate)
            {
                if (!listeners.TryGetValue(eventName, out var list)) listeners[eventName] = list = [];
                if (!list.Contains(listener)) list.Add(listener);
            }
        }

        public void Remove(string eventName, T listener)
        {
            lock (gate) listeners.GetValueOrDefault(eventName)?.Remove(listener);
        }

        public bool Knows(string eventName)
        {
            lock (gate) return listeners.ContainsKey(eventName);
        }

        public void Deliver<TEvent>(string eventName, TEvent eventData, Action<T, TEvent> call)
        {
            lock (gate)
            {
                if (!listeners.TryGetValue(eventName, out var list)) return;
                // Who registers or leaves during the delivery changes only the next one.
                foreach (var listener in list.ToArray()) call(listener, eventData);
            }
        }
    }

    static readonly Registry<Component> eventRegistry = new();
    static readonly Registry<SelvaneEventHandler> functionEventRegistry = new();
    static readonly Queue<SelvaneEventData> eventQueue = new();

    /// <summary>Sends an event; for any thread. Without arguments, or with a null, there is one argument that holds no text.</summary>
    public static void DispatchEvent(string eventName, params string?[]? args)
    {
        lock (eventQueue) eventQueue.Enqueue(new(eventName, args is null or [] ? [null] : args));
    }

    /// <summary>For news that only some set-ups care for: an event that nobody has ever listened to is warned of.</summary>
    public static void DispatchIfHeard(string eventName, params string?[]? args)
    {
        if (HasListeners(eventName)) DispatchEvent(eventName, args);
    }

    public static void RegisterEvent(string eventName, Component listener) => eventRegistry.Add(eventName, listener);
    public static void RegisterEvent(string eventName, SelvaneEventHandler listener) => functionEventRegistry.Add(eventName, listener);
    public static void UnregisterEvent(string eventName, Component listener) => eventRegistry.Remove(eventName, listener);
    public static void UnregisterEvent(string eventName, SelvaneEventHandler listener) => functionEventRegistry.Remove(eventName, listener);

    internal static int ListenerCount => eventRegistry.Count + functionEventRegistry.Count;

    /// <summary>Whether anybody has ever listened to events of that name.</summary>
    public static bool HasListeners(string eventName) => eventRegistry.Knows(eventName) || functionEventRegistry.Knows(eventName);

    /// <summary>Delivers what was sent since the last frame, and what the listeners send meanwhile.</summary>
    public static void Update()
    {
        while (Next() is { } eventData) Deliver(eventData);
    }

    static SelvaneEventData? Next()
    {
        lock (eventQueue) return eventQueue.TryDequeue(out var eventData) ? eventData : null;
    }

    static void Deliver(SelvaneEventData eventData)
    {
        var name = eventData.eventType;
        if (!HasListeners(name))
        {
            SelvaneLogger.LogWarning($"DispatchEvent eventName: {name} not in event registry ");
            return;
        }
        eventRegistry.Deliver(name, (object)eventData, static (component, eventData) =>
        {
            if (!component.Exists()) Warn(new InvalidOperationException($"{component} did not unregister."), (SelvaneEventData)eventData);
            else foreach (var failure in component.Object.TrySend("OnEvent", eventData)) Warn(failure, (SelvaneEventData)eventData);
        });
        functionEventRegistry.Deliver(name, eventData, static (handler, eventData) =>
        {
            try
            {
                handler(eventData);
            }
            catch (Exception failure)
            {
                Warn(failure, eventData);
            }
        });
    }

    static void Warn(Exception failure, SelvaneEventData eventData) =>
        Log.Warning($"Exception in event handler of {eventData.eventType} with arg: {eventData.eventArgs.FirstOrDefault()}", failure);
}
