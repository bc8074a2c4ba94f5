/*
 * Narrows a chair to toy dinosaurs, under an ID of its own.
 */
namespace Wuvi.Worlds.StoneAge;

/// <summary>A chair for one toy dinosaur.</summary>
public sealed class IOChairDino : IOChair
{
    public override void Init()
    {
        id = ID.DINOCHAIR;
        onReleaseFilter.AddInteractors(ID.DINO);
        animator = Get<Animator>();
    }

    /// <summary>
    /// The type decides, not the thing's ID; null does not suit either.
    /// </summary>
    public override bool Suits(IObject thing) => thing is IODino;
}
