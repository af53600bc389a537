/*
 * Checks when jobs on an element's Schedule run, measured against frames, layouts and game time.
 * Show starts the body within a frame, so what a test sets up is seen by the next awaited frame.
 * Jobs count runs in captured variables, which the test compares after letting frames or seconds
 * pass.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class ScheduleTests
{
    [Fact]
    public void Jobs_run_once_or_again_and_again_and_never_in_the_pass_that_added_them() => Show(async (game, root) =>
    {
        var element = root.Put();
        List<string> ran = [];
        element.Schedule.Once(() =>
        {
            ran.Add($"first {element.Resolved.Width}");
            element.Style.Width = 40;
            element.Schedule.Once(() => ran.Add($"second {element.Resolved.Width}"));
        });
        var ticks = 0;
        var ticking = element.Schedule.Every(100, () => ticks++);
        await game.Frames();
        // The job added by the first one has not run yet, while the repeating one ticks at once
        // instead of waiting 100 ms.
        Assert.Equal((1, ticks), (ran.Count, 1));
        await game.Frames();
        // A layout lies between the two.
        Assert.Equal("second 40", ran[1]);
        await game.Seconds(1);
        // One second holds ten steps of 100 ms, besides the tick already counted.
        Assert.InRange(ticks, 10, 12);
        ticking.Pause();
        var stopped = ticks;
        await game.Seconds(0.5);
        Assert.Equal(stopped, ticks);
    });

    [Fact]
    public void Work_after_the_layout_finds_the_new_sizes_and_is_laid_out_in_the_same_frame() => Show(async (game, root) =>
    {
        var card = new Element { Style = { Position = Placement.Absolute, Width = 10 } };
        // Needs the width the layout just found: 500 - 200 = 300.
        card.Schedule.AfterLayout(() => card.Style.Left = 500 - card.Resolved.Width);
        root.Add(card);
        card.Style.Width = 200;
        await game.Frames();
        Assert.Equal(300, card.Resolved.Left);
    });

    [Fact]
    public void A_job_rests_while_its_element_is_away_and_can_be_put_off() => Show(async (game, root) =>
    {
        var element = root.Put();
        var ran = 0;
        var job = element.Schedule.Once(() => ran++, 300);
        await game.Seconds(0.2);
        element.RemoveFromParent();
        await game.Seconds(0.5);
        root.Add(element);
        await game.Frames(2);
        // About 200 ms of the 300 have run; the half second away does not count.
        Assert.Equal(0, ran);
        await game.Seconds(0.1);
        Assert.Equal(1, ran);

        // A job that is done can be started again, and restarting it midway begins the full 300 ms
        // anew.
        job.Restart();
        await game.Seconds(0.2);
        job.Restart();
        await game.Seconds(0.2);
        Assert.Equal(1, ran);
        await game.Seconds(0.15);
        Assert.Equal(2, ran);
    });

    [Fact]
    public void A_failing_job_is_dropped_and_the_others_go_on() => Show(async (game, root) =>
    {
        game.Expect("broken on purpose");
        var element = root.Put();
        int failed = 0, ran = 0;
        element.Schedule.Every(0, () =>
        {
            failed++;
            throw new InvalidOperationException("broken on purpose");
        });
        // An interval of 0 means a run in each frame, so six frames would give six runs without
        // the stop at three.
        element.Schedule.Every(0, () => ran++).Until(() => ran == 3);
        await game.Frames(6);
        Assert.Equal((1, 3), (failed, ran));
    });
}
