using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.UI;

/// <summary>The map of the floor, with where the hero is. Any press closes it.</summary>
public sealed partial class CoreMapScreen : CoreRunOverlay
{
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
        if (ModalOpen)
            m_Map.Tick(deltaTime);
    }
}
