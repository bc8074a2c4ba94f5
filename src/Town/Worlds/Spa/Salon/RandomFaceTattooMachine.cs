using Wuvi.Characters.Skin;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>A booth with two buttons: one paints a picture onto the face of whoever stands in it, the other washes the face.</summary>
public sealed class RandomFaceTattooMachine() : PersonalBooth(ID.RANDOM_FACE_TATTOO_MACHINE)
{
    /// <summary>The pictures, one of which is chosen.</summary>
    [OnDemand] public List<Sprite> tattoos = [];

    /// <summary>The first picture of a visit joins those of earlier visits, and does not replace them.</summary>
    public bool multiTattoo = true;

    /// <summary>To paint, and to wash.</summary>
    [Own] public Button randomBtn = null!, resetBtn = null!;

    /// <summary>Heard when something is painted, and when it is washed away.</summary>
    [SoundKey] public string? sound, washSound;

    bool rendererCreated;

    FaceTattooHandler? Face => character?.FaceTattooHandler;

    public override void Init()
    {
        base.Init();
        randomBtn.Clicked += ApplyRandomTattoo;
        resetBtn.Clicked += ClearTattoos;
        this.PaintAhead(needs => needs.Add(tattoos));
    }

    /// <summary>A second press in the same visit changes the picture.</summary>
    public void ApplyRandomTattoo()
    {
        if (Face is not { } face) return;
        iSystem.Audio.PlayOneShot(sound);
        if (rendererCreated) face.ModifyLastTatto(tattoos.GetRandomElement());
        else
        {
            if (!multiTattoo) face.ClearAllTattoo();
            face.AddNewTattoo(tattoos.GetRandomElement());
            rendererCreated = true;
        }
    }

    public void ClearTattoos()
    {
        if (Face is not { } face) return;
        iSystem.Audio.PlayOneShot(washSound);
        face.ClearAllTattoo();
    }

    protected override void OnEntered() => rendererCreated = false;
}
