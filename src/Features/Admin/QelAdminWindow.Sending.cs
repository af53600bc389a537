using Selvane;

namespace Qel;

// What the pages send, and the line at the foot that says so.
public sealed partial class QelAdminWindow
{
    const float FootMs = 6000;

    Label foot = null!;
    ScheduledJob? footClear;

    /// <summary>Shows a line for a while, in place of the last.</summary>
    internal void Foot(string text)
    {
        foot.Plain = text;
        footClear?.Pause();
        if (text.Length > 0) footClear = foot.Schedule.Once(() => foot.Plain = "", FootMs);
    }

    /// <summary>Sends a chat command in the player's name; false when it could not be sent.</summary>
    internal bool Command(string text)
    {
        try
        {
            NetworkAPI.SendTargetedCommand(ClientAPI.GetPlayerOid(), text);
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} could not send '{text}'", failure);
            return false;
        }
        Log.Info($"{Tag} {text}");
        Foot($"sent  {text}");
        return true;
    }

    /// <summary>Sends a message that is meant for the server itself; false when it could not be sent.</summary>
    internal bool SendVerb(string subtype, Dictionary<string, EncodedValue>? properties = null) =>
        Attempt(subtype, () => NetworkAPI.SendRequest(subtype, properties));

    bool Attempt(string what, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} {what} failed", failure);
            return false;
        }
    }
}
