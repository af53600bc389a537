/*
 * Measures the memory that animation allocates per frame: twenty bodies play a blend, and a
 * callback in the animation step reads the thread's allocation counter.
 */
using static Tests.Animation.Bodies;

namespace Tests.Animation;

public class CostTests
{
    [Fact]
    public void Bodies_that_move_take_no_memory() => Play(async game =>
    {
        for (var i = 0; i < 20; i++)
        {
            var blend = new ClipBlend { Value = 1 };
            blend.Add(Still("Stand", 0), 0, inStep: false);
            blend.Add(Still("Walk", 1), 2);
            Body().Add<ClipMixer>().Play(blend);
        }
        await game.Seconds(1);
        long before = 0, after = 0;
        // Between two moments of animation nothing runs but the frame itself.
        var frames = 0;
        Engine.Each(FrameStep.Animation, () =>
        {
            // The first call sets the baseline, so 31 frames span 30 intervals, hence the division
            // by 30 below.
            if (frames++ == 0) before = GC.GetAllocatedBytesForCurrentThread();
            after = GC.GetAllocatedBytesForCurrentThread();
        });
        await game.Frames(31);
        Assert.InRange((after - before) / 30, 0, 400);
    });
}
