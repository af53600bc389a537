namespace Qel;

/// <summary>Draws one of each thing that windows are made of into a picture that nobody sees, while the opening one stands before the world.</summary>
static class KitRehearsal
{
    const int Frames = 4;

    [OnLoad(LoadPhase.AfterFirstScene)]
    static void Begin()
    {
        // Tests and the tour do not wait for anything.
        if (Clock.SteppedBy is null && Engine.Options.Screen != ScreenKind.None) _ = Play();
    }

    static async Task Play()
    {
        var picture = new RenderTarget(Screen.Width, Screen.Height, "Rehearsal");
        var panel = new Panel("Rehearsal") { Target = picture };
        var stage = Scenes.Kept.Add("Rehearsal", all => all.Add<Document>(made => (made.Layout, made.Panel) = (Resources.Load<Layout>("kit/rehearsal"), panel)));
        for (var i = 0; i < Frames; i++) await Task.Yield();
        stage.Destroy();
        panel.Destroy();
        picture.Destroy();
    }
}
