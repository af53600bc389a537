namespace Qel;

/// <summary>The battlefields of the gods at war, and the recall out of them.</summary>
public static class QelGodWar
{
    public const string RecallDestination = "Zurorud Village";
    public const int RecallInstance = 1029, RecallSeconds = 20;

    public static IReadOnlyList<string> Scenes { get; } = ["Qel_Vedid", "Qel_VediVedid", "Qel_AnakaVedid", "Qel_WorldBattle", "Qel_Sarvatoda"];

    public static bool InBattlefield => IsBattlefield(Diya.Scenes.Active.Name);

    public static bool IsBattlefield(string? scene) => Scenes.Contains(scene, StringComparer.OrdinalIgnoreCase);
}
