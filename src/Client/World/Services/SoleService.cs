namespace Selvane;

/// <summary>A service that windows reach through its <see cref="Instance"/>. A second one of its kind stays asleep.</summary>
public abstract class SoleService<T> : ListeningComponent where T : SoleService<T>
{
    public static T? Instance { get => field.Live(); private set; }

    protected override void OnCreated()
    {
        if (Instance is null) Instance = (T)this;
        else Enabled = false;
    }
}
