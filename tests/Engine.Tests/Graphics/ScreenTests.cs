using SkiaSharp;

namespace Tests.Graphics;

public class ScreenTests
{
    static readonly EngineOptions offScreen = new() { Screen = ScreenKind.OffScreen, Width = 64, Height = 48 };

    [Fact]
    public void What_is_painted_is_what_the_player_sees() => Play(async game =>
    {
        Engine.Each(FrameMoment.Draw, () =>
        {
            using var red = new SKPaint { Color = SKColors.Red };
            Screen.Surface?.Canvas.DrawRect(0, 0, 10, 10, red);
        });
        await game.Frames(2);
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
}
