/*
 * Checks that a double click counts as one action on buttons that switch something, and that a
 * further one undoes it. The local ThereAndBack passes a button and a test of its state to the
 * Visit, both as functions, because names and places can change after a click. Key assignment is
 * the other case: there a double click must leave the game waiting for a key.
 */
using Qel;
using Selvane;
using Tests.Shared;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Somebody who clicks everything twice, as on his desk.</summary>
public class DoubleClickTests
{
    [Fact]
    public void A_double_click_opens_and_switches_on_and_the_next_one_takes_it_back() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("level 30", "karma 0");
        await ThereAndBack(static () => Find<CanvasPKToggle>(), static () => QelPk.ModeInEffect);
        await ThereAndBack(static () => Scenes.Find("Quillmere Toolbar")!.FindFirst("All windows")!.Box!,
            static () => Scenes.FindComponents<CanvasToolBarButton>().Exists(static one => one.window == "RankingsPanel"));

        // A target at some distance has to be set first, as the walk needs somewhere to go.
        ClientAPI.SetTarget((await visit.Summon("Practice dummy", new(0, 0, 25))).Oid);
        // The button changes its name with the state, so it is looked up by the name valid at that
        // moment.
        await ThereAndBack(static () => Named(Walks ? "Stop there" : "Walk there"), static () => Walks);

        var settings = Find<UISettings>();
        settings.Show();
        // The page with the graphics has to be chosen before its bloom switch can be clicked.
        settings.buttonGraphics!.IsOn = true;
        await ThereAndBack(static () => Named("bloom"), static () => SelvaneSettings.Instance!.GetVideoSettings().bloom);

        // The name is read once, at the start, but the place is worked out anew whenever it is
        // asked for.
        Task ThereAndBack(Func<Component> button, Func<bool> isOn) =>
            visit.ThereAndBack(button().Name, () => Visitor.PlaceOf(button()), isOn);
    });

    [Fact]
    public void A_double_click_on_a_key_waits_for_another_and_a_later_click_does_not() => OnTheCanvas(async visit =>
    {
        var settings = Find<UISettings>();
        settings.Show();
        settings.buttonControll!.IsOn = true;
        await visit.Painted();
        var place = Visitor.PlaceOf(settings.GetInChildren<CanvasControls>()!.controlsGrid.GetInChildren<CanvasButton>()!);
        await visit.DoubleClick(place);
        // Locked keys mean that the next key pressed will be taken as the new assignment. The
        // separate click afterwards gives up the waiting.
        Assert.True(Router.KeysLocked);
        await visit.ClickAt(place);
        Assert.False(Router.KeysLocked);
    });

    /// <summary>
    /// Asks the player's own movement each time, so it tells the present state and not that of the
    /// last click.
    /// </summary>
    static bool Walks => QelSafeClient.Player!.SceneObject!.Get<MovementKiller>()!.isMovingToTarget;
}
