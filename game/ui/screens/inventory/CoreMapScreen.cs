using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.UI;

/// <summary>The map of the floor, with where the hero is. Any press closes it.</summary>
public sealed partial class CoreMapScreen : CoreRunOverlay
{
    public override Asked Asks => Asked.Everyone;

    protected override bool CanOpen => base.CanOpen && CoreRefs.Dungeon is not null;

    protected override void Refresh()
    {
        var run = CoreRefs.RunState!;
        m_Depth.Text = Loc.T("ui.core.act_floor", RunMath.Roman(run.Act), run.FloorInAct);
        m_Realm.Text = ContentDB.Biomes.TryGet(run.BiomeId, out var biome) ? CoreText.Name(biome) : CoreText.Humanize(run.BiomeId);
        m_Map.MarkDirty();
        m_Map.Tick(0f);
    }

    protected override void Tick(float deltaTime)
    {
        if (!ModalOpen)
            return;

        m_Map.Tick(deltaTime);

        // There is nothing up there to walk to, and the same button has opened it.
        if (InputFocus.Hears(this) && CoreKeys.ScreenPad?.WasPressed(Deed.Map) == true)
            Close();
    }
}
