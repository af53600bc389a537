namespace Qel;

/// <summary>An intro as a few quads whose size and colour are worked out beforehand. <see cref="QelSpawnFxRenderer"/> draws it.</summary>
public sealed class QelSpawnFxBake
{
    /// <summary>The values of <see cref="Track.mode"/>: facing the camera, turned as it says, or lying on the ground.</summary>
    public const int ModeBillboard = 0, ModeFixed = 1, ModeDecal = 2;

    public sealed class Track
    {
        public int mode;
        /// <summary>Seconds after the spawn between which it is drawn.</summary>
        public float lifeStart, lifeEnd;
        /// <summary>From the creature, in units.</summary>
        public Vector3 offset;
        /// <summary>In radians a second.</summary>
        public Vector3 spinRate;
        public Quaternion fixedBasis = Quaternion.Identity;
        /// <summary>Its place in <see cref="materials"/>.</summary>
        public int material;
        /// <summary>Width and height at size 1, in fifths of a unit.</summary>
        public float texW, texH;
        /// <summary>Spread evenly over its life; there is a colour for each size.</summary>
        public float[] size = [];
        public Colour[] color = [];

        public (float Size, Colour Colour) LookAt(float seconds)
        {
            var at = lifeEnd > lifeStart ? seconds / (lifeEnd - lifeStart) * (size.Length - 1) : 0;
            var key = Math.Clamp((int)at, 0, size.Length - 1);
            var next = Math.Min(key + 1, size.Length - 1);
            return (Maths.Lerp(size[key], size[next], at - key), Colour.Lerp(color[key], color[next], at - key).WithAlpha(1));
        }

        public Quaternion TurnAt(float seconds, Quaternion camera)
        {
            var angles = spinRate * (seconds * Maths.Degrees);
            return mode switch
            {
                ModeFixed => Quaternion.FromAngles(angles) * fixedBasis,
                ModeDecal => Quaternion.About(Vector3.Up, angles.X + angles.Y + angles.Z) * Quaternion.About(Vector3.Right, 90),
                _ => camera * Quaternion.About(Vector3.Forward, angles.Z),
            };
        }
    }

    public string effect = "";
    /// <summary>In seconds.</summary>
    public float duration = 1;
    /// <summary>Metres for each unit.</summary>
    public float unitScale = StagedPlay.UsualScale;
    public Material?[] materials = [];
    public Track[] tracks = [];
    /// <summary>Heard at the spawn, whatever <see cref="soundAt"/> says.</summary>
    public SoundClip? sound;
    public float soundAt;
}
