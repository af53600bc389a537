using Selvane;

namespace Qel;

/// <summary>Three small things that the HUD offers only at times: what is near enough to use, the pet's orders, and the world's events.</summary>
public sealed class QelBeckon : HudPiece<QelBeckon>
{
    /// <summary>Just above the quest card, which would cover the cross of the list of events.</summary>
    const float SortingOrder = 31655;
    const float PollInterval = 0.2f;
    const int ControllablePetProfile = 2;

    InteractionPrompt? prompt;
    PetBar? pet;
    EventList? events;
    double pollAt;

    /// <summary>For the party's frames, which need its place; null while it does not show.</summary>
    public static Element? ShownPetBar => Instance?.pet?.Bar is { Displayed: true } bar ? bar : null;

    protected override string DuplicateWarning => "[Qel Beckon] duplicate host retired; the first document remains authoritative.";

    public static void ToggleEvents() => OpenEvents(Instance?.events is { IsOpen: false });

    public static void OpenEvents(bool on = true) => Instance?.events?.SetOpen(on);

    public static bool IsControllablePet(SelvaneObjectNode? node) =>
        node is not null && node.Properties.GetValueOrDefault("petProfile").Is(out int profile) && profile == ControllablePetProfile;

    [StandsIn(Setups.Game, Made.InEachScene)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "hud/beckon", "Beckon", SortingOrder);
        owner.Add<QelBeckon>();
    }

    protected override void Bind(Element screen, Wiring wiring)
    {
        prompt = new(screen);
        pet = new(screen);
        events = new(screen);
        prompt.Wire(wiring);
        pet.Wire(wiring);
        events.Wire(wiring, SortingOrder);
    }

    protected override void Tick()
    {
        if (Clock.UnscaledTime < pollAt) return;
        pollAt = Clock.UnscaledTime + PollInterval;
        prompt!.Paint();
        pet!.Paint();
    }
}
