using System.Diagnostics;

namespace Qel;

public sealed partial class OndaraFxEffect
{
    /// <summary>Makes one stage record seen or heard while it lives. After <see cref="End"/> it is ticked until it has finished.</summary>
    public abstract class Stage
    {
        const double CostlyMs = 2;
        const float TexelsWithoutTexture = 64;

        static readonly HashSet<(string Line, string Effect, int Index)> logged = [];

        float localStart;

        public OndaraFxStage Def { get; private set; } = null!;
        /// <summary>The place of its record in the definition.</summary>
        public int Index { get; private set; }
        /// <summary>It lives as any other, unseen and unheard.</summary>
        public bool Muted { get; private set; }
        public SceneObject Root { get; private set; } = null!;
        public bool Ended { get; private set; }

        public virtual bool Finished => Ended;

        private protected OndaraFxEffect Fx { get; private set; } = null!;
        private protected Texture? Tex => Fx.stageTextures.ElementAtOrDefault(Index).Live();

        /// <summary>The sizes of particles and planes are multiples of their texture's.</summary>
        private protected Vector2 Texels => Tex?.Size ?? Vector2.One * TexelsWithoutTexture;

        /// <summary>Null for a record that shows nothing. A stage that starts late keeps its place in time.</summary>
        public static Stage? Create(OndaraFxEffect fx, int index, OndaraFxStage st, float alreadyElapsed, bool muted = false)
        {
            Stage? stage = st.type switch
            {
                OndaraFxStage.Particles => new ParticleStage(),
                OndaraFxStage.Light when DrawLightStagesAsQuads => new ParticleStage(),
                OndaraFxStage.Plane => new PlaneStage(),
                OndaraFxStage.Model => new ModelStage(),
                OndaraFxStage.Sound => new SoundStage(),
                _ => null,
            };
            if (stage is null) return null;

            var start = Stopwatch.GetTimestamp();
            stage.Muted = muted;
            stage.Start(fx, index, st, alreadyElapsed, $"S{index:D2}_t{st.type}_{SocketWord(st)}{(muted ? "_muted" : "")}");
            var ms = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (stage.IsFirstTime("cost") && ms >= CostlyMs)
                Log.Info($"[OFX-COST] {fx.FxName} S{index:D2} type {st.type} first Begin {ms:F1} ms (tex={stage.Tex?.Name ?? "-"})");
            return stage;
        }

        public static Stage CreateProxy(OndaraFxEffect fx, int index, OndaraFxStage st, float alreadyElapsed, StageOverride ov)
        {
            Stage stage = new ProxyStage(ov);
            stage.Start(fx, index, st, alreadyElapsed, $"S{index:D2}_proxy_{SocketWord(st)}");
            return stage;
        }

        static string SocketWord(OndaraFxStage record) => record.socket.Length > 0 ? record.socket : "root";

        void Start(OndaraFxEffect fx, int index, OndaraFxStage record, float alreadyElapsed, string name)
        {
            Fx = fx;
            Index = index;
            Def = record;
            localStart = fx.ElapsedTime - alreadyElapsed;
            Root = new(name, fx.Object) { Layer = fx.Object.Layer };
            Begin();
        }

        public float StageTime(float t) => t - localStart;

        private protected abstract void Begin();

        /// <param name="t">The time within the effect's cycle.</param>
        public abstract void Tick(float t, float dt);

        /// <summary>May come more than once.</summary>
        public virtual void End() => Ended = true;

        public virtual void Dispose()
        {
            // It goes at the end of the frame, and must not be drawn or heard once more before.
            Root.Live()?.Active = false;
            Root.Live()?.Destroy();
        }

        /// <summary>True once in a run for each line of the log and each stage of an effect.</summary>
        private protected bool IsFirstTime(string line) => logged.Add((line, Fx.FxName, Index));

        private protected (float Size, Colour Colour) LookAt(float time, float period)
        {
            OndaraFxCurve.EvalFloat(Def.kf1Times, Def.kf1Values, time, period, out var size);
            OndaraFxCurve.EvalColor(Def.kf2Times, Def.kf2Colors, time, ColorPeriod(period), out var colour);
            return (size, colour);
        }

        private protected MeshRenderer Show(SceneObject on, Mesh? mesh, bool additive, MatKind kind) => on.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Material = GetMaterial(Tex, additive, kind);
            renderer.CastsShadow = false;
            renderer.TakesShadow = false;
            renderer.Enabled = !Muted;
        });
    }
}
