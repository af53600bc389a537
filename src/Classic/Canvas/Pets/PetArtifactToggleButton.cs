/*
 * Switches the display manager on the player's body between pet and artifact, and keeps the label
 * and the two indicators in step with it. Clicks end in SetChannel, which changes the manager,
 * redraws and tells the server. Changes made elsewhere arrive through OnChannelChanged, to which
 * the Manager property subscribes when it first finds the manager.
 */
using Qel;
using static Selvane.PetArtifactDisplayManager;

namespace Selvane;

/// <summary>Whether the player's pet or artifact is seen: one button that changes over, or one for each.</summary>
public sealed class PetArtifactToggleButton : CanvasPart
{
    public CanvasButton? button, petButton, artifactButton;
    public CanvasLabel? label;
    public bool segmentedMode;
    /// <summary>Tinted by which of the two is seen.</summary>
    public CanvasGraphic? petIndicator, artifactIndicator;
    public Colour selectedTint = Colour.Parse("#D9B84A"), unselectedTint = Colour.Parse("#8E8678");
    public string labelWhenPet = "SWITCH PET TO ARTIFACT", labelWhenArtifact = "SWITCH ARTIFACT TO PET";

    PetArtifactDisplayManager? manager;

    /// <summary>
    /// Without a manager the comparison is false and Pet is asked for, but SetChannel then returns
    /// without doing anything.
    /// </summary>
    public void OnClick() => SetChannel(Manager?.CurrentChannel == DisplayChannel.Pet ? DisplayChannel.Artifact : DisplayChannel.Pet);
    public void SelectPet() => SetChannel(DisplayChannel.Pet);
    public void SelectArtifact() => SetChannel(DisplayChannel.Artifact);

    /// <summary>The displays on the player's body, which may come later than the button.</summary>
    PetArtifactDisplayManager? Manager
    {
        get
        {
            // A found manager is returned here, before the subscription below, so UpdateLabel is
            // added once for each manager. One that has ceased to exist is looked up anew.
            if (manager.Exists()) return manager;
            manager = QelSafeClient.Player?.SceneObject?.GetInChildren<PetArtifactDisplayManager>();
            manager?.OnChannelChanged += UpdateLabel;
            return manager;
        }
    }

    public void SetChannel(DisplayChannel channel)
    {
        if (Manager is not { } own) return;
        own.SetChannel(channel);
        // The channel is read back from the manager, so label and server get what it holds now and
        // not merely what was asked.
        UpdateLabel(own.CurrentChannel);
        NetworkAPI.SendRequest("sv.SET_AVATAR_STATE", new() { ["prop"] = ChannelProp, ["value"] = (int)own.CurrentChannel });
    }

    protected override void OnStarted()
    {
        button ??= Get<CanvasButton>();
        if (!segmentedMode) button?.Clicked += OnClick;
        petButton?.Clicked += SelectPet;
        artifactButton?.Clicked += SelectArtifact;
    }

    protected override void OnEnabled()
    {
        if (Manager is { } own) UpdateLabel(own.CurrentChannel);
    }

    /// <summary>
    /// Uses the field, not the property, which could look up a manager and subscribe again during
    /// destruction.
    /// </summary>
    protected override void OnDestroyed() => manager?.OnChannelChanged -= UpdateLabel;

    void UpdateLabel(DisplayChannel channel)
    {
        label?.Text = channel == DisplayChannel.Pet ? labelWhenPet : labelWhenArtifact;
        petIndicator?.Colour = channel == DisplayChannel.Pet ? selectedTint : unselectedTint;
        artifactIndicator?.Colour = channel == DisplayChannel.Artifact ? selectedTint : unselectedTint;
    }
}
