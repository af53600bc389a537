using static Qel.FxPainting;

namespace Qel;

public static partial class QelHudFx
{
    /// <summary>An element that the ticker lets breathe, tints, or has painted again.</summary>
    public sealed class FxNode
    {
        // In seconds: how long a press stays down at least, how fast it gets there, and how fast it comes back.
        const float ShortestPress = 0.13f, PressIn = 0.05f, PressOut = 0.38f;

        public readonly Element el;

        /// <summary>Keeps neighbours from breathing in step.</summary>
        public readonly float seed;

        readonly Func<Colour>? colour;
        readonly bool pulses, tints;
        readonly float tintBase;

        internal Colour last;
        float press = 1, pressTarget = 1, hold;
        bool wantUp;

        internal FxNode(Element el, Func<Colour>? colour, bool pulses, bool tints, float tintBase)
        {
            this.el = el;
            this.colour = colour;
            this.pulses = pulses;
            this.tints = tints;
            this.tintBase = tintBase;
            seed = Seed(el);
            last = Ask(colour);
        }

        /// <summary>Puts a tint out, for long enough that the quickest tap is seen.</summary>
        public void Press()
        {
            wantUp = false;
            pressTarget = 0;
            hold = ShortestPress;
        }

        public void Release()
        {
            wantUp = true;
            if (hold <= 0) pressTarget = 1;
        }

        internal void Tick(float step, float breath)
        {
            var now = Ask(colour);
            if (tints)
            {
                FollowPress(step);
                var tint = now.WithAlpha(NightAlpha(now.A * tintBase * (pulses ? breath : 1) * press));
                // A picture gives the light its shape; a coloured ground below it would hide the control.
                var isShaped = el.Resolved.BackgroundImage is not null;
                (el.Style.Tint, el.Style.BackgroundColour) = isShaped ? (tint, null) : ((Colour?)null, (Colour?)tint);
                return;
            }
            if (pulses) el.Style.Opacity = breath;
            if (!LooksDifferent(now, last)) return;
            last = now;
            el.Repaint();
        }

        void FollowPress(float step)
        {
            if (hold > 0) hold -= step;
            if (hold <= 0 && wantUp) pressTarget = 1;
            press = Maths.MoveTowards(press, pressTarget, step / (pressTarget < press ? PressIn : PressOut));
        }
    }
}
