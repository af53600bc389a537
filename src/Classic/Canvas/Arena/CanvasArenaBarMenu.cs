namespace Selvane;

/// <summary>A button for each arena, which joins its queue or leaves it. No played scene has it.</summary>
public sealed class CanvasArenaBarMenu : ListeningComponent
{
    const int Deathmatch = 1;

    /// <summary>The arenas for which the player waits.</summary>
    public HashSet<int> queued { get; private set; } = [];

    public void ClickArena(int i)
    {
        NetworkAPI.SendRequest(queued.Contains(i) ? "arena.leaveQueue" : "arena.joinQueue", new() { ["arenaType"] = Deathmatch, ["arenaTemp"] = i });
        ClientAPI.Write("Sent arena message");
    }

    protected override void Listen(Wiring wiring) => wiring.Reply("Arena_Queued", reply =>
        queued = [.. reply.NeedRows("numArenasQueued").Select(row => reply.Need<int>($"arenaTemp{row}"))]);
}
