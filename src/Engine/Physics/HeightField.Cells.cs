/*
 * Cuts the height grid into triangles and finds the cells that a moving point or box passes.
 * RayCast and Sweep build a Walk and call Next until it returns false or the nearest hit lies no
 * farther than Reached. After each true, Cells and Lowest belong to the current piece. Distances
 * along the way are multiples of the way vector, so they are lengths only where that vector has
 * length one.
 */
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Diya;

// The cells of the grid, their triangles, and the way over them.
sealed partial class HeightField
{
    readonly struct Triangle(JVector a, JVector b, JVector c) : ISupportMappable
    {
        public readonly JVector A = a, B = b, C = c;

        /// <summary>
        /// TriangleOf orders the corners so that this cross product points up, out of the ground.
        /// </summary>
        public JVector Front => JVector.Normalize(JVector.Cross(B - A, C - A));

        public void SupportMap(in JVector direction, out JVector result)
        {
            float a = JVector.Dot(A, direction), b = JVector.Dot(B, direction), c = JVector.Dot(C, direction);
            result = a >= b && a >= c ? A : b >= c ? B : C;
        }

        public void GetCenter(out JVector point) => point = (A + B + C) * (1f / 3);
    }

    readonly record struct CellRange(int MinX, int MinZ, int MaxX, int MaxZ)
    {
        public Enumerator GetEnumerator() => new(this);

        public struct Enumerator(CellRange range)
        {
            /// <summary>
            /// Starts one column early, since MoveNext steps before Current is read; both maxima
            /// belong to the range.
            /// </summary>
            int x = range.MinX - 1, z = range.MinZ;
            public readonly (int X, int Z) Current => (x, z);

            public bool MoveNext()
            {
                if (++x <= range.MaxX) return z <= range.MaxZ;
                x = range.MinX;
                return ++z <= range.MaxZ;
            }
        }
    }

    /// <summary>Follows a way over the grid in pieces of a few cells, the nearest first.</summary>
    struct Walk
    {
        readonly HeightField field;
        readonly JVector from, way, extents;
        readonly float piece, end;
        float start;

        /// <summary>How far along the way the current cells cover everything.</summary>
        public float Reached { get; private set; }
        public CellRange Cells { get; private set; }
        /// <summary>The lowest height that is passed over the current cells.</summary>
        public float Lowest { get; private set; }

        public Walk(HeightField field, in JVector from, in JVector way, in JVector extents)
        {
            this.field = field;
            this.from = from;
            this.way = way;
            this.extents = extents;
            // The part of the way that could meet the ground at all.
            var enter = 0f;
            var leave = Physics.Reach;
            var (min, max) = (field.WorldBoundingBox.Min - extents, field.WorldBoundingBox.Max + extents);
            Clip(from.X, way.X, min.X, max.X, ref enter, ref leave);
            // Open downwards, so a start below the ground still counts. From height 10 with way.Y
            // -2 and a top of 4, the way enters at (4 - 10) / -2 = 3.
            Clip(from.Y, way.Y, float.NegativeInfinity, max.Y, ref enter, ref leave);
            Clip(from.Z, way.Z, min.Z, max.Z, ref enter, ref leave);
            var speed = MathF.Max(MathF.Abs(way.X) / field.stepX, MathF.Abs(way.Z) / field.stepZ);
            // Two cells along the faster axis: with way.X 0.5 and cells 2 wide, speed is 0.25 and
            // a piece 8, which is 4 across. A way straight up or down stays over the same cells
            // and needs one piece.
            piece = speed < 1e-6f ? float.PositiveInfinity : 2 / speed;
            (start, end) = (enter, leave);
            Reached = enter;
        }

        static void Clip(float from, float way, float min, float max, ref float enter, ref float leave)
        {
            if (MathF.Abs(way) < 1e-9f)
            {
                // Enter begins at 0 and only grows, so an end of -1 makes the first Next return
                // false.
                if (from < min || from > max) leave = -1;
                return;
            }
            float a = (min - from) / way, b = (max - from) / way;
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }

        public bool Next()
        {
            if (!(start <= end)) return false;
            var to = MathF.Min(start + piece, end);
            JVector a = from + way * start, b = from + way * to;
            var (low, high) = (JVector.Min(a, b) - extents, JVector.Max(a, b) + extents);
            Cells = field.CellsIn(low, high);
            Lowest = low.Y;
            Reached = to;
            // Infinity lies past the end, so the call after the last piece returns false.
            start = to < end ? to : float.PositiveInfinity;
            return true;
        }
    }
}
