using Qel;
using Selvane;

namespace Tests;

// Skills as they are seen, and statuses.
public sealed partial class Visit
{
    /// <summary>Only somebody who has cast, or borne a status, has one.</summary>
    public static OndaraSkillCaster? CasterOf(SelvaneObjectNode who) => who.SceneObject?.Get<OndaraSkillCaster>();

    /// <summary>The names of the effects that hang on somebody.</summary>
    public static string[] EffectsOn(SelvaneObjectNode who) =>
        [.. who.SceneObject!.Children.Select(child => child.Name).Where(name => name.StartsWith("FX_", StringComparison.Ordinal))];

    public Task Reaches(SelvaneObjectNode who, string phase) =>
        Game.Until(() => CasterOf(who)?.Phase == phase, what: $"{who.Name} is in the phase \"{phase}\"");

    /// <summary>A companion beside the player, with mana for any spell.</summary>
    public async Task<SelvaneObjectNode> Bring(string name, Vector3 away, Action<Realm.World, Realm.Companion>? beforeSeen = null)
    {
        var place = Player.Position + away;
        var id = 0L;
        InRealm(world =>
        {
            var companion = world.Companion(name);
            world.SetDown(companion, new(place.X, place.Y, place.Z));
            beforeSeen?.Invoke(world, companion);
            id = companion.Id;
        });
        await Game.Until(() => World.GetObjectNode(id) is { CreatedGo: true }, what: $"{name} is there");
        return World.GetObjectNode(id)!;
    }

    /// <summary>As a server sends it.</summary>
    public static void Order(string effect, long number, SelvaneObjectNode by, SelvaneObjectNode on, int ability = 0, float? length = null)
    {
        var order = new Dictionary<string, EncodedValue>
        {
            ["ceId"] = number, ["sourceOID"] = new OID(by.Oid), ["targetOID"] = new OID(on.Oid), ["abilityID"] = ability,
        };
        if (length is { } seconds) order["length"] = seconds;
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Ondara/" + effect, order);
    }

    public static void CallOff(long number) => CoordinatedEffectSystem.ExecuteCoordinatedEffect("", new() { ["ceId"] = number, ["cancel"] = true });
}
