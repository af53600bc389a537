namespace Selvane;

/// <summary>Makes its object one of the two buttons that let the player run on and halt. Of these, the controller shows one at a time.</summary>
public sealed class CanvasAssignAutoRun : CanvasPart
{
    /// <summary>The one that halts.</summary>
    public bool offButton;

    bool inited;

    protected override void OnFrame()
    {
        if (inited || Camera.Main?.Object is not { } camera) return;
        Assign(camera.Get<SelvaneUniversalInput>());
        Assign(camera.Get<Selvane3rdPersonInput>());
    }

    void Assign(SteeringInputController? controller)
    {
        if (controller is null) return;
        inited = true;
        var button = GetInChildren<CanvasButton>();
        // The other button comes up in its place.
        button?.Clicked += Router.CountOnce;
        if (offButton)
        {
            controller.autoRunOFF = Object;
            button?.Clicked += controller.AutoRunOFF;
        }
        else
        {
            controller.autoRunON = Object;
            button?.Clicked += controller.AutoRunON;
        }
        Object.Active = controller.autoRun == offButton;
    }
}
