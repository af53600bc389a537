namespace Selvane;

/// <summary>A socket of modular bodies, and the slot whose items hang in it.</summary>
public sealed record ModularSlotSetting(string socket, string slot = "");

/// <summary>Which sockets and slots belong together. Of several such tables the newest counts. No played scene has it.</summary>
public sealed class ModularCustomizationSettings : Component
{
    static ModularCustomizationSettings? instance;

    public List<ModularSlotSetting> settings = [];

    public static ModularCustomizationSettings? Instance => instance.Live();

    // The first pair counts; without one the answer is empty.
    public string getSlot(string socket) => settings.Find(pair => pair.socket == socket)?.slot ?? "";
    public string getSocket(string slot) => settings.Find(pair => pair.slot == slot)?.socket ?? "";

    protected override void OnStarted()
    {
        Instance?.Destroy();
        instance = this;
    }
}
