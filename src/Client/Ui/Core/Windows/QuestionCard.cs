namespace Qel;

/// <summary>Shows a window's questions within the window, one after another, on a use of the layout "kit/question".</summary>
public sealed class QuestionCard : IQuestionBox
{
    readonly List<Question> questions = [];
    readonly Wiring showing = new();
    readonly Element veil, card;
    readonly Label title, text;
    readonly Button yes, no;
    // A card of a window's own may have none.
    readonly TextField? field;
    readonly Label? note;

    /// <summary>The parts are found by their classes, so that a layout may name them as it likes.</summary>
    public QuestionCard(Wiring wiring, Element veil)
    {
        this.veil = veil;
        card = Part<Element>("k-dialog");
        title = Part<Label>("k-question__title");
        text = Part<Label>("k-dialog__text");
        (yes, no) = (Part<Button>("k-question__yes"), Part<Button>("k-question__no"));
        field = veil.FindByClass<TextField>("k-question__field");
        note = veil.FindByClass<Label>("k-question__note");
        if (field is not null)
        {
            wiring.Return(field, Accept);
            // Elsewhere the first Escape leaves a field. Here all is about it.
            wiring.On<KeyDown>(field, key =>
            {
                if (key is not { Key: Key.Escape, Repeated: false }) return;
                Decline();
                key.Prevent();
                key.Stop();
            }, Way.Down);
        }
        wiring.Click(yes, Accept);
        wiring.Tap(no, Decline);
        wiring.Click(Part<Element>("scrim"), Decline);
        wiring.AtEnd(showing.Dispose);
        veil.Displayed = false;
    }

    /// <summary>Puts the kit's card over all else in an element.</summary>
    public static QuestionCard AddTo(Wiring wiring, Element parent)
    {
        var veil = Layout.Need("kit/question").CreateOne();
        parent.Add(veil);
        return new(wiring, veil);
    }

    public Question? Shown => questions.FirstOrDefault();

    public void Show(Question question)
    {
        questions.Add(question);
        if (Shown == question) ShowNext();
    }

    public void Remove(Question question)
    {
        var wasShown = Shown == question;
        questions.Remove(question);
        if (wasShown) ShowNext();
    }

    void ShowNext()
    {
        showing.Dispose();
        veil.Displayed = Shown is not null;
        if (Shown is not { } question) return;
        veil.Meaning = question;
        title.Text = question.Title;
        text.Text = question.Message;
        yes.Text = question.Verb;
        no.Text = question.WayOut;
        yes.Classes.Set("k-b--go", !question.Danger);
        yes.Classes.Set("k-b--danger", question.Danger);
        Offer(question.Entry);
        QelUIAudio.Prompt();
        card.PlayIn("k-in");
        // Whoever was writing behind the veil has stopped.
        KeyboardFocus.Element?.Blur();
        if (question.Entry is not null && field is not null) veil.Schedule.AfterLayout(WriteAnew);
        showing.AtEnd(LeaveKeys);
        WaitForKeys();
        if (question.Seconds > 0) showing.Once(veil, Decline, question.Seconds * 1000);
    }

    /// <summary>Is asked before its window, wherever that lies now.</summary>
    internal void WaitForKeys()
    {
        if (Shown is null) return;
        var order = veil.Panel?.Order ?? 0;
        Router.OnEscape(order, TakeEscape);
        Router.OnReturn(order, TakeReturn);
    }

    void LeaveKeys()
    {
        Router.OffEscape(TakeEscape);
        Router.OffReturn(TakeReturn);
    }

    /// <summary>Return says yes as everywhere, but for what cannot be undone.</summary>
    bool TakeReturn() => (Shown is { Danger: true } ? no : yes).TakeReturn();

    /// <summary>Selects the proposal in the field, so that the first letter typed replaces it.</summary>
    void WriteAnew()
    {
        field!.Focus();
        field.SelectAll();
    }

    void Offer(QuestionEntry? entry)
    {
        note?.Text = "";
        field?.Displayed = entry is not null;
        field?.Length = entry?.Longest ?? 0;
        field?.SetSilently(entry?.Text ?? "");
    }

    void Accept()
    {
        if (Shown?.Entry is { } entry && field is not null)
        {
            if (entry.Objection?.Invoke(field.Value) is { } objection)
            {
                note?.Text = objection;
                return;
            }
            entry.Text = field.Value;
        }
        QelUIAudio.Confirm();
        Shown?.Answer(true);
    }

    void Decline() => Shown?.Answer(false);

    bool TakeEscape()
    {
        if (!veil.IsShown) return false;
        Decline();
        return true;
    }

    T Part<T>(string withClass) where T : Element, new()
    {
        if (veil.FindByClass<T>(withClass) is { } part) return part;
        Log.Error($"The question card {veil} has no {typeof(T).Name} of the class \"{withClass}\".");
        return new();
    }
}
