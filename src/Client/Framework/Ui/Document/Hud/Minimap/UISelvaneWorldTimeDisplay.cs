/*
 * Writes the world's calendar and clock into one label whenever the sky update event arrives;
 * until the first one, the label keeps what the layout gave it.
 */
using Qel;

namespace Selvane;

/// <summary>Date, hour and weather of the world, as "812-11-3 9:7 Rain".</summary>
public sealed class UISelvaneWorldTimeDisplay : ListeningComponent
{
    protected override void Listen(Wiring wiring)
    {
        var timeText = Get<Document>()!.Root!.Need<Label>("timeText");
        wiring.Event(EVENTS.WORLD_TIME_UPDATE_SKY, told =>
        {
            // The arguments run from minute up to year, the reverse of the text; fewer than six
            // leave the label unchanged.
            if (told.eventArgs is [var minute, var hour, var day, var month, var year, var weather, ..])
                timeText.Text = $"{year}-{month}-{day} {hour}:{minute} {weather}";
        });
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/world-time", DocumentUi.Hud);
        owner.Add<UISelvaneWorldTimeDisplay>();
    }
}
