namespace Qel;

/// <summary>Draws one of each kind of thing that the world and its fights show, unseen, while the player signs in and chooses a character.</summary>
static class WorldRehearsal
{
    /// <summary>Written by "bench rehearsal", which plays until all of them were seen.</summary>
    const string List = "rehearsal";

    public static Task Play() =>
        ShaderRehearsal.Play(Resources.Load<string>(List)?.Split('\n') ?? [], static () => !SceneCover.IsShown && !QelSafeClient.HasPlayer);
}
