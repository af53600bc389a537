namespace Realm;

/// <summary>A way into a feature. Its method takes those of the named arguments that it needs, in any order.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class WayAttribute : Attribute;

/// <summary>A way that can be kept for game masters.</summary>
public abstract class GuardedWayAttribute : WayAttribute
{
    /// <summary>The refusal to players who lack that level.</summary>
    public const string ForMasters = "Only a Game Master can do that.";

    /// <summary>The admin level that the character needs.</summary>
    public int Admin { get; init; }
}

/// <summary>
/// An extension message: <c>(Player, Properties)</c>. Features share a subtype by naming a key, or a key and its value; the narrowest wins.
/// </summary>
public sealed class RequestAttribute(string subtype, string? key = null, object? value = null) : GuardedWayAttribute
{
    public string Subtype => subtype;
    public string? Key => key;
    public object? Value => value;

    /// <summary>Clients send it by themselves, so "/try drop" passes it over.</summary>
    public bool Routine { get; init; }

    /// <summary>Players write it in the chat, and look there for what comes of it.</summary>
    public bool IsWritten { get; init; }
}

/// <summary>
/// A slash command: <c>(Player, Target, …)</c>. Further parameters are read from the words of the line: int, long, float, string and
/// <see cref="Companion"/>. One with a default may be left out, and a string at the end takes the rest of the line.
/// </summary>
public sealed class CommandAttribute(string word) : GuardedWayAttribute
{
    public string Word => word;
}

/// <summary>One word, or two, behind "/try". Parameters are those of a <see cref="CommandAttribute">command</see>.</summary>
public sealed class PracticeAttribute(string word) : WayAttribute
{
    public string Word => word;

    /// <summary>How the arguments are written, where the names of the parameters do not tell.</summary>
    public string? Usage { get; init; }
}

/// <summary>
/// An item of this "kind" is activated, or one of this "type" whose kind nobody has taken: <c>(Player, Item, Target)</c>.
/// The player is known to carry it.
/// </summary>
public sealed class UseAttribute(string kind) : GuardedWayAttribute
{
    public string Kind => kind;
}

/// <summary>An address of the web site: <c>SiteAnswer (SiteRequest)</c>. A path that ends in "*" takes all that begin like it.</summary>
public sealed class RouteAttribute(string method, string path) : WayAttribute
{
    public string Method => method;
    public string Path => path;
}

/// <summary>Offers replies to those who speak to people with this role: <c>IEnumerable&lt;NpcReply&gt; (Player, Creature)</c>.</summary>
public sealed class RepliesAttribute(string role) : WayAttribute
{
    public string Role => role;
}

/// <summary>
/// How a companion answers an extension message, two seconds after hearing it: <c>(Companion, Properties)</c>.
/// Its <see cref="Companion.Answers"/> say whether it agrees.
/// </summary>
public sealed class MannerAttribute(string subtype) : WayAttribute
{
    public string Subtype => subtype;
}

/// <summary>Listens to the notices of its one parameter's type, and of all types derived from that.</summary>
public sealed class OnAttribute : WayAttribute;
