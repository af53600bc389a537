/*
 * Warns the player when the stall has no message, and puts the field's look back afterwards.
 * KeepMessageLook must run before anything restores or warns, since the later steps rely on the
 * look it saved. AskForMessage colours the placeholder and starts the flashing; typing or
 * ResetParams ends both through RestoreMessagePlaceholder.
 */
namespace Selvane;

// The sign of the stall, without which it does not open.
public sealed partial class CanvasCreateShop
{
    const float FlashSeconds = 0.25f;

    static readonly Colour warning = new(1, 0.25f, 0.25f);

    public CanvasField messageInput = null!;

    string _messagePlaceholderOriginalText = "";
    Colour _messagePlaceholderOriginalColor, _messageFieldOriginalBgColor;
    Routine? _messageWarnRoutine;

    CanvasPicture? _messageFieldBg => messageInput.Get<CanvasPicture>();

    public void OnMessageInputChanged(string text)
    {
        // An empty text changes nothing, so the warning stays until there is something to read.
        if (text.Length > 0) RestoreMessagePlaceholder();
    }

    void KeepMessageLook()
    {
        var placeholder = messageInput.Placeholder;
        _messagePlaceholderOriginalText = placeholder?.Text ?? "";
        _messagePlaceholderOriginalColor = placeholder?.Colour ?? Colour.White;
        _messageFieldOriginalBgColor = _messageFieldBg?.Colour ?? Colour.White;
    }

    void ResetParams()
    {
        messageInput.SetSilently("");
        RestoreMessagePlaceholder();
    }

    void RestoreMessagePlaceholder()
    {
        // Stopped first, or a running flash would paint over the restored background in its next
        // step.
        _messageWarnRoutine?.Stop();
        messageInput.Placeholder?.Text = _messagePlaceholderOriginalText;
        messageInput.Placeholder?.Colour = _messagePlaceholderOriginalColor;
        _messageFieldBg?.Colour = _messageFieldOriginalBgColor;
    }

    void AskForMessage()
    {
        var message = Translations.Say("You must enter a shop message!");
        // Ends an earlier flash, so that two never run on the same field.
        RestoreMessagePlaceholder();
        messageInput.SetSilently("");
        messageInput.Placeholder?.Text = message;
        messageInput.Placeholder?.Colour = warning;
        _messageWarnRoutine = StartRoutine(FlashMessageFieldBg());
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, message);
        messageInput.Select();
    }

    /// <summary>Three times, and then it stays red until something is written.</summary>
    IEnumerator<Wait?> FlashMessageFieldBg()
    {
        const int Flashes = 3;
        if (_messageFieldBg is not { } ground) yield break;
        // Three rises and the two falls between them: 5 times 0.25 is 1.25 seconds, ending on a
        // rise.
        for (var time = 0f; time < (2 * Flashes - 1) * FlashSeconds; time += Clock.UnscaledStep)
        {
            // Runs from 0 to 2 and starts over; below 1 the red grows, above it fades. At 0.125
            // seconds it is 0.5, and at 0.375 it is 1.5, both half red.
            var share = time / FlashSeconds % 2;
            ground.Colour = Colour.Lerp(_messageFieldOriginalBgColor, warning, share < 1 ? share : 2 - share);
            yield return null;
        }
        // The last step of the loop can fall short of full red, so it is set here.
        ground.Colour = warning;
    }
}
