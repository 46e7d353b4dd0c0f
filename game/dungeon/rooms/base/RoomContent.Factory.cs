/*
 * Turns a room plan into the behaviour object that runs the room. Create lets Make pick a fresh
 * object by type and variant, then Init hands it the floor, the plan and its seeded dice. The live
 * room binds itself only later, so Room is still unset on what Create returns.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public abstract partial class RoomContent
{
    public static RoomContent Create(RoomPlan plan, FloorInstance floor)
    {
        var content = Make(plan.Type, plan.Variant);
        // A constructor runs before this, so it cannot use Floor, Plan or Rng yet.
        content.Init(floor, plan);
        return content;
    }

    /// <summary>
    /// The first match wins, so a named variant must stand above its type's catch-all: Elite with
    /// EliteMiniBoss gives MiniBossContent, any other Elite CombatContent.
    /// </summary>
    private static RoomContent Make(RoomType type, RoomVariant variant) => (type, variant) switch
    {
        (RoomType.Combat,    _)                          => new CombatContent(),
        (RoomType.Elite,     RoomVariant.EliteMiniBoss)  => new MiniBossContent(),
        (RoomType.Elite,     _)                          => new CombatContent(),
        (RoomType.Treasure,  RoomVariant.TreasureAmbush) => new TreasureAmbushContent(),
        (RoomType.Treasure,  RoomVariant.RiftReliquary)  => new RiftReliquaryContent(),
        (RoomType.Treasure,  _)                          => new TreasureContent(),
        (RoomType.Shop,      _)                          => new ShopContent(),
        (RoomType.Shrine,    _)                          => new ShrineContent(),
        (RoomType.Secret,    _)                          => new SecretContent(),
        (RoomType.Boss,      _)                          => new BossContent(),
        (RoomType.Exit,      _)                          => new ExitContent(),
        (RoomType.Challenge, _)                          => new ChallengeContent(),
        (RoomType.Event,     _)                          => EventRegistry.Create(variant),
        _                                                => new StartContent(),
    };
}
