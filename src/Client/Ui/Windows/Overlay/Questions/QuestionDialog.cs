namespace Qel;

/// <summary>The overlay's queue of questions, of which the first is shown.</summary>
sealed partial class QuestionDialog(Element screen)
{
    readonly List<Ask> waiting = [];
    readonly QuestionFace face = new(screen);
    double shownAt;
    int shownInFrame;

    public Ask? Asking { get; private set; }

    public void Add(Ask ask)
    {
        waiting.Add(ask);
        Advance();
    }

    /// <summary>Takes away the first question that fits, without a sound. Its asker hears no.</summary>
    public void Withdraw(Predicate<Ask> fits)
    {
        var ask = Asking is not null && fits(Asking) ? Asking : waiting.Find(fits);
        if (ask is not null) End(ask, false);
    }

    /// <summary>As Escape would, for what the player was about to decide. What others ask stays.</summary>
    public void DeclineOwn()
    {
        // The shown one goes last, so that none that waits is shown in passing.
        foreach (var ask in waiting.Append(Asking).OfType<Ask>().Where(static ask => ask.IsOwn).ToArray()) End(ask, false);
    }

    /// <summary>For an overlay that goes: nothing more is shown.</summary>
    public void DeclineAll()
    {
        Ask[] open = Asking is null ? [.. waiting] : [Asking, .. waiting];
        Asking = null;
        waiting.Clear();
        foreach (var ask in open) ask.Tell(false, 0);
    }

    public void Tick()
    {
        if (Asking is not { } ask) return;
        TickHold(ask);
        if (Asking == ask && ask.Seconds > 0) TickCountdown(ask);
    }

    void TickCountdown(Ask ask)
    {
        var left = ask.Seconds - (float)(Clock.UnscaledTime - shownAt);
        if (left <= 0) Answer(false);
        else face.ShowFuse(left / ask.Seconds);
    }

    void Answer(bool yes)
    {
        if (Asking is not { } ask) return;
        // Who asks with keys sounds the outcome himself: coins, or something that breaks.
        if (!yes) QelUIAudio.Tick();
        else if (!ask.Keys || ask.Question is not null) QelUIAudio.Confirm();
        End(ask, yes);
    }

    void End(Ask ask, bool yes)
    {
        if (!waiting.Remove(ask))
        {
            Asking = null;
            StopHold();
            ReleaseKeys();
        }
        ask.Tell(yes, face.Amount);
        Advance();
    }

    void Advance()
    {
        if (Asking is null && waiting is [var next, ..])
        {
            waiting.RemoveAt(0);
            Asking = next;
            shownAt = Clock.UnscaledTime;
            shownInFrame = Clock.Frame;
            face.Show(next);
            QelUIAudio.Prompt();
            if (next.Keys) QelTooltip.HideForOtherStack();
            TakeKeys();
        }
        if (Asking is null) face.Hide();
        face.ShowWaiting(waiting.Count);
    }
}
