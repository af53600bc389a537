using Selvane;

namespace Qel;

/// <summary>Remembers one value of each player in view, so that a change can be told from a first sight.</summary>
sealed class PlayerWatch<T> where T : struct
{
    readonly Dictionary<long, T> noted = new(128);
    readonly List<SelvaneMobNode> present = [];

    /// <summary>The other players. Whoever has left since the last look is forgotten.</summary>
    public List<SelvaneMobNode> Look()
    {
        present.Clear();
        QelSafeClient.World?.GetMobNodes(present);
        present.RemoveAll(static node => node.ObjectType != ObjectNodeType.User || node.Oid == QelSafeClient.PlayerOid);
        foreach (var oid in noted.Keys)
            if (CombatWords.Node(oid) is null) noted.Remove(oid);
        return present;
    }

    /// <summary>Gives what was noted before; null at a first sight.</summary>
    public T? Note(SelvaneObjectNode player, T value)
    {
        T? before = noted.TryGetValue(player.Oid, out var known) ? known : null;
        noted[player.Oid] = value;
        return before;
    }

    public void Forget()
    {
        noted.Clear();
        present.Clear();
    }
}
