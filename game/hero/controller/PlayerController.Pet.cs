/*
 * Keeps the hero's pet in step with the equipped one; in the hub CallPet is repeated at intervals,
 * so it returns early while the id is unchanged.
 */
namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private static readonly Vector2 s_BesideHero = new(0.9f, 0.2f);

    private PetFollower? m_Pet;
    private string m_PetId = "";

    /// <summary>Brings the equipped pet along, and sends any other home.</summary>
    public void CallPet()
    {
        string petId = PlayerLoadout.EquippedPetId() ?? "";
        if (petId == m_PetId)
            return;

        m_PetId = petId;
        if (m_Pet.Exists())
            Cue.Fx("fx.smoke", m_Pet.Transform.Position, scale: 0.6f);
        // The old pet goes first, since the next line overwrites the only reference to it here.
        RemovePet();
        m_Pet = PetFollower.Create(PlayerLoadout.ResolvePet(petId), this, SceneObject.Parent);
    }

    private void RemovePet() => m_Pet.OrNone()?.SceneObject.Destroy();
}
