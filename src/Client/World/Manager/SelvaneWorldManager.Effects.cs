/*
 * Starts the effect that a message names; an exception ends in the log instead of reaching whoever
 * handed the message over.
 */
namespace Selvane;

// What the server lets players see and hear.
public sealed partial class SelvaneWorldManager
{
    static void HandleInvokeEffect(InvokeEffectMessage message)
    {
        SelvaneLogger.LogInfoMessage($"HandleInvokeEffect starting effect {message.EffectName} with instanceID {message.Oid}, args:");
        try
        {
            // Only the name and arguments go on; the Oid serves the log.
            CoordinatedEffectSystem.ExecuteCoordinatedEffect(message.EffectName, message.Args);
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"HandleInvokeEffect starting effect {message.EffectName} with instanceID {message.Oid}, Got Exeption {exception.Message} {exception.StackTrace}");
        }
    }
}
