using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The frame rate, for players who have asked for it: the mean of each half second.</summary>
public sealed class UISelvaneFPS : ListeningComponent
{
    /// <summary>In seconds.</summary>
    public float updateInterval = 0.5f;

    Element screen = null!;
    Label value = null!;
    float timeleft, accum;
    int frames;

    public static UISelvaneFPS? Instance { get => field.Live(); private set; }

    protected override void OnCreated() => Instance = this;

    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!;
        (screen, value) = (root.Need("Screen"), root.Need<Label>("fps-value"));
        screen.Displayed = false;
    }

    protected override void OnFrame()
    {
        screen.Displayed = SelvaneSettings.Instance?.GetVideoSettings().fps is true;
        if (!screen.Displayed || Clock.Step <= 0) return;
        (timeleft, accum, frames) = (timeleft - Clock.Step, accum + 1 / Clock.Step, frames + 1);
        if (timeleft > 0) return;
        value.Text = (accum / frames).ToString("F0", CultureInfo.InvariantCulture);
        (timeleft, accum, frames) = (updateInterval, 0, 0);
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/fps", DocumentUi.Hud);
        owner.Add<UISelvaneFPS>();
    }
}
