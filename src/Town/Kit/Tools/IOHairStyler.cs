using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Skin;

namespace Wuvi.Kit.Tools;

/// <summary>
/// Scissors or a comb. Held on a head it shows style after style of its <see cref="HairStyleAssetManager"/>, and last the person's own;
/// passing by changes nothing.
/// </summary>
public sealed class IOHairStyler : IOHoverDrag
{
    const float SecondsAStyle = 1.2f;

    /// <summary>The puff in which the hair changes: a template with particles.</summary>
    public Template? poofEffect;

    TimedTask? stylingTask;

    protected override void InitID() => (selfID, interactorID) = (ID.SALON_OBJECTS_HOVER, ID.CHARACTER_HAIR);

    protected override void StartOperation(IEntity interactor) => stylingTask = Run(Style(interactor as CharacterHair));

    protected override void StopOperation(IEntity interactor) => stylingTask?.Stop();

    Steps Style(Link<CharacterHair> head)
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsAStyle);
            if (head.Value is not { character: var person } hair) yield break;
            var own = person.Get<Looks>()!.drawings.Select(drawing => new HairStyle(drawing))
                .Where(style => style.foreHairGuid != "").ToList();
            List<HairStyle> styles = [.. Get<HairStyleAssetManager>()!.hairStyles.Except(own), .. own];
            int current = styles.FindIndex(style => style.foreHairGuid == person.Rig["hairWear"].Skin.sprite?.Name);
            hair.SetHairStyle(styles[(current + 1) % styles.Count]);
            person.Emit(poofEffect, hair.Node);
            person.ShowEmotions(Emoji.Happy);
            PlaySound("poof");
        }
    }
}
