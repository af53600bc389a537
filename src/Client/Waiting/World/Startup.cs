namespace Selvane;

/// <summary>Keeps the first start-up object for the whole run, and takes away those that later scenes bring along. No played scene has it.</summary>
public sealed class Startup : Component
{
    public static Startup? instance { get; private set; }

    protected override void OnStarted()
    {
        if (instance is not null)
        {
            Object.DestroyNow();
            return;
        }
        instance = this;
        Object.Keep();
    }
}

/// <summary>A mark that scenes may carry; it does nothing.</summary>
public sealed class NewInputSystemCheck : Component;
