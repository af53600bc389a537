/*
 * Drives four pieces of the canvas in game time: an upgrade presentation, a window that hides and
 * shows, a bar with a trailing fill and a review panel. Each test builds its objects with Put,
 * lets frames or seconds pass so that they can advance, and then reads their state. The first test
 * plays the server itself through ResolveFromServer, and the last plants a decision in Preferences
 * and reads a note from there.
 */
using Qel;
using static Qel.VelmoorUpgradeSequence;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The moving parts of the landscape kit.</summary>
public class LandscapeKitTests
{
    [Fact]
    public void An_answer_is_shown_after_the_charge_and_at_once_when_nothing_runs() => OnABareCanvas(async game =>
    {
        var show = Put("""<Box name="show"><VelmoorUpgradeSequence resultTitle="verdict"/><Label name="verdict"/></Box>""")
            .Get<VelmoorUpgradeSequence>()!;
        var told = new List<string>();
        show.onSuccessShown += () => told.Add("success");
        show.onFailureShown += () => told.Add("failure");
        await game.Frames(1);

        show.BeginServerOperation();
        show.ResolveFromServer(true);
        // The answer is already in, yet after 1.2 seconds the charge still runs and neither event
        // has come. After 2.4 seconds the result stands.
        await game.Seconds(1.2);
        Assert.Equal((PresentationState.Charging, 0), (show.State, told.Count));
        await game.Seconds(1.2);
        Assert.Equal((PresentationState.Complete, "ENHANCEMENT SUCCESSFUL"), (show.State, show.resultTitle!.Text));

        // No operation is under way, so the failure must be told inside this call: no frame passes
        // before the check.
        show.ResolveFromServer(false);
        Assert.Equal(["success", "failure"], told);

        // Skipped, it still waits for its answer.
        show.BeginServerOperation();
        await game.Seconds(0.1);
        show.SkipPresentation();
        await game.Frames(3);
        Assert.Equal(PresentationState.WaitingForServer, show.State);
        show.ResolveFromServer(true);
        await game.Frames(2);
        Assert.Equal(PresentationState.Complete, show.State);
    });

    [Fact]
    public void A_window_that_was_hidden_comes_back_to_its_place() => OnABareCanvas(async game =>
    {
        var window = Put("""<Box at="300 200"><VelmoorWindowAnimator/></Box>""").Get<VelmoorWindowAnimator>()!;
        await game.Seconds(0.5);
        // A second round catches a place that drifts, as it would if Show aimed at where Hide had
        // left the window.
        for (var round = 0; round < 2; round++)
        {
            window.Hide();
            await game.Seconds(0.5);
            Assert.False(window.Object.Active);
            window.Show();
            await game.Seconds(0.5);
            Assert.Equal((new(300, 200), 1, 1), (window.Box.AnchoredPosition, window.Object.LocalScale.X, window.Get<CanvasGroup>()!.Opacity));
        }
    });

    [Fact]
    public void What_a_blow_took_trails_behind() => OnABareCanvas(async game =>
    {
        var bar = Put("""<Use layout="canvas/lab/live-bar"/>""").GetInChildren<VelmoorAAAStatBarAnimator>()!;
        await game.Frames(2);
        bar.valueSource!.FillAmount = 0.4f;
        await game.Seconds(0.2);
        Assert.Equal((0.4f, 1), (bar.mainFill!.FillAmount, bar.delayedFill!.FillAmount));
        await game.Seconds(0.5);
        Assert.InRange(bar.delayedFill.FillAmount, 0.6f, 0.9f);
        // The trailing fill is between 0.6 and 0.9 here, and a value above it must lift it within
        // one frame.
        bar.valueSource.FillAmount = 0.95f;
        await game.Frames(1);
        Assert.Equal(0.95f, bar.delayedFill.FillAmount);
        await game.Seconds(2);
        bar.valueSource.FillAmount = 0;
        await game.Seconds(0.5);
        Assert.Equal(0, bar.edgeGlowGroup!.Opacity);
    });

    [Fact]
    public void A_review_is_remembered_and_copied() => OnABareCanvas(async game =>
    {
        // Stored before the panel exists: no key is pressed on the page of Bars, yet the summary
        // gives its decision.
        Preferences.Set("QEL.VelmoorReview.Bars.Decision", 7);
        const string Layout = """
            <Box><VelmoorReviewDemoController featurePages="pages/*" featureNames="Bag / Slots, Bars" notesInput="notes"/>
              <Box name="pages"><Box/><Box/><Box/></Box><Field name="notes" changed="OnNoteChanged"/></Box>
            """;
        var panel = Put(Layout).Get<VelmoorReviewDemoController>()!;
        await game.Frames(2);
        // Pressed before the notes field has the focus, or K would be a letter of the note.
        await game.Press(Key.K);
        await game.Click(panel.notesInput!);
        await game.Type("Kind to Drakes");
        panel.Next();
        // The key leaves out the blanks and the slash: the note on "Bag / Slots" is kept under
        // BagSlots.
        Assert.Equal((1, "Kind to Drakes"), (panel.currentIndex, Preferences.GetText("QEL.VelmoorReview.BagSlots.Note")));
        // The third page has no name, so the second stays.
        panel.Next();
        Assert.Equal(1, panel.currentIndex);

        panel.CopyReviewSummary();
        var lines = Clipboard.Text.Split(Environment.NewLine);
        Assert.Equal(["VELMOOR LANDSCAPE UI REVIEW", "", "1. Bag / Slots — KEEP", "   Notes: Kind to Drakes", "2. Bars — REJECT", ""], lines);
    });
}
