/*
 * Handlers registered through Listen are looked up by the runtime type of a notice, and Raise runs
 * them one after another before it returns. The handlers for a type are worked out on its first
 * notice and kept until another one is registered.
 */
namespace Realm;

/// <summary>Brings each notice to the features that listen to its type, in the order of their names.</summary>
sealed class Notices(World world)
{
    readonly List<Handler> listeners = [];
    readonly Dictionary<Type, Handler[]> byType = [];

    public void Listen(Handler handler)
    {
        if (handler.Parameters.Length != 1) throw new InvalidOperationException($"{handler.Name} has to take one notice.");
        listeners.Add(handler);
        // A list kept for a type may lack the new handler, so each is worked out again when next
        // needed.
        byType.Clear();
    }

    /// <summary>A listener that throws does not keep the notice from the others.</summary>
    public void Raise(object notice, Predicate<Feature>? only = null)
    {
        foreach (var listener in ListenersOf(notice.GetType()))
        {
            try
            {
                if (only?.Invoke(listener.Feature) ?? true) listener.Notify(notice);
            }
            catch (Refusal refusal) when (notice is PlayerNotice { Player: var player })
            {
                player.Inform(refusal.Message);
            }
            catch (CodedRefusal refusal) when (notice is PlayerNotice { Player: var player })
            {
                refusal.TellTo(player);
            }
            catch (Exception exception)
            {
                // Refusals of a notice without a player, such as DayBegan, end here too.
                world.Refuse($"{listener.Name} stumbled: {exception}");
            }
        }
    }

    public Handler[] ListenersOf(Type type)
    {
        if (byType.TryGetValue(type, out var known)) return known;
        // A handler that takes Deed also hears Killed and Looted. Handlers of one feature stay in
        // the order of registration, since OrderBy is stable.
        var fitting = listeners.FindAll(listener => type.IsAssignableTo(listener.Parameters[0].ParameterType));
        return byType[type] = [.. fitting.OrderBy(static listener => listener.Feature.GetType().Name, StringComparer.Ordinal)];
    }
}
