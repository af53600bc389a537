/*
 * Draws one prompt over a point in the world. The constructor makes it from a layout and adds it
 * to the canvas, whose size Place needs to turn the point into a position. UpdateContext refreshes
 * the texts and the picture, while Place moves the prompt and chooses which of its two parts is
 * seen.
 */
using Qel;

namespace Selvane;

/// <inheritdoc/>
sealed class UISelvaneContextPrefab : IContextPrompt
{
    /// <summary>In units from the foot of the screen. The key is never named further down, where the bars would cover it.</summary>
    const float AboveBars = 260;

    readonly Element m_Root, contextObject, contextInteract;
    readonly Label contextName, contectButton, contextInteractRow1Text;
    readonly UIFillerElement interactFiller;

    public UISelvaneContextPrefab(Element canvas, ContextInfo contextInfo)
    {
        this.contextInfo = contextInfo;
        m_Root = Layout.Need("framework/prompt").CreateOne();
        contextObject = m_Root.Need("contextObject");
        contextInteract = m_Root.Need("InteractObject");
        contextName = m_Root.Need<Label>("ContextName");
        contectButton = m_Root.Need<Label>("InteractButton");
        contextInteractRow1Text = m_Root.Need<Label>("InteractText");
        interactFiller = m_Root.Need<UIFillerElement>("InteractFiller");
        canvas.Add(m_Root);
    }

    public ContextInfo contextInfo { get; }

    public void UpdateContext(Key key)
    {
        // Comes first, because the lines below read what it brings up to date.
        contextInfo.UpdateContext();
        contextName.Plain = QelLocalize.T(contextInfo.contextNameString);
        contextInteractRow1Text.Plain = Translations.Say(contextInfo.actionName);
        contectButton.Text = key == Key.None ? "" : $"{key}".ToUpperInvariant();
        m_Root.Find("contextImage")?.Style.BackgroundImage = contextInfo.contextSpriteIcon;
    }

    public void Place(Camera eye, float? held)
    {
        var seen = eye.WorldToViewport(contextInfo.getPointPosition());
        // A point that is not in front of the eye has no place on the screen, so the rest is
        // skipped.
        m_Root.Displayed = seen.Z > 0;
        if (seen.Z <= 0) return;
        var room = m_Root.Parent!.Box.Size;
        // The viewport counts Y upwards and the layout downwards: in a room 1000 high, 0.75 lands
        // 250 from the top.
        m_Root.Style.Translate = new Vector2(room.X * seen.X, room.Y * (1 - seen.Y));
        // Null shows the name part; a number, even 0, shows the part with the key and the filler.
        contextObject.Displayed = held is null && !contextInfo.hideContext;
        contextInteract.Displayed = held is not null && !contextInfo.hideInteract;
        contextObject.Style.Translate = new LengthPair(contextInfo.contextObjectXOffset, contextInfo.contextObjectYOffset);
        // Down is positive, so the smaller offset is the higher one. For a point 300 above the
        // foot the offset is at most 40; for one at 200 it is at most -60, which lifts the part.
        contextInteract.Style.Translate = new LengthPair(
            contextInfo.contextInteractXOffset, MathF.Min(contextInfo.contextInteractYOffset, room.Y * seen.Y - AboveBars));
        interactFiller.Value = held ?? 0;
    }

    public void Hide() => m_Root.Displayed = false;
    public void Delete() => m_Root.RemoveFromParent();
}
