using Selvane;

namespace Qel;

/// <summary>A line for each deleted character, kept on this device for the day when somebody asks where one went.</summary>
static class DeletionLog
{
    public static void LogDeletion(CharacterEntry entry)
    {
        try
        {
            var line = $"{Clock.UtcNow:u} | {entry.Text("characterName")} | {entry.CharacterId?.ToString() ?? "?"}";
            var earlier = Preferences.GetText(QelCharacterSelectionUI.DeleteLogPref);
            Preferences.Set(QelCharacterSelectionUI.DeleteLogPref, earlier.Length > 0 ? $"{earlier}\n{line}" : line);
            Preferences.Save();
            Log.Info($"[QEL delete] {line}");
        }
        catch (Exception fault)
        {
            Log.Warning("[QEL delete] log failed", fault);
        }
    }
}
