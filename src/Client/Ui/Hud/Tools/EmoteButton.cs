namespace Qel;

/// <summary>A tap opens the list of emotes; a hold opens their ring, on which the finger chooses by where it lifts.</summary>
sealed class EmoteButton(Element emoteBtn)
{
    ScheduledJob? hold;
    bool emoteBecameRing, emoteAteClick;

    /// <summary>In its corner the button lies under a wedge, which a trembling finger must not choose.</summary>
    bool hasLeftButton;

    public void Wire(Wiring wiring)
    {
        wiring.On<PointerDown>(emoteBtn, Press, Way.Down);
        wiring.On<PointerMove>(emoteBtn, Move, Way.Down);
        wiring.On<PointerUp>(emoteBtn, _ => EmoteRelease(commit: true), Way.Down);
        wiring.On<PointerCancel>(emoteBtn, _ => EmoteRelease(commit: false));
        wiring.On<CaptureLost>(emoteBtn, _ => EmoteRelease(commit: true));
        wiring.Click(emoteBtn, Click);
        wiring.AtEnd(() => EmoteRelease(commit: false));
    }

    void Press(PointerDown press)
    {
        if (press.Button != 0) return;
        EmoteRelease(commit: false);
        // A finger that lifted on the ring made no click that would have cleared this.
        emoteAteClick = false;
        emoteBtn.Capture(press.Pointer);
        hold = emoteBtn.Schedule.Once(EmoteOpenRing, QelEmoteWindow.HoldFor * 1000);
    }

    void EmoteOpenRing()
    {
        emoteBecameRing = true;
        hasLeftButton = false;
        QelEmoteWindow.OpenRing(emoteBtn.PanelArea.Centre);
    }

    void Move(PointerMove move)
    {
        hasLeftButton |= !emoteBtn.PanelArea.Contains(move.Position);
        if (emoteBecameRing && hasLeftButton) QelEmoteWindow.FeedRingPointer(move.Position);
    }

    void EmoteRelease(bool commit)
    {
        hold?.Pause();
        if (!emoteBecameRing) return;
        emoteBecameRing = false;
        emoteAteClick = true;
        QelEmoteWindow.CloseRing(commit);
    }

    void Click()
    {
        if (emoteAteClick) emoteAteClick = false;
        else if (QelEmoteWindow.Instance is null) ToolButtons.WarnOfMissing("emote window");
        else
        {
            Router.CountOnce();
            QelEmoteWindow.Toggle(emoteBtn.PanelArea);
        }
    }
}
