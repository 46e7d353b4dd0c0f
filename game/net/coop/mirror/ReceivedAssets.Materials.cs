/*
 * Keeps the host's materials by id and gives them to the nodes that draw with them, whichever
 * comes first. ShowMaterial lets a node wait if its material is unknown, and ReadMaterial serves
 * the waiting nodes once it has come. An entry of null means that the material came but its
 * program cannot be used, so nodes no longer wait for it. Materials and the overrides of single
 * renderers share ReadProperty. Values are read even when nothing can take them, because the
 * reader must end up at the next field.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Net.Mirror;

// Materials, and the values that single renderers lay over them.
internal sealed partial class ReceivedAssets
{
    private const int LongestPropertyName = 64;
    private const int MostKeywords = 32;
    private const int MostProperties = 256;

    // None for a material whose program this game does not have.
    private readonly Dictionary<int, Material?> m_Materials = [];
    private readonly HashSet<DrawnNode> m_WaitingForMaterial = [];
    /// <summary>
    /// Filled anew by each ReadOverrides, so a caller has to be done with it before the next call.
    /// </summary>
    private readonly PropertyBlock m_Overrides = new();

    public void ReadMaterial(NetReader reader)
    {
        int id = (int)reader.VarUInt();
        string programName = reader.String(LongestName), name = reader.String(LongestName);
        var program = FindProgram(programName);
        if (program is null)
            report($"Shader not found: {NetIdentity.Clean(programName)}");

        // Only an id that is new takes from the budget; a material sent again does not.
        if (!m_Materials.TryGetValue(id, out var material))
            Budget.Take(BytesPerAsset);
        if (program is null)
            material = null;
        else if (!material.Exists() || material.Program != program)
            material = new Material(program, name);

        m_Materials[id] = material;
        ReadKeywords(reader, material);
        for (int left = reader.Count(MostProperties); left > 0; left--)
            ReadProperty(reader, material, block: null);
        int queue = reader.VarInt();
        if (material.Exists())
            material.RenderQueue = queue;
        // Nodes that wait for this id take the material, even if it is null, and leave the set;
        // those that wait for others stay.
        m_WaitingForMaterial.RemoveWhere(node =>
        {
            if (node.MaterialId != id)
                return false;

            node.Take(material);
            return true;
        });
    }

    /// <summary>Gives the node its material, at once or as soon as it comes.</summary>
    public void ShowMaterial(DrawnNode node)
    {
        if (!m_Materials.TryGetValue(node.MaterialId, out var material))
        {
            m_WaitingForMaterial.Add(node);
            return;
        }

        // The node may still be listed from an earlier id that had not come.
        m_WaitingForMaterial.Remove(node);
        node.Take(material);
    }

    /// <summary>The values that lie over a renderer's material. The block is the same at every call.</summary>
    public PropertyBlock ReadOverrides(NetReader reader)
    {
        m_Overrides.Clear();
        for (int left = reader.Count(MostProperties); left > 0; left--)
            ReadProperty(reader, material: null, m_Overrides);
        return m_Overrides;
    }

    /// <summary>The cinematics' programs cannot draw in the world.</summary>
    private static ShaderProgram? FindProgram(string name) =>
        ShaderProgram.Find(name) is { } program && program != Shaders.CineUIBlend && program != Shaders.CineProcedural ? program : null;

    private static void ReadKeywords(NetReader reader, Material? material)
    {
        // The keywords are copied first, since switching them off changes the collection that is
        // being walked through. This way a material sent again keeps only the keywords of its
        // newest message.
        foreach (string former in material.OrNone()?.Keywords.ToArray() ?? [])
            material!.SetKeyword(former, false);
        for (int left = reader.Count(MostKeywords); left > 0; left--)
        {
            // Read into a variable first: inside the conditional call, it would be skipped when
            // there is no material.
            string keyword = reader.String(LongestPropertyName);
            material.OrNone()?.SetKeyword(keyword, true);
        }
    }

    /// <summary>Reads one value into the material, if that has such a property, and into the block.</summary>
    private void ReadProperty(NetReader reader, Material? material, PropertyBlock? block)
    {
        Span<char> name = stackalloc char[LongestPropertyName];
        // The name is looked up straight from the stack, without making a string for each
        // property.
        bool isKnown = PropertyId.TryFind(name[..reader.Characters(name)], out var id);
        // A material takes only properties that it has, while a block takes any known one. An
        // unknown name leaves both null, and the value below is read and dropped.
        var values = isKnown && material.Exists() && material.Has(id) ? material : null;
        block = isKnown ? block : null;
        switch ((CarriedProperty)reader.Choice((int)CarriedProperty.Texture))
        {
            case CarriedProperty.Float:
                float number = reader.FiniteFloat();
                values.OrNone()?.Set(id, number);
                block?.Set(id, number);
                break;
            // Both travel as four floats, so a colour is set as a vector too.
            case CarriedProperty.Color or CarriedProperty.Vector:
                float x = reader.FiniteFloat(), y = reader.FiniteFloat(), z = reader.FiniteFloat();
                var vector = new Vector4(x, y, z, reader.FiniteFloat());
                values.OrNone()?.Set(id, vector);
                block?.Set(id, vector);
                break;
            case CarriedProperty.Texture:
                var texture = TextureOf(reader.VarUInt());
                values.OrNone()?.Set(id, texture);
                // A missing texture is still set on a material, but the block is left without that
                // property.
                if (texture.Exists())
                    block?.Set(id, texture);
                break;
        }
    }
}
