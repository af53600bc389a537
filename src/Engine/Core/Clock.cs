namespace Diya; public static class Clock { }
