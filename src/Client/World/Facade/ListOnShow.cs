namespace Selvane;

/// <summary>
/// The source of the list that a window shows, such as a corpse or a merchant. The servers tell a list anew after each thing that is taken out of it,
/// and never say why, so one may come that nobody wants to see any more. It repaints the window that shows the same source, and opens one, or takes
/// another's place, only where that was asked for since the source was left.
/// </summary>
public sealed class ListOnShow<T> where T : notnull
{
    sealed class State
    {
        /// <summary>When each was left. What is told later than the line has moved is no answer to anything before.</summary>
        public readonly Dictionary<T, double> Left = [];
        public (T Source, bool IsOpen) Shown;
        public (T Source, bool IsWaiting) Asked;
        public int AnsweredIn = -2;
    }

    readonly PerCharacter<State> state = new();

    public bool IsOpen => state.Value.Shown.IsOpen;

    /// <summary>
    /// Whether the list that has just come is what the player asked to see: news of an open one bring no window forward. Windows hear of it in the
    /// frame after that.
    /// </summary>
    public bool IsAnswer => Clock.Frame <= state.Value.AnsweredIn + 1;

    /// <summary>The player wants to see it.</summary>
    public void Ask(T source)
    {
        state.Value.Left.Remove(source);
        state.Value.Asked = (source, true);
    }

    /// <summary>Notes that something is taken from the source unseen: the list that comes of it is to open no window.</summary>
    public void PassBy(T source) => state.Value.Left[source] = Clock.Time;

    /// <summary>The window has closed.</summary>
    public void Leave()
    {
        var known = state.Value;
        if (known.Shown.IsOpen) PassBy(known.Shown.Source);
        known.Shown = default;
    }

    /// <summary>Whether a list that has come is to be shown; else it is to change nothing.</summary>
    public bool Take(T source, bool isEmpty)
    {
        var known = state.Value;
        if (known.Asked.IsWaiting && source.Equals(known.Asked.Source)) (known.Asked, known.AnsweredIn) = (default, Clock.Frame);
        if (known.Shown.IsOpen && source.Equals(known.Shown.Source)) return true;
        if (isEmpty && known.Shown.IsOpen) return false;
        if (known.Left.TryGetValue(source, out var since) && !NetworkAPI.HasMovedSince(since)) return false;
        // What was still taken out of the one before brings its list once more.
        Leave();
        known.Shown = (source, !isEmpty);
        return true;
    }
}
