/*
 * Looks up a socket by name, ignoring case, and on first request makes an object for it below the
 * component's own, placed by its entry; later requests get the same object for as long as it
 * lives.
 */
using System.Diagnostics.CodeAnalysis;

namespace Qel;

/// <summary>Gives a rig the sockets for which it has no bones.</summary>
public sealed class OndaraFxSocketTable : Component
{
    /// <param name="localRotation">All zeros stand for no turn.</param>
    public record struct Entry(string name, Vector3 localPosition, Quaternion localRotation = default);

    public List<Entry> entries = [];

    readonly Dictionary<string, SceneObject> made = new(StringComparer.OrdinalIgnoreCase);

    public bool TryGet(string? socket, [NotNullWhen(true)] out SceneObject? t)
    {
        t = string.IsNullOrEmpty(socket) ? null : made.GetValueOrDefault(socket).Live() ?? Make(socket);
        return t is not null;
    }

    SceneObject? Make(string socket)
    {
        // Of two entries with one name the first holds. Editing an entry does not move a socket
        // already made.
        var at = entries.FindIndex(entry => socket.Equals(entry.name, StringComparison.OrdinalIgnoreCase));
        if (at < 0) return null;
        var (name, position, turn) = entries[at];
        var thing = new SceneObject("socket_" + name, Object);
        thing.SetLocalPlace(position, turn is { X: 0, Y: 0, Z: 0, W: 0 } ? Quaternion.Identity : turn);
        return made[socket] = thing;
    }
}
