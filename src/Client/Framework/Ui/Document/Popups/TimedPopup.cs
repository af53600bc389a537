namespace Selvane;

/// <summary>A message over the whole screen that can take itself away after some seconds. Its document has an element "Screen".</summary>
public abstract class TimedPopup : Component
{
    public string uiMessageLabelName = "messageLabel";

    /// <summary>Seconds that are left.</summary>
    protected int countdown;
    Element screen = null!;
    Label message = null!;
    Routine? timeout;

    public bool IsVisible { get; private set; }

    protected abstract Document? OwnDocument { get; }

    /// <summary>The text that counts the seconds.</summary>
    protected abstract TextElement Counter { get; }

    protected override void OnEnabled()
    {
        screen = Need<Element>("Screen");
        message = Need<Label>(uiMessageLabelName);
        // Messages name players and repeat what servers say.
        message.RichText = false;
        UITools.SetShown(screen, IsVisible = false);
    }

    protected T Need<T>(string name) where T : Element =>
        OwnDocument?.Root?.Find<T>(name) ?? throw new InvalidOperationException($"The layout of {Name} has no {typeof(T).Name} \"{name}\".");

    protected bool Open(string text)
    {
        timeout?.Stop();
        message.Text = text;
        UITools.ShowElement(screen);
        return IsVisible = true;
    }

    protected bool Close(string whenHidden)
    {
        timeout?.Stop();
        if (!IsVisible)
        {
            Log.Warning(whenHidden, this);
            return false;
        }
        UITools.SetShown(screen, IsVisible = false);
        return true;
    }

    protected abstract void TimeOut();

    /// <summary>Hides the popup after so many seconds, without an answer.</summary>
    public void SetTimeout(int seconds)
    {
        timeout?.Stop();
        timeout = StartRoutine(timeoutCounterAsync(seconds));
    }

    protected virtual IEnumerable<Wait?> timeoutCounterAsync(int seconds)
    {
        var defaultLabel = Counter.Text;
        for (countdown = seconds; countdown >= 1;)
        {
            countdown--;
            UpdateCountdown(defaultLabel);
            yield return Wait.RealSeconds(1);
        }
        TimeOut();
    }

    public virtual void UpdateCountdown(string defaultLabel)
    {
        if (countdown > 0) Counter.Text = $"({countdown}) {defaultLabel}";
    }
}
