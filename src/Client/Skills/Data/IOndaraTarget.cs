namespace Qel;

/// <summary>The target of a skill.</summary>
public interface IOndaraTarget
{
    SceneObject Root { get; }

    /// <summary>The socket on which blows from that place land.</summary>
    SceneObject NearestDin(Vector3 attackerPos);

    /// <summary>Flinches.</summary>
    void Hit();
}
