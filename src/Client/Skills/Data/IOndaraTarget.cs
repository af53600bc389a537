namespace Qel;

/// <summary>Whom a skill is cast at.</summary>
public interface IOndaraTarget
{
    SceneObject Root { get; }

    /// <summary>The socket on which blows from that place land.</summary>
    SceneObject NearestDin(Vector3 attackerPos);

    /// <summary>Flinches.</summary>
    void Hit();
}
