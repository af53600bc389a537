/*
 * Turns a text from the server into the value of one static field. A Knob pairs the field with its
 * mark and takes the field's value at construction as the shipped default, whose type decides how
 * Apply parses. Good text ends in Store. Bad text ends in Reject, which leaves the field alone, so
 * the default stands only because QelTuning.Apply resets the knobs before it turns them.
 */
using System.Globalization;
using System.Reflection;
using static System.FormattableString;

namespace Qel;

// How the server's text becomes the value of a knob.
public static partial class QelTuning
{
    /// <summary>Makes a field a knob. A switch has no range.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    sealed class TunedAttribute(string suffix, string what, double minimum = 0, double maximum = 0) : Attribute
    {
        public string Suffix => suffix;
        public string What => what;
        /// <summary>
        /// The cast lets Clamp compare float with float, so a text of 0.05 against a bound of 0.05
        /// passes without a warning.
        /// </summary>
        public float Minimum => (float)minimum;
        public float Maximum => (float)maximum;
    }

    sealed class Knob(FieldInfo value, TunedAttribute mark)
    {
        readonly object shipped = value.GetValue(null)!;

        public string Key => PREFIX + mark.Suffix;
        public string What => mark.What;
        public string Default => Text(shipped);
        public bool IsTurned { get; private set; }

        public string Read() => Text(value.GetValue(null)!);

        public void Reset()
        {
            value.SetValue(null, shipped);
            IsTurned = false;
        }

        /// <summary>
        /// Whole numbers are rounded before they are clamped, and halves go to the even neighbour:
        /// 2.5 becomes 2. NaN and infinity are refused.
        /// </summary>
        public void Apply(string text)
        {
            if (shipped is bool) ApplySwitch(text);
            else if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) || !float.IsFinite(number))
                Reject(text, shipped is int ? "not a whole number" : "not a number");
            else if (shipped is int) Store((int)Clamp(MathF.Round(number), text));
            else Store(Clamp(number, text));
        }

        public void Reject(string text, string reason) => Log.Warning($"[QEL-TUNE] ignoring {Key} = '{text}': {reason} (shipped default kept)");

        void ApplySwitch(string text)
        {
            var word = text.Trim().ToLowerInvariant();
            if (word is "true" or "1" or "yes" or "on") Store(true);
            else if (word is "false" or "0" or "no" or "off") Store(false);
            else Reject(text, "not a true/false value");
        }

        float Clamp(float number, string text)
        {
            var used = Math.Clamp(number, mark.Minimum, mark.Maximum);
            if (used != number)
                Log.Warning($"[QEL-TUNE] {Key} = '{text}' is outside the allowed range "
                    + Invariant($"[{mark.Minimum} .. {mark.Maximum}]; USING {used} instead."));
            return used;
        }

        /// <summary>
        /// The boxed type must fit the field, because reflection does not narrow a float to an int;
        /// hence the cast in Apply.
        /// </summary>
        void Store(object turned)
        {
            value.SetValue(null, turned);
            IsTurned = true;
        }

        static string Text(object held) => held is bool isOn ? (isOn ? "true" : "false") : Invariant($"{held}");
    }
}
