namespace Selvane;

/// <summary>The one popup that everybody can reach.</summary>
public sealed class UISelvaneDialogPopupManager : UISelvanePopupBase
{
    public static UISelvaneDialogPopupManager? Instance { get => field.Live(); private set; }

    protected override void OnCreated() => Instance = this;
}
