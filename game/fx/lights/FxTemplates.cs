/*
 * Holds one template of each kind under an inactive root, so that the templates themselves are not
 * active in the scene. Ensure builds one on first use and again if it was destroyed; once the root
 * is gone it builds nothing, so callers must expect null or a destroyed object.
 */
namespace Veyldrift.FX;

/// <summary>What the pool copies loot beams and attached lights from, built at first use.</summary>
internal sealed class FxTemplates
{
    private readonly SceneObject m_Root;
    private SceneObject? m_LootBeam;
    private SceneObject? m_AttachedLight;

    public FxTemplates(SceneObject parent)
    {
        m_Root = new SceneObject("[FX Templates]", parent);
        m_Root.Active = false;
    }

    public SceneObject? LootBeam => Ensure(ref m_LootBeam, LootBeamFx.BuildTemplate);

    public SceneObject? AttachedLight => Ensure(ref m_AttachedLight, AttachedLightFx.BuildTemplate);

    private SceneObject? Ensure(ref SceneObject? template, Func<SceneObject, SceneObject> build)
    {
        if (!template.Exists() && m_Root.Exists())
            template = build(m_Root);
        return template;
    }
}
