/*
 * Writes the pet controller's debug output. DebugLog prints single messages and stays silent
 * unless enableDebugLogs is set, while LogPetListDiagnostic leaves that check to its caller. The
 * report goes through the received list, lets Describe add what is known of each pet and
 * PetStatsOf the player's matching properties, and is logged as one entry.
 */
using Qel;

namespace Selvane;

// What the log says of pets, for whoever looks for a fault in a server's lists.
public sealed partial class EffectPetController
{
    /// <summary>
    /// Matched as parts of a name in any case, so "PetLimit" is listed, and so is "accountId",
    /// because it contains "count".
    /// </summary>
    static readonly string[] wordsOfPetStats = ["pet", "summon", "count"];

    void DebugLog(string message)
    {
        if (enableDebugLogs) Log.Info("[EffectPet] " + message);
    }

    void LogPetListDiagnostic((int Profile, long[] Pets)[] entries)
    {
        List<string> lines = ["===== PET LIST DIAGNOSTIC (petListUpdate) =====", $"Total profiles in update: {entries.Length}"];
        foreach (var (place, (profile, pets)) in entries.Index())
        {
            lines.Add($"  Profile #{place}: ID={profile}, count={pets.Length}{(IsEffectPetProfile(profile) ? " [EFFECT PET]" : " [REGULAR PET]")}");
            lines.AddRange(pets.Select(pet => $"    Pet OID: {pet}{Describe(ClientAPI.GetObjectNode(pet))}"));
        }
        // Counted before the caller drops duplicates. With one pet under a regular profile and two
        // under an effect profile, all is 3, ofEffects is 2 and the regular pets are 3 - 2 = 1.
        var all = entries.Sum(entry => entry.Pets.Length);
        var ofEffects = entries.Where(entry => IsEffectPetProfile(entry.Profile)).Sum(entry => entry.Pets.Length);
        lines.AddRange("--- Summary ---", $"  Total pets: {all}", $"  Regular pets: {all - ofEffects}", $"  Effect pets: {ofEffects}");
        lines.Add($"  Configured effect profile IDs: [{string.Join(", ", effectPetProfileIds)}]");
        if (QelSafeClient.Player is { } player) lines.AddRange(PetStatsOf(player));
        lines.Add(new('=', 48));
        Log.Info(string.Join('\n', lines));
    }

    static string Describe(SelvaneObjectNode? pet)
    {
        if (pet is null) return " [node not yet in world]";
        var name = $" Name=\"{pet.Name}\"";
        if (!pet.Properties.GetValueOrDefault("petCountStat").Is(out int id)) return name;
        var stat = SelvanePrefabManager.Instance?.GetStat(id) ?? "";
        // The "NOT FOUND" note also appears when there is no player, or when the property is there
        // but null.
        var most = QelSafeClient.Player?.Properties.GetValueOrDefault(stat) is { IsNull: false } value
            ? $" playerMax={value}"
            : " [player stat NOT FOUND]";
        return $"{name} petCountStat={id} -> \"{stat}\"{most}";
    }

    static IEnumerable<string> PetStatsOf(SelvanePlayer player)
    {
        if (player.Properties.TryGetValue("hasPet", out var hasPet)) yield return $"  Player hasPet: {hasPet}";
        if (player.Properties.TryGetValue("aP", out var active)) yield return $"  Player active pet (aP): {active}";
        yield return "--- Player Pet/Summon Stats ---";
        foreach (var (name, value) in player.Properties)
            if (wordsOfPetStats.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)))
                yield return $"    {name} = {value.Boxed ?? "null"}";
    }
}
