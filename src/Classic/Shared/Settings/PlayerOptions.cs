namespace Selvane;

/// <summary>The player's preferences: the mouse, the language, and which loot is worth picking up.</summary>
public static class PlayerOptions
{
    static SelvaneGeneralSettings General => SelvaneSettings.Instance!.GetGeneralSettings();

    public static IEnumerable<string> LootQualities => QualityNames.All.Select(Translations.Say);

    /// <summary>A place among <see cref="LootQualities"/>. What is poorer stays on the ground.</summary>
    public static int LeastLootQuality
    {
        get => QualityNames.PlaceOf(General.autoLootGroundMinQuality);
        set => General.autoLootGroundMinQuality = QualityNames.At(value) ?? General.autoLootGroundMinQuality;
    }

    public static float MouseSpeed
    {
        get => General.sensitivityMouse;
        set
        {
            General.sensitivityMouse = value;
            Announce();
        }
    }

    /// <summary>The camera comes closer as the wheel turns away, so the record has it below 0. A player sets how fast it is.</summary>
    public static float WheelSpeed
    {
        get => -General.sensitivityWheelMouse;
        set
        {
            General.sensitivityWheelMouse = -value;
            Announce();
        }
    }

    /// <summary>Changes the language. One that nobody has translated leaves the present one.</summary>
    public static void Speak(string language)
    {
        if (Translations.Languages.Contains(language)) Translations.Current = language;
        General.language = Translations.Current;
        SelvaneEventSystem.DispatchEvent("UPDATE_LANGUAGE", "");
    }

    static void Announce() => SelvaneEventSystem.DispatchEvent("MOUSE_SENSITIVE", "");
}
