namespace Diya;

/// <summary>
/// The base of all that the engine makes and destroys: scene objects, components, pictures, meshes. A destroyed one counts as missing; ask with
/// <see cref="Existence.Live"/>.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    /// <summary>A small number that no other engine object of this run has.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    public bool Destroyed { get; private protected set; }

    /// <summary>Frees what the object holds. Safe to call twice.</summary>
    public virtual void Destroy()
    {
        if (Destroyed) return;
        Destroyed = true;
        OnRelease();
    }

    /// <summary>Called once when the object goes, to give back what it holds outside managed memory.</summary>
    protected virtual void OnRelease() { }

    public override string ToString() => $"{(Name.Length > 0 ? Name : "unnamed")} ({GetType().Name}{(Destroyed ? ", destroyed" : "")})";
}

public static class Existence
{
    /// <summary>The object itself, or null when it has been destroyed: <c>target.Live()?.Move(…)</c>.</summary>
    public static T? Live<T>(this T? thing) where T : EngineObject => thing is { Destroyed: false } ? thing : null;

    public static bool Exists(this EngineObject? thing) => thing is { Destroyed: false };
}
