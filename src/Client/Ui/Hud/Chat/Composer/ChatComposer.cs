namespace Qel;

/// <summary>The row in which the player writes, and chooses who is to hear it.</summary>
sealed class ChatComposer(Element page)
{
    public const int InputCap = 200;

    readonly TextField field = page.Need<TextField>("ch_field");
    /// <summary>Holds the keyboard while the player is muted, and keeps nothing: what he types must not play the game.</summary>
    readonly TextField deaf = page.Need<TextField>("ch_muted_f");
    readonly Element input = page.Need("ch_input"), mutedRow = page.Need("ch_muted");
    readonly Label placeholder = page.Need<Label>("ch_ph"), mutedText = page.Need<Label>("ch_muted_t");
    readonly Button channel = page.Need<Button>("ch_chan");
    /// <summary>By what the field shows in their place. Whoever writes sees the name of a thing, and no marks.</summary>
    readonly Dictionary<string, string> links = [];
    string speakOn = "say";
    int minutesShown;
    ScheduledJob? coming;

    public string? WhisperTo { get; private set; }
    public ChatMute Mute { get; } = new();

    /// <summary>The partner, while the player whispers to one.</summary>
    string? Partner => speakOn == "whisper" ? WhisperTo : null;

    /// <param name="escaped">Escape was pressed in the field.</param>
    public void Wire(Wiring wiring, Action escaped)
    {
        field.Length = InputCap;
        wiring.On<ValueChange<string>>(field, _ =>
        {
            LeaveRoomForLinks();
            PaintPlaceholder();
        });
        wiring.On<ValueChange<string>>(deaf, _ => deaf.SetSilently(""));
        foreach (var writable in new[] { field, deaf }) wiring.On<KeyDown>(writable, key => TakeKey(key, escaped), Way.Down);
        wiring.Tap(page.Need("ch_send"), Submit);
        wiring.Tap(channel, NextChannel);
        PaintInput();
    }

    public void StartWhisper(string name)
    {
        WhisperTo = name;
        speakOn = "whisper";
        PaintInput();
    }

    /// <summary>All of it or nothing: half a link would be sent as rubbish.</summary>
    public void AppendLink(string shown, string link)
    {
        const int Blanks = 2;
        if (Linked(field.Value).Length + link.Length + Blanks > InputCap)
        {
            QelUIAudio.Error();
            return;
        }
        links[shown] = link;
        Write($"{field.Value} {shown} ");
    }

    /// <summary>One of the fields has the keyboard, or is about to.</summary>
    public bool IsWriting => @field.Input.HasFocus || deaf.Input.HasFocus || coming is { IsRunning: true };

    /// <summary>A moment later, so that the key which asked for it writes nothing.</summary>
    public void FocusField() => coming = page.Schedule.Once(() =>
    {
        if (Mute.MinutesLeft > 0)
        {
            // Fingers play the game without keys, and would only be shown some.
            if (!Device.IsMobile) deaf.Focus();
            return;
        }
        if (field.Input.HasFocus) return;
        field.Focus();
        field.Caret = field.Value.Length;
    });

    public void Blur()
    {
        field.Input.Blur();
        deaf.Input.Blur();
    }

    /// <summary>Call once a frame.</summary>
    public void Tick()
    {
        if (Mute.MinutesLeft != minutesShown) PaintInput();
    }

    void TakeKey(KeyDown key, Action escaped)
    {
        switch (key.Key)
        {
            case Key.Return or Key.KeypadEnter when key.Repeated:
                break;
            // With nothing to say, the player wants the keys back for walking.
            case Key.Return or Key.KeypadEnter when Mute.MinutesLeft > 0 || string.IsNullOrWhiteSpace(field.Value):
                Blur();
                break;
            case Key.Return or Key.KeypadEnter:
                Submit();
                break;
            case Key.Escape:
                Write("");
                Blur();
                escaped();
                break;
            default:
                return;
        }
        key.Stop();
    }

    void Submit()
    {
        if (Mute.MinutesLeft > 0 || Linked(field.Value).Trim() is not { Length: > 0 } text) return;
        Write("");
        if (ChatCommands.HandleModerationCommand(text)) return;
        ChatCommands.Dispatch(text.StartsWith('/') ? text : Prefix() + text);
        FocusField();
    }

    /// <summary>The line as it is sent: with the whole links in place of the short ones that are shown.</summary>
    string Linked(string line) => links.Aggregate(line, static (text, link) => text.Replace(link.Key, link.Value, StringComparison.Ordinal));

    void LeaveRoomForLinks() => field.Length = InputCap - (Linked(field.Value).Length - field.Value.Length);

    string Prefix() => speakOn switch
    {
        "party" => "/group ",
        "ashram" => "/guild ",
        "instance" => "/1 ",
        "global" => "/2 ",
        "admin" => "/admininfo ",
        _ when Partner is { } name => name.Contains(' ') ? $"/whisper \"{name}\" " : $"/whisper {name} ",
        _ => "/say ",
    };

    List<string> SpeakOrder()
    {
        List<string> order = ["say", "party", "ashram", "instance", "global"];
        if (WhisperTo is not null) order.Add("whisper");
        if (QelChatDock.IsGameMaster) order.Add("admin");
        return order;
    }

    void NextChannel()
    {
        var order = SpeakOrder();
        speakOn = order[(order.IndexOf(speakOn) + 1) % order.Count];
        WhisperTo = Partner;
        PaintInput();
    }

    void Write(string text)
    {
        if (text.Length == 0) links.Clear();
        field.SetSilently(text);
        LeaveRoomForLinks();
        field.Caret = text.Length;
        PaintPlaceholder();
    }

    void PaintInput()
    {
        if (Partner is { } name) channel.Plain = $"{QelLocalize.T("WHISPER")} · {name.ToUpperInvariant()}";
        else channel.Text = ChatChannels.ChanTag(speakOn);
        ChatChannels.Colour(channel, "c--", speakOn);
        minutesShown = Mute.MinutesLeft;
        // Whoever is typing when a mute begins or ends goes on typing.
        if (input.Displayed != (minutesShown == 0) && (field.Input.HasFocus || deaf.Input.HasFocus)) FocusField();
        input.Displayed = minutesShown == 0;
        mutedRow.Displayed = minutesShown > 0;
        mutedText.Text = $"Muted · {minutesShown} min left";
        PaintPlaceholder();
    }

    void PaintPlaceholder()
    {
        placeholder.Displayed = field.Value.Length == 0;
        placeholder.Text = speakOn switch
        {
            "party" => "Tell the party...",
            "ashram" => "Tell the ashram...",
            _ when Partner is { } name => $"Whisper {ChatText.Escape(name)}...",
            _ => "Say something...",
        };
    }
}
