namespace Diya;

/// <summary>A copy of a downloadable template that is on its way or there. Who asked for it releases it, which takes the copy away.</summary>
public sealed class ContentCopy
{
    readonly ContentLoad<Template> load;

    /// <summary>Fetches the template and makes a copy below the parent. The caller is told in a later frame, however it went.</summary>
    public ContentCopy(ContentReference reference, SceneObject parent, Action<ContentCopy> done)
    {
        load = Bundles.Load<Template>(reference.Key ?? "");
        load.Completed += _ =>
        {
            if (parent.Destroyed) load.Release();
            if (load is { IsValid: true, Result: { } template }) Result = template.Make(parent);
            done(this);
        };
    }

    /// <summary>Null until it is there, when it failed, and when nobody wanted it any more.</summary>
    public SceneObject? Result { get; private set; }

    public bool IsDone => load.IsDone;
    public bool Succeeded => Result is not null;
    public Exception? Error => load.Error;

    /// <summary>False once it was released.</summary>
    public bool IsValid => load.IsValid;

    /// <summary>For the log.</summary>
    public string Status => !IsDone ? "Loading" : Succeeded ? "Succeeded" : "Failed";

    public void Release()
    {
        Result.Live()?.Destroy();
        load.Release();
    }
}
