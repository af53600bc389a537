namespace Diya;

/// <summary>One element's listeners, in the order in which they came.</summary>
sealed class Listeners
{
    abstract class Listener(Delegate action, Way way)
    {
        public readonly Delegate Action = action;
        public readonly Way Way = way;
        /// <summary>Taken off while an event was under way: it must not be called any more.</summary>
        public bool Removed;

        public abstract bool Hears(UiEvent happened);
        public abstract void Call(UiEvent happened);
    }

    sealed class Listener<T>(Action<T> action, Way way) : Listener(action, way) where T : UiEvent
    {
        public override bool Hears(UiEvent happened) => happened is T;
        public override void Call(UiEvent happened) => action((T)happened);
    }

    // Replaced whole on every change, so that a listener may add and remove others while it is called.
    Listener[] all = [];

    public int Count => all.Length;

    /// <summary>Adding the same action again for the same way changes nothing.</summary>
    public void Add<T>(Action<T> action, Way way) where T : UiEvent
    {
        if (Find<T>(action, way) < 0) all = [.. all, new Listener<T>(action, way)];
    }

    public void Remove<T>(Action<T> action, Way way) where T : UiEvent
    {
        var at = Find<T>(action, way);
        if (at < 0) return;
        all[at].Removed = true;
        all = [.. all[..at], .. all[(at + 1)..]];
    }

    int Find<T>(Delegate action, Way way) where T : UiEvent =>
        Array.FindIndex(all, one => one is Listener<T> && one.Way == way && one.Action == action);

    public bool Any<T>(Way? way) where T : UiEvent
    {
        foreach (var listener in all)
            if (listener is Listener<T> && (way is null || listener.Way == way)) return true;
        return false;
    }

    public void Tell(UiEvent happened, Way way)
    {
        foreach (var listener in all)
        {
            if (listener.Way != way || listener.Removed || !listener.Hears(happened)) continue;
            try
            {
                listener.Call(happened);
            }
            catch (Exception exception)
            {
                Log.Error($"A listener for {happened.GetType().Name} on {happened.Current} failed", exception);
            }
            if (happened.Cut) return;
        }
    }
}
