using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>
/// One cast of a skill, with its numbers: the hero's rank and stats are in them. Each is taken from the skill's row, and where the row is
/// silent it is the behaviour's own, which is passed in.
/// </summary>
/// <param name="Rank">1 or more.</param>
/// <param name="Aim">Has length 1.</param>
internal readonly record struct SkillContext(SkillDef Def, int Rank, IPlayer Caster, Vector2 Aim)
{
    private const float SmallestArea = 0.5f;

    public int RankAbove1 => Rank - 1;

    /// <summary>The caster's feet.</summary>
    public Vector2 Position => Caster.Position;

    public Vector2 Center => PlayerUtil.Center(Caster);

    /// <summary>How the hero's stats widen what its skills reach.</summary>
    public float AreaMult => MathF.Max(SmallestArea, 1f + Caster.Stats.Get(StatType.AreaSize));

    /// <inheritdoc cref="PlayerUtil.Muzzle"/>
    public Vector2 Muzzle(Vector2 way) => PlayerUtil.Muzzle(Caster, way);

    public float Damage(float own) => Or(Def.Damage, own) * (1f + MathF.Max(0f, Def.DamagePerRank) * RankAbove1);

    public float Radius(float own) => Or(Def.Radius, own) * AreaMult;

    public float Duration(float own) => Or(Def.Duration, own) + Extra("DurationPerRank", 0f) * RankAbove1;

    public float Range(float own) => Or(Def.Range, own);

    /// <summary>A count of 1 means that the row names none.</summary>
    public int Count(int own) => Def.Count >= 2 ? Def.Count : own;

    /// <summary>Physical means that the row names no element.</summary>
    public Element Element(Element own) => Def.Element != Combat.Element.Physical ? Def.Element : own;

    public StatusSpec Status(StatusSpec own) => Def.Status == StatusType.None
        ? own
        : new(Def.Status, Or(Def.StatusChance, own.Chance), Or(Def.StatusPower, own.Power), Or(Def.StatusDuration, own.Duration));

    public string Fx(string own) => string.IsNullOrEmpty(Def.FxKey) ? own : Def.FxKey;

    public string Sfx(string own) => string.IsNullOrEmpty(Def.SfxKey) ? own : Def.SfxKey;

    /// <summary>One of the row's named numbers.</summary>
    public float Extra(string name, float own) => Def.GetExtra(name, own);

    private static float Or(float given, float own) => given > 0f ? given : own;
}
