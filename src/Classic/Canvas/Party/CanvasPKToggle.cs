using Qel;

namespace Selvane;

/// <summary>
/// Turns PK mode on and off, and shows which it is, where the world has that mode. Whoever is in it also stands on a fighting ground that lies
/// nowhere: what its rules are, the server is told.
/// </summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasPKToggle : CanvasPart
{
    public enum Mode { Outlaw = 1, Chaotic = 2 }

    const long FAKE_REGION_OID = 9876543210, FAKE_INSTANCE_OID = 9876543211;

    public CanvasButton button = null!;
    public CanvasLabel? label;
    public CanvasPicture? buttonBackground;
    public Mode mode = Mode.Chaotic;
    public bool protectGroupMembers = true, protectGuildmates = true;
    public string offLabel = "PK: OFF", onLabel = "PK: ON";
    public Colour offColor = new(0.18f, 0.18f, 0.18f, 0.9f), onColor = new(0.78f, 0.16f, 0.16f, 0.9f);

    bool isOn;

    public void Toggle()
    {
        Router.CountOnce();
        QelPk.SetMode(!isOn);
        FollowMode();
    }

    protected override void OnCreated()
    {
        button.Clicked += Toggle;
        ApplyVisualState();
    }

    protected override void OnFrame()
    {
        Get<CanvasGroup>()!.Shown = QelPk.WorldOn;
        // The server ends the mode in a town, refuses it to the young, and remembers it for the next login.
        if (QelSafeClient.HasPlayer) FollowMode();
    }

    void FollowMode()
    {
        if (isOn == QelPk.ModeInEffect) return;
        isOn = !isOn;
        SendRegionMessage(isOn);
        NetworkAPI.SendRequest("faction.UPDATE_PVP_STATE", new() { ["pvpState"] = isOn });
        ApplyVisualState();
    }

    void SendRegionMessage(bool enter)
    {
        Dictionary<string, EncodedValue> region = new()
        {
            ["enter"] = enter, ["rOid"] = new OID(FAKE_REGION_OID), ["iOid"] = new OID(FAKE_INSTANCE_OID),
        };
        if (enter)
        {
            region["rType"] = "pvp";
            region["rMode"] = (int)mode;
            region["pvpGroup"] = protectGroupMembers;
            region["pvpGuild"] = protectGuildmates;
        }
        NetworkAPI.SendRequest("faction.PVP_REGION", region);
    }

    void ApplyVisualState()
    {
        label?.Text = isOn ? onLabel : offLabel;
        buttonBackground?.Colour = isOn ? onColor : offColor;
    }
}
