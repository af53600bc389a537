/*
 * Checks which draws the screen lets through, what its picture holds and when it stops drawing.
 * Each test hands Play an async body that changes static state such as Screen, Camera or FirstUse,
 * lets frames pass with game.Frames and then looks at the outcome. The two tests that pass
 * offScreen work with a picture of 64 by 48, and window events reach the engine by way of SDL's
 * own queue.
 */
using SDL;
using SkiaSharp;

namespace Tests.Graphics;

public class ScreenTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 64, Height = 48 };

    [Fact]
    public void What_takes_long_to_draw_for_the_first_time_does_so_one_after_another_while_the_game_goes_on() => Play(async game =>
    {
        Clock.SteppedBy = null;
        await game.Frames(2);
        Assert.True(FirstUse.MayDraw(900_001, 0, 0, out var start));
        // Stopwatch.Frequency is one second in ticks. With the start moved back by it, this draw
        // counts as a second long without any waiting, and the next new one is refused until a
        // frame has passed.
        FirstUse.End(start - System.Diagnostics.Stopwatch.Frequency);
        Assert.False(FirstUse.MayDraw(900_002, 0, 0, out _));
        Assert.True(FirstUse.MayDraw(900_001, 0, 0, out _), "what was drawn before is never left out");
        await game.Frames();
        Assert.True(FirstUse.MayDraw(900_002, 0, 0, out _));
        Assert.False(Screen.IsComplete);
        await game.Frames();
        FirstUse.MayDraw(900_002, 0, 0, out _);
        Assert.True(Screen.IsComplete);
    });

    [Fact]
    public void What_is_painted_is_what_the_player_sees() => Play(async game =>
    {
        Engine.Each(FrameStep.WindowLayer, () =>
        {
            using var red = new SKPaint { Color = SKColors.Red };
            Screen.Surface?.Canvas.DrawRect(0, 0, 10, 10, red);
        });
        await game.Frames(2);
        // SKBitmap counts rows from the top. Were the picture upside down, red would fill rows 38
        // to 47 and the pixel at (5, 40) would not be black.
        using var seen = SKBitmap.Decode(Screen.Capture().ToPng());
        Assert.Equal((64, 48), (seen.Width, seen.Height));
        Assert.Equal(SKColors.Red, seen.GetPixel(5, 5));
        Assert.Equal(SKColors.Black, seen.GetPixel(5, 40));

        Screen.Resize(100, 80);
        await game.Frames(2);
        using var larger = SKBitmap.Decode(Screen.Capture().ToPng());
        Assert.Equal((100, 80), (larger.Width, larger.Height));
        Assert.Equal(SKColors.Red, larger.GetPixel(5, 5));
    }, offScreen);

    [Fact]
    public void Nothing_is_drawn_while_nobody_can_see_the_window() => Play(async game =>
    {
        var drawn = 0;
        Camera.AboutToDraw += _ => drawn++;
        new SceneObject("Eye").Add<Camera>();
        await game.Frames(2);
        Assert.NotEqual(0, drawn);

        Tell(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
        await game.Frames(2);
        // Counting starts anew only after two frames, so that a draw from before the event took
        // effect does not count.
        drawn = 0;
        await game.Frames(3);
        Assert.Equal(0, drawn);
        Assert.Null(Screen.Surface);

        Tell(SDL_EventType.SDL_EVENT_WINDOW_RESTORED);
        await game.Frames(3);
        Assert.NotEqual(0, drawn);
    }, offScreen);

    static unsafe void Tell(SDL_EventType type)
    {
        var happened = new SDL_Event { type = (uint)type };
        SDL3.SDL_PushEvent(&happened);
    }
}
