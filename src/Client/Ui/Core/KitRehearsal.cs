namespace Qel;

/// <summary>
/// Draws one of each thing that windows are made of into a picture that nobody sees, while the player signs in.
/// </summary>
static class KitRehearsal
{
    const float LongStep = 0.1f;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Begin()
    {
        // Tests and the tour do not wait for anything.
        if (Clock.SteppedBy is null && Engine.Options.Screen != ScreenKind.None) _ = Play();
    }

    static async Task Play()
    {
        var opening = Scenes.Active;
        // Nobody shall wait for it.
        while (!Router.IsTyping && Scenes.Active == opening) await Task.Yield();
        await Play("kit/rehearsal");
        await Play("kit/rehearsal-late");
        await WorldRehearsal.Play();
    }

    static async Task Play(string layout)
    {
        var picture = new RenderTarget(Screen.Width, Screen.Height, "Rehearsal");
        var panel = new Panel("Rehearsal") { Target = picture };
        var stage = Scenes.Kept.Add("Rehearsal", all =>
            all.Add<Document>(made => (made.Layout, made.Panel) = (Layout.Need(layout), panel)));
        var parts = panel.Root.FindAllByClass("win__column").SelectMany(column => column.Children).ToArray();
        foreach (var part in parts) part.Style.Display = Display.None;
        foreach (var host in panel.Root.FindAllByClass("re-mesh")) QelHudFx.AttachSoftPool(host, static () => new(1, 0.8f, 0.5f, 0.6f));
        await Task.Yield();
        // At the very first start each part takes a while, later they are quick: then more of them come at once.
        for (int shown = 0, atOnce = 1; shown < parts.Length; atOnce = Clock.UnscaledStep < LongStep ? atOnce * 2 : 1)
        {
            foreach (var part in parts.Skip(shown).Take(atOnce)) part.Style.Display = null;
            shown += atOnce;
            await Task.Yield();
        }
        await Task.Yield();
        stage.Destroy();
        panel.Destroy();
        picture.Destroy();
    }
}
