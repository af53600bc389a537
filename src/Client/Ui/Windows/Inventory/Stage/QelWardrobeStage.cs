namespace Qel;

/// <summary>
/// Draws the player, the pet or a thing into a picture for the inventory window. It borrows the place and the avatar that the settings keep
/// for character windows, so that the player's own appearance dresses the avatar; the camera is its own.
/// </summary>
public sealed partial class QelWardrobeStage : Component, ICharacterStage, IPropStage
{
    // In seconds: a body gets so long to be dressed and posed unseen, and so much longer when it cannot be measured by its skin.
    const float SettleTime = 1.2f, UnframedGrace = 1.5f;
    /// <summary>In seconds, for a body that has been seen here before: it is dressed, and only has to take its pose.</summary>
    const float Recovery = 0.1f;
    const float WakeEvery = 0.25f;

    public static bool verboseLogging;

    /// <summary>Pixels of the picture for each of the screen. Without a graphics processor, samples smooth the edges for less.</summary>
    public float supersample = Quality.IsSoftware ? 1 : 1.5f;
    public int msaaSamples = Quality.IsSoftware ? 4 : 1;
    public int maxPixelHeight = 2048;
    /// <summary>The room around the character is the first divided by the second.</summary>
    public float frameMargin = 1.08f, zoom = 1.12f;
    public float rotateDegreesPerPixel = 0.4f;

    InvStageSubject subject;
    bool active;
    double charSettleUntil, nextWake;
    double? reframeAt;
    /// <summary>The body that was last shown, dressed and posed.</summary>
    SceneObject? seen;
    Texture? published;
    string? lastDiag;

    public event Action? OutputChanged;

    public Texture? Output => IsAwake && FrameSettled ? rt : null;

    /// <summary>False while the window hides the pane, when there is no need to draw.</summary>
    public bool IsInView { get; set; } = true;

    public bool FrameSettled => subject != InvStageSubject.Character || Now >= charSettleUntil + (charFraming is null ? UnframedGrace : 0);

    static double Now => Clock.UnscaledTime;

    bool IsAwake => active && avatar.Exists() && cam.Exists() && rt is not null;

    public void SetActive(bool on)
    {
        if (on == active) return;
        active = on;
        if (on) TryWake();
        else Sleep();
        RaiseOutputChanged();
    }

    public void Focus(InvStageSubject s)
    {
        if (s == subject) return;
        subject = s;
        if (IsAwake) Restage(reframeIn: 0.4f);
    }

    /// <summary>Dresses the model anew: the character's clothes may have changed.</summary>
    public void Refresh()
    {
        if (!IsAwake) return;
        ApplyFocus();
        QueueReframe(0.5f);
    }

    public void Spin(float deltaPixels)
    {
        var degrees = -deltaPixels * rotateDegreesPerPixel;
        if ((subject == InvStageSubject.Character ? avatar : pedestal).Live() is not { ActiveInTree: true } shown) return;
        shown.Turn(shown.Up, degrees);
        if (subject == InvStageSubject.Prop) propYaw += degrees;
    }

    protected override void OnLateFrame()
    {
        if (!active) return;
        if (IsAwake) Perform();
        else if (Now >= nextWake) TryWake();
        if (Output != published) RaiseOutputChanged();
    }

    protected override void OnDisabled() => SetActive(false);

    protected override void OnDestroyed()
    {
        pedestal.Live()?.Destroy();
        cam.Live()?.Object.Destroy();
        ListenTo(null);
    }

    void Perform()
    {
        if (subject == InvStageSubject.Character) avatar!.Active = true;
        if (avatar!.TreeVersion != sanitizedVersion) Sanitize();
        if (reframeAt <= Now)
        {
            reframeAt = null;
            Sanitize();
            ApplyFocus();
            Frame();
        }
        DrawWhenDue();
        if (subject == InvStageSubject.Character && FrameSettled) seen = avatar;
        FitPropWhenDue();
    }

    /// <summary>Shows the subject at once, and looks again when whatever is still loading or posing has had its time.</summary>
    void Restage(float reframeIn)
    {
        ApplyFocus();
        Frame();
        QueueReframe(reframeIn);
        nextDraw = 0;
    }

    void QueueReframe(float delay) => reframeAt = Now + delay;

    void ApplyFocus()
    {
        if (avatar.Live() is not { } body) return;
        var pet = ChosenPet(body);
        HasPetModel = pet is not null;

        if (subject != InvStageSubject.Prop) ReleaseProp();
        if (subject != InvStageSubject.Pet || pet is null) ReleasePet();
        body.Active = subject == InvStageSubject.Character && active;

        if (subject == InvStageSubject.Character) TakeStance(body);
        else if (subject == InvStageSubject.Prop) ShowPropModel();
        else if (pet is not null) ShowPet(pet);
    }

    void Sleep()
    {
        reframeAt = null;
        propFit = null;
        taken = default;
        ReleasePet();
        ReleaseProp();
        avatar.Live()?.Active = false;
        PutCameraAway();
    }

    void RaiseOutputChanged()
    {
        published = Output;
        Guarded.Raise(OutputChanged);
    }

    void Diag(string text)
    {
        if (verboseLogging && text != lastDiag) Log.Info("[Qel Wardrobe] " + (lastDiag = text));
    }
}
