namespace Selvane;

/// <summary>A bar of slots for abilities and items, on the object of its document.</summary>
public class UISelvaneActionBar : Component
{
    public Document? uiDocument => field ??= Get<Document>();
}
