namespace Qel;

/// <summary>Plans the player's walking routes on one map.</summary>
public interface IOndaraPathSolver
{
    bool Ready { get; }

    /// <summary>Answers exactly once, now or in a later frame: with a list of its own and true, or with null and false.</summary>
    void RequestPath(Vector3 from, Vector3 to, Action<List<Vector3>?, bool> onDone);

    /// <summary>Plans at once, however long it takes.</summary>
    bool FindPathImmediate(Vector3 from, Vector3 to, List<Vector3> result);

    /// <summary>Later routes avoid the spot.</summary>
    void ReportObstruction(Vector3 point, float radius);
}
