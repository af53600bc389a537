namespace Selvane;

/// <summary>What the prompt over a usable object says.</summary>
public sealed partial class ContextInfo : Component
{
    /// <summary>What the key would do, such as "Loot".</summary>
    public string actionName = "";
}
