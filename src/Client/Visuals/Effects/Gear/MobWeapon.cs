namespace Selvane;

/// <summary>The weapons that are part of a creature's model, and that it can throw.</summary>
public sealed class MobWeapon : Component
{
    public Renderer?[] weapons = [];

    /// <summary>When they are seen again.</summary>
    double? hideTime;

    public void ShowWeapon(bool visible)
    {
        foreach (var weapon in weapons) weapon.Live()?.Enabled = visible;
    }

    /// <summary>For one frame at least.</summary>
    public void HideWeapon(float seconds)
    {
        ShowWeapon(false);
        hideTime = Clock.Time + seconds;
    }

    protected override void OnFrame()
    {
        if (!(hideTime < Clock.Time)) return;
        hideTime = null;
        ShowWeapon(true);
    }
}
