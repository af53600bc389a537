namespace Selvane;

/// <summary>A service that windows reach through its <see cref="Instance"/>. A second one of its kind stays asleep.</summary>
public abstract class SoleService<T> : ListeningComponent where T : SoleService<T>
{
    public static T? Instance { get => field.Live(); private set; }

    /// <summary>Tells the windows that something is new. They read it from the service.</summary>
    protected static void Announce(string news) => SelvaneEventSystem.DispatchEvent(news, [null]);

    protected override void OnCreated()
    {
        if (Instance is null) Instance = (T)this;
        else Enabled = false;
    }
}
