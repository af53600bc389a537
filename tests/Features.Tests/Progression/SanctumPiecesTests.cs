/*
 * Tests two small parts of the sanctum: the adapter that switches the stage rig and reports its
 * output, and the vignette that darkens the screen. Both are driven directly, without the window.
 */
using Qel;

namespace Tests.Progression;

public class SanctumPiecesTests
{
    [Fact]
    public void The_adapter_wakes_its_rig_once_and_says_once_what_it_cannot_do() => Play(_ =>
    {
        var stage = new QelSanctumStageAdapter(new SceneObject("Rig").Add<QelSanctumStageRig>());
        var (changes, notices) = (0, 0);
        stage.OutputChanged += () => changes++;
        // The second true changes nothing, so three calls raise the event only twice.
        foreach (var on in (bool[])[true, true, false]) stage.SetActive(on);
        Assert.Equal((2, null), (changes, stage.Output));

        Log.Written += Count;
        stage.Spin(0.4f);
        stage.Focus(InvStageSubject.Character);
        Assert.Equal(0, notices);
        // Each unsupported call comes twice, yet only its first leaves a line in the log: four
        // calls, two notices.
        for (var round = 0; round < 2; round++)
        {
            stage.Spin(-3);
            stage.Focus(InvStageSubject.Pet);
        }
        Log.Written -= Count;
        Assert.Equal(2, notices);
        return Task.CompletedTask;

        void Count(LogLine line) => notices++;
    });

    [Fact]
    public void The_vignette_is_made_when_it_is_first_shown_and_fades_also_in_a_pause() => Play(async game =>
    {
        QelFocusVignette.Show(false, 1);
        Assert.Null(Scenes.FindComponent<QelFocusVignette>());

        // With the clock stopped, the fade must run on unscaled time.
        Clock.Scale = 0;
        QelFocusVignette.Show(true, 2);
        var veil = Scenes.FindComponent<QelFocusVignette>()!.Get<Document>()!.Root!.Need("focus-veil");
        await game.Frames(15);
        Assert.True(veil.IsShown);
        // The veil covers the screen but must let the pointer through.
        Assert.Null(Router.Pick(new(Screen.Width / 2f, Screen.Height / 2f)));

        QelFocusVignette.Show(false, 1);
        await game.Frames(2);
        Assert.True(veil.IsShown);
        await game.Frames(15);
        Assert.False(veil.IsShown);
    });
}
