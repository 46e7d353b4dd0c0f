/*
 * Starts story scenes: most go straight to the cinematics service, while Lifeline only sets a flag
 * in the profile.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Gallery;

internal static class CinematicScreens
{
    [Screen("epilogue", GameState.Hub)]
    private static void Epilogue(VeteranGame game) => FlowRuntime.Cinematics!.StartEpilogue(trueEnding: true, fromResults: false);

    [Screen("lifeline", GameState.Hub)]
    private static void Lifeline(VeteranGame game) => Profile.Data.SetFlag("lifeline.announce");

    /// <summary>
    /// Placed three units right and two up from the player's own hero, who must therefore exist
    /// already.
    /// </summary>
    [Screen("last-lord", GameState.Run)]
    private static void LastLord(VeteranGame game) =>
        FlowRuntime.Cinematics!.PlayRemoteLastLord("nhalgor", Party.Own.Hero!.Position + new Vector2(3f, 2f), trueEnding: true);

    [Screen("intro", GameState.Hub)]
    private static void Intro(VeteranGame game) => GameServices.Get<ICinematics>()!.Rewatch(ending: false, trueEnding: false);
}
