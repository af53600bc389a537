/*
 * Fills the queue card from the server's queue events and animates it while it is displayed.
 * OnQueue feeds each place into a QueueEstimate, and Paint shows what that works out: position,
 * waiting time, share and step. Tick follows the panel's display on a timer and plays the entrance
 * when it changes. A login response or Leave ends the queue through End, which hides the panel and
 * drops the estimate.
 */
using Selvane;

namespace Qel;

/// <summary>
/// Makes the game's card of the framework's queue: the place, how long it may take, why, and a way out.
/// It is added after <see cref="UISelvaneQueue"/>, so that it has the last word on each event.
/// </summary>
[Needs(typeof(Document))]
public sealed class QelQueueUI : Component
{
    const float LeaveLockMs = 800;

    readonly Wiring wiring = new();
    QueueEstimate estimate = new();
    /// <summary>
    /// Set in OnEnabled before any handler is wired, so the handlers can use it without a check.
    /// </summary>
    Element panel = null!;
    Element? card, spin;
    Button? leave;
    /// <summary>
    /// Whether the last Tick found the panel displayed; it goes back to false when the panel is
    /// hidden.
    /// </summary>
    bool shownOnce;
    float angle;

    protected override void OnEnabled()
    {
        if (Get<Document>()!.Root?.Find("queue-panel") is not { } found) return;
        panel = found;
        card = panel.Find("qel_queueCard");
        spin = panel.Find("qel_queueSpin");
        leave = panel.Find<Button>("qel_queueLeave");
        QelLivingWallUI.Dress(panel.Find("qel_queueWall"), panel.Find("qel_queueFx"));
        QelSealUI.Attach(panel.FindByClass("qel-queue-bust"), 230, panel.Find("qel_guard"), ember: true);
        if (leave is not null) wiring.Click(leave, Leave);
        wiring.Event(EVENTS.LOGIN_QUEUE, OnQueue);
        wiring.Event(EVENTS.LOGIN_RESPONSE, _ => End());
        wiring.Every(panel, 33, Tick);
    }

    protected override void OnDisabled() => wiring.Dispose();

    void Tick()
    {
        var isShown = panel.Resolved.Display == Display.Flex;
        if (isShown != shownOnce) PlayEntrance(isShown);
        shownOnce = isShown;
        // The ring turns 0.56 degrees a tick once two different places are known, and 0.35 before
        // that.
        if (isShown) spin?.Style.Rotate = angle = (angle + (estimate.IsMoving ? 0.56f : 0.35f)) % 360;
    }

    void PlayEntrance(bool isShown)
    {
        var wall = panel.Find("qel_queueWall");
        if (!isShown) QelWindowGround.Release(wall);
        // Paint is called only when the panel is shown, and the class is set only if it returns
        // true.
        wall?.Classes.Set("qel-wait__wall--in", isShown && QelWindowGround.Paint(wall, "sarvatoda", image: 1));
        card?.Classes.Remove("qel-in");
        card?.Classes.Add("qel-enter");
        // Set a moment after "qel-in" was removed, so that the card has a starting look to move
        // from.
        if (isShown) card?.Schedule.Once(() => card.Classes.Add("qel-in"), 16);
    }

    void OnQueue(SelvaneEventData eData)
    {
        // A place that was on its way when the player left.
        if (leave is { Enabled: false })
        {
            End();
            return;
        }
        // A place that can't be read becomes -1, which shows as a dash and isn't taken as a
        // sample.
        var place = eData.eventArgs.FirstOrDefault().AsInt() ?? -1;
        estimate.Note(place, Clock.UnscaledTime);
        Paint(eData.eventArgs.ElementAtOrDefault(1) ?? "");
    }

    void Paint(string message)
    {
        panel.Find<Label>("qel_queuePos")?.Text = estimate.Position;
        panel.Find<Label>("qel_queueAhead")?.Text = estimate.Ahead;
        panel.Find<Label>("qel_queueEta")?.Text = estimate.Eta;
        panel.Find<Label>("qel_queueNote")?.Text = Reason(message);
        // Share is measured from the farthest place seen: from 40 down to 10 it is 1 - 10/40, so
        // the bar stands at 75%.
        panel.Find("qel_queueFill")?.Style.Width = Length.Percent(estimate.Share * 100);
        // At place 4 the step is 2: the first mark is done, the second on, the third neither.
        for (var step = 1; step <= 3; step++)
        {
            var classes = panel.Find($"qel_queueStep{step}")?.Classes;
            classes?.Set("qel-queue-step--on", step == estimate.Step);
            classes?.Set("qel-queue-step--done", step < estimate.Step);
        }
        UITools.HideElement(panel.Find("server-list-button"));
    }

    /// <summary>
    /// The first match wins, so a message with both "ccu" and "min" is told as a full realm.
    /// </summary>
    static string Reason(string message) =>
        message.Contains("ccu", StringComparison.OrdinalIgnoreCase) ? "The realm is full. Your place is held — stay on this screen."
        : message.Contains("min", StringComparison.OrdinalIgnoreCase) ? "The world is waking up. This can take a few minutes."
        : "Your place is held — stay on this screen.";

    void End()
    {
        // A fresh estimate, or the next queue would be reckoned from this one's places and times.
        estimate = new();
        UITools.HideElement(panel);
    }

    public void Leave()
    {
        // Disabled before the server is told, because OnQueue takes the disabled button as the
        // sign that the player has left.
        leave?.Enabled = false;
        // From a world that is left behind, the only way is back to the login.
        if (SelvaneClient.Instance is { SelvaneState: GameState.World } client) client.ProcessServerLogout(connectToLoginServer: false);
        else QelLoginUI.LeaveQueue();
        End();
        // For these 800 ms late queue events are turned away; after that the player can queue and
        // leave again.
        panel.Schedule.Once(() => leave?.Enabled = true, LeaveLockMs);
    }
}
