/*
 * Writes edits of riders and clubs straight into the world that db names, each row found by its
 * code. A rider is spread over Rider, RiderStats and RiderContract, joined by RiderCode, so
 * deleting or saving one has to reach all three tables, while a face or a club's details take a
 * single update.
 */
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

    /// <summary>Stores all that the editor's form holds, and rates the rider anew, in the record too.</summary>
    public void UpdateRiderData(string db, RiderItem rider) => Together(db, () =>
    {
        // Has to run before the first update, which reads its values from this same record; run
        // later, the row would keep the old rating.
        RiderRating.RatePlainly(rider);
        Run(db, """
            UPDATE Rider
            SET Name = @Name, Surname = @Surname, Age = @Age, Country = @Country, Spec = @Spec, Average = @Average, AveragePot = @AveragePot
            WHERE RiderCode = @RiderCode
            """, rider);
        // Columns and values are paired by position, so StatColumns and StatValues must keep the
        // same order.
        Run(db, $"UPDATE RiderStats SET ({StatColumns}) = ({StatValues}) WHERE RiderCode = @RiderCode",
            With(rider.Stats, new { rider.RiderCode }));
        // An update adds no row, so a rider without a contract row still has none afterwards.
        Run(db, "UPDATE RiderContract SET Role = @Role, Seasons = @Seasons WHERE RiderCode = @RiderCode",
            new { rider.Contract.Role, rider.Contract.Seasons, rider.RiderCode });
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
