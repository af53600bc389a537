namespace Qel;

/// <summary>One of the framework's effect files, as the authoring tool has read it. Times are in seconds.</summary>
public sealed class SelvaneCoord
{
    public string path = "";
    /// <summary>The caster only reports it: the skill's own clip stays.</summary>
    public string animTrigger = "";
    public float duration, lockMove;
    public List<SelvaneEmitter> emitters = [];
    public List<SelvaneSound> sounds = [];
    public List<SelvaneProjectile> projectiles = [];
    public string components = "";

    public bool IsEmpty => emitters.Count + sounds.Count + projectiles.Count == 0;
}

public sealed record SelvaneEmitter
{
    public const string OnTarget = "target", OnCaster = "caster";

    public Template? prefab;
    public string prefabPath = "";
    /// <summary>Anything but <see cref="OnTarget"/> means the caster.</summary>
    public string target = OnCaster;
    public string slot = "Root";
    public float delay, duration;
    public bool loop;
    /// <summary>It follows its socket.</summary>
    public bool parent;
    public bool lookAtCamera;
    public float additionalY;
    /// <summary>An offset and angles, both as the socket is turned.</summary>
    public Vector3 pos, rot;
    public Vector3 scale = Vector3.One;
    /// <summary>Otherwise the template keeps its own size.</summary>
    public bool setScale;
}

public sealed record SelvaneSound
{
    public SoundClip? clip;
    public string clipPath = "";
    public float delay, volume = 1, maxDistance = 50;
    public bool loop, spatial = true;
}

public sealed class SelvaneProjectile
{
    /// <summary>The bolt, and what shows where it lands.</summary>
    public Template? prefab, hit;
    public string prefabPath = "", hitPath = "";
    public float speed = 15, delay;
    /// <summary>Metres above the two sockets.</summary>
    public float startY, hitY;
    public float repeatDelay, destroyDelay;
    /// <summary>Degrees a second about the bolt's own upright axis.</summary>
    public float rotate;
    public string startSlot = "Main Hand", hitSlot = "Armor";
    public int repeat = 1;
    public bool hideWeapon;
}
