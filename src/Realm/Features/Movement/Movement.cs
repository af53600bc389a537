using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Players' movements besides walking: they jump, fall, turn on the spot and ride.</summary>
[Feature]
public sealed class Movement(World world) : Feature(world)
{
    public const string Lion = "Assets/Resources/Mounts/Lion.prefab";

    /// <summary>How often a client has told of each thing during its stay.</summary>
    public sealed record Tally
    {
        public int Jumps { get; set; }
        public int Falls { get; set; }
        public int Landings { get; set; }
        public int Dismounts { get; set; }
    }

    readonly ConditionalWeakTable<Player, Tally> tallies = [];

    public Tally TallyOf(Player player) => tallies.GetOrCreateValue(player);

    /// <summary>Shows a jump. It is not kept among the player's properties: somebody who comes later must not see it.</summary>
    [Command("/jump")]
    void Jump(Player player)
    {
        TallyOf(player).Jumps++;
        player.Instance.TellAll(player.Say(MessageType.Properties).Values(new Properties { ["jump"] = true }), except: player);
    }

    [Command("/rotating")]
    static void Turn(Player player, Target target, float degreesASecond) => player.Set("rotating", degreesASecond);

    /// <summary>Takes the news of a fall, which hurts nobody here.</summary>
    [Request("sv.FALLING_EVENT")]
    void Fall(Player player, Properties values)
    {
        if (values.Need<string>("fallingState") == "start") TallyOf(player).Falls++;
        else TallyOf(player).Landings++;
    }

    /// <summary>Clients tell when they wait for their ground. Nobody falls here by the realm's doing, so there is nothing to hold.</summary>
    [Request("sv.CLIENT_TERRAIN_LOADING", Routine = true), Request("sv.CLIENT_TERRAIN_READY", Routine = true)]
    static void Overhear() { }

    [Request("sv.DISMOUNT")]
    void Dismount(Player player)
    {
        TallyOf(player).Dismounts++;
        player.Set("mount", "");
    }

    /// <summary>Takes a fallen rider off the mount: nobody lies dead in the saddle.</summary>
    [On]
    static void FallOff(Died death) => death.Player.Set("mount", "");

    /// <summary>An item calls the "mount" that it names, else the lion.</summary>
    [Use("Mounts")]
    void CallMount(Player player, Item call) => GetOnOrOff(player, Ledger.DefinitionOf(call).Text("mount", Lion));

    /// <summary>Gets on the temple's lion, or off it.</summary>
    [Practice("ride")]
    static void Ride(Player player) => GetOnOrOff(player, Lion);

    static void GetOnOrOff(Player player, string mount) => player.Set("mount", player.Properties.Find<string>("mount") is null or "" ? mount : "");
}
