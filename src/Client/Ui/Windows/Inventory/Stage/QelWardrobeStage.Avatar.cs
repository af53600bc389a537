using Brightfen.Selvane;
using Selvane;

namespace Qel;

// Waking, and the body that stands for the player.
public sealed partial class QelWardrobeStage
{
    /// <summary>The avatar that a stage last took, and for whom: any other belongs to somebody else, or to an earlier character.</summary>
    static (SceneObject? Avatar, string? Identity) stamped;

    SceneObject? avatar;
    PetArtifactDisplayManager? liveChannel;
    /// <summary>Gear that is put on later has yet to be brought to the stage's layer.</summary>
    int sanitizedVersion;
    (SceneObject? Body, Clip? Stance) taken;

    bool TryWake()
    {
        nextWake = Now + WakeEvery;
        if (SelvaneSettings.Instance is not { } settings) return Blocked("no SelvaneSettings");
        if (QelSafeClient.Player?.SceneObject.Live() is not { } player) return Blocked("no player");
        if (player.Get<SelvaneNode>() is not { } node || !node.PropertyExists("model")) return Blocked("no model property");
        if (settings.characterPanelSpawn.Live() is not { } spawn || settings.characterPanelCamera.Live() is not { } previewCamera)
            return Blocked("Wardrobe not loaded");

        avatar = AvatarFor(node, settings, spawn);
        InvalidateCharFrame();
        EnsureCamera(previewCamera);
        EnsureTexture();

        avatar.SetPlace(spawn.Position, spawn.Rotation);
        avatar.Active = true;
        Prepare(avatar);
        DressAs(node, avatar);
        Sanitize();
        ListenTo(player.Get<PetArtifactDisplayManager>());
        Restage(reframeIn: 0.7f);
        Diag($"wake OK: {avatar.Name} rt={rt!.Width}x{rt.Height}");
        RaiseOutputChanged();
        return true;

        bool Blocked(string why)
        {
            Diag("wake blocked: " + why);
            return false;
        }
    }

    SceneObject AvatarFor(SelvaneNode player, SelvaneSettings settings, SceneObject spawn)
    {
        var model = player.GetProperty("model").ToString();
        var identity = FormattableString.Invariant($"{player.Oid}|{model}");
        if (settings.characterAvatar.Live() is { } present)
        {
            if (stamped == (present, identity)) return present;
            Discard(present);
            ReleasePet();
        }

        // The name comes from the server. It is only looked up among the game's resources, so it can lead nowhere else.
        var fresh = Looks.MakePreview(Resources.Clean(model), spawn).Object;
        fresh.SetParent(spawn.Root);
        stamped = (settings.characterAvatar = fresh, identity);
        return fresh;
    }

    /// <summary>Dresses the avatar as the player. From here on the player's own appearance passes every change of gear on to it.</summary>
    void DressAs(SelvaneNode player, SceneObject body)
    {
        try
        {
            body.Get<ModularCustomizationManager>()?.ApplyAppearance(player.FindProperty);
            // Weapons are what the player has come to look at, so they are in the hands.
            body.Get<SelvaneMobAppearance>()?.InCombatVisual = true;
            player.Get<SelvaneMobAppearance>()?.ReApplyEquipDisplay();
        }
        catch (Exception failure)
        {
            Log.Warning("[Qel Wardrobe] equip refresh failed", failure);
        }
    }

    /// <summary>The pose in which what the player holds is seen best.</summary>
    void TakeStance(SceneObject body)
    {
        QelSkinWear.Held(offHand: false, out var weapon, out _);
        var stance = weapon switch { "" => "Stand", "Bow" => "BowGuard", _ => "Vigil" };
        if (Resources.Load<Clip>("Clips/" + stance) is not { } clip || taken == (body, clip)) return;
        body.GetInChildren<ClipMixer>()?.Play(clip, fade: taken.Body == body ? 0.25f : 0);
        taken = (body, clip);
    }

    void Sanitize()
    {
        BringIntoView(avatar!, avatar!.Layer);
        sanitizedVersion = avatar.TreeVersion;
    }

    /// <summary>Makes something a mere sight, which collides with nothing and is silent.</summary>
    public static void Prepare(SceneObject staged)
    {
        foreach (var collider in staged.GetAllInChildren<Collider>(inactive: true)) collider.Enabled = false;
        foreach (var body in staged.GetAllInChildren<Body>(inactive: true)) body.IsKinematic = true;
        foreach (var combiner in staged.GetAllInChildren<RuntimeSkinnedMeshCombiner>(inactive: true)) combiner.Enabled = false;
        foreach (var sound in staged.GetAllInChildren<SoundSource>(inactive: true))
        {
            sound.Stop();
            sound.PlaysAtStart = sound.Enabled = false;
        }
    }

    /// <summary>Keeps a staged model in sight. So far from the player, whatever hides things by distance would hide all of it.</summary>
    public static void BringIntoView(SceneObject staged, int layer)
    {
        foreach (var part in staged.Tree()) part.Layer = layer;
        foreach (var component in staged.GetAllInChildren<Component>(inactive: true))
        {
            if (component is Renderer renderer) renderer.ForcedOff = false;
            if (component is SkinRenderer skin) skin.UpdatesOffScreen = true;
            if (component is MobSimpleLOD or VFXSimpleLOD or QelCharacterLOD or DownloadablePetFollower) component.DestroyNow();
        }
    }

    /// <summary>Hides a model and destroys it. It is only gone at the end of the frame, and must not be in this frame's picture.</summary>
    internal static void Discard(SceneObject? staged)
    {
        staged.Live()?.Active = false;
        staged.Live()?.Destroy();
    }

    void ListenTo(PetArtifactDisplayManager? channel)
    {
        liveChannel?.OnChannelChanged -= OnChannelChanged;
        liveChannel = channel;
        liveChannel?.OnChannelChanged += OnChannelChanged;
    }

    void OnChannelChanged(PetArtifactDisplayManager.DisplayChannel channel)
    {
        if (!IsAwake) return;
        ApplyFocus();
        QueueReframe(0.2f);
    }
}
