using Wuvi.Characters;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Daycare;

/// <summary>
/// A tap, and somebody new comes out: nobody knows who. She lives in the town from then on, with a name of her own. The next one comes
/// when she has been taken away.
/// </summary>
public sealed class CharacterSpawning : IOSimple, IConceals
{
    const float SecondsToMake = 0.5f, SecondsToShow = 0.5f, SecondsToCalmDown = 0.7f;

    /// <summary>The bodies, of which it takes any.</summary>
    public List<Template> characters = [];

    /// <summary>Outfits and shoes, of which everybody new gets one each.</summary>
    public List<Template> outfits = [], shoes = [];

    /// <summary>How the hair of somebody new may be done.</summary>
    public SvgDrawing[] hair = [];

    /// <summary>The colours that the skin and hair of somebody new may have.</summary>
    public Tint[] skins = [], hairColours = [];

    /// <summary>
    /// When it has made so many, only those come out who are in no room just then: no child looks through hundreds of people.
    /// </summary>
    public int mostPeople = 20;

    /// <summary>Where everybody new comes out.</summary>
    [Own] public Node slot = null!;

    [Own] Animator? anim;
    Link<PaletteObject> child;
    TimedTask? production;
    double lastTap = double.NegativeInfinity;

    bool IsBusy => production is { IsRunning: true } || (child.Value != null && Stage.Time - lastTap < SecondsToCalmDown);

    IslandNames World => GameManager_2.Instance.currentSceneData.islandName;

    public override void Init() => anim = Get<Animator>();

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isBusy = IsBusy;
        lastTap = Stage.Time;
        if (isBusy) return true;
        if (child.Value is { } waiting) waiting.Node.SayNo();
        else if (anim != null) production = Run(Produce());
        return true;
    }

    /// <summary>Behind the curtain nobody is reached, nor by a finger that still drums on the box.</summary>
    public bool Conceals(IObject thing, Vector2 point) => IsBusy;

    public override bool Suits(IObject thing) => thing is PaletteObject;

    /// <summary>Whoever was in it when the room was left. Nobody gets in otherwise.</summary>
    public override bool Accepts(IObject thing) => iSystem.IsRestoring && child.Value == null;

    public override void PutBack(IObject thing) => Hold((PaletteObject)thing);

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver is CharacterBehaviour someone)
            foreach (var hand in someone.Hands) hand.OnChildAddedCallback -= MakeRoom;
        child = null;
    }

    /// <summary>There is room for one: whoever is given somebody to carry steps out.</summary>
    void MakeRoom()
    {
        if (child.Value is CharacterBehaviour someone && !iSystem.IsRestoring && someone.Hands.Any(hand => hand.Child is PaletteObject))
            this.LetFallBefore(someone);
    }

    Steps Produce()
    {
        yield return Wait.Frame;
        anim!.Restart("anim1");
        yield return Wait.Seconds(SecondsToMake);
        if (Somebody() is { } someone)
        {
            Hold(someone);
            // She has a file of her own already, and the room's has to know of her.
            iSystem.Save();
        }
        else ShowRefusal();
        yield return Wait.Seconds(SecondsToShow);
        anim.Restart(child.Value != null ? "anim0" : "idle");
    }

    PaletteObject? Somebody()
    {
        if (iSystem.gameplay.palette is not { } palette) return null;
        var known = palette.database.MadeIn(World);
        if (known.Count < mostPeople)
        {
            var newcomer = Make(palette);
            iSystem.Ledger.Made(newcomer);
            return newcomer;
        }
        var someone = known.Select(palette.MoveIn).FirstOrDefault(one => one != null);
        if (someone != null) iSystem.Ledger.CameFromTown(someone);
        return someone;
    }

    CharacterBehaviour Make(CharacterPalette palette)
    {
        var someone = characters.GetRandomElement().Instantiate(slot, slot.Position).Get<CharacterBehaviour>()!;
        someone.CustomizedGuid = CharacterDatabase.NewGuidIn(World);
        someone.wearablesData.Wearing([outfits.GetRandomElement(), shoes.GetRandomElement()]);
        someone.SetISystem(iSystem);
        someone.ApplySkinColor(new(skins.GetRandomElement()));
        someone.ApplyHair((HairAsset)WearableAsset.Of(typeof(HairAsset), hair.GetRandomElement(), Tint.White));
        // The old keep their grey, or they would look like wrinkled children.
        if (someone.Rig.build != "old") someone.ApplyHairColor(hairColours.GetRandomElement());
        palette.Welcome(someone);
        return someone;
    }

    void Hold(PaletteObject someone)
    {
        someone.SetParent(this, slot);
        someone.GlideOnto(default, atOnce: true);
        child = someone;
        foreach (var hand in (someone as CharacterBehaviour)?.Hands ?? []) hand.OnChildAddedCallback += MakeRoom;
        iSystem.gameplay.Tab?.SaveObjectData(someone);
    }
}
