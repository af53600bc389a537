/*
 * Draws the prompt for one usable thing. contextInfo must be set first, since UpdateContext takes
 * the texts and the icon from it and Place takes the point in the world, the offsets and the hide
 * flags. Place shows contextObject while held is null and contextInteract once it has a value,
 * which also fills the bar.
 */
using Qel;

namespace Selvane;

/// <inheritdoc cref="IContextPrompt"/>
public sealed class ContextPrefab : CanvasPart, IContextPrompt
{
    /// <summary>In units from the foot of the screen. The key is never named further down, where the bars would cover it.</summary>
    const float AboveBars = 250;

    public SceneObject contextObject = null!, contextInteract = null!;
    public CanvasLabel contextName = null!, buttonText = null!, contextInteractRow1Text = null!;
    public CanvasPicture contextImage = null!, interactFiller = null!;

    public ContextInfo contextInfo { get; set; } = null!;

    public void UpdateContext(Key key)
    {
        contextInfo.UpdateContext();
        contextName.Plain = QelLocalize.T(contextInfo.contextNameString);
        contextInteractRow1Text.Text = Translations.Say(contextInfo.actionName);
        buttonText.Text = key == Key.None ? "" : $"{key}".ToUpperInvariant();
        contextImage.Picture = contextInfo.contextSpriteIcon ?? Picture.None;
        contextImage.Object.Active = contextInfo.contextSpriteIcon is not null;
    }

    public void Place(Camera eye, float? held)
    {
        var seen = eye.WorldToScreen(contextInfo.getPointPosition());
        contextObject.Active = seen.Z > 0 && held is null && !contextInfo.hideContext;
        contextInteract.Active = seen.Z > 0 && held is not null && !contextInfo.hideInteract;
        // Behind the camera both parts are already off, and the projected point is of no use for
        // placing them.
        if (seen.Z <= 0) return;
        Object.Position = (Vector2)seen;
        contextObject.Box!.AnchoredPosition = new(contextInfo.contextObjectXOffset, -contextInfo.contextObjectYOffset);
        // Pixels become canvas units. At a scale of 2, a point 300 pixels up stands at 150, so the
        // offset below is at least 250 - 150 = 100.
        var foot = seen.Y / (Object.Box!.Canvas?.Scale ?? 1);
        contextInteract.Box!.AnchoredPosition = new(contextInfo.contextInteractXOffset, MathF.Max(-contextInfo.contextInteractYOffset, AboveBars - foot));
        interactFiller.FillAmount = held ?? 0;
    }

    public void Hide() => contextObject.Active = contextInteract.Active = false;
    public void Delete() => Object.Destroy();
}
