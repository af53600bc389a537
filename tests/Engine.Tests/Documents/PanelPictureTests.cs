/*
 * Proves that a panel's picture reaches the screen and is gone once the panel is destroyed. Two
 * panels are shown one after the other, with frames awaited before each look at the captured
 * pixels.
 */
namespace Tests.Documents;

public class PanelPictureTests
{
    [Fact]
    public void A_panel_that_comes_is_seen_and_one_that_goes_leaves_no_trace() => Play(async game =>
    {
        static Panel Square(float left, Colour colour)
        {
            var panel = new Panel { Scaling = PanelScaling.Constant };
            var square = new Element
            {
                Style = { Position = Placement.Absolute, Left = left, Top = 20, Width = 30, Height = 30, BackgroundColour = colour },
            };
            var document = new Element { Style = { Position = Placement.Absolute, Inset = 0 } };
            document.Add(square);
            panel.Root.Add(document);
            return panel;
        }
        // Texels count from the foot.
        (bool Left, bool Right) Seen() => (Screen.Capture().Texel(35, 65).X > 0.5f, Screen.Capture().Texel(135, 65).X > 0.5f);
        // The squares cover x 20 to 50 and 120 to 150, both 20 to 50 from the top, so on a screen
        // 100 high texel row 65 crosses their middle.
        await game.Frames(3);
        var first = Square(20, Colour.White);
        await game.Frames(2);
        Assert.Equal((true, false), Seen());
        first.Destroy();
        Square(120, new(1, 0, 0));
        await game.Frames(2);
        Assert.Equal((false, true), Seen());
    }, new() { Screen = ScreenKind.OffScreen, Width = 200, Height = 100 });
}
