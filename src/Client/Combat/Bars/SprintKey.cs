namespace Selvane;

/// <summary>Tells the server that the player sprints while the key is held. Whatever was begun is also ended.</summary>
public sealed class SprintKey
{
    bool isSprinting;

    public void Read()
    {
        var keys = SelvaneInputSystemManager.Instance;
        if (keys.SprintWasPressed && !ClientAPI.UIHasFocus()) Tell(true);
        if (keys.SprintWasReleased) End();
    }

    public void End()
    {
        if (isSprinting) Tell(false);
    }

    void Tell(bool sprints)
    {
        isSprinting = sprints;
        NetworkAPI.SendRequest("combat.SPRINT", new() { ["state"] = sprints ? 1 : 0 });
    }
}
