/*
 * Lists the start-up work as method references in three stages, so building the table runs none of
 * it; the methods run when the holder of Stages invokes them. The resets do more than clear old
 * values: Layers.ResetStatics sets which physics layers collide, and AudioRegistry.ResetStatics
 * registers the source that its first look-up loads from. A class whose statics need this must
 * therefore be entered here, since nothing in this table finds it by itself.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Core;

/// <summary>Everything that runs before the first frame, stage by stage.</summary>
public static class Startup
{
    /// <summary>
    /// Built once, when the class is first used, and shared by all readers. The resets are sorted
    /// by class name, so an entry's place says nothing about what it depends on; a step that needs
    /// another reset done first belongs in Boot, as GameRoot does with its reset above and
    /// AutoCreate there.
    /// </summary>
    public static StartStages Stages { get; } = new()
    {
        First = [ErrorLog.Boot, HeadStart.Begin],
        Resets =
        [
            Art.ResetStatics,
            ArtResources.ResetStatics,
            AudioRegistry.ResetStatics,
            CanvasAspectGuard.ResetStatics,
            CinematicState.ResetStatics,
            CoopInput.ResetStatics,
            CoopSeat.ResetStatics,
            CoopState.ResetStatics,
            CoreKeys.ResetStatics,
            CoreRefs.ResetStatics,
            CoreSprites.ResetStatics,
            Difficulty.ResetStatics,
            DrawLayers.ResetStatics,
            DRefs.ResetStatics,
            DungeonLights.ResetStatics,
            EventBus.ResetStatics,
            EventRooms.ResetStatics,
            ExtraAimTargets.ResetStatics,
            FlowLog.ResetStatics,
            FlowRuntime.ResetStatics,
            FontFixes.ResetCjk,
            GameRoot.ResetStatics,
            GameServices.ResetStatics,
            GuestSeat.ResetStatics,
            HeroPace.ResetStatics,
            LanguageFonts.ResetStatics,
            Layers.ResetStatics,
            Loc.ResetStatics,
            NetHooks.ResetStatics,
            PadRumble.ResetStatics,
            PlayerLoadout.ResetStatics,
            PlayerRef.ResetStatics,
            Pool.ResetStatics,
            Profile.ResetStatics,
            QualityTier.ResetStatics,
            RarityFx.ResetStatics,
            ReaperRule.ResetStatics,
            RuntimeAnimatedTile.ResetStatics,
            SecretMinis.ResetStatics,
            ServiceFactories.ResetStatics,
            SettingsApplier.ResetStatics,
            Shaders.ResetStatics,
            SpriteFeet.ResetStatics,
            TextScaler.ResetStatics,
            TileCache.ResetStatics,
            UIKit.ResetKitStatics,
            UITabStrip.ResetStatics,
            VSyncGuard.ResetStatics,
            WeaponText.ResetStatics,
        ],
        Boot = [DevConsole.Boot, LanguageFonts.Start, GameRoot.AutoCreate],
    };
}
