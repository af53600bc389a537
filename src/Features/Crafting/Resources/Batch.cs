using Selvane;

namespace Qel;

/// <summary>
/// How many to make at the refinery or the mortar: the count with its buttons, the sentence that says what it comes to, and the run of
/// requests that makes everything at once. The count follows the most that is possible until the player sets it.
/// </summary>
/// <param name="verb">The caption of its gold button.</param>
sealed class Batch(string verb)
{
    /// <summary>Between two requests of a run.</summary>
    const float GapMs = 330;

    Queue<Action> run = [];
    Element less = null!, more = null!, all = null!, makeSome = null!, makeAll = null!, sentence = null!;
    Label count = null!, caption = null!;
    ScheduledJob? stepping;
    Action changed = null!;
    bool isTouched;
    int most;

    public int Times { get; private set; }

    bool IsRunning => run.Count > 0;

    /// <param name="panel">Made from the layout "gathering/batch".</param>
    /// <param name="make">Sends the request for a count.</param>
    /// <param name="planAll">The requests that would use up what the bags hold now.</param>
    public void Bind(Wiring wiring, Element panel, Action<int> make, Func<IEnumerable<Action>> planAll, Action repaint)
    {
        less = Piece("less");
        more = Piece("more");
        all = Piece("max");
        makeSome = Piece("some");
        makeAll = Piece("all");
        sentence = Piece("sentence");
        count = Piece("count") as Label ?? new();
        caption = makeSome.Find<Label>() ?? new();
        changed = repaint;

        wiring.Tap(less, () => Choose(Times - 1));
        wiring.Tap(more, () => Choose(Times + 1));
        wiring.Tap(all, () => Choose(most));
        wiring.Tap(makeSome, () =>
        {
            if (Times < 1 || IsRunning) return;
            Router.CountOnce();
            make(Times);
            FollowMost();
        });
        wiring.Tap(makeAll, () => Start(panel.Topmost, planAll()));

        Element Piece(string name) => panel.FindByClass($"rs__batch-{name}") ?? new();
    }

    public void FollowMost() => isTouched = false;

    /// <summary>Drops all that has not been sent yet.</summary>
    public void CallOff()
    {
        run.Clear();
        stepping?.Pause();
    }

    /// <param name="possible">The most that can be made of what is selected.</param>
    /// <param name="canMakeAny">Anything at all can be made, selected or not.</param>
    public void Paint(int possible, bool canMakeAny)
    {
        most = possible;
        Times = isTouched && most > 0 ? Math.Clamp(Times, 1, most) : most;
        count.Text = QelNum.N(Times);
        less.Enabled = Times > 1;
        more.Enabled = all.Enabled = Times < most;
        // The answer lets it offer all the rest.
        makeSome.Meaning = Times;
        caption.Text = Times < 1 ? verb : $"{verb} {QelNum.N(Times)}";
        ResourcesPart.SetLive(makeSome, Times > 0 && !IsRunning);
        ResourcesPart.SetLive(makeAll, canMakeAny && !IsRunning);
    }

    public void Explain(params ReadOnlySpan<Label> words)
    {
        sentence.Clear();
        foreach (var word in words) sentence.Add(word);
    }

    /// <summary>Words of the sentence.</summary>
    public static Label W(string words) => new() { Text = words, Classes = { "rs__refw" }, IgnoresPointer = true };

    /// <summary>A number of the sentence; in jade, what the player gains.</summary>
    public static Label N(long number, bool jade = false)
    {
        var label = new Label { Text = QelNum.N(number), Classes = { "rs__refnum" }, IgnoresPointer = true };
        label.Classes.Set("rs__refnum--jade", jade);
        return label;
    }

    void Choose(int times)
    {
        Times = times;
        isTouched = true;
        changed();
    }

    /// <param name="timekeeper">An element that stays shown when the player turns the page.</param>
    void Start(Element timekeeper, IEnumerable<Action> requests)
    {
        if (IsRunning) return;
        run = new(requests);
        if (!IsRunning) return;
        // What it makes could be used up in turn, and a double click does not mean that.
        Router.CountOnce();
        stepping = timekeeper.Schedule.Every(GapMs, SendNext);
        changed();
    }

    void SendNext()
    {
        if (!PaidRequests.InOneAct(run, run.Dequeue())) run.Clear();
        if (IsRunning) return;
        stepping?.Pause();
        FollowMost();
        changed();
    }
}
