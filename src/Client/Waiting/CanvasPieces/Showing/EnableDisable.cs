namespace Selvane;

/// <summary>Shows one of two things, and the other at the next click. It begins with "off".</summary>
public sealed class EnableDisable : Component
{
    public SceneObject? onStateObj, offStateObj;

    public bool isOn { get; private set; }

    public void OnToggleButtonClick() => Show(!isOn);

    protected override void OnEnabled() => Show(false);

    void Show(bool on)
    {
        isOn = on;
        onStateObj.Live()?.Active = on;
        offStateObj.Live()?.Active = !on;
    }
}
