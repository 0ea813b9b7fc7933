namespace Musette.Game.Store;

// What the database editor changes in its working copy.
public sealed partial class SQLiteControl
{
    public void DeleteRider(string db, int riderCode) => EjecutarNonQuery(db, """
        DELETE FROM Rider WHERE RiderCode = @riderCode;
        DELETE FROM RiderStats WHERE RiderCode = @riderCode;
        DELETE FROM RiderContract WHERE RiderCode = @riderCode
        """, new { riderCode });

    public void UpdateRiderFace(string db, int riderCode, string face) =>
        EjecutarNonQuery(db, "UPDATE Rider SET Face = @face WHERE RiderCode = @riderCode", new { riderCode, face });

    /// <summary>Stores name, age, country, speciality, abilities and traits, and rates the rider anew, in the record too.</summary>
    public void UpdateRiderData(string db, RiderItem rider) => Together(db, () =>
    {
        rider.Average = RiderRating.PlainMean(ability => rider.Stats[ability]);
        rider.AveragePot = RiderRating.PlainMean(rider.Stats.Potential);
        Run(db, """
            UPDATE Rider
            SET Name = @Name, Surname = @Surname, Age = @Age, Country = @Country, Spec = @Spec, Average = @Average, AveragePot = @AveragePot
            WHERE RiderCode = @RiderCode
            """, rider);
        Run(db, $"UPDATE RiderStats SET ({StatColumns}) = ({StatValues}) WHERE RiderCode = @RiderCode",
            With(rider.Stats, new { rider.RiderCode }));
    });

    /// <summary>Changes a club's name, abbreviation, country and kit.</summary>
    public void CambiarDatosEquipo(
        string db, string name, string abb, int country,
        int maillot, int culotte, string m1, string m2, string c1, string c2, int teamCode) =>
        EjecutarNonQuery(db, """
            UPDATE Team
            SET Name = @name, Abb = @abb, Country = @country, Maillot = @maillot, M1 = @m1, M2 = @m2, Culotte = @culotte, C1 = @c1, C2 = @c2
            WHERE TeamCode = @teamCode
            """, new { name, abb, country, maillot, culotte, m1, m2, c1, c2, teamCode });
}
