using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Tools;

/// <summary>Scissors or a comb. Held on a head it shows style after style, and last the person's own; passing by changes nothing.</summary>
public sealed class IOHairStyler : IOHoverDrag
{
    const string Fore = "hairWear", Back = "hairWearBack";
    const float SecondsAStyle = 1.2f;

    /// <summary>Drawings of hair.</summary>
    public SvgDrawing[] hairStyles = [];

    /// <summary>The puff in which the hair changes: a template with particles.</summary>
    public Template? poofEffect;

    TimedTask? stylingTask;

    protected override void InitID() => (selfID, interactorID) = (ID.SALON_OBJECTS_HOVER, ID.CHARACTER_HAIR);

    protected override void StartOperation(IEntity interactor) => stylingTask = Run(Style(interactor as CharacterHair));

    protected override void StopOperation(IEntity interactor) => stylingTask?.Stop();

    static string GuidOf(SvgDrawing style, string layer) => style.Layers.FirstOrDefault(one => one.Name == layer)?.Sprite.Name ?? "";

    Steps Style(Link<CharacterHair> head)
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsAStyle);
            if (head.Value is not { character: var person } hair) yield break;
            var own = person.Get<Looks>()!.drawings.Where(drawing => GuidOf(drawing, Fore) != "").ToList();
            List<SvgDrawing> styles = [.. hairStyles.Except(own), .. own];
            var next = styles[(styles.FindIndex(style => GuidOf(style, Fore) == person.Rig[Fore].Skin.sprite?.Name) + 1) % styles.Count];
            hair.SetHairStyle(new(GuidOf(next, Fore), GuidOf(next, Back)));
            person.Emit(poofEffect, hair.Node);
            person.ShowEmotions(Emoji.Happy);
            PlaySound("poof");
        }
    }
}
