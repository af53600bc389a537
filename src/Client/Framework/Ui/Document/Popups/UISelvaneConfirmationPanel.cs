/*
 * Asks the player one yes or no question at a time and reports the answer to the caller's method.
 * The public ShowConfirmationBox methods end in Ask, which wraps the callback in a Question;
 * IQuestionBox.Show draws such a question and IQuestionBox.Remove takes it off. The buttons,
 * Return, Escape and an expired countdown do not call the callback themselves: they act on the
 * Question held in the shared field shown. Listen has to run before Show, because it finds the
 * elements that Show writes to.
 */
using Qel;

namespace Selvane;

public delegate void UIConfirmationResponse(object? confirmObject, bool accepted);

public delegate void UIConfirmationResponseMulti(object[] confirmObject, bool accepted);

/// <summary>
/// The framework's yes or no. The fight goes on meanwhile, and so do its keys. A new question takes the place of the last one, which then
/// goes without an answer.
/// </summary>
public sealed class UISelvaneConfirmationPanel : ListeningComponent, IQuestionBox
{
    Element root = null!;
    Label title = null!, confirmationMessage = null!, countdownText = null!;
    Button yesButton = null!, cancelButton = null!;
    /// <summary>
    /// Null while nothing is asked, which turns a click, Escape or Hide into a no-op.
    /// </summary>
    Question? shown;
    /// <summary>By <see cref="Clock.Time"/>; 0 without a countdown.</summary>
    double countdown;

    public static UISelvaneConfirmationPanel? Instance { get => field.Live(); private set; }

    /// <param name="message">Shown as it is, without tags.</param>
    /// <param name="c">Above 0, the seconds after which it counts as a no.</param>
    public void ShowConfirmationBox(string message, object? confirmObject, UIConfirmationResponse? responseMethod, float c = 0) =>
        Ask(message, c, accepted => responseMethod?.Invoke(confirmObject, accepted));

    public void ShowConfirmationBox(string message, UIConfirmationResponseMulti? responseMethod, params object[] confirmObjects) =>
        ShowConfirmationBox(message, responseMethod, 0f, confirmObjects);

    public void ShowConfirmationBox(string message, UIConfirmationResponseMulti? responseMethod, float c, params object[] confirmObjects) =>
        Ask(message, c, accepted => responseMethod?.Invoke(confirmObjects, accepted));

    /// <summary>Takes back what is being asked, without an answer.</summary>
    public void Hide() => shown?.Withdraw();

    public void YesClicked() => shown?.Answer(true);
    public void CancelClicked() => shown?.Answer(false);

    void IQuestionBox.Show(Question question)
    {
        // The new question is stored before the old one is withdrawn. A Remove for the old one
        // then finds that it is no longer shown and leaves the panel alone; in the other order it
        // would close the window under the new question.
        var last = shown;
        shown = question;
        last?.Withdraw();
        // A deadline, not a duration: 15 seconds asked at time 100 gives 115. Zero or less gives
        // 0, which OnFrame skips.
        countdown = question.Seconds > 0 ? Clock.Time + question.Seconds : 0;
        root.Meaning = question;
        title.Text = question.Title;
        confirmationMessage.Text = question.Message;
        yesButton.Text = question.Verb;
        cancelButton.Text = question.WayOut;
        yesButton.Classes.Set("k-b--go", !question.Danger);
        yesButton.Classes.Set("k-b--danger", question.Danger);
        SelvaneSettings.Instance?.OpenWindow(this);
        root.Displayed = true;
        // OnFrame does not count for a question without a deadline, so this call is what clears a
        // number left by the last question.
        CountDown();
    }

    // The answer is given after this, so that it can ask the next question.
    void IQuestionBox.Remove(Question question)
    {
        // A question that has already been replaced must not close the panel of its successor.
        if (shown != question) return;
        shown = null;
        PutAway();
    }

    protected override void Listen(Wiring wiring)
    {
        // A second panel destroys its own object and leaves before it wires anything, so the first
        // one stays the Instance.
        if (Instance is not null && Instance != this)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        root = Get<Document>()!.Root!.Need("Screen");
        title = root.Need<Label>("title");
        confirmationMessage = root.Need<Label>("message");
        countdownText = root.Need<Label>("timer");
        yesButton = root.Need<Button>("button-yes");
        cancelButton = root.Need<Button>("button-cancel");
        wiring.Click(yesButton, YesClicked);
        wiring.Click(cancelButton, CancelClicked);
        wiring.Return(DocumentUi.Question, yesButton.TakeReturn);
        wiring.Escape(DocumentUi.Question, () =>
        {
            // Read before the cancel, since answering can clear shown. The result tells whether a
            // question was up when Escape came.
            var isAsking = shown is not null;
            CancelClicked();
            return isAsking;
        });
        PutAway();
    }

    protected override void OnFrame()
    {
        if (countdown > 0) CountDown();
    }

    void CountDown()
    {
        // The cast drops the fraction: 4.7 seconds left reads (4), and the last second reads (0).
        countdownText.Text = countdown > Clock.Time ? $"({(int)(countdown - Clock.Time)})" : "";
        if (countdown == 0 || countdown > Clock.Time) return;
        // Cleared before the answer, so that the next frame does not answer again. Clearing it
        // afterwards could also wipe the deadline of a question that the callback asks.
        countdown = 0;
        CancelClicked();
    }

    void PutAway()
    {
        countdown = 0;
        root.Displayed = false;
        SelvaneSettings.Instance?.CloseWindow(this);
    }

    static void Ask(string message, float seconds, Action<bool> answer) => new Question
    {
        Message = RichText.Escape(message),
        Verb = "Yes",
        WayOut = "Cancel",
        Seconds = seconds,
        Yes = () => answer(true),
        No = () => answer(false),
    }.Put(null);

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/confirmation", DocumentUi.Question);
        owner.Add<UISelvaneConfirmationPanel>();
    }
}
