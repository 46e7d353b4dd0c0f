/*
 * Turns the sprites, textures and materials that captured nodes use into numbers, and opens a
 * definition for whatever the guest cannot look up. SpriteRef and TextureRef ask the registry
 * first and then a table of runtime pictures; MaterialId also notices changed values by their
 * hash. What a renderer lays over its material is read into m_Block, one scratch block that holds
 * only the node read last. After ForgetAssets, runtime pictures and materials are defined anew
 * when next met.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Veyldrift.Gfx;

namespace Veyldrift.Net.Mirror;

// Names sprites, textures and materials by numbers, and describes those that the guest cannot know when they are first met.
public sealed partial class MirrorCapture
{
    // Held weakly, because painted gear frees its pictures as soon as nobody holds the sprite any more.
    private readonly ConditionalWeakTable<Sprite, RuntimeAsset> m_RuntimeSprites = [];
    private readonly ConditionalWeakTable<Texture, RuntimeAsset> m_RuntimeTextures = [];
    private readonly Dictionary<Material, KnownMaterial> m_Materials = [];
    private readonly PropertyBlock m_Block = new();
    /// <summary>
    /// Sprites and textures draw from this one counter, so no two runtime pictures share a number.
    /// ForgetAssets does not set it back, so old numbers are not given out again.
    /// </summary>
    private uint m_NextReference = MirrorLimits.FirstRuntimeReference;
    /// <summary>
    /// Raised before it is used: the first material becomes 1, and 0 stays free for none.
    /// </summary>
    private int m_LastMaterial;

    /// <summary>The registry's key of a font, by which the guest finds its own copy; else the font's name.</summary>
    public static string FontKey(Font? font)
    {
        if (!font.Exists())
            return "";

        foreach (var entry in Art.Registry?.Fonts ?? [])
        {
            if (entry.FontAsset == font)
                return entry.Key;
        }

        return font.Name;
    }

    /// <summary>For a new guest, who has received no picture and no material yet. Everything gets a new number.</summary>
    public void ForgetAssets()
    {
        m_RuntimeSprites.Clear();
        m_RuntimeTextures.Clear();
        m_Materials.Clear();
    }

    private void ForgetDestroyedMaterials()
    {
        foreach (var material in m_Materials.Keys)
        {
            // Dictionary allows Remove during its own enumeration in current .NET; adding here
            // would break the loop.
            if (material.IsDestroyed)
                m_Materials.Remove(material);
        }
    }

    private uint SpriteRef(Sprite? sprite)
    {
        if (!sprite.Exists())
            return 0;

        // Registry places begin at 0, which here would mean no sprite, so they travel one higher:
        // place 0 as 1, place 41 as 42.
        int registered = MirrorAssets.RegistrySpriteId(sprite);
        if (registered >= 0)
            return (uint)registered + 1;

        // Define runs only on a miss and before the entry is added, so a sprite is described once
        // and later calls just return its number.
        if (!m_RuntimeSprites.TryGetValue(sprite, out var known))
            m_RuntimeSprites.Add(sprite, known = new RuntimeAsset(Define(sprite)));
        return known.Reference;
    }

    private uint TextureRef(Texture? texture)
    {
        if (!texture.Exists())
            return 0;

        // Counted apart from sprites: registry sprite 0 and registry texture 0 both travel as 1,
        // so a number has a meaning only together with its kind.
        int registered = MirrorAssets.RegistryTextureId(texture);
        if (registered >= 0)
            return (uint)registered + 1;

        if (!m_RuntimeTextures.TryGetValue(texture, out var known))
            m_RuntimeTextures.Add(texture, known = new RuntimeAsset(Define(texture)));
        return known.Reference;
    }

    /// <summary>
    /// Asks for all textures before opening the sprite's own definition, because TextureRef may
    /// open one itself. A new texture is thus defined ahead of the sprite, and the TextureRef calls
    /// further down only look numbers up.
    /// </summary>
    private uint Define(Sprite sprite)
    {
        uint texture = TextureRef(sprite.Texture);
        foreach (var (_, extra) in sprite.ExtraTextures)
            TextureRef(extra);

        var definition = Open(MirrorOperation.Sprite);
        uint reference = m_NextReference++;
        definition.VarUInt(reference);
        definition.VarUInt(texture);
        Write(definition, new Vector4(sprite.Rect.X, sprite.Rect.Y, sprite.Rect.Width, sprite.Rect.Height));
        definition.Float(sprite.Pivot.X);
        definition.Float(sprite.Pivot.Y);
        definition.Float(sprite.PixelsPerUnit);
        Write(definition, new Vector4(sprite.Border.Left, sprite.Border.Bottom, sprite.Border.Right, sprite.Border.Top));
        definition.String(sprite.Name);
        definition.VarUInt((uint)sprite.ExtraTextures.Length);
        foreach (var (name, extra) in sprite.ExtraTextures)
        {
            definition.String(name);
            definition.VarUInt(TextureRef(extra));
        }

        return reference;
    }

    private uint Define(Texture texture)
    {
        // Unreadable pixels give null here and an empty span below. The texture still gets its
        // number, size and name, and since the number is remembered, the encoding is not tried
        // again at each use.
        var png = MirrorAssets.EncodePng(texture);
        var definition = Open(MirrorOperation.Texture);
        uint reference = m_NextReference++;
        definition.VarUInt(reference);
        definition.VarUInt((uint)texture.Width);
        definition.VarUInt((uint)texture.Height);
        definition.Byte((byte)texture.Filter);
        definition.Byte((byte)texture.Wrap);
        definition.String(texture.Name);
        definition.Bytes(png.GetValueOrDefault().Span);
        return reference;
    }

    /// <summary>Twice a second the values of all materials in view are looked at, and those that have changed are described again.</summary>
    private int MaterialId(Material? material)
    {
        if (!material.Exists())
            return 0;

        // A miss adds an empty entry at once, which the assignment below fills. The ref points
        // into the dictionary's storage, so nothing may be added to m_Materials while it is in
        // use.
        ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(m_Materials, material, out bool isKnown);
        // A known material is hashed only on a checking tick, and then once: if forty renderers
        // share it, the first call stamps CheckedAt and the other thirty-nine return here.
        if (isKnown && (!m_ChecksMaterials || known.CheckedAt == m_Tick))
            return known.Id;

        uint hash = HashOf(material);
        bool isTold = isKnown && hash == known.Hash;
        known = new KnownMaterial(isKnown ? known.Id : ++m_LastMaterial, hash, m_Tick);
        int id = known.Id;
        if (!isTold)
            Define(material, id);
        return id;
    }

    private void Define(Material material, int id)
    {
        foreach (ref readonly var property in material.Program.Properties)
        {
            if (IsExtraTexture(property))
                TextureRef(material.GetTexture(property.Id));
        }

        var definition = Open(MirrorOperation.Material);
        definition.VarUInt((uint)id);
        definition.String(material.Program.Name);
        definition.String(material.Name);
        definition.VarUInt((uint)material.Keywords.Count);
        for (int i = 0; i < material.Keywords.Count; i++)
            definition.String(material.Keywords[i]);

        definition.VarUInt((uint)material.Program.Properties.Length);
        foreach (ref readonly var property in material.Program.Properties)
            Write(definition, property, material.GetVector(property.Id), material.GetTexture(property.Id));
        definition.VarInt(material.RenderQueue);
    }

    private void WriteBlock(NetWriter writer, Node node)
    {
        uint count = 0;
        // If ReadBlock finds nothing, the list is empty and a count of zero is sent. Otherwise
        // both loops must apply the same test, or the count would not match the entries.
        var properties = ReadBlock(node) ? node.Renderer!.Material.Program.Properties : [];
        foreach (ref readonly var property in properties)
            count += IsLaidOver(property) ? 1u : 0u;

        writer.VarUInt(count);
        foreach (ref readonly var property in properties)
        {
            if (IsLaidOver(property))
                Write(writer, property, m_Block.GetVector(property.Id), m_Block.GetTexture(property.Id));
        }
    }

    /// <summary>Takes what the renderer lays over its material, and how much brighter it is than a colour can travel; false if nothing.</summary>
    private bool ReadBlock(Node node)
    {
        bool isBright = node.Gain > 1f;
        if (node.Renderer is not { IsDestroyed: false } renderer || !(renderer.HasBlock || isBright) || !renderer.Material.Exists())
            return false;

        renderer.ReadBlock(m_Block);
        if (isBright && renderer.Material.Has(SpriteProperties.Tint))
        {
            // The block's tint wins over the material's. Only the scratch block is scaled;
            // DiffSprite has divided the colour by the same gain, so the two cancel out.
            var tint = m_Block.IsSet(SpriteProperties.Tint) ? m_Block.GetColor(SpriteProperties.Tint) : renderer.Material.GetColor(SpriteProperties.Tint);
            m_Block.Set(SpriteProperties.Tint, tint.Scaled(node.Gain));
        }

        return true;
    }

    private void Write(NetWriter writer, in ShaderProperty property, Vector4 value, Texture? texture)
    {
        writer.String(property.Name);
        switch (property.Kind)
        {
            case PropertyKind.Color:
                writer.Byte((byte)CarriedProperty.Color);
                Write(writer, value);
                break;
            case PropertyKind.Vector:
                writer.Byte((byte)CarriedProperty.Vector);
                Write(writer, value);
                break;
            case PropertyKind.Texture:
                writer.Byte((byte)CarriedProperty.Texture);
                // A material's definition lists every property, so the main texture needs an entry
                // too and goes out as 0.
                writer.VarUInt(IsExtraTexture(property) ? TextureRef(texture) : 0);
                break;
            default:
                writer.Byte((byte)CarriedProperty.Float);
                writer.Float(value.X);
                break;
        }
    }

    private static void Write(NetWriter writer, Vector4 value)
    {
        writer.Float(value.X);
        writer.Float(value.Y);
        writer.Float(value.Z);
        writer.Float(value.W);
    }

    private static uint HashOf(Material material)
    {
        var hash = new ValueHash();
        foreach (ref readonly var property in material.Program.Properties)
            hash.Add(material.GetVector(property.Id), material.GetTexture(property.Id));
        return hash.Value;
    }

    /// <summary>A value that is set to zero counts, one that is not set does not.</summary>
    private uint HashOfBlock(Node node)
    {
        if (!ReadBlock(node))
            return 0;

        var hash = new ValueHash();
        foreach (ref readonly var property in node.Renderer!.Material.Program.Properties)
        {
            if (IsLaidOver(property))
                hash.Add(m_Block.GetVector(property.Id), m_Block.GetTexture(property.Id));
            else
                hash.Skip();
        }

        return hash.Value;
    }

    /// <summary>
    /// Looks into m_Block, so it is right only after ReadBlock has returned true for the same node.
    /// </summary>
    private bool IsLaidOver(in ShaderProperty property) =>
        m_Block.IsSet(property.Id) && (property.Kind != PropertyKind.Texture || IsExtraTexture(property));

    /// <summary>The main texture is the sprite's own, which the guest has anyway.</summary>
    private static bool IsExtraTexture(in ShaderProperty property) =>
        property.Kind == PropertyKind.Texture && property.Id != SpriteProperties.MainTexture;

    /// <summary>
    /// A class, since ConditionalWeakTable takes only reference types as values.
    /// </summary>
    private sealed record RuntimeAsset(uint Reference);

    private readonly record struct KnownMaterial(int Id, uint Hash, uint CheckedAt);

    /// <summary>Tells whether any of a row of values has changed by more than a thousandth.</summary>
    private struct ValueHash()
    {
        private const uint Factor = 16777619;
        private const float Steps = 1000f;

        public uint Value { get; private set; } = 2166136261;

        /// <summary>
        /// One multiplication for an unset property, where Add with five zero parts makes five;
        /// that keeps unset and zero apart in the hash.
        /// </summary>
        public void Skip() => Value *= Factor;

        public void Add(Vector4 value, Texture? texture)
        {
            // Rounding to thousandths hides small drift: 0.5 and 0.5004 both become 500, while
            // 0.5006 becomes 501.
            Add(Maths.RoundToInt(value.X * Steps));
            Add(Maths.RoundToInt(value.Y * Steps));
            Add(Maths.RoundToInt(value.Z * Steps));
            Add(Maths.RoundToInt(value.W * Steps));
            Add(texture.Exists() ? texture.Id : 0);
        }

        private void Add(int part) => Value = (Value ^ (uint)part) * Factor;
    }
}
