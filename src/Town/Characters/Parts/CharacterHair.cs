using Wuvi.Characters.Skin;
using Wuvi.Kit.Tools;

namespace Wuvi.Characters.Parts;

/// <summary>Where sprays and combs meet the hair. What they do is saved with the person.</summary>
public sealed class CharacterHair : IOHoverModify, IRunsUntilStopped
{
    const int StepsOfChange = 18;
    const float StepSeconds = 0.1f, CyclePause = 1;

    Tint? targetHairColor;
    Tint lastHairColor;
    int stepsDone;
    TimedTask? cycleTask;

    [field: Own]
    public CharacterBehaviour character { get; private set; } = null!;

    HairHandler Hair => character.skinData.hairHandler;

    public void Set_Character(CharacterBehaviour owner)
    {
        character = owner;
        SetISystem(owner.GetISystem());
    }

    /// <summary>Only tools find it: a finger goes through to the person.</summary>
    public override void OnRegistered() { }

    public override void OnUnRegistered() { }

    /// <summary>Sprays the hair. More of one colour goes on where the first spray stopped; a cycle of colours ends.</summary>
    public void SelectHairColor(Tint colour)
    {
        if (targetHairColor != colour || stepsDone == StepsOfChange)
            (targetHairColor, lastHairColor, stepsDone) = (colour, Hair.GetHairColor(), 0);
        cycleTask?.Stop();
    }

    /// <summary>Goes from colour to colour, until the next spray or style.</summary>
    public void ChangeHairColor(Tint[] colours)
    {
        cycleTask?.Stop();
        if (colours.Length > 0) cycleTask = Run(Cycle(colours));
    }

    /// <summary>It keeps the colour that it has now. No style leaves the hair as it is.</summary>
    public void SetHairStyle(HairStyle? hairStyle)
    {
        cycleTask?.Stop();
        if (hairStyle != null) Hair.Apply(hairStyle);
    }

    void IRunsUntilStopped.Stop() => cycleTask?.Stop();

    protected override void InitID() => selfID = ID.CHARACTER_HAIR;

    protected override Steps Change()
    {
        while (stepsDone < StepsOfChange && targetHairColor is { } target)
        {
            yield return Wait.Seconds(StepSeconds);
            stepsDone++;
            Hair.SetHairColor(stepsDone == StepsOfChange ? target : Tint.Lerp(lastHairColor, target, (float)stepsDone / StepsOfChange));
        }
    }

    Steps Cycle(Tint[] colours)
    {
        targetHairColor = null;
        for (int index = 0; ; index = (index + 1) % colours.Length)
        {
            var from = Hair.GetHairColor();
            for (float step = 1; step <= StepsOfChange; step++)
            {
                yield return Wait.Seconds(StepSeconds);
                Hair.SetHairColor(Tint.Lerp(from, colours[index], step / StepsOfChange));
            }
            yield return Wait.Seconds(CyclePause);
        }
    }
}
