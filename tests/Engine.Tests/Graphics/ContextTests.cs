/*
 * Checks that graphics objects which nobody holds are released without disturbing the drawing. One
 * test lets a second thread collect garbage all the while frames make more of it; the other
 * follows a single framebuffer until its name is gone.
 */
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Tests.Graphics;

public class ContextTests
{
    static readonly EngineOptions drawn = new() { Screen = ScreenKind.OffScreen, Width = 320, Height = 200 };

    /// <summary>Pictures and surfaces that live in the context, held by nobody when this returns.</summary>
    static void Litter()
    {
        for (var i = 0; i < 10; i++)
        {
            var target = new RenderTarget(64, 64);
            var surface = target.MakeSurface();
            var canvas = surface.Begin(new Rect(0, 0, 64, 64));
            canvas.Clear(SKColors.Red);
            // Each picture is drawn into the other's surface, so both are still wanted by drawing
            // when the references to them end.
            Screen.Surface!.Canvas.DrawImage(target.Image, 0, 0, SKSamplingOptions.Default);
            canvas.DrawImage(Gpu.Hold(Screen.Surface.Snapshot()), 0, 0, SKSamplingOptions.Default);
        }
    }

    [Fact]
    public void What_nobody_holds_any_more_leaves_the_graphics_processor_while_it_draws()
    {
        var done = false;
        var collector = new Thread(() =>
        {
            // The flag is shared between two threads; a plain read could be kept in a register and
            // the loop would not end.
            while (!Volatile.Read(ref done))
            {
                GC.Collect();
                GC.WaitForPendingFinalizers();
            }
        });
        collector.Start();
        // A run without a screen takes the context away; the collector comes while it is there, and when it has gone.
        for (var i = 0; i < 3; i++)
        {
            Play(async game =>
            {
                for (var frame = 0; frame < 20; frame++)
                {
                    await game.Frames();
                    Litter();
                }
            }, drawn);
            Play(async game => await game.Frames());
        }
        // Has to come before Join, which waits for the loop to see it.
        Volatile.Write(ref done, true);
        collector.Join();
    }

    [Fact]
    public void A_picture_that_nobody_holds_any_more_gives_its_memory_back() => Play(async game =>
    {
        var name = DrawAndForget();
        // Shows that the name was real, so that the False below means a deletion.
        Assert.True(Gpu.Gl.IsFramebuffer(name));
        GC.Collect();
        GC.WaitForPendingFinalizers();
        await game.Frames(2);
        Assert.False(Gpu.Gl.IsFramebuffer(name));
    }, drawn);

    /// <summary>
    /// Kept out of the caller so that no reference to the target lingers in the caller's frame,
    /// which would keep it alive through the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static uint DrawAndForget() => new RenderTarget(64, 64).Buffer!.Id;
}
