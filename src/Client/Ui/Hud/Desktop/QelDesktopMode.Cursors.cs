/*
 * Chooses the mouse pointer's picture from what lies under it and plays its frames. Load has to
 * come first, since the frame arrays are empty until then and Tick puts up nothing. Tick then runs
 * late in each frame: at intervals it has Under cast a ray into the scene and name a Kind, which
 * it turns into frames and a hot spot. The last answer stays in hover between probes. While the
 * view is being turned Tick stands back, and MouseLook draws Turn by itself.
 */
using Selvane;
using static Qel.DeskTargets;

namespace Qel;

public static partial class QelDesktopMode
{
    /// <summary>The pointer's picture, which says what a click would do.</summary>
    public static class Cursors
    {
        public enum Kind { None, Normal, Pressed, Sword, Npc, Hand, Turn }

        /// <summary>
        /// A probe every 0.08 seconds makes about twelve a second, so the picture may lag behind a
        /// moving creature by that much.
        /// </summary>
        const float ProbeEvery = 0.08f, FramesPerSecond = 8;
        /// <summary>In metres.</summary>
        const float Reach = 200;

        // The pixel of each picture that points, from its top left.
        internal static readonly Vector2 hsArrow = new(1, 1), hsNpc = new(1, 14), hsHand = new(4, 3), hsTurn = new(10, 10);

        static readonly Hit[] hits = new Hit[32];
        static Texture[] normal = [], pressed = [], sword = [], npc = [], hand = [], rbutton = [];
        static Kind hover = Kind.Normal;
        static double hoverAt;

        /// <summary>
        /// None until Tick first has a picture to put up. It keeps its last value while the view
        /// turns, or when a kind has no pictures.
        /// </summary>
        public static Kind Shown { get; private set; }
        public static Texture? Turn => rbutton.FirstOrDefault();

        internal static void Load()
        {
            normal = Frames("normal", 1, 1);
            pressed = Frames("normal", 1, 2);
            sword = Frames("sword", 4, 1);
            npc = Frames("npc", 4, 1);
            hand = Frames("hand", 5, 1);
            rbutton = Frames("rbutton", 1, 1);
        }

        /// <summary>
        /// OfType drops the nulls of pictures that were not found, so the array may be shorter than
        /// count, or empty. Numbers start at first: the pressed arrow is the single picture
        /// normal2.
        /// </summary>
        static Texture[] Frames(string name, int count, int first) =>
        [
            .. Enumerable.Range(first, count).Select(n => Resources.Load<Texture>($"UI/Cursors/qel_cur_{name}{n}"))
                .OfType<Texture>().Select(Half),
        ];

        /// <summary>Weighs colours by how opaque they are, so that what is clear around a shape does not darken its edge.</summary>
        public static Texture Half(Texture picture)
        {
            // Whole division: an odd last column or row is left out.
            var width = picture.Width / 2;
            var height = picture.Height / 2;
            var row = picture.Width * 4;
            var from = picture.Bytes;
            var to = new byte[width * height * 4];
            for (var pixel = 0; pixel < width * height; pixel++)
            {
                // Where the 2 by 2 block begins, in bytes. In a picture 4 pixels wide, row is 16
                // and width 2, so pixel 3 gives 1 * 2 * 16 + 1 * 8 = 40: the third pixel of the
                // third row.
                var corner = pixel / width * 2 * row + pixel % width * 8;
                ReadOnlySpan<int> block = [corner, corner + 4, corner + row, corner + row + 4];
                var alpha = 0;
                foreach (var at in block) alpha += from[at + 3];
                // Leaves the zeros of the new array, and keeps the division by alpha below from
                // meeting zero.
                if (alpha == 0) continue;
                for (var channel = 0; channel < 3; channel++)
                {
                    var sum = 0;
                    foreach (var at in block) sum += from[at + channel] * from[at + 3];
                    // A pixel of value 200 and alpha 255 beside three clear ones stays 200, as 200
                    // * 255 / 255; only its alpha falls, to 255 / 4 = 63.
                    to[pixel * 4 + channel] = (byte)(sum / alpha);
                }
                to[pixel * 4 + 3] = (byte)(alpha / 4);
            }
            return Texture.FromPixels(width, height, to);
        }

        internal static void Tick(bool pressedNow, bool turning)
        {
            if (turning) return;
            if (Clock.UnscaledTime >= hoverAt) (hover, hoverAt) = (Under(), Clock.UnscaledTime + ProbeEvery);
            // Decided in each frame and not with the probe, so the arrow answers a press at once.
            // The other kinds take no notice of the button.
            var kind = hover == Kind.Normal && pressedNow ? Kind.Pressed : hover;
            var (frames, hotSpot) = kind switch
            {
                Kind.Pressed => (pressed, hsArrow),
                Kind.Sword => (sword, hsArrow),
                Kind.Npc => (npc, hsNpc),
                Kind.Hand => (hand, hsHand),
                _ => (normal, hsArrow),
            };
            // Keeps the picture that is up, and spares the remainder below a division by zero.
            if (frames.Length == 0) return;
            Shown = kind;
            var frame = frames[(long)(Clock.UnscaledTime * FramesPerSecond) % frames.Length];
            if (Cursor.Picture != frame) Cursor.Show(frame, hotSpot);
        }

        /// <summary>
        /// The first match wins, so a drop comes before what lies behind it, and loot or hide
        /// before the foe that bears it.
        /// </summary>
        static Kind Under()
        {
            if (!QelSafeClient.HasPlayer || Camera.Main is not { } camera || QelUIPointer.IsOverUI()) return Kind.Normal;
            var ray = camera.ScreenRay(Input.Pointer);
            if (PointsAtDrop(ray)) return Kind.Hand;
            if (Pointed(ray) is not { } thing) return Kind.Normal;
            if (thing.GetInParents<GroundItemDisplay>() is not null || thing.GetInParents<ClaimObject>()?.InteractiveCheck() is true)
                return Kind.Hand;
            if (thing.GetInParents<SelvaneNode>() is not { } found || ClientAPI.GetObjectNode(found.Oid) is not { } node) return Kind.Normal;
            if (node == QelSafeClient.Player || node.ObjectType == ObjectNodeType.User) return Kind.Normal;
            return HasLoot(node) || HasHide(node) ? Kind.Hand : IsFoe(node) ? Kind.Sword : Kind.Npc;
        }

        /// <summary>Looks through regions, or nobody who stands in one could be pointed at.</summary>
        static SceneObject? Pointed(Ray ray)
        {
            Hit? nearest = null;
            // With nothing found yet the comparison with null is false, so its negation lets the
            // first hit in. The span ends at the returned count, or hits of earlier probes would
            // be read again.
            foreach (var hit in hits.AsSpan(0, Physics.RayAll(ray.Origin, ray.Direction, hits, Reach)))
                if (!(nearest?.Distance <= hit.Distance) && !IsRegion(hit)) nearest = hit;
            return nearest?.Object;
        }

        static bool IsRegion(Hit hit) =>
            hit.Collider.IsTrigger && hit.Object.GetInParents<SelvaneNode>() is null && hit.Object.GetInParents<GroundItemDisplay>() is null;
    }
}
