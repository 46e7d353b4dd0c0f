/*
 * Gives an enemy a point light when its definition has a visible light colour and the service has
 * a place left among its limited number. SetupLight begins with ReleaseLight, so that a place
 * already held goes back before a new one is asked for. The light object is reused while it
 * exists, and m_LightReserved keeps repeated releases from lowering the service's count twice.
 */
using Veyldrift.CombatSystems;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float UsualLightIntensity = 0.9f;
    private const float UsualLightRadius = 2.5f;
    private const float SmallestLightRadius = 0.3f;

    private SceneObject? m_LightObject;
    private Light? m_Light;
    private bool m_LightReserved;

    private void SetupLight()
    {
        ReleaseLight();
        // The colour is tested first, because TryReserveLight takes a place as soon as it
        // succeeds.
        if (Def.LightColor.A <= 0.01f || !Svc.TryReserveLight())
            return;

        m_LightReserved = true;
        float intensity = MathF.Max(0f, Extra("light_intensity", UsualLightIntensity));
        float radius = MathF.Max(SmallestLightRadius, Extra("light_radius", UsualLightRadius) * ScaleMul);
        if (!m_LightObject.Exists())
        {
            m_LightObject = Cue.AttachLight(SceneObject, Def.LightColor, intensity, radius).OrNone()
                            ?? CombatLights.CreatePoint(SceneObject, "Light")!.SceneObject;
            m_Light = m_LightObject.GetInChildren<Light>(includeInactive: true);
        }

        m_LightObject.SetParent(SceneObject);
        m_LightObject.Transform.LocalPosition = CenterOffset;
        m_LightObject.Active = true;
        CombatLights.Configure(m_Light, Def.LightColor, intensity, radius);
        if (m_Light.Exists())
            m_Light.Enabled = true;
    }

    /// <summary>Makes way for another enemy's light; the object stays for the next life.</summary>
    private void ReleaseLight()
    {
        if (m_LightObject.Exists())
            m_LightObject.Active = false;
        if (m_LightReserved)
            Svc.ReleaseLight();
        m_LightReserved = false;
    }
}
