namespace Realm;

/// <summary>The undead, whom clients show as ghosts by their names.</summary>
[Feature]
public sealed class Hauntings(World world) : Feature(world)
{
    /// <summary>In metres.</summary>
    const float Ahead = 7, Gap = 2.4f;

    /// <summary>All of them in a row before the player, until they are slain or their time is over.</summary>
    [Practice("ghosts")]
    void Raise(Player player)
    {
        var names = Data.Texts("row");
        var ahead = player.Turn.Forward;
        foreach (var (n, name) in names.Index())
        {
            var aside = new Place(ahead.Z, 0, -ahead.X) * (Gap * (n - (names.Length - 1) / 2f));
            var ghost = World.Get<Inhabitants>().Spawn(name, player.Instance, player.Place + ahead * Ahead + aside);
            ghost.After(Data.Float("seconds of a haunting"), () => ghost.Instance?.Remove(ghost));
        }
    }
}
