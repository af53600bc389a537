/*
 * Moves one looted object from its place into the player, frame by frame. Begin has to run before
 * the first frame, since Step destroys an object that has no target. From then on Step waits out
 * the delay, lets Pop grow the object and hold it, and hands over to Fly through StartFlight; an
 * object from the ground skips the pop. Pop and Fly count in the same seconds field, which
 * StartFlight sets back to zero. Arrive ends it with the sound.
 */
namespace Qel;

public static partial class QelLootFx
{
    /// <summary>In seconds.</summary>
    public const float PopTime = 0.22f, HoldTime = 0.35f, MinFlight = 0.45f, MaxFlight = 1.1f, TrailTime = 0.25f;

    /// <summary>In metres a second.</summary>
    public const float FlightSpeed = 11;

    /// <summary>The height of the arc for each metre of the way, and its limits in metres.</summary>
    public const float ArcRise = 0.3f, ArcMin = 0.6f, ArcMax = 2.5f;

    /// <summary>In metres: how high above the player's feet a flight ends, and how wide its trail is.</summary>
    public const float LiftTo = 1.3f, TrailWidth = 0.18f;

    public static readonly Colour TrailColor = new(1, 0.82f, 0.35f, 0.9f);

    static Material? trailMaterial;

    static Material? TrailMaterial()
    {
        // A failed load is not remembered, so the next flight asks again.
        if (trailMaterial.Exists() || Resources.Load<Material>("QelFx/qel_prana_add") is not { } adding) return trailMaterial;
        // The source is green, and the trail brings its own colour.
        trailMaterial = new(adding) { Name = "loot_trail", Queue = 3000, Tint = Colour.White };
        if (Resources.Load<Texture>("QelFx/Alare3") is { } light) trailMaterial.MainTexture = light;
        trailMaterial.Set("_FogOn", 0);
        trailMaterial.Set("_Intensity", 1.3f);
        return trailMaterial;
    }

    /// <summary>Pops its object up, lets it hang for a moment, and flies it into the player, wherever the player goes meanwhile.</summary>
    public sealed class Flight : Component
    {
        const float Overshoot = 0.25f, Shrinking = 0.65f, DegreesASecond = 540;

        SceneObject? target;
        Trail? trail;
        string sfx = "";
        Vector3 size, start, bend;
        float delay, seconds, duration;
        bool isFlying;

        /// <summary>
        /// Worked out anew at each reading, so the path bends after a player who moves.
        /// </summary>
        Vector3 End => target!.Position + Vector3.Up * LiftTo;

        /// <param name="fromGround">It has been seen lying there, and takes off at once.</param>
        public void Begin(SceneObject target, string sfx, float delay, bool fromGround)
        {
            this.target = target;
            this.sfx = sfx;
            this.delay = delay;
            // Read before the scale is set to zero below, because Pop and Fly multiply by it.
            size = Object.LocalScale;
            if (fromGround) StartFlight();
            else Object.LocalScale = Vector3.Zero;
        }

        protected override void OnFrame()
        {
            try
            {
                Step();
            }
            catch (Exception failure)
            {
                Warn("flight", failure);
                // A step that failed once could fail again each frame, so the object goes, without
                // its sound.
                Object.Destroy();
            }
        }

        void Step()
        {
            if (!target.Exists()) Object.Destroy();
            else if (delay > 0) delay -= Clock.Step;
            else if (isFlying) Fly(seconds += Clock.Step);
            else Pop(seconds += Clock.Step);
        }

        void Pop(float after)
        {
            var grown = Maths.Clamp01(after / PopTime);
            // The sine is 0 at both ends, so growth ends at exactly the full size; half-way it
            // stands at 0.5 * 1.25 = 0.625 of it.
            Object.LocalScale = size * (grown * (1 + Overshoot * MathF.Sin(MathF.PI * grown)));
            if (after >= PopTime + HoldTime) StartFlight();
        }

        void StartFlight()
        {
            isFlying = true;
            seconds = 0;
            start = Object.Position;
            var distance = Vector3.Distance(start, End);
            // Fixed at the start: 11 m take 1 s, anything under 4.95 m takes 0.45 s, and anything
            // over 12.1 m takes 1.1 s.
            duration = Math.Clamp(distance / FlightSpeed, MinFlight, MaxFlight);
            bend = Vector3.Up * Math.Clamp(distance * ArcRise, ArcMin, ArcMax);
            if (TrailMaterial() is not { } material) return;
            trail = new SceneObject("trail", Object).Add<Trail>(band =>
            {
                band.Material = material;
                band.CastsShadow = false;
                band.TakesShadow = false;
                band.Time = TrailTime;
                band.Width = TrailWidth;
                band.WidthAlong = Curve.Linear((0, 1), (1, 0));
                band.Colours = new([(0, TrailColor)], [(0, TrailColor.A), (1, 0)]);
            });
        }

        void Fly(float after)
        {
            var share = Maths.SmoothStep(0, 1, after / duration);
            // The peak only pulls the curve and is not reached: over 5 m the bend is 1.5 m, and
            // half-way the object is 0.75 m above the straight line.
            var peak = (start + End) / 2 + bend;
            Object.Position = Vector3.Lerp(Vector3.Lerp(start, peak, share), Vector3.Lerp(peak, End, share), share);
            Object.Turn(Vector3.Up, DegreesASecond * Clock.Step);
            Object.LocalScale = size * (1 - Shrinking * share);
            if (after >= duration) Arrive();
        }

        void Arrive()
        {
            PlayClip(sfx, target!.Position);
            Object.Destroy();
            if (trail is null) return;
            // As a child the trail would go with the object; cut loose, it outlasts TrailTime and
            // can fade out.
            trail.Object.SetParent(null);
            trail.Emits = false;
            trail.Object.DestroyAfter(TrailTime + 0.1f);
        }
    }
}
