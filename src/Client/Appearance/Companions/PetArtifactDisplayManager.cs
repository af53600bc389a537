namespace Selvane;

/// <summary>
/// A character may have a pet and an artifact, but shows one at a time. The player's choice is kept on the device; that of others comes
/// from the server. It also shows the lord of the character's faction, where the model has any.
/// </summary>
public sealed class PetArtifactDisplayManager : Component
{
    public const string PrefKey = "Qel_PetArtifactChannel_", ChannelProp = "petArtifactChannel";

    public enum DisplayChannel { Pet, Artifact }

    public sealed record FactionLord(int factionId, SceneObject? model);

    public SceneObject? petsContainer, artifactsContainer;
    public string petSlot = "Pet", artifactSlot = "Artifact";
    public DisplayChannel defaultChannel;
    public bool persistPreference = true;
    public List<FactionLord> factionLords = [];
    /// <summary>On a stage there are no properties to ask, so the models alone decide.</summary>
    public bool previewMode;

    SelvaneNode? cachedNode;
    PropertyWatch? watch;
    /// <summary>Remembered while they are hidden, so that a change of channel brings them back.</summary>
    SceneObject? lastActivePet, lastActiveArtifact;
    bool refreshPending;
    int refreshedAt;

    public DisplayChannel CurrentChannel { get; private set; }
    public SceneObject? PetsContainer => petsContainer;
    public SceneObject? ArtifactsContainer => artifactsContainer;

    public event Action<DisplayChannel>? OnChannelChanged;

    int ModelsVersion => (petsContainer?.TreeVersion ?? 0) + (artifactsContainer?.TreeVersion ?? 0);

    static string PreferenceKey => Qel.CharacterKey.Of(PrefKey, Qel.QelSafeClient.PlayerOid);

    public void SetChannel(DisplayChannel ch)
    {
        if (ch == CurrentChannel) return;
        if (persistPreference)
        {
            Preferences.Set(PreferenceKey, (int)ch);
            Preferences.Save();
        }
        SetChannelForPreview(ch);
        OnChannelChanged?.Invoke(ch);
    }

    public void ToggleChannel() => SetChannel(CurrentChannel == DisplayChannel.Pet ? DisplayChannel.Artifact : DisplayChannel.Pet);

    public void SetChannelForPreview(DisplayChannel ch)
    {
        CurrentChannel = ch;
        RefreshDisplay();
    }

    public void RefreshDisplay()
    {
        var pet = Available(petsContainer, petSlot, ref lastActivePet);
        var artifact = Available(artifactsContainer, artifactSlot, ref lastActiveArtifact);
        if (pet && (!artifact || CurrentChannel == DisplayChannel.Pet)) Show(lastActivePet, hide: artifactsContainer);
        else if (artifact) Show(lastActiveArtifact, hide: petsContainer);
    }

    protected override void OnStarted()
    {
        if (previewMode) return;
        var stored = persistPreference ? (DisplayChannel)Preferences.GetInt(PreferenceKey, (int)defaultChannel) : defaultChannel;
        CurrentChannel = Enum.IsDefined(stored) ? stored : defaultChannel;
        ObjectNodeReady();
    }

    [Notice]
    public void ObjectNodeReady()
    {
        watch?.End();
        if ((cachedNode = Get<SelvaneNode>()) is not { } node) return;
        watch = new(node);
        foreach (var slot in (string[])[petSlot, artifactSlot]) watch.On(SelvaneMobAppearance.DisplayProperty(slot), (_, _) => RefreshSoon());
        watch.On("faction", (_, _) => ShowLord());
        if (!node.IsPlayer())
            watch.Follow(ChannelProp, told => SetChannelForPreview(told.ToInt() == 1 ? DisplayChannel.Artifact : DisplayChannel.Pet));
        RefreshSoon();
        ShowLord();
    }

    // After a login the appearance may switch both models on later than any property says, when it has learnt of the slots.
    protected override void OnLateFrame()
    {
        if (watch is null || ModelsVersion == refreshedAt) return;
        RefreshDisplay();
        refreshedAt = ModelsVersion;
    }

    protected override void OnDestroyed() => watch?.End();

    /// <summary>A frame later, when the appearance has switched the slot's model on.</summary>
    void RefreshSoon()
    {
        if (refreshPending || !Object.ActiveInTree) return;
        refreshPending = true;
        StartRoutine(Refresh());

        IEnumerable<Wait?> Refresh()
        {
            yield return null;
            refreshPending = false;
            RefreshDisplay();
        }
    }

    protected override void OnDisabled() => refreshPending = false;

    bool Available(SceneObject? container, string slot, ref SceneObject? last)
    {
        last = container?.Children.FirstOrDefault(static model => model.Active) ?? last;
        if (cachedNode is null || previewMode) return last is not null;
        var isFilled = cachedNode.FindProperty(SelvaneMobAppearance.DisplayProperty(slot)).Is(out string? display) && display.Length > 0;
        if (!isFilled) last = null;
        return isFilled;
    }

    static void Show(SceneObject? model, SceneObject? hide)
    {
        model.Live()?.Active = true;
        foreach (var other in hide?.Children ?? []) other.Active = false;
    }

    void ShowLord()
    {
        var faction = cachedNode?.FindProperty("faction").ToInt() ?? 0;
        foreach (var lord in factionLords) lord.model.Live()?.Active = lord.factionId == faction;
    }
}
