/*
 * Lets a pet follow an owner who runs and then stands, once at 30 and once at 120 frames a second,
 * and compares the distances along the way. Way plays the scene with a fixed step and returns the
 * distance at each sample.
 */
using Selvane;

namespace Tests.Scene;

public class PetFollowerTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(60)]
    public void A_pet_trails_alike_at_any_frame_rate(float ticks)
    {
        var (slow, quick) = (Way(1f / 30), Way(1f / 120));
        Assert.All(slow.Zip(quick), static pair => Assert.Equal(pair.First, pair.Second, 0.35f));
        // Three metres behind and a little more while its owner runs, and home again soon after.
        Assert.InRange(slow[1], 3, 4.2f);
        // The last sample falls at about 3.6 seconds, when the owner has stood for 1.6.
        Assert.InRange(slow[^1], 0, 0.05f);

        float[] Way(float step)
        {
            List<float> behind = [];
            Play(async game =>
            {
                Clock.SteppedBy = step;
                var owner = new SceneObject("Owner");
                owner.Add<SelvaneStateMachineMobController3D>().Enabled = false;
                var pet = new SceneObject("Pet", new("Heel", owner)).Add<DownloadablePetFollower>(pet => pet.updateRateHz = ticks).Object;
                await game.Frames(3);
                var start = Clock.Time;
                while (Clock.Time < start + 4)
                {
                    // Runs for two seconds, and stands for two.
                    owner.Position = new(0, 0, 5 * MathF.Min(2, (float)(Clock.Time - start)));
                    await game.Frames(1);
                    // Samples are due at 0.9, 1.8, 2.7 and 3.6 seconds, whatever the step. The
                    // count of samples taken so far sets the next time, so both runs give lists of
                    // equal length.
                    if (Clock.Time - start >= (behind.Count + 1) * 0.9) behind.Add(owner.Position.Z - pet.Position.Z);
                }
            });
            return [.. behind];
        }
    }
}
