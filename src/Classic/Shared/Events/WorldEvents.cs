namespace Selvane;

/// <summary>Icon and description of an event that is under way everywhere.</summary>
public static class WorldEvents
{
    /// <summary>Null while it is on its way; the first look asks for it.</summary>
    public static Picture? IconOf(GlobalEvent worldEvent) =>
        worldEvent.id > 0 ? SelvanePrefabManager.Instance?.GetGlobalEventIconByID(worldEvent.id) : null;

    public static TooltipText Describe(GlobalEvent worldEvent) => new()
    {
        Title = Translations.Say(worldEvent.name),
        Description = Translations.Say(worldEvent.description),
        Icon = () => IconOf(worldEvent),
        Colour = SelvaneSettings.Instance?.effectQualityColor,
    };
}
