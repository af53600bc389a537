/*
 * A popup whose opening, closing and timing run through TimedPopup, while this class supplies the
 * document, the label used as counter and two icon elements. OnEnabled must have run before a
 * message is shown, since it finds the label that ShowProgressProgress writes to. Running out of
 * time takes the same way out as HideProgressProgress.
 */
namespace Selvane;

/// <summary>Says that something is under way. It has no buttons: whoever shows it hides it. No played scene has it.</summary>
public class UISelvaneProgressBase : TimedPopup
{
    public Document? uiDialogProgressDocument;
    public string uiProgressBarLabelName = "progress-name", uiOverlayIconName = "icon-overlay", uiInternalIconName = "internal-icon";

    protected Element uiOverlayIcon = null!, uiInternalIcon = null!;
    Label uiProgressLabel = null!;
    string progressText = "";

    protected override Document? OwnDocument => uiDialogProgressDocument;
    protected override TextElement Counter => uiProgressLabel;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        uiOverlayIcon = Need<Element>(uiOverlayIconName);
        uiInternalIcon = Need<Element>(uiInternalIconName);
        uiProgressLabel = Need<Label>(uiProgressBarLabelName);
        // Remembers the label's wording at enabling, because the label also serves as Counter;
        // each show puts this text back before it opens.
        progressText = uiProgressLabel.Text;
    }

    public bool ShowProgressProgress(string message)
    {
        uiProgressLabel.Text = progressText;
        return Open(message);
    }

    public bool ShowMessage(string message) => ShowProgressProgress(message);
    public bool HideProgressProgress() => Close("Cannot hide Progress dialog because it is already hidden!");
    public void ApplyTexture(Element thisElement, Picture? thisTexture) => thisElement.Style.BackgroundImage = thisTexture;

    protected override void TimeOut() => HideProgressProgress();
}
