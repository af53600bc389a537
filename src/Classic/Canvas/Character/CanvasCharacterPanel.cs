using Qel;

namespace Selvane;

/// <summary>The character window: the player, dressed as in the world, between all that can be worn.</summary>
public sealed class CanvasCharacterPanel : CanvasWindowBase
{
    /// <summary>Shows what the window's camera sees.</summary>
    public CanvasPicture? portrait;

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.CharacterWasPressed;

    protected override void Listen(Wiring wiring) { }

    protected override void Shown()
    {
        if (SelvaneSettings.Instance is not { characterPanelSpawn: { } stand } settings) return;
        if (QelSafeClient.Player?.SceneObject?.Get<SelvaneNode>() is not { } player) return;
        CharacterCopy.Show(player, stand, settings.characterAvatar, body => settings.characterAvatar = body, mayStandIn: true);
        settings.characterPanelCamera?.Enabled = true;
        portrait?.Picture = settings.characterPanelCamera?.Target;
    }

    protected override void Hidden() => SelvaneSettings.Instance?.characterPanelCamera.Live()?.Enabled = false;

    protected override void OnDestroyed()
    {
        if (IsOpen) Hidden();
        base.OnDestroyed();
    }
}
