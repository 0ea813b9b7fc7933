/*
 * Previews the two token upgrades for a member of staff, a point of the average or a level of the
 * speciality, and buys the chosen one. Next works out the skills after an upgrade without touching
 * the store, and UpgradeCard compares their effects with the present ones to list the gains. The
 * same card decides whether the purchase is open, and its button leads to MejorarHabilidades.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>What tokens can do for a member of staff, and what would come of it.</summary>
public sealed class StaffUpgrades(ManagerControl hub, StaffItem person) : MemberScreen(hub, person)
{
    /// <summary>
    /// The speciality's level closes both upgrades, so its last level also ends the growth of the
    /// average.
    /// </summary>
    bool IsFullyDeveloped => Member.SpecAbility >= FinalStaffLevel;

    protected override Widget Content() => new Row(16, AverageCard(), Skills.HasSpeciality ? SpecialityCard() : null);

    Card AverageCard()
    {
        var next = Next(StaffUpgrade.Average).Average;
        return UpgradeCard(StaffUpgrade.Average, Blocks.Heading(T("txtAverage")),
            Values.Step((int)Skills.Average, (int)next, Values.Banded(Skills.Average, next, height: 9)), Skills.AverageUse);
    }

    Card SpecialityCard()
    {
        var next = Next(StaffUpgrade.Speciality).Level;
        // The cast keeps the fraction: going from level 2 to 3 marks 3 / 5 = 0.6 of the bar, where
        // whole numbers would give 0.
        var bar = StaffBlocks.LevelBar(Skills, 9).With(level => level.Potential = (float)next / StaffSkills.FullLevel);
        return UpgradeCard(StaffUpgrade.Speciality, Blocks.Heading(Skills.SpecialityName, StaffBlocks.SpecialitySign(Skills, 24)),
            Values.Step(Skills.Level, next, bar), Skills.SpecialityUse,
            next == FinalStaffLevel ? T("txtStaffFinalLevel", next) : null);
    }

    /// <summary>
    /// At the final level the skills come back unchanged, so the cards show no step and no gain.
    /// </summary>
    StaffSkills Next(StaffUpgrade upgrade) => IsFullyDeveloped ? Skills : Skills.After(upgrade);

    Card UpgradeCard(StaffUpgrade upgrade, Row heading, Column step, string use, string? warning = null)
    {
        // Both lists come from the same kind, so Zip pairs like with like. The formatted texts are
        // compared, so a gain lost in rounding counts as none. A scout going from level 2 to 3
        // changes from 4 to 6 juniors' points, while a point of the average changes nothing.
        var changes = Skills.Effects.Zip(Next(upgrade).Effects).Where(effect => effect.First != effect.Second)
            .Select(effect => Costs.Change(effect.First.Caption, effect.First.Value, effect.Second.Value).High(40)).ToList();
        var tokens = Store.Tokens(Db);
        // The limit on the average applies to an upgrade that brings points, so a member at the
        // best average can still gain levels.
        var isAtTheTop = IsFullyDeveloped || (upgrade.Points > 0 && Member.Media >= BestStaffAverage);
        // The limit is named before a lack of tokens, as more tokens would not help there. With 30
        // tokens the average at 25 is open and the speciality at 50 is not.
        var obstacle = isAtTheTop ? T("txtFullyDeveloped") : tokens < upgrade.Tokens ? T("txtNeedsTokens", upgrade.Tokens) : null;
        // The average gives up its emphasis when a speciality level is affordable and changes an
        // effect.
        var kind = changes.Count > 0 && (upgrade == StaffUpgrade.Speciality || !SpecialityPays) ? ButtonKind.Primary : ButtonKind.Secondary;
        return new Card(12,
            heading,
            step,
            Blocks.Paragraph(use),
            warning is null ? null : Blocks.Paragraph(warning),
            new Spacer(),
            Blocks.Ruled([
                .. changes,
                changes.Count == 0 ? Values.Fact(T("txtStaffEffectOnRiders"), T("txtStaffNoEffect"), Colours.Red).High(40) : null,
                Values.Fact(T("txtTokensOnce"), N(upgrade.Tokens), tokens < upgrade.Tokens ? Colours.Red : null).High(40),
                Values.Fact(T("txtPerDay"), T("txtStaffUnchanged")).High(40)]),
            new Button(obstacle ?? T("txtStaffBuyUpgrade", upgrade.Tokens), () => MejorarHabilidades(upgrade), kind, "coins")
                .Large().Named("Buy").EnabledIf(obstacle is null)).Named(upgrade.Name).Grow();
    }

    /// <summary>Where a level does anything, it does more for its tokens than a point of the average.</summary>
    bool SpecialityPays =>
        Store.Tokens(Db) >= StaffUpgrade.Speciality.Tokens && !Skills.Effects.SequenceEqual(Next(StaffUpgrade.Speciality).Effects);

    /// <summary>
    /// Expects that UpgradeCard found no obstacle. The upgrade and its tokens are booked together,
    /// then two steps back leave this screen and the one beneath it.
    /// </summary>
    void MejorarHabilidades(StaffUpgrade upgrade)
    {
        Contracts.Upgrade(Member, upgrade);
        Notices.Good(T("txtStaffUpgraded", Member.FullName));
        Hub.Back();
        Hub.Back();
    }
}
