namespace Veyldrift.Net;

/// <summary>The boxes that stand in the way of the guest's hero.</summary>
public static class NetProps
{
    public const int Most = 2048;

    /// <param name="stopsShots">For each box; one without an entry lets shots pass.</param>
    public static void Write(NetWriter writer, IReadOnlyList<Rect> boxes, IReadOnlyList<bool> stopsShots)
    {
        int count = Math.Min(boxes.Count, Most);
        writer.VarUInt((uint)count);
        for (int i = 0; i < count; i++)
        {
            var box = boxes[i];
            writer.Pixels(box.X);
            writer.Pixels(box.Y);
            writer.Size(box.Width);
            writer.Size(box.Height);
            writer.Bool(i < stopsShots.Count && stopsShots[i]);
        }
    }

    public static Rect[] Read(NetReader reader, out bool[] stopsShots)
    {
        var boxes = new Rect[reader.Count(Most)];
        stopsShots = new bool[boxes.Length];
        for (int i = 0; i < boxes.Length; i++)
        {
            float x = reader.Pixels(), y = reader.Pixels(), width = reader.Size();
            boxes[i] = new Rect(x, y, width, reader.Size());
            stopsShots[i] = reader.Bool();
        }

        return boxes;
    }
}
