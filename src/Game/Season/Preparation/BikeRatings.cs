namespace Musette.Game.Season;

public static class BikeRatings
{
    extension(BikeItem bike)
    {
        public string KindName => T(bike.BikeCode switch
        {
            2 => "txtBiciEspecialidadMontana",
            3 => "txtBiciEspecialidadContra",
            _ => "txtBiciEstandar",
        });

        /// <summary>The per cent of an <see cref="Ability"/> that the bike lets through; null for one that no bike touches.</summary>
        public int? RatingIn(int ability) => ability switch
        {
            Ability.MidMountain => bike.MediaMontana,
            Ability.HighMountain => bike.AltaMontana,
            Ability.Flat => bike.Llano,
            Ability.TimeTrial => bike.Contra,
            Ability.Cobbles => bike.Paves,
            Ability.Descending => bike.Descenso,
            Ability.Sprint => bike.Sprint,
            _ => null,
        };
    }
}
