using Wuvi.Characters;
using Wuvi.Characters.Wearables.Clinic;

namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>A jar of mask cream. Held over somebody, it puts a sheet on the face, which fades away after a while.</summary>
public sealed class FaceMask_MGF : IOSimple
{
    const float SecondsOn = 3, Faded = 0.2f, InFrontOfFace = 0.02f, Size = 0.95f;

    /// <summary>The sheet. What is seen is only its picture.</summary>
    public Template faceMask = null!;

    /// <summary>Heard when it is put on.</summary>
    [SoundKey] public string? wearSound;

    Link<Node> instObj;

    public override void Init()
    {
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        base.Init();
    }

    /// <summary>While it is held, the ground is nothing to hover over.</summary>
    public override void OnSelected()
    {
        onReleaseFilter.RemoveInteractors(ID.GROUND);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        onReleaseFilter.AddInteractors(ID.GROUND);
        base.OnReleased();
    }

    /// <summary>
    /// It never keeps a person hovered, so it is asked again at every step, and the next sheet comes as soon as the last has gone.
    /// </summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is CharacterBehaviour person && instObj.Value == null) PutOn(person);
        return base.OnHoverEnter(interactor);
    }

    void PutOn(CharacterBehaviour person)
    {
        var face = person.Rig["maskWear"].Node;
        float height = faceMask.Get<IOFaceSheet>()?.height ?? 0;
        var sheet = new Node("face sheet", face) { LocalPosition = new(0, height, -InFrontOfFace), LocalScale = new(Size) };
        sheet.Portray(faceMask);
        instObj = sheet;
        iSystem.Audio.PlayOneShot(wearSound);
        sheet.Run(Vanish(sheet));
    }

    static Steps Vanish(Node sheet)
    {
        yield return Wait.Seconds(SecondsOn);
        for (float alpha = 1; alpha > Faded; alpha -= Stage.TickSeconds)
        {
            sheet.Flourish.Alpha = alpha;
            yield return Wait.Frame;
        }
        sheet.Destroy();
    }
}
