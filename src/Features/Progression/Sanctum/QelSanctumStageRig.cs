using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// A stage far below the world on which a copy of the player's character sits and meditates, for a window to show as its <see cref="Texture"/>.
/// Whatever the body, the figure rests on the same floor line and reaches the same height.
/// </summary>
public sealed partial class QelSanctumStageRig : Component
{
    internal const string Tag = "[QEL Sanctum] stage:";

    /// <summary>The height of the figure that the lamps were first set for.</summary>
    const float LIGHT_REF_METRES = 0.966f;

    /// <summary>The middle of the stage's floor.</summary>
    public static readonly Vector3 STAGE_POS = new(0, -800, 0);

    /// <summary>Gives the body to show in the place of the player's.</summary>
    public static Func<SceneObject?>? ProbeSource { get; set; }

    /// <summary>The components that were switched off on the character in the world.</summary>
    readonly List<Component> hidden = [];

    /// <summary>Who was copied, and what he wore then.</summary>
    (SelvaneMobAppearance? Looks, EquipmentDisplay[] Worn) model = (null, []);

    SceneObject? cloneRoot;
    Skeleton? cloneSkeleton;
    PrayerFloat? pose;
    FigureBox? box;
    WornPieces? worn;
    StageLamps? lamps;
    Routine? sitCo, highlightCo;

    public bool IsLive => cloneRoot.Exists();

    /// <summary>The live picture, see-through around the figure; null while nobody sits there.</summary>
    public RenderTarget? Texture { get; private set; }

    /// <summary>The character wears something else by now. Another opening shows it.</summary>
    public bool IsOutdated => IsLive && model.Looks.Live() is { } looks && !WornBy(looks).SequenceEqual(model.Worn);

    /// <summary>False gives the character in the world its body back, while that is to be seen and the figure is not.</summary>
    public bool StandsIn
    {
        set
        {
            if (!IsLive || value == hidden.Count > 0) return;
            if (!value) ShowLiveCharacter();
            else if (FindSource() is { } source) HideLiveCharacter(source);
        }
    }

    public string SourceName { get; private set; } = "?";
    public bool UsesClipMixer => pose?.UsesClipMixer is true;
    public int StageLayer => Math.Clamp(stageLayer, 0, 31);

    /// <summary>How the log's lines about the figure begin.</summary>
    string Who => $"{Tag} '{SourceName}'";

    /// <summary>Builds the stage, framed for its first picture. Without a character that can be animated it stays closed.</summary>
    public void Open()
    {
        Close();
        if (FindSource() is not { } source)
        {
            Log.Warning($"{Tag} no player object; stage stays empty.");
            return;
        }
        if (source.GetInChildren<SkeletonPlayer>(inactive: true)?.Object is not { } srcRoot)
        {
            Log.Warning($"{Tag} player has no animation controller; stage stays empty.");
            return;
        }
        SourceName = srcRoot.Name;
        var looks = source.GetInChildren<SelvaneMobAppearance>(inactive: true);
        model = (looks, [.. WornBy(looks)]);
        var clone = cloneRoot = CopyBody(srcRoot, looks);
        clone.Rotation = Quaternion.About(Vector3.Up, cloneYaw);
        box = new(clone, Who);
        NormaliseFigure(clone, srcRoot.Scale);
        if (cloneSkeleton.Live() is { } skeleton) (skeleton.FollowsPath, skeleton.EveryFrames) = (false, 1);
        var ownClips = source.GetInChildren<SelvaneClipMixerDriver>(inactive: true);
        pose = new(clone, Who, ownClips, new(devaSit, devaSitDown, devaStandup), sitCrossFade)
        {
            PlaysSitDown = playSitDownTransition,
            SitDownRate = MathF.Max(sitDownSpeed, 0.1f),
        };
        PreSolveSeatedFraming(clone);
        CreateCamera();
        lamps = new(Object, StageLayer, Math.Clamp(FigureBoxPixels / MathF.Max(PixelsPerMetre * LIGHT_REF_METRES, Tiny), 1, 4));
        PoseOnSettledFloat();
        if (!boneFit || !BodyFitExact("open")) StartPixelFit();
        HideLiveCharacter(source);
        sitCo = StartRoutine(EnterPrayerFloat());
        if (logSizeTrace && IsActive) StartRoutine(TraceDrawnSize(clone));
    }

    /// <summary>Takes the stage down and shows the character in the world again.</summary>
    public void Close()
    {
        ShowLiveCharacter();
        sitCo?.Stop();
        highlightCo?.Stop();
        ForgetFit();
        foreach (var piece in new[] { cloneRoot, stageCam?.Object }.Concat(lamps?.Objects ?? [])) Remove(piece);
        Texture?.Destroy();
        cloneRoot = null;
        cloneSkeleton = null;
        stageCam = null;
        sitCo = null;
        highlightCo = null;
        pose = null;
        box = null;
        worn = null;
        lamps = null;
        Texture = null;
    }

    protected override void OnDisabled() => Close();

    protected override void OnFrame()
    {
        if (stageCam.Live() is not { } camera) return;
        pose?.Guard();
        Sway(camera);
        lamps?.Breathe(MathF.Max(idleLightBreathe, 0), idleLightPeriod);
    }

    /// <summary>Lets the lights flash in a colour.</summary>
    public void Pulse(Colour tint) => lamps?.Pulse(new(tint, pulseAttack, pulseDecay, pulseIntensityGain));

    /// <summary>Lights up what is worn in a slot for a moment. False when the figure wears nothing there.</summary>
    public bool HighlightSlot(string? slotName)
    {
        if (!IsLive || string.IsNullOrEmpty(slotName)) return false;
        if (worn?.In(slotName.ToLowerInvariant()) is not { Count: > 0 } renderers) return false;
        highlightCo?.Stop();
        highlightCo = StartRoutine(LitPiece.Pulse(renderers, highlightTint, highlightSeconds, highlightStrength));
        return true;
    }

    static SceneObject? FindSource()
    {
        try
        {
            return (ProbeSource is { } probe ? probe() : ClientAPI.GetPlayerObject()?.SceneObject).Live();
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>The pose that the fits measure.</summary>
    void PoseOnSettledFloat()
    {
        if (pose!.SitClip is { } sit) box!.Sample(sit, PrayerFloat.HoldFrom(sit));
        else if (pose.SitDownClip is { } down) box!.Sample(down, down.Length);
    }

    IEnumerable<Wait?> EnterPrayerFloat()
    {
        yield return null;
        if (!IsLive || pose is not { } seated) yield break;
        foreach (var wait in seated.Enter()) yield return wait;
        if (!framingPreSolved && !PixelFitted)
            foreach (var wait in SettleOnStage()) yield return wait;
        yield return seated.CrossFadeOver;
        ReportAchievedSize();
        foreach (var wait in BodyFitted ? BodySettle() : ReportRefine()) yield return wait;
    }

    static IEnumerable<EquipmentDisplay> WornBy(SelvaneMobAppearance? looks) =>
        looks?.activeEquipDisplays.Values.SelectMany(static shown => shown).Select(static shown => shown.equipDisplay) ?? [];

    /// <summary>The copy sleeps until it is stripped, so that nothing of a living character ever starts a second time.</summary>
    SceneObject CopyBody(SceneObject srcRoot, SelvaneMobAppearance? appearance)
    {
        var clone = srcRoot.Copy(Object, inactive: true);
        clone.Name = "QelSanctumStageClone";
        cloneSkeleton = clone.GetInChildren<Skeleton>(inactive: true);
        var stripper = new FigureStripper(denySlotKeywords, keepSlotKeywords, hideWeapons ? weaponNameKeywords : []);
        worn = stripper.Strip(clone, srcRoot, appearance);
        foreach (var part in clone.Tree()) part.Layer = StageLayer;
        clone.Active = true;
        cloneSkeleton.Live()?.ToRest();
        foreach (var renderer in clone.GetAllInChildren<Renderer>()) ShowWhole(renderer);
        return clone;
    }

    /// <summary>The character may be sneaking, or hidden from a camera that has come too close; and its materials go when it goes.</summary>
    static void ShowWhole(Renderer renderer)
    {
        renderer.Enabled = true;
        renderer.ForcedOff = false;
        renderer.Opacity = 1;
        for (var part = 0; part < renderer.Materials.Length; part++) renderer.OwnMaterial(part);
        if (renderer is SkinRenderer skin) skin.UpdatesOffScreen = true;
    }

    /// <summary>The shadow is among them because it would switch its renderer on again.</summary>
    void HideLiveCharacter(SceneObject source)
    {
        var parts = source.GetAllInChildren<Component>(inactive: true);
        hidden.AddRange(parts.Where(part => part is Renderer or Canvas or GroundShadow && part.Enabled));
        foreach (var part in hidden) part.Enabled = false;
    }

    void ShowLiveCharacter()
    {
        foreach (var part in hidden) part.Live()?.Enabled = true;
        hidden.Clear();
    }

    /// <summary>Takes a piece off. It stays until the end of the frame, and a stage that opens meanwhile must not see it.</summary>
    static void Remove(SceneObject? piece)
    {
        piece.Live()?.Active = false;
        piece.Live()?.Destroy();
    }
}
