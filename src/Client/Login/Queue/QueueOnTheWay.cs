using Selvane;

namespace Qel;

/// <summary>
/// Shows the queue to somebody who has left a world and is not let in yet: back to his characters, or through a portal to another world.
/// Login and hall have cards of their own.
/// </summary>
public sealed class QueueOnTheWay : ListeningComponent
{
    /// <summary>Over whatever of the last world still shows.</summary>
    const float Order = 34500;

    SceneObject? card;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot() => Scenes.Kept.Add(nameof(QueueOnTheWay), static holder => holder.Add<QueueOnTheWay>());

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.LOGIN_QUEUE, () =>
        {
            if (SelvaneClient.Instance is { SelvaneState: GameState.World } && !card.Exists()) Show();
        });
        // Whether he is let in or not.
        foreach (var end in (string[])[EVENTS.LOGIN_RESPONSE, EVENTS.WORLD_ERROR, EVENTS.LOGGED_OUT]) wiring.Event(end, Hide);
        wiring.AtEnd(Hide);
    }

    void Show()
    {
        // It goes with the scene, and it learns the place when the server next names it, which is at once.
        card = new("Queue");
        WindowPanel.Show(card, "login/queue", "Queue", Order);
        card.Add<UISelvaneQueue>();
        card.Add<QelQueueUI>();
    }

    void Hide()
    {
        card.Live()?.Destroy();
        card = null;
    }
}
