/*
 * Sorts the marked methods of features into one table for each kind of way, and finds the handler
 * when something comes in. Register has to run for a feature before any lookup can reach it. It
 * checks each signature at that point, so a method that does not fit throws at registration and
 * not at its first call. Most tables hold one handler for a key, whereas several may give replies
 * for the same role, and notices are passed on to the world's own listeners.
 */
using System.Reflection;

namespace Realm;

/// <summary>The marked methods of all features, and which of them gets what comes in.</summary>
sealed partial class Ways(World world)
{
    /// <summary>
    /// Private methods count as well, but reflection leaves out those that are private to a base
    /// class.
    /// </summary>
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// A null Value stands for the key with whatever it holds, and a null Key for the whole
    /// subtype. Values are compared as boxed objects, so an int 1 in an attribute does not match a
    /// long 1 in a message.
    /// </summary>
    readonly Dictionary<(string Subtype, string? Key, object? Value), Handler> requests = [];
    readonly Dictionary<string, Handler> commands = [];
    /// <summary>
    /// Unlike in the other tables, "Luck" and "luck" are the same word here.
    /// </summary>
    readonly Dictionary<string, Handler> practice = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, Handler> uses = [];
    readonly Dictionary<(string Method, string Path), Handler> routes = [];
    readonly Dictionary<string, Handler> manners = [];
    readonly List<Handler> replies = [];

    public void Register(Feature feature)
    {
        // A method with two attributes gets two handlers, one for each.
        foreach (var method in feature.GetType().GetMethods(Any))
            foreach (var way in method.GetCustomAttributes<WayAttribute>())
                Register(new Handler(feature, method, way));
    }

    void Register(Handler handler)
    {
        switch (handler.Way)
        {
            case RequestAttribute request:
                Add(requests, (request.Subtype, request.Key, request.Value), handler.Taking(typeof(Player), typeof(Properties)));
                break;
            case CommandAttribute command:
                Add(commands, command.Word, handler.Taking(Wording.Understood));
                break;
            case PracticeAttribute word:
                Add(practice, word.Word, handler.Taking(Wording.Understood));
                break;
            case UseAttribute use:
                Add(uses, use.Kind, handler.Taking(typeof(Player), typeof(Item), typeof(Target)));
                break;
            case RouteAttribute route:
                Add(routes, (route.Method, route.Path), handler.Taking(typeof(SiteRequest)).Giving<SiteAnswer>());
                break;
            case MannerAttribute manner:
                Add(manners, manner.Subtype, handler.Taking(typeof(Companion), typeof(Properties)));
                break;
            case RepliesAttribute:
                replies.Add(handler.Taking(typeof(Player), typeof(Creature)).Giving<IEnumerable<NpcReply>>());
                break;
            case OnAttribute:
                world.Notices.Listen(handler);
                break;
        }
    }

    static void Add<TKey>(Dictionary<TKey, Handler> table, TKey key, Handler handler) where TKey : notnull
    {
        // TryAdd leaves the earlier handler in place, so the error can name both.
        if (!table.TryAdd(key, handler)) throw new InvalidOperationException($"{table[key].Name} and {handler.Name} both take {key}.");
    }

    /// <summary>Null when no feature has the address.</summary>
    public SiteAnswer? Route(SiteRequest request)
    {
        var handler = routes.GetValueOrDefault((request.Method, request.Path)) ?? routes
            .Where(route => route.Key.Method == request.Method && Begins(route.Key.Path))
            .OrderByDescending(static route => route.Key.Path.Length)
            .FirstOrDefault().Value;
        return (SiteAnswer?)handler?.Call(request);

        bool Begins(string path) => path.EndsWith('*') && request.Path.StartsWith(path[..^1], StringComparison.Ordinal);
    }

    /// <summary>In the order of the roles that the person has.</summary>
    public IEnumerable<NpcReply> Replies(Player player, Creature npc) =>
        from role in npc.Roles
        from handler in replies
        where ((RepliesAttribute)handler.Way).Role == role
        from reply in (IEnumerable<NpcReply>)handler.Call(player, npc)!
        select reply;

    public Handler? Manner(string subtype) => manners.GetValueOrDefault(subtype);
}
