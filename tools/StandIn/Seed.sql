-- The server's own tables, made from the world beside them.

-- ---------------------------------------------------------------- Races

-- Every club's riders under their online codes, best first. A club has room for 30, so codes up to 540 belong to clubs 1 to 18.
CREATE TABLE Licence AS
SELECT (TeamCode - 1) * 30 + Place AS Code, *
FROM (SELECT row_number() OVER (PARTITION BY TeamCode ORDER BY Average DESC, RiderCode) AS Place, *
      FROM Rider JOIN RiderStats USING (RiderCode) WHERE TeamCode IN (SELECT TeamCode FROM Team))
WHERE Place <= 30;

-- Clubs 19 and 20 play the part of people's teams.
CREATE TABLE Starter AS SELECT * FROM Licence WHERE TeamCode <= 20 AND Place <= 8;

CREATE TABLE Result (Division INTEGER, Pool INTEGER, Race INTEGER, Stage INTEGER, Standings TEXT, PRIMARY KEY (Division, Pool, Race, Stage));

-- ---------------------------------------------------------------- Accounts

CREATE TABLE Account (
  UserCode INTEGER PRIMARY KEY,
  Mail TEXT UNIQUE,                                  -- none: nobody can sign in as this manager
  Pass TEXT,
  UserName TEXT NOT NULL,
  TeamName TEXT NOT NULL,
  Abb TEXT NOT NULL,
  Clan INTEGER NOT NULL DEFAULT -1,
  Points INTEGER NOT NULL DEFAULT 0,
  WeeklyPoints INTEGER NOT NULL DEFAULT 0,
  OnlineTokens INTEGER NOT NULL DEFAULT 60,
  Races INTEGER NOT NULL DEFAULT 0,
  RacesWon INTEGER NOT NULL DEFAULT 0
);

CREATE TABLE Clan (ClanCode INTEGER PRIMARY KEY AUTOINCREMENT, ClanName TEXT NOT NULL, Description TEXT NOT NULL, Admin INTEGER NOT NULL);

-- Clan n is led by manager n.
INSERT INTO Clan (ClanName, Description, Admin)
SELECT value ->> 0, value ->> 1, key + 1 FROM json_each('[
  ["Full Gas", "Ten riders and no room for more"], ["Cumbres", "We live above the tree line"],
  ["Cobble Crew", "The rougher the better"], ["Broom Wagon", "Nobody is left behind"], ["Echelon", "Friends of the crosswind"],
  ["Red Kite", "It all happens in the last kilometre"], ["Gruppetto", "Always inside the time limit"],
  ["Early Break", "Gone before the flag drops"], ["Big Ring", "One gear is enough"], ["Hairpins", "Twenty bends before breakfast"],
  ["Café Stop", "We ride for the cake"], ["Lead Out", "A train that runs on time"], ["Bidons", "Water carriers of the world"],
  ["False Flat", "Harder than it looks"], ["Tailwind", "It was all our own legs"], ["Chain Gang", "Through and off on Tuesdays"],
  ["Photo Finish", "By the width of a tyre"], ["Rouleurs", "Long roads and steady legs"], ["Puncheurs", "Short and steep"],
  ["Night Owls", "Lights on and away"], ["White Roads", "Dust in summer and mud in spring"], ["Slipstream", "After you"],
  ["Feed Zone", "Never miss a bag"], ["Tubulars", "Glued on by hand"], ["Lanterne", "Last but still in the race"]]');

-- Eighty managers with the names of riders without a club. Clan 1 is full, the others have two or three members; ten have no clan.
INSERT INTO Account (UserCode, UserName, TeamName, Abb, Clan, Points, WeeklyPoints, Races, RacesWon)
SELECT n, Name || ' ' || Surname, Surname || ' ' || ('["Wheelers", "Racing", "Cycling", "Velo"]' ->> (n % 4)), upper(substr(Surname, 1, 3)),
       CASE WHEN n <= 25 THEN n WHEN n <= 34 THEN 1 WHEN n <= 70 THEN (n - 35) % 24 + 2 ELSE -1 END,
       Form * 31 + 40, n * 53 % 17 * Form / 6, Form / 2 + 3, Form / 9
FROM (SELECT *, n * 37 % 81 AS Form
      FROM (SELECT row_number() OVER (ORDER BY RiderCode) AS n, Name, Surname FROM Rider WHERE TeamCode = 1000 AND length(Surname) >= 3))
WHERE n <= 80;

-- The records as they are sent. A manager wears the kit of one of the world's clubs.
CREATE VIEW UserRecord AS
SELECT UserCode, UserName, TeamName, a.Abb, Clan, coalesce(ClanName, '') AS ClanName, a.Points, 0 AS DailyPoints, WeeklyPoints,
       Maillot, M1, M2, Culotte, C1, C2, OnlineTokens, a.Races, RacesWon, row_number() OVER (ORDER BY a.Points DESC, UserCode) AS Position
FROM Account a JOIN Team ON TeamCode = (UserCode - 1) % 40 + 1 LEFT JOIN Clan ON ClanCode = Clan;

CREATE VIEW ClanRecord AS
SELECT ClanCode, ClanName, Description, count(*) AS Members, Admin,
       row_number() OVER (ORDER BY sum(Points) DESC, ClanCode) AS Position, sum(Points) AS Points
FROM Clan JOIN Account ON Clan = ClanCode GROUP BY ClanCode;
