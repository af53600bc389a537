using Qel;

namespace Selvane;

/// <summary>A memory of targets for scripts, apart from the world's own: the present one, the one before, and the last enemy.</summary>
public static class SelvaneTarget
{
    static SelvaneObjectNode? _currentTarget, _lastTarget, _lastEnemy;

    public static SelvaneObjectNode? GetCurrentTarget() => _currentTarget;

    /// <summary>Asks for blows, even in a sanctuary.</summary>
    public static void AttackTarget(long objectId) =>
        NetworkAPI.SendMessage(new AutoAttackMessage { ObjectId = objectId, AttackType = "strike", AttackStatus = true });

    public static void _UpdateTarget(SelvaneObjectNode? node)
    {
        if (node == _currentTarget) return;
        _lastTarget = _currentTarget ?? _lastTarget;
        if (IsAttackable(_currentTarget)) _lastEnemy = _currentTarget;
        _currentTarget = node;
    }

    public static void ClearTarget() => _UpdateTarget(null);
    public static void TargetByName(string name) => _UpdateTarget(ClientAPI.WorldManager.GetObjectNode(name));
    public static void TargetByOID(long oid) => _UpdateTarget(ClientAPI.GetObjectNode(oid));
    public static void TargetLastEnemy() => _UpdateTarget(_lastEnemy);
    public static void TargetLastTarget() => _UpdateTarget(_lastTarget);
    public static void TargetUnit(string unit) { }

    /// <summary>Goes round the enemies in the order in which the world knows them, whatever their distance and in one direction only.</summary>
    public static void TargetNearestEnemy(bool reverse)
    {
        var enemies = ClientAPI.WorldManager.GetObjectOidList().Select(ClientAPI.GetObjectNode)
            .Where(node => IsAttackable(node) && !QelPk.SkipAutoPick(node!, autoPlay: false)).ToList();
        if (enemies.Count == 0) return;
        var at = enemies.IndexOf(IsAttackable(_currentTarget) ? _currentTarget : _lastEnemy);
        _UpdateTarget(enemies[(at + 1) % enemies.Count]);
    }

    public static void _HandleObjectRemoved(SelvaneObjectNode node)
    {
        if (_currentTarget == node) ClearTarget();
        if (_lastTarget == node) _lastTarget = null;
        if (_lastEnemy == node) _lastEnemy = null;
    }

    static bool IsAttackable(SelvaneObjectNode? node) => node?.CheckBooleanProperty("attackable") ?? false;
}
