using Qel;

namespace Selvane;

/// <summary>The player's pets as the server last listed them, and the one that takes orders.</summary>
public sealed class OwnPets
{
    readonly Action changed;

    /// <param name="changed">Called after each list, and when another pet takes orders or none does any more.</param>
    public OwnPets(Wiring wiring, Action changed)
    {
        this.changed = changed;
        wiring.Reply("petListUpdate", PetListHandler);
        if (QelSafeClient.Player is not { } player) return;
        wiring.Properties(player, ["hasPet", "aP"], ActiveHandler);
        Active = FindActive();
    }

    /// <summary>By their profiles, in the server's order. A profile without pets is left out.</summary>
    public IReadOnlyList<(int Profile, long[] Pets)> Profiles { get; private set; } = [];

    public OID? Active { get; private set; }

    /// <summary>Without those that an effect has called: nobody orders them about.</summary>
    public IEnumerable<(int Profile, long[] Pets)> Led =>
        Profiles.Where(static entry => EffectPetController.Instance?.IsEffectPetProfile(entry.Profile) is not true);

    /// <summary>Gives an order to the pets. It goes to whatever the player has as the target, which an attack needs.</summary>
    public static void Order(string word) => NetworkAPI.SendTargetedCommand(ClientAPI.GetTargetOid(), $"/petCommand {word}");

    /// <summary>Fills "{{level}} ({{count}}/{{count_max}})". What is not known stays out.</summary>
    public static string Describe(string template, SelvaneObjectNode pet, int count)
    {
        var most = pet.PropertyExists("petCountStat") && SelvanePrefabManager.Instance?.GetStat(QelSafeClient.Stat(pet, "petCountStat")) is { } stat
            ? QelSafeClient.Stat(QelSafeClient.Player, stat)
            : count;
        return template.Replace("{{level}}", $"{Portrayed.LevelOf(pet)}").Replace("{{count_max}}", $"{most}").Replace("{{count}}", $"{count}");
    }

    void PetListHandler(ReplyReader reply)
    {
        Profiles = [.. EffectPetController.Read(reply).Where(static entry => entry.Pets.Length > 0)];
        SelvaneEventSystem.DispatchEvent("PET_LIST_UPDATE", string.Join('|', Profiles.Select(static entry => entry.Profile)));
        changed();
    }

    void ActiveHandler()
    {
        Active = FindActive();
        changed();
    }

    static OID? FindActive()
    {
        var player = QelSafeClient.Player;
        var isOut = player?.CheckBooleanProperty("hasPet") is true;
        return isOut && player!.Properties.GetValueOrDefault("aP").Is(out OID? active) && !IsCalledByEffect(active) ? active : null;
    }

    static bool IsCalledByEffect(OID pet) =>
        ClientAPI.GetObjectNode(pet.ToLong()) is { } node && node.PropertyExists("petProfile")
        && EffectPetController.Instance?.IsEffectPetProfile(QelSafeClient.Stat(node, "petProfile")) is true;
}
