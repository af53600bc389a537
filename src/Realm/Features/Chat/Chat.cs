namespace Realm;

/// <summary>What players say aloud.</summary>
[Feature]
public sealed class Chat(World world) : Feature(world)
{
    public const int Say = 1;

    /// <summary>Whatever channel the client names: else anybody could write system lines and announcements.</summary>
    [On]
    static void Spread(Said said) => said.Player.Instance.TellAll(said.Player.Line(Say, said.Text));
}
