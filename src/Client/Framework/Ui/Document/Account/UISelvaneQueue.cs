namespace Selvane;

/// <summary>Shows the player's place while a server lets nobody in yet.</summary>
[Needs(typeof(Document))]
public sealed class UISelvaneQueue : Component
{
    /// <summary>The sheet's transitions from each of these classes to the next make the loop.</summary>
    const int AnimationSteps = 21;

    readonly Wiring wiring = new();
    Element? panel, anim;
    int animId = 1;

    protected override void OnEnabled()
    {
        var document = Get<Document>()!;
        document.Enabled = true;
        panel = document.Root?.Find("queue-panel");
        anim = panel?.Find("anim");
        if (anim is not null) wiring.On<TransitionEnd>(anim, _ => animTransition());
        if (panel?.Find<Button>("server-list-button") is { } worlds) wiring.Click(worlds, ShowServerList);
        wiring.Event(EVENTS.LOGIN_QUEUE, OnEvent);
        // Either way the waiting is over.
        wiring.Event(EVENTS.LOGIN_RESPONSE, Hide);
        wiring.Event(EVENTS.WORLD_ERROR, Hide);
        Hide();
    }

    protected override void OnDisabled() => wiring.Dispose();

    /// <summary>Also for who no longer wants to wait.</summary>
    public void Hide() => UITools.HideElement(panel);

    void OnEvent(SelvaneEventData eData)
    {
        if (panel is null) return;
        UITools.ShowElement(panel);
        // What has only just come into sight takes its place at once, and no transition would end.
        anim?.Schedule.AfterLayout(animTransition);
        var position = eData.eventArgs.FirstOrDefault();
        panel.Find<Label>("count")?.Plain = string.IsNullOrEmpty(position) ? "" : $"{Translations.Say("You are")} {position}";
        panel.Find<Label>("message")?.Plain = eData.eventArgs.ElementAtOrDefault(1) ?? "";
    }

    static void ShowServerList() => SelvaneEventSystem.DispatchEvent(EVENTS.SHOW_SERVER_LIST);

    void animTransition()
    {
        anim?.Classes.Remove($"slot-anim-{animId}");
        animId = animId % AnimationSteps + 1;
        anim?.Classes.Add($"slot-anim-{animId}");
    }
}
