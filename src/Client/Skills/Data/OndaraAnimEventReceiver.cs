namespace Qel;

/// <summary>Stands beside a skeleton and passes on the marks of its clips.</summary>
public sealed class OndaraAnimEventReceiver : Component
{
    /// <summary>With the text and the number of the mark.</summary>
    public event Action<string, int>? Event;

    public string LastName { get; set; } = "";
    public double LastTime { get; set; } = -1;

    [Notice]
    public void OnOndaraAnimEvent(ClipEvent animationEvent)
    {
        LastName = animationEvent.Text;
        LastTime = Clock.Time;
        Event?.Invoke(animationEvent.Text, animationEvent.Int);
    }
}
