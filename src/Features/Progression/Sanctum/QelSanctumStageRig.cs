using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// A stage far below the world on which a copy of the player's character sits and meditates, for a window to show as its <see cref="Texture"/>.
/// Whatever the body, the figure rests on the same floor line and reaches the same height.
/// </summary>
public sealed partial class QelSanctumStageRig : Component
{
    const string Tag = "[QEL Sanctum] stage:";

    /// <summary>The middle of the stage's floor.</summary>
    public static readonly Vector3 STAGE_POS = new(0, -800, 0);

    /// <summary>Gives the body to show in the place of the player's.</summary>
    public static Func<SceneObject?>? ProbeSource { get; set; }

    public int stageLayer = Layers.Stage;
    /// <summary>Degrees about the vertical; 180 would look straight down the stage.</summary>
    public float cloneYaw = 170;

    /// <summary>What was switched off on the character in the world.</summary>
    readonly List<Component> hidden = [];

    SceneObject? cloneRoot;
    Skeleton? cloneSkeleton;

    public bool IsLive => cloneRoot.Exists();

    /// <summary>The live picture, see-through around the figure; null while nobody sits there.</summary>
    public RenderTarget? Texture { get; private set; }

    public string SourceName { get; private set; } = "?";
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
        HarvestClips(source);
        var clone = cloneRoot = CopyBody(srcRoot, source.GetInChildren<SelvaneMobAppearance>(inactive: true));
        clone.Rotation = Quaternion.About(Vector3.Up, cloneYaw);
        NormaliseFigure(clone, srcRoot.Scale);
        PrepareAnimation(clone);
        PreSolveSeatedFraming(clone);
        CreateCamera();
        CreateLights();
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
        ForgetPose();
        ForgetSlots();
        ForgetFit();
        foreach (var piece in new[] { cloneRoot, stageCam?.Object, keyLight?.Light.Object, rimLight?.Light.Object }) Remove(piece);
        Texture?.Destroy();
        cloneRoot = null;
        cloneSkeleton = null;
        stageCam = null;
        keyLight = null;
        rimLight = null;
        Texture = null;
    }

    protected override void OnDisabled() => Close();

    protected override void OnFrame()
    {
        if (stageCam.Live() is not { } camera) return;
        FloatGuard();
        Sway(camera);
        Breathe();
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

    /// <summary>The copy sleeps until it is stripped, so that nothing of a living character ever starts a second time.</summary>
    SceneObject CopyBody(SceneObject srcRoot, SelvaneMobAppearance? appearance)
    {
        var clone = srcRoot.Copy(Object, inactive: true);
        clone.Name = "QelSanctumStageClone";
        cloneSkeleton = clone.GetInChildren<Skeleton>(inactive: true);
        Strip(clone, srcRoot, appearance);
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

    /// <summary>It stays until the end of the frame, and a stage that opens meanwhile must not see it.</summary>
    static void Remove(SceneObject? piece)
    {
        piece.Live()?.Active = false;
        piece.Live()?.Destroy();
    }
}
