namespace Qel;

/// <summary>
/// The head and shoulders of somebody of the world, alive: a copy of the model on a stage of its own, which moves as the real one does.
/// There is one at a time.
/// </summary>
public static partial class QelNpcLiveBust
{
    public const int TexturePx = 512, Layer = Layers.Stage;
    /// <summary>In degrees; the camera stands so far round from the face.</summary>
    public const float Fov = 22, Yaw = 22;
    /// <summary>How much of a body's height is shown when it has no hips to go by.</summary>
    public const float HeadroomShare = 0.36f;

    public static readonly Vector3 StagePos = new(0, -1200, 0);

    static Stage? stage;
    static SceneObject? copy;

    public static bool Enabled { get; set; } = true;
    public static bool Live => copy.Exists() && Texture is not null;

    /// <summary>Square, and see-through where nobody stands.</summary>
    public static RenderTarget? Texture => stage.Live()?.Picture;

    /// <summary>Ends the last bust. Null when there is no model to make a new one of.</summary>
    public static RenderTarget? Begin(SceneObject? npc)
    {
        End();
        if (!Enabled || npc.Live() is null) return null;
        try
        {
            if (ModelRoot(npc!) is { } model) Build(npc!, model);
        }
        catch (Exception failure)
        {
            Log.Warning("[QEL NpcBust] live portrait failed, keeping the baked one", failure);
            End();
        }
        return Texture;
    }

    /// <summary>Renews the picture. Whoever shows it asks for this, so that it costs nothing while it is hidden.</summary>
    public static void Draw()
    {
        if (Live && Screen.IsWatched) stage!.Draw(TexturePx, TexturePx);
    }

    public static void End()
    {
        // It goes at the end of the frame, and the next one may stand in the same place before that.
        stage.Live()?.Object.Active = false;
        stage.Live()?.Object.Destroy();
        stage = null;
        copy = null;
    }

    static void Build(SceneObject npc, SceneObject model)
    {
        stage = Scenes.Kept.Add("~QelNpcBust", holder => holder.Add<Stage>(made => made.Samples = 1)).Get<Stage>()!;
        stage.Object.Position = StagePos;
        stage.Camera.Target = new(TexturePx, TexturePx, "QelNpcBustRT") { Samples = stage.Samples };
        stage.Camera.FieldOfView = Fov;

        copy = model.Copy(stage.Object, inactive: true);
        copy.Name = "Copy";
        var mirror = model.Tree().Zip(copy.Tree()).SelectMany(pair => pair.First.GetAll<Renderer>().Zip(pair.Second.GetAll<Renderer>())).ToList();
        Strip(copy);
        mirror.RemoveAll(pair => pair.Second.Destroyed);
        stage.Add(copy);
        copy.LocalRotation = npc.Rotation.Inverse * model.Rotation;
        copy.LocalPosition = Vector3.Zero;
        copy.LocalScale = model.Scale;
        copy.Active = true;

        var key = stage.Shine("Key", Vector3.Zero, new(1, 0.94f, 0.84f), intensity: 2.2f);
        Frame(key);
        stage.Object.Add<Pump>(pump => pump.Follow(npc, model, mirror, key));
    }

    /// <summary>Keeps the copy in step with the live one.</summary>
    public sealed class Pump : Component
    {
        /// <summary>The shot is framed again while the copy's pose settles.</summary>
        const int SettlingFrames = 3;
        const float Fade = 0.2f;

        List<(Renderer Live, Renderer Copy)> mirror = [];
        SceneObject? source;
        ClipMixer? liveClipMixer, copyClipMixer;
        Clip? copyClip;
        Light? key;
        int framedFrames;

        internal void Follow(SceneObject npc, SceneObject model, List<(Renderer, Renderer)> pairs, Light lamp)
        {
            source = npc;
            mirror = pairs;
            key = lamp;
            liveClipMixer = model.Get<ClipMixer>();
            copyClipMixer = copy!.Get<ClipMixer>();
        }

        protected override void OnLateFrame()
        {
            if (!source.Exists() || !copy.Exists())
            {
                End();
                return;
            }
            foreach (var (live, twin) in mirror)
            {
                if (live.Destroyed || twin.Destroyed) continue;
                twin.Overrides.CopyFrom(live.Overrides);
                twin.Opacity = live.Opacity;
            }
            // Somebody who merely stands there plays the blend of standing and walking.
            var playing = liveClipMixer.Live()?.Current;
            if ((playing is ClipBlend blend ? blend.Leading : playing?.Clip) is { } clip && clip != copyClip)
            {
                copyClipMixer?.Play(clip, copyClip is null ? 0 : Fade);
                copyClip = clip;
            }
            if (framedFrames++ < SettlingFrames) Frame(key!);
        }
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        stage = null;
        copy = null;
        Enabled = true;
    }
}
