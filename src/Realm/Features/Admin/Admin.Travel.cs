/*
 * Moves game masters and other players about by instance, by coordinates or to one another; each
 * command resolves or checks its target before anyone is moved, and ends in a Refusal when there
 * is no such target.
 */
namespace Realm;

// How game masters get about.
public sealed partial class Admin
{
    /// <summary>No map reaches further from its middle, in metres.</summary>
    const float FurthestPlace = 10_000;

    [Command("/ci", Admin = GameMaster)]
    void ChangeInstance(Player master, string scene) =>
        World.TakeTo(master, World.PublicInstance(scene) ?? throw new Refusal($"No instance is named {scene}."));

    [Command("/gotopos", Admin = GameMaster)]
    void GoToPlace(Player master, float x, float y, float z) => World.SetDown(master, InTheWorld(new(x, y, z)));

    /// <summary>The place itself, if it is one.</summary>
    public static Place InTheWorld(Place place) => place.Length <= FurthestPlace ? place : throw new Refusal("That lies beyond the world.");

    [Command("/gotoplayer", Admin = GameMaster)]
    void GoToPlayer(Player master, string name)
    {
        var other = PlayerNamed(name);
        World.TakeTo(master, other.Instance, other.Place);
    }

    [Command("/summon", Admin = GameMaster)]
    void Summon(Player master, string name) => World.TakeTo(PlayerNamed(name), master.Instance, master.Place);

    /// <summary>
    /// Quotes at either end are trimmed for the search only, so a name typed as "Ann" in quotes
    /// finds Ann, while the refusal repeats it as typed.
    /// </summary>
    Player PlayerNamed(string name) => World.FindPlayer(name.Trim('"')) ?? throw new Refusal($"Nobody named {name} is in the world.");
}
