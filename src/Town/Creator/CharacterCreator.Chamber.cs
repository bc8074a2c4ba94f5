using Wuvi.Characters;
using Wuvi.Characters.Variants;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Creator;

// Who is in the chamber. There is one at a time; whoever makes room goes into the drawer, and no look is lost on the way.
public sealed partial class CharacterCreator
{
    const float ArcHeight = 1.5f, Landing = 0.8f, QuickStep = 0.05f, SlowStep = 0.01f, GrowthPerTick = 0.2f;
    const float LongestWaitForNext = 3;

    /// <summary>Where her pivot goes.</summary>
    [Place] public Vector3 characterStandPoint;

    /// <summary>The size of whoever stands in the chamber.</summary>
    public Vector2 characterScale = Vector2.One;

    /// <summary>The node under which she hangs who is being dressed.</summary>
    [Own] public Node selectedCharacter = null!;

    /// <summary>Hides how somebody begins anew.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when somebody else comes, and whenever a picture is chosen.</summary>
    [SoundKey] public string? characterSwitchSound;

    TimedTask? settingNewCharacter, saving, resetting;
    (string Body, JsonNode Form, Links<IObject> TakenOff)? beforeReset;

    /// <summary>She is on her way to her place.</summary>
    public bool IsMoving => settingNewCharacter is { IsRunning: true };

    public bool IsBusy => IsMoving || saving is { IsRunning: true } || resetting is { IsRunning: true };

    CharacterPalette? Drawer => iSystem?.gameplay.palette;

    /// <summary>
    /// Whom the open drawer offers, once all are there: whoever makes somebody new is not to change a friend, wherever she is in the town.
    /// </summary>
    public List<CharacterBehaviour> Newcomers
    {
        get
        {
            var waiting = Drawer?.content.GetCharactersLoadedInPalette() ?? [];
            if (waiting.Any(someone => someone is PalettePlaceHolder)) return [];
            return waiting.OfType<CharacterBehaviour>().GroupBy(Rank).MinBy(group => group.Key)?.ToList() ?? [];

            static int Rank(CharacterBehaviour someone) => !someone.IsBlank ? 2 : ISystemTab.IsAnywhere(someone.PreferredGuid) ? 1 : 0;
        }
    }

    /// <summary>Takes somebody whom the child has made; whoever was here goes into the drawer. False when it cannot be now.</summary>
    /// <param name="lerp">She flies in.</param>
    /// <param name="saveData">Whoever was here is saved first.</param>
    public bool SetCharacter(CharacterBehaviour? newCharacter, bool lerp, bool saveData)
    {
        if (IsMoving) return false;
        if (saveData) SaveData();
        // Saved as one whom the child has made, somebody of the town would be there twice.
        if (newCharacter is null or NakedCharacterBehaviour or { CustomizedGuid: "" } || newCharacter == character.Value) return false;
        iSystem.Audio.PlayOneShot(characterSwitchSound);
        var before = Release();
        Drawer?.content.RemoveObjectFromPalette(newCharacter);
        TakeIn(newCharacter);
        if (lerp) settingNewCharacter = newCharacter.Run(MoveCharacterInChamber(newCharacter, characterStandPoint, characterScale));
        else (newCharacter.LocalPosition, newCharacter.LocalScale) = (characterStandPoint, characterScale);
        GiveBack(before);
        return true;
    }

    /// <summary>Lets go of whoever is here. The caller finds her a place.</summary>
    public CharacterBehaviour? Release()
    {
        settingNewCharacter?.Stop();
        if (character.Value is not { } former) return null;
        character = null;
        former.IsStatic = false;
        former.SetParent(null);
        return former;
    }

    /// <summary>Sends somebody into the drawer, which opens for her.</summary>
    public void GiveBack(CharacterBehaviour? someone)
    {
        if (someone == null || Drawer is not { } drawer) return;
        if (drawer.IsShowing != State.Visible) drawer.TogglePalette();
        someone.Node.Position = someone.Position.SetZ(InteractiveSystem.DRAG_Z_ORDER);
        drawer.content.OnCharacterDropped(someone);
    }

    /// <summary>
    /// Keeps her looks whenever somebody is kept or leaves. Blank and untouched since the reset, she gets them back: nobody meant that.
    /// </summary>
    public void SaveData()
    {
        UndoReset();
        Keep();
    }

    /// <summary>The green button: she is proud and kept, and the next one comes.</summary>
    public void GreenButtonClicked()
    {
        if (!IsBusy) saving = Run(_GreenButtonClicked());
    }

    /// <summary>
    /// She begins anew, without hair and in underwear. A child who only wondered what the button does taps it again, and has her back.
    /// </summary>
    public void Reset()
    {
        if (character.Value is not { } person || resetting is { IsRunning: true }) return;
        iSystem.Audio.PlayOneShot(resetSound);
        resetting = Run(ResetSequence(person.PreferredGuid));
    }

    protected override void ChangeBody(Template body)
    {
        if (IsBusy || character.Value is not { } person || Drawer is not { } drawer) return;
        iSystem.Audio.PlayOneShot(characterSwitchSound);
        var former = beforeReset;
        drawer.database.ChangeBody(ref person, body);
        TakeIn(person);
        beforeReset = former;
        person.Squash();
        Keep();
    }

    void TakeIn(CharacterBehaviour person)
    {
        (character, beforeReset) = (person, null);
        person.MoveTask?.Stop();
        person.SetParent(null);
        Drawer?.TransferObjectToCurrentScene(person);
        person.Node.SetParent(selectedCharacter);
        // Nothing pulls her down, and she is none of the things that lie about in the room.
        person.IsStatic = true;
        // The pictures are in her colours, and none is marked for her yet.
        ShowPage(categoryObj.Name);
    }

    /// <summary>She rises in an arc above her place, and drops onto it.</summary>
    Steps MoveCharacterInChamber(CharacterBehaviour person, Vector3 target, Vector2 targetScale)
    {
        var start = person.LocalPosition;
        float middleY = target.Y + ArcHeight;
        for (float step = 0; ;)
        {
            person.LocalScale = Vector2.Lerp(person.LocalScale, targetScale, GrowthPerTick);
            step += step < Landing ? QuickStep : SlowStep;
            if (step >= 1) break;
            bool isRising = step < Landing;
            person.LocalPosition = new(
                Easing.EaseInCirc(person.LocalPosition.X, target.X, step),
                isRising
                    ? Easing.EaseOutCirc(start.Y, middleY, step / Landing)
                    : Easing.EaseOutCirc(middleY, target.Y, (step - Landing) / (1 - Landing)),
                isRising ? start.Z : target.Z);
            yield return Wait.Frame;
        }
        (person.LocalPosition, person.LocalScale) = (target, targetScale);
    }

    Steps _GreenButtonClicked()
    {
        var manager = GameManager_2.Instance;
        manager.BlockInputs(true);
        try
        {
            SaveData();
            Play("Save Mode Animation");
            yield return Wait.Seconds(2);
            if (Drawer is not { } drawer) yield break;
            if (drawer.IsShowing != State.Visible)
            {
                drawer.TogglePalette();
                yield return Wait.Seconds(1);
            }
            // The page fills slowly.
            yield return Wait.Until(() => Newcomers.Count > 0, LongestWaitForNext);
            SetCharacter(Newcomers.FirstOrDefault(), lerp: true, saveData: true);
            yield return Wait.Seconds(2);
            drawer.Close();
            yield return Wait.Seconds(1);
        }
        finally
        {
            // On a journey the curtain gives the fingers back.
            manager.BlockInputs(SceneBuilder.Instance.IsSceneLoading);
        }
    }

    Steps ResetSequence(string whom)
    {
        poof?.Burst(20);
        yield return Wait.Seconds(0.2f);
        // Somebody else may have taken her place meanwhile, who is to keep her looks.
        if (character.Value is not { } person || person.PreferredGuid != whom || Drawer is not { } drawer) yield break;
        settingNewCharacter?.Stop();
        if (!UndoReset())
        {
            var (body, form) = (person.PrefabGuid, person.ToJSON());
            // On the stage below, where the child finds it.
            Links<IObject> takenOff = [.. person.ShedThingsOfTown()];
            drawer.database.ResetCustomCharacter(ref person, characterStandPoint, characterScale, creatorType);
            TakeIn(person);
            beforeReset = (body, form, takenOff);
            (person.LocalPosition, person.LocalScale) = (characterStandPoint, characterScale);
        }
        Keep();
    }

    bool UndoReset()
    {
        if (beforeReset is not var (guid, form, takenOff) || character.Value is not { } person
            || AssetLoader.instance.LoadAssetByGUID<Template>(guid) is not { } body) return false;
        // All that she had comes back with her.
        foreach (var thing in takenOff) thing.DestroySceneObject();
        iSystem.Ledger.UsedUp(person);
        Drawer?.database.ChangeBody(ref person, body, form);
        iSystem.Ledger.Made(person);
        TakeIn(person);
        (person.LocalPosition, person.LocalScale) = (characterStandPoint, characterScale);
        return true;
    }

    void Keep()
    {
        if (character.Value is not { } person) return;
        Drawer?.database.SaveCustomCharacter(person);
        iSystem.Save();
    }
}
