/*
 * Scrolls each ADMIN_MESSAGE once across the screen and plays its sound twice. Show sets the text,
 * places the label beyond the right edge and starts the sound routine; OnFrame then moves the
 * label until it reaches endX and hides it. The showing flag is what keeps OnFrame moving, so it
 * is set and cleared together with the visibility.
 */
using Qel;

namespace Selvane;

/// <summary>Carries an administrator's words across the screen once, from the right to the left.</summary>
public sealed class CanvasAdminMessage : ListeningComponent, IMayLeaveScreen
{
    public CanvasGroup? backgroundCanvas, textCanvas;
    /// <summary>The sound with it, which is heard twice.</summary>
    public string sound = "";
    /// <summary>In units a second.</summary>
    public float scrollSpeed = 220;
    /// <summary>How far beyond the edges it begins and ends.</summary>
    public float edgePadding = 20;
    public CanvasLabel richLabel = null!;

    SoundSource? audioSource;
    Routine? playing;
    bool showing;
    float endX;

    CanvasBox Rect => richLabel.Object.Box!;

    public void Show(string message)
    {
        SetShown(true);
        richLabel.Plain = message;
        ResetPosition();
        showing = true;
        // Otherwise the second playing for the message before could fall into this one.
        playing?.Stop();
        if (audioSource is { Clip: not null }) playing = StartRoutine(PlayAudioTwice(audioSource));
    }

    /// <summary>
    /// The assignment clears the flag and passes false on. The sound is left to play out.
    /// </summary>
    public void Hide() => SetShown(showing = false);

    public void ResetPosition()
    {
        // Half the parent, the padding and half the label: 400 + 20 + 200 = 620 for widths of 800
        // and 400. The label then runs from 620 to -620, which takes about 5.6 seconds at 220
        // units a second.
        var start = Rect.Parent!.Width / 2 + edgePadding + Rect.Width / 2;
        Rect.AnchoredPosition = new(start, Rect.AnchoredPosition.Y);
        endX = -start;
    }

    protected override void OnCreated()
    {
        // Without a sound no source is made, and Show stays silent.
        if (sound.Length == 0) return;
        audioSource = Add<SoundSource>();
        audioSource.Clip = Resources.Load<SoundClip>(sound);
        audioSource.Group = SelvaneSettings.Instance?.masterMixer?.Find("SFX");
    }

    protected override void Listen(Wiring wiring)
    {
        SetShown(false);
        wiring.Event(EVENTS.ADMIN_MESSAGE, told =>
        {
            // An event without arguments, or with null as the first, shows nothing.
            if (told.eventArgs is [{ } message, ..]) Show(message);
        });
    }

    protected override void OnFrame()
    {
        if (!showing) return;
        Rect.AnchoredPosition += new Vector2(-scrollSpeed * Clock.Step, 0);
        if (Rect.AnchoredPosition.X <= endX) Hide();
    }

    void SetShown(bool shown)
    {
        backgroundCanvas.Live()?.Shown = shown;
        textCanvas.Live()?.Shown = shown;
    }

    static IEnumerable<Wait?> PlayAudioTwice(SoundSource source)
    {
        source.Stop();
        source.Play();
        // Waits for the whole clip, so that the second playing does not cut off the first.
        yield return Wait.Seconds(source.Clip!.Length);
        source.Play();
    }
}
