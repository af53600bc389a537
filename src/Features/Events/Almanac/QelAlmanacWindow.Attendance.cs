namespace Qel;

// The month's ladder, which the dailies show as well.
public sealed partial class QelAlmanacWindow
{
    void PaintAttendance() { }
}
