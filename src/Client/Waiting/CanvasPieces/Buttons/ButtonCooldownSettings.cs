namespace Selvane;

/// <summary>How long buttons rest after a click: "Settings/ButtonCooldownSettings".</summary>
public sealed class ButtonCooldownSettings
{
    /// <summary>In seconds.</summary>
    public float clickCooldown = 1;

    public static ButtonCooldownSettings Load() => Resources.Load<ButtonCooldownSettings>("Settings/ButtonCooldownSettings") ?? new();
}
