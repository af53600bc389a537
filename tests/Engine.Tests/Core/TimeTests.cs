/*
 * Tests routines, awaited work and the game clock against frames that really run. Routines are
 * local iterators started on an empty Host component, and they record what they reach or are asked
 * whether they still run. The clock test changes the scale and compares the times before and
 * after.
 */
namespace Tests.Core;

public class TimeTests
{
    sealed class Host : Component;

    [Fact]
    public void Routines_wait_for_frames_time_conditions_and_each_other() => Play(async game =>
    {
        var host = new SceneObject("Host").Add<Host>();
        var steps = new List<string>();
        IEnumerator<Wait?> Inner()
        {
            yield return Wait.Seconds(0.5f);
            steps.Add($"inner {Clock.Time:0.0}");
        }
        IEnumerator<Wait?> Outer()
        {
            steps.Add("at once");
            var frame = Clock.Frame;
            yield return null;
            steps.Add($"{Clock.Frame - frame} frame later");
            // Waiting for another routine holds this one until the inner one has ended.
            yield return host.StartRoutine(Inner());
            steps.Add("outer");
        }
        var start = Clock.Time;
        var routine = host.StartRoutine(Outer());
        // StartRoutine runs the code up to its first yield before it returns.
        Assert.Equal(["at once"], steps);
        await game.Until(() => !routine.IsRunning);
        Assert.Equal(["at once", "1 frame later", $"inner {start + 0.5:0.0}", "outer"], steps);
    });

    [Fact]
    public void Routines_can_share_a_wait() => Play(async game =>
    {
        var host = new SceneObject("Host").Add<Host>();
        var second = Wait.Seconds(1);
        IEnumerator<Wait?> Rest()
        {
            yield return second;
        }
        var early = host.StartRoutine(Rest());
        await game.Seconds(0.7);
        var late = host.StartRoutine(Rest());
        await game.Seconds(0.5);
        // At 1.2 seconds the first has waited its full second and the other, begun at 0.7, only
        // half of one. The shared wait must therefore not keep a single starting time.
        Assert.Equal((false, true), (early.IsRunning, late.IsRunning));
    });

    [Fact]
    public void A_routine_ends_with_its_object_but_not_with_its_component() => Play(async game =>
    {
        var host = new SceneObject("Host").Add<Host>();
        var count = 0;
        IEnumerator<Wait?> Counting()
        {
            while (true)
            {
                count++;
                yield return null;
            }
        }
        var routine = host.StartRoutine(Counting());
        host.Enabled = false;
        await game.Frames(5);
        Assert.True(count > 3);
        // Disabling the component left the routine running; deactivating the object ends it at
        // once, without another frame.
        host.Object.Active = false;
        Assert.False(routine.IsRunning);
    });

    [Fact]
    public void Awaited_work_comes_back_into_the_frame() => Play(async game =>
    {
        var thread = Environment.CurrentManagedThreadId;
        Assert.Equal(42, await Clock.KeepPaceWith(Task.Run(() => 42)));
        // The task runs on a pool thread, but the code after the await must be back on the game's
        // thread, where the scene may be touched.
        Assert.Equal(thread, Environment.CurrentManagedThreadId);
    });

    [Fact]
    public void Game_time_stands_still_at_scale_0_and_physics_catches_up_at_most_four_steps() => Play(async game =>
    {
        Clock.Scale = 0;
        // Lets a frame pass under the new scale before the times are taken.
        await game.Frames();
        var (time, unscaled) = (Clock.Time, Clock.UnscaledTime);
        await game.Frames(10);
        Assert.Equal(time, Clock.Time);
        Assert.True(Clock.UnscaledTime > unscaled);
        Clock.Scale = 100;
        await game.Frames();
        var before = Clock.FixedTime;
        await game.Frames();
        // Four steps of 0.02 seconds make 0.08; at a hundredfold speed the rest of the elapsed
        // time is not caught up in this frame.
        Assert.Equal(0.08, Clock.FixedTime - before, 3);
    });
}
