/*
 * Writes the frame rate into a label while the video settings ask for it. Listen finds the
 * elements and hides them, and OnFrame then decides in each frame whether they are shown.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The frame rate, for players who have asked for it: the mean of each half second.</summary>
public sealed class UISelvaneFPS : ListeningComponent
{
    readonly FrameRateSample sample = new();

    /// <summary>In seconds.</summary>
    public float updateInterval = 0.5f;

    Element screen = null!;
    Label value = null!;

    public static UISelvaneFPS? Instance { get => field.Live(); private set; }

    protected override void OnCreated() => Instance = this;

    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!;
        screen = root.Need("Screen");
        value = root.Need<Label>("fps-value");
        screen.Displayed = false;
    }

    protected override void OnFrame()
    {
        // Read in each frame, so a changed setting takes effect without an event. Without settings
        // the display stays hidden.
        screen.Displayed = SelvaneSettings.Instance?.GetVideoSettings().fps is true;
        // A null from the sample means that no new rate is due, and the old text stays.
        if (screen.Displayed && sample.Next(updateInterval) is { } rate) value.Text = rate.ToString("F0", CultureInfo.InvariantCulture);
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/fps", DocumentUi.Hud);
        owner.Add<UISelvaneFPS>();
    }
}
