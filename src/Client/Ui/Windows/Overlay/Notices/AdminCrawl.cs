/*
 * Runs queued messages across the screen one at a time. Add starts a message at once if none is
 * running; from then on Tick moves it and calls StartNext when it has left, which takes the next
 * message or hides the ticker. Tick has to be called frame by frame for anything to move.
 */
using Selvane;

namespace Qel;

/// <summary>The game masters' line, which enters at the right and leaves at the left: one text after another.</summary>
sealed class AdminCrawl
{
    const float EdgePadding = 20, ScrollSpeed = 220, MeasureTimeout = 30, ChimeVolume = 0.8f;

    readonly Queue<string> waiting = [];
    readonly Lazy<SoundClip?> chime = new(static () => Resources.Load<SoundClip>("QelFx/gm_announcement"));
    readonly SceneObject owner;
    readonly Element ticker, mask;
    readonly Label text;
    SoundSource? voice;
    double startedAt;
    double? movingSince;
    int startFrame;

    public AdminCrawl(Element screen, SceneObject owner)
    {
        this.owner = owner;
        ticker = screen.Need("ov_ticker");
        mask = screen.Need("ov_tick_mask");
        text = screen.Need<Label>("ov_tick_text");
        ticker.Displayed = false;
    }

    public bool IsRunning { get; private set; }

    public void Add(string message)
    {
        waiting.Enqueue(message);
        if (!IsRunning) StartNext();
    }

    public void Tick()
    {
        // Until the next layout the label has the width of the text before.
        if (!IsRunning || Clock.Frame <= startFrame + 1) return;
        var now = Clock.UnscaledTime;
        // Movement starts only when both widths are known, as the start and end points depend on
        // them.
        if (mask.Box.Width > 0 && text.Box.Width > 0) movingSince ??= now;
        if (movingSince is not { } since)
        {
            // A text that gets no layout within 30 seconds is given up, so it cannot hold back the
            // queue.
            if (now - startedAt >= MeasureTimeout) StartNext();
            return;
        }
        // With a mask 600 wide x starts at 620 and is 400 after one second; a text 300 wide is
        // done at -320.
        var x = mask.Box.Width + EdgePadding - (float)(now - since) * ScrollSpeed;
        text.Style.Translate = new Vector2(x, 0);
        text.Style.Opacity = 1;
        if (x <= -text.Box.Width - EdgePadding) StartNext();
    }

    void StartNext()
    {
        // On an empty queue the message is null, and the ticker is hidden and IsRunning false in
        // one step.
        ticker.Displayed = IsRunning = waiting.TryDequeue(out var message);
        if (message is null) return;
        startedAt = Clock.UnscaledTime;
        startFrame = Clock.Frame;
        movingSince = null;
        text.Text = RichText.Escape(message.ReplaceLineEndings(" "));
        text.Style.Opacity = 0;
        RingTwice();
    }

    void RingTwice()
    {
        if (chime.Value is not { } clip) return;
        voice ??= owner.Add<SoundSource>();
        voice.Group ??= SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        voice.PlayOnce(clip, ChimeVolume);
        // The clip's length is in seconds and the delay in milliseconds, so the second ring
        // follows the end of the first.
        ticker.Schedule.Once(() => voice.Live()?.PlayOnce(clip, ChimeVolume), (float)clip.Length * 1000);
    }
}
