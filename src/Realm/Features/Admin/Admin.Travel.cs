namespace Realm;

// How game masters get about.
public sealed partial class Admin
{
    [Command("/ci", Admin = 3)]
    void ChangeInstance(Player master, string scene) =>
        World.TakeTo(master, World.PublicInstance(scene) ?? throw new Refusal($"No instance is named {scene}."));
}
