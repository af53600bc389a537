using Qel;

namespace Selvane;

// What a click on a piece does, and the states that it steps through: a door opens and closes.
public sealed partial class ClaimObject : IPointerTarget
{
    public Texture? cursorIcon;
    /// <summary>Its states in the order in which uses step through them: each the name of the effect that shows it.</summary>
    public string[] coordEffects = [];
    /// <summary>It can be used although it has no states: the server knows for what.</summary>
    public bool interactable;
    /// <summary>In metres.</summary>
    public float interactionDistance = 5;

    HoverPicture Hover => field ??= new(this);

    public string currentState { get; private set; } = "";

    /// <summary>Whether the player can lend a hand. One builds one's own by building, not by helping.</summary>
    public bool IsOpenToHelp => !solo && totalTime > 0 && Land is { playerOwned: false };
    public bool IsDamaged => repairable && health < maxHealth;

    Claim? Land => WorldBuilder.Instance?.GetClaim(claimID);

    public void Interact() => sendNextState(coordEffects, Object);
    public void Help() => Ask("useHelp");

    /// <summary>False when the player may do nothing on this land.</summary>
    public bool Repair()
    {
        if (!repairable || Land is not { IsOpenToPlayer: true }) return false;
        Ask("useRepair");
        return true;
    }

    /// <summary>Whether a key press here would do anything.</summary>
    public bool InteractiveCheck() =>
        WorldBuilder.Instance is { activeClaim: not null } builder
        && builder.buildingState is not (WorldBuildingState.PlaceItem or WorldBuildingState.CreateObject)
        && builder.GetClaim(claimID) is { IsOpenToPlayer: true } && (coordEffects.Length > 0 || interactable);

    /// <summary>Asks the server for the next state of this piece, or of a part of it that has states of its own.</summary>
    public void sendNextState(string[] coordinatedEffects, SceneObject target)
    {
        if (WorldBuilder.Instance is not { } builder || QelSafeClient.Player is not { } player) return;
        if (!InteractiveObject.IsAiming) builder.SelectedClaimObject = this;
        // One clicks on floors to walk there.
        if (coordinatedEffects.Length == 0 && !interactable || builder.GetClaim(claimID) is not { IsOpenToPlayer: true }) return;
        if (Vector3.Distance(player.Position, target.Position) > interactionDistance)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("You are too far away from the object"));
            return;
        }
        if (builder.buildingState == WorldBuildingState.SelectItem) return;
        if (coordinatedEffects.Length == 0)
        {
            var isWorkedAt = totalTime > 0 && builder.GetBuildObjectTemplate(this) is { buildTaskReqPlayer: true };
            if (interactable && (builder.buildingState == WorldBuildingState.None || isWorkedAt)) Ask("use");
            return;
        }
        var now = currentState.Length == 0 ? 0 : Array.IndexOf(coordinatedEffects, currentState);
        if (now < 0) return;
        // Else the click on a door would also lead through it.
        WorldUse.TakesPress();
        Ask("state", coordinatedEffects[(now + 1) % coordinatedEffects.Length]);
    }

    /// <summary>Shows a state that the server has set.</summary>
    public void StateUpdated(string? state)
    {
        if (state is null or "" or "null" || state == currentState) return;
        currentState = state;
        var part = GetInChildren<ClaimInteractiveObjectChild>(inactive: true)?.Object ?? Object;
        CoordinatedEffectSystem.ExecuteCoordinatedEffect(state, new() { ["gameObject"] = EncodedValue.Of(part), ["ceId"] = -1L });
    }

    // Not by its own name: the cursor sends a notice of the same one.
    void IPointerTarget.OnPointerOver() => Hover.Show(cursorIcon);
    public void OnPointerLeft() => Hover.Hide();

    /// <summary>
    /// Such a click places an area, or what hangs on the pointer, and means no piece of a house. With empty hands a builder's does, so this does not
    /// ask for all that are taken.
    /// </summary>
    internal static bool ClickSetsDown => Abilities.Instance is { isAbilityAoe: true } || WorldBuilderInterface.Instance?.currentReticle is not null;

    public void OnPointerPressed()
    {
        if (ClickSetsDown) return;
        if (InteractiveObject.IsAiming || WorldBuilder.Instance is not { } builder || SelvaneCursor.PointsAtUI) return;
        builder.SelectedClaimObject = this;
        var isBusy = builder.buildingState is WorldBuildingState.PlaceItem or WorldBuildingState.MoveItem or WorldBuildingState.CreateObject;
        if (builder.activeClaim is not null && !isBusy) Interact();
    }

    protected override void OnStarted()
    {
        ObjectChildMouseDetector.AddBelow(this);
        // By this the cursor knows it.
        Object.GetOrAdd<SelvaneNode>().AddLocalProperty("claimObject", true);
    }

    protected override void OnDisabled() => OnPointerLeft();

    void Ask(string action, string? state = null)
    {
        Dictionary<string, EncodedValue> values = new() { ["action"] = action, ["claimID"] = claimID, ["objectID"] = id };
        if (state is not null) values["state"] = state;
        NetworkAPI.SendRequest("voxel.EDIT_CLAIM_OBJECT", values);
    }
}
