/*
 * Draws a mesh triangle by triangle in world space. Draw walks the index list in threes, PointOf
 * turns each index into a corner, and the brush gets the triangles whose box meets the view. As a
 * backdrop it has infinite bounds in the renderer list, so this test does the culling by view.
 * Detaching destroys the mesh, which is why a copied renderer takes a copy of its own.
 */
namespace Veyldrift.Engine;

/// <summary>Shows a mesh with the "_MainTex" of its material, behind all else of its order. The mesh is destroyed with it.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>
    /// A new mesh needs no InvalidateBounds, because the list stores infinite bounds for a backdrop
    /// whatever its mesh.
    /// </summary>
    public Mesh? Mesh { get => Read(field); set => field = CanWrite ? value : field; }

    public override Bounds Bounds => Transform.WorldMatrix.Enclose(Mesh?.Bounds ?? default);

    internal override bool IsBackdrop => true;

    internal override void Draw(DrawList list)
    {
        if (Mesh is not { IsDestroyed: false } mesh || !list.Brush.Begin(this) || !list.Brush.SetMaterialPicture())
            return;

        var world = Transform.WorldMatrix;
        var view = new Bounds(list.View.Center, list.View.Size);
        for (var indices = mesh.Triangles; indices is [var first, var second, var third, ..]; indices = indices[3..])
        {
            // As uint a negative index becomes huge, so one comparison covers both ends: with 4
            // positions, -1 turns into 4294967295 and is skipped just like 4.
            if (Math.Max((uint)first, Math.Max((uint)second, (uint)third)) >= mesh.Positions.Length)
                continue;

            BrushPoint a = PointOf(mesh, first, world), b = PointOf(mesh, second, world), c = PointOf(mesh, third, world);
            if (Bounds.Around([a.Position, b.Position, c.Position]).Intersects(view))
                list.Brush.Add(a, b, c);
        }
    }

    internal override void OnCopied(Component template)
    {
        base.OnCopied(template);
        if (((MeshRenderer)template).Mesh is { IsDestroyed: false } mesh)
            Mesh = mesh.Copy();
    }

    internal override void OnDetached() => Mesh?.Destroy();

    private static BrushPoint PointOf(Mesh mesh, int index, in Matrix2D world) => new(
        world.Point(mesh.Positions[index]),
        mesh.Uvs.Length == mesh.Positions.Length ? mesh.Uvs[index] : Vector2.Zero,
        mesh.Colors.Length == mesh.Positions.Length ? mesh.Colors[index] : Color.White);
}
