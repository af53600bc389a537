/*
 * Walks a reviewer through feature pages and keeps a decision and a note for each in Preferences.
 * OnCreated reads the stored reviews once; Show then turns one page on and fills the controls from
 * Current. Decisions, page turns, copying and destruction go through SaveCurrent, which writes
 * only the review at currentIndex, so it has to run before that index moves. Without reviews
 * Current is null, and there is nothing to show, decide or save.
 */
using System.Text;

namespace Qel;

/// <summary>
/// Leads through the features of the landscape kit one by one. The reviewer says what to keep, to improve and to reject, and why; all of it
/// is remembered on the device and can be copied as a text.
/// </summary>
public sealed class VelmoorReviewDemoController : CanvasPart
{
    /// <summary>
    /// Stored by number, so another order would change the meaning of reviews already kept. Reject
    /// has to stay the highest, as OnCreated clamps to it.
    /// </summary>
    public enum ReviewDecision { Unreviewed, Keep, Improve, Reject }

    const string PreferencePrefix = "QEL.VelmoorReview.";

    /// <summary>
    /// In the same order as the buttons that RefreshReviewControls pairs with it: keep, improve,
    /// reject. Unreviewed has no row.
    /// </summary>
    static readonly (ReviewDecision Decision, Colour Text, Colour Button)[] colours =
    [
        (ReviewDecision.Keep, Colour.FromBytes(130, 184, 109), Colour.FromBytes(99, 143, 82)),
        (ReviewDecision.Improve, Colour.FromBytes(224, 183, 83), Colour.FromBytes(176, 136, 43)),
        (ReviewDecision.Reject, Colour.FromBytes(224, 104, 93), Colour.FromBytes(168, 61, 52)),
    ];
    static readonly Colour undecided = Colour.FromBytes(160, 152, 136);

    sealed class Review
    {
        public ReviewDecision Decision;
        public string Note = "";
    }

    public List<SceneObject> featurePages = [];
    /// <summary>In the order of the pages.</summary>
    public List<string> featureNames = [];
    public CanvasLabel? featureTitle, counterText, decisionText, feedbackText;
    public CanvasField? notesInput;
    public CanvasButton? keepButton, improveButton, rejectButton;
    public int currentIndex;

    /// <summary>The reviews of the features that have both a page and a name.</summary>
    Review[] reviews = [];

    /// <summary>
    /// Null when currentIndex lies outside the reviews, which is also so while there are none;
    /// callers test for it before they touch a name or a preference.
    /// </summary>
    Review? Current => reviews.ElementAtOrDefault(currentIndex);

    /// <summary>
    /// An index out of range lands on the nearest end: with 5 reviews, 9 shows the page at 4 and -1
    /// the one at 0. All other pages are switched off.
    /// </summary>
    public void Show(int index)
    {
        if (reviews.Length == 0) return;
        currentIndex = Math.Clamp(index, 0, reviews.Length - 1);
        foreach (var (place, page) in featurePages.Index()) page.Live()?.Active = place == currentIndex;
        featureTitle?.Text = featureNames[currentIndex];
        counterText?.Plain = $"{currentIndex + 1} / {reviews.Length}";
        RefreshReviewControls();
        SetFeedback("Arrow keys or Previous/Next browse features. Feature tabs remain clickable.");
    }

    public void Next() => Turn(1);
    /// <summary>
    /// A step of Count - 1 is one step back in the remainder of Turn, without a negative number:
    /// with 5 pages, index 0 leads to (0 + 4) % 5 = 4, and index 3 to 7 % 5 = 2.
    /// </summary>
    public void Previous() => Turn(featurePages.Count - 1);

    public void SetKeep() => SetDecision(ReviewDecision.Keep);
    public void SetImprove() => SetDecision(ReviewDecision.Improve);
    public void SetReject() => SetDecision(ReviewDecision.Reject);

    public void SetDecision(ReviewDecision decision)
    {
        if (Current is not { } review) return;
        review.Decision = decision;
        SaveCurrent();
        RefreshReviewControls();
        SetFeedback($"{featureNames[currentIndex]} marked {decision}.");
    }

    public void ClearCurrentReview()
    {
        if (Current is not { } review) return;
        review.Decision = ReviewDecision.Unreviewed;
        // The assignment inside the call empties the note and the field together, before
        // SaveCurrent writes the note.
        notesInput?.SetSilently(review.Note = "");
        SaveCurrent();
        RefreshReviewControls();
        SetFeedback("Current feature review cleared.");
    }

    public void CopyReviewSummary()
    {
        SaveCurrent();
        var summary = new StringBuilder().AppendLine("VELMOOR LANDSCAPE UI REVIEW").AppendLine();
        foreach (var (place, review) in reviews.Index())
        {
            summary.AppendLine($"{place + 1}. {featureNames[place]} — {review.Decision.ToString().ToUpperInvariant()}");
            if (!string.IsNullOrWhiteSpace(review.Note)) summary.AppendLine($"   Notes: {review.Note.Trim()}");
        }
        Clipboard.Text = summary.ToString();
        SetFeedback("Review summary copied. Paste it directly into Vellumar.");
    }

    /// <summary>Keeps a note on the device at once; it is written down with the next decision or page.</summary>
    public void OnNoteChanged(string text)
    {
        if (Current is not { } review) return;
        review.Note = text;
        Preferences.Set(PreferenceOf(currentIndex, "Note"), text);
    }

    protected override void OnCreated()
    {
        // Sized once by the shorter list, so pages and names have to be in place by now; what is
        // added later gets no review.
        reviews = new Review[Math.Min(featurePages.Count, featureNames.Count)];
        for (var i = 0; i < reviews.Length; i++)
        {
            // A stored number outside the enum is pulled to its nearest end, so 7 is read as
            // Reject and -1 as Unreviewed.
            var decision = Math.Clamp(Preferences.GetInt(PreferenceOf(i, "Decision")), 0, (int)ReviewDecision.Reject);
            reviews[i] = new() { Decision = (ReviewDecision)decision, Note = Preferences.GetText(PreferenceOf(i, "Note")) };
        }
    }

    protected override void OnStarted()
    {
        Show(currentIndex);
        // Show sets a message of its own, so the opening one has to come after it.
        SetFeedback("Use the tabs inside each feature, then choose Keep, Improve, or Reject.");
    }

    protected override void OnFrame()
    {
        if (!Input.AnyWasPressed) return;
        // The chain ends at the first key that is taken, so one frame leads to one action at most.
        if (Router.Take(Key.RightArrow) || Router.Take(Key.D)) Next();
        else if (Router.Take(Key.LeftArrow) || Router.Take(Key.A)) Previous();
        else if (Router.Take(Key.K)) SetKeep();
        else if (Router.Take(Key.I)) SetImprove();
        else if (Router.Take(Key.R)) SetReject();
    }

    protected override void OnDestroyed() => SaveCurrent();

    void Turn(int by)
    {
        // Keeps the remainder below from dividing by zero.
        if (featurePages.Count == 0) return;
        SaveCurrent();
        Show((currentIndex + by) % featurePages.Count);
    }

    void SaveCurrent()
    {
        if (Current is not { } review) return;
        Preferences.Set(PreferenceOf(currentIndex, "Decision"), (int)review.Decision);
        Preferences.Set(PreferenceOf(currentIndex, "Note"), review.Note);
        Preferences.Save();
    }

    void RefreshReviewControls()
    {
        if (Current is not { } review) return;
        notesInput?.SetSilently(review.Note);
        decisionText?.Text = review.Decision == ReviewDecision.Unreviewed ? "NOT REVIEWED" : review.Decision.ToString().ToUpperInvariant();
        // Set first as the fallback; the loop replaces it when a row matches the decision. For
        // Unreviewed no row does, so this colour stays and the three buttons turn white.
        decisionText?.Colour = undecided;
        foreach (var ((decision, text, light), button) in colours.Zip([keepButton, improveButton, rejectButton]))
        {
            var isChosen = review.Decision == decision;
            if (isChosen) decisionText?.Colour = text;
            button?.Target?.Colour = isChosen ? light : Colour.White;
        }
    }

    void SetFeedback(string message) => feedbackText?.Text = message;

    /// <summary>
    /// The key holds the feature's name and not its index, so reviews outlive a new order of the
    /// pages but not a new name. A feature called "Shop / Bag" keeps its note under
    /// QEL.VelmoorReview.ShopBag.Note.
    /// </summary>
    string PreferenceOf(int index, string suffix) => $"{PreferencePrefix}{featureNames[index].Replace(" ", "").Replace("/", "")}.{suffix}";
}
