using Qel;

namespace Selvane;

/// <summary>Lets a weapon glow only while the player is outside of sanctuaries.</summary>
public sealed class WeaponGlowSelfToggle : Component
{
    /// <summary>The component that makes the glow; the first other one of the object, when not set.</summary>
    public Component? glowScript;

    protected override void OnEnabled() => glowScript ??= Object.Components.FirstOrDefault(other => other != this);

    protected override void OnLateFrame() =>
        glowScript.Live()?.Enabled = QelSafeClient.Player?.SceneObject.Live()?.Get<CombatVisualController>() is { isInSanctuary: false };
}
