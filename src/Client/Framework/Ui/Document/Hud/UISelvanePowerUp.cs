/*
 * Runs a bar from empty to full while an ability is charged. The start event sets the two times
 * and shows the bar, OnFrame moves it on, and it goes at the end time or at the cancel event.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>Fills while the player charges an ability.</summary>
public sealed class UISelvanePowerUp : ListeningComponent
{
    /// <summary>The charge ends a little before the server's last stage.</summary>
    const float Early = 0.1f;

    UIProgressBar progressBar = null!;
    double m_startTime, m_endTime;

    protected override void Listen(Wiring wiring)
    {
        progressBar = Get<Document>()!.Root!.Need<UIProgressBar>("progressBar");
        progressBar.Displayed = false;
        wiring.Event(EVENTS.START_POWER_UP, charge =>
        {
            // The second argument is the length in milliseconds. If it is missing or not a number,
            // the event changes nothing.
            if (!float.TryParse(charge.eventArgs.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var ms)) return;
            m_startTime = Clock.Time;
            // A charge of 2000 ms ends 1.9 seconds after its start.
            m_endTime = Clock.Time + ms / 1000 - Early;
            progressBar.Displayed = true;
        });
        wiring.Event(EVENTS.CANCEL_POWER_UP, () => progressBar.Displayed = false);
    }

    protected override void OnFrame()
    {
        if (!progressBar.Displayed) return;
        // Both numbers count from the start, so the bar runs from 0 to the length in seconds.
        progressBar.High = (float)(m_endTime - m_startTime);
        progressBar.Value = (float)(Clock.Time - m_startTime);
        if (Clock.Time > m_endTime) progressBar.Displayed = false;
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/power-up", DocumentUi.Hud);
        owner.Add<UISelvanePowerUp>();
    }
}
