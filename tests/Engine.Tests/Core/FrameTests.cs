/*
 * Records one whole frame as a list of words and compares their order. Component callbacks, a
 * routine, element events, the camera and the test's own awaited code all write to one static
 * list. The test sets everything up in the middle of a frame, lets LastAct empty the list when
 * that frame ends, and then watches the next.
 */
namespace Tests.Core;

public class FrameTests
{
    static readonly List<string> seen = [];

    sealed class Witness : Component
    {
        public Element Element = null!;

        protected internal override void OnStarted() => seen.Add("first frame");
        protected internal override void OnFixedStep() => seen.Add("fixed step");

        protected internal override void OnFrame()
        {
            seen.Add("frame");
            // Destruction waits for the end of the frame, so the late frame, the drawing and the
            // routine's last step still come before the removal.
            Object.Destroy();
        }

        protected internal override void OnLateFrame()
        {
            seen.Add("late frame");
            // The width goes from 100 to 200 here so that this same frame has a layout change to
            // report.
            Element.Style.Width = 200;
        }

        protected internal override void OnDestroyed() => seen.Add("removal");

        public IEnumerable<Wait?> Live()
        {
            yield return null;
            seen.Add("routine");
            yield return Wait.EndOfFrame;
            seen.Add("end of frame");
        }
    }

    sealed class LastAct : Component
    {
        protected internal override void OnDestroyed() => seen.Clear();
    }

    [Fact]
    public void A_frame_keeps_its_order() => Play(async game =>
    {
        var element = new Element { Style = { Width = 100, Height = 100 } };
        new Panel { Scaling = PanelScaling.Constant }.Root.Add(element);
        new SceneObject("Eye").Add<Camera>();
        await game.Frames(2);
        element.On<PointerDown>(_ => seen.Add("press"));
        element.On<GeometryChange>(_ => seen.Add("layout"));
        element.Schedule.Every(0, () => seen.Add("schedule"));
        Camera.AboutToDraw += _ => seen.Add("drawing");
        var witness = new SceneObject("Thing").Add<Witness>(witness => witness.Element = element);
        witness.StartRoutine(witness.Live());
        // Input counts its height from the bottom, so this point lies 50 below the top edge,
        // inside the element.
        Input.Feed(new(InputKind.PointerDown) { Position = new(50, Screen.Height - 50) });
        // Forgets the rest of this frame.
        new SceneObject("Curtain").Add<LastAct>().Object.Destroy();
        await game.Frames();
        seen.Add("awaited work");
        await game.Frames();
        // A second frame has begun by now and repeats some words; Distinct keeps the first
        // appearance of each.
        Assert.Equal(["press", "first frame", "fixed step", "frame", "routine", "awaited work", "late frame",
            "schedule", "layout", "drawing", "end of frame", "removal"], seen.Distinct());
    }, new() { Screen = ScreenKind.OffScreen });
}
