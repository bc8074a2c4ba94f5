using Wuvi.Characters;
using Wuvi.Kit.Gadgets;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Creator;

/// <summary>
/// The scene in which the child makes people. It has two levels: the stage, a room like any other, and above it the chamber, where one of
/// those whom the child has made is dressed.
/// </summary>
public sealed class CharacterCreatorInteractiveSystem : InteractiveSystem, IDressingStage
{
    const int StageLevel = 0, ChamberLevel = 1;
    const float ChamberX = 0, StageX = -0.7f, SecondsBetweenLooks = 0.5f;

    public bool IsCreatorMode { get; private set; }

    public CharacterPalette? palette => gameplay.palette;

    [field: Own] public CharacterCreator characterCreator => field ??= Node.GetBelow<CharacterCreator>(includeInactive: true)!;

    [field: Own] public IECharacterSpawner characterSpawner => field ??= Node.GetBelow<IECharacterSpawner>(includeInactive: true)!;

    public override Steps OnSceneLoaded(JsonNode configData)
    {
        characterCreator.Init(this);
        characterSpawner.admits = IsOwnPerson;
        yield return Wait.For(base.OnSceneLoaded(configData));
        Run(StartCreator());
    }

    /// <summary>A part that takes touches may have come in at another size.</summary>
    public override void RegisterTouchCollider(Collider collider, IObject owner)
    {
        if (collider.Node != owner.Node) collider.Node.LocalScale = Vector2.One;
        base.RegisterTouchCollider(collider, owner);
    }

    public bool SetCharacter(CharacterBehaviour character, bool saveData) => characterCreator.SetCharacter(character, lerp: true, saveData);

    /// <summary>
    /// Whoever stands in the machine goes into the chamber. The others whom the child has made wait in the drawer, to be chosen, and their
    /// places on the stage wait for them.
    /// </summary>
    public void SwitchToCreator()
    {
        gameplay.NotePeople();
        scrollingListner.SetMultilevelIndex(ChamberLevel, snap: true);
        scrollingListner.JumpTo(ChamberX);
        scrollingListner.lockX = IsCreatorMode = true;
        foreach (var someone in gameplay.paletteObjects.ToList())
            if (IsOwnPerson(someone) && someone != characterSpawner.current.Value) palette?.content.OnCharacterDropped(someone);
        palette?.ToggleFavourites();
        if (characterSpawner.current.Value is CharacterBehaviour waiting)
            characterCreator.SetCharacter(waiting, lerp: false, saveData: false);
    }

    /// <summary>Whoever is in the chamber comes out of the machine.</summary>
    public void SwitchToScene()
    {
        scrollingListner.lockX = IsCreatorMode = false;
        scrollingListner.SetMultilevelIndex(StageLevel, snap: true);
        characterSpawner.SetCharacter(characterCreator.Release());
        scrollingListner.JumpTo(StageX);
        palette?.ToggleFavourites();
        if (palette != null && gameplay.Tab is { } places) Run(BringBack(palette, places));
    }

    /// <summary>Whoever came out of the machine before, and was left there, makes room for who came now.</summary>
    Steps BringBack(CharacterPalette drawer, ISystemTab places)
    {
        yield return Wait.For(places.ApplyPlacement(drawer.database, gameplay.paletteObjects));
        if (characterSpawner.current.Value is not { } newcomer) yield break;
        foreach (var someone in gameplay.paletteObjects.ToList())
            if (someone != newcomer && someone.Parent == null && someone.MainCollider.Bounds.Overlaps(newcomer.MainCollider.Bounds))
                characterSpawner.SendAside(someone);
    }

    /// <summary>The drawer opens, one of those whom the child has made flies into the empty chamber, and it shuts.</summary>
    public Steps BringSomebody()
    {
        if (palette is not { } drawer) yield break;
        while (true)
        {
            // People come one by one into the open drawer. The child may shut it, or be quicker and choose somebody.
            if (drawer.IsShowing != State.Visible) drawer.TogglePalette();
            if (characterCreator.Newcomers is { Count: > 0 } newcomers) SetCharacter(newcomers.GetRandomElement(), saveData: false);
            if (characterCreator.character.Value != null) break;
            yield return Wait.Seconds(SecondsBetweenLooks);
        }
        yield return Wait.Seconds(1);
        drawer.Close();
    }

    protected override void Init()
    {
        base.Init();
        iInputSystem = new CharacterCreatorInputSystem(this);
    }

    /// <summary>The visit begins in the chamber.</summary>
    public Steps StartCreator()
    {
        SwitchToCreator();
        if (characterCreator.character.Value != null) yield break;
        // The child is to see who comes.
        yield return Wait.Until(() => !SceneBuilder.Instance.IsTravelling);
        yield return Wait.For(BringSomebody());
    }

    /// <summary>The people of the town belong to everybody, and stay as they are.</summary>
    static bool IsOwnPerson(IObject someone) => someone is CharacterBehaviour { CustomizedGuid: not "" };
}
