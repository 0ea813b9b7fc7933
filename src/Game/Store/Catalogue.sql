-- Main.DB: what belongs to the player rather than to one career.

-- One row per save slot. Rows are only ever updated.
CREATE TABLE GameData (
  Code INTEGER PRIMARY KEY,
  Used INTEGER NOT NULL DEFAULT 0,
  TeamName TEXT NOT NULL DEFAULT '',
  GameID TEXT NOT NULL DEFAULT '',
  Season INTEGER NOT NULL DEFAULT 1,
  Day INTEGER NOT NULL DEFAULT 1,            -- 1 to 72
  Status INTEGER NOT NULL DEFAULT 0,         -- state of the day step, 0 to 8
  MaillotType INTEGER NOT NULL DEFAULT 0,    -- the club's kit, as in Team
  MaillotC1 TEXT NOT NULL DEFAULT 'FFFFFF',
  MaillotC2 TEXT NOT NULL DEFAULT 'FFFFFF',
  CulotteType INTEGER NOT NULL DEFAULT 0,
  CulotteC1 TEXT NOT NULL DEFAULT 'FFFFFF',
  CulotteC2 TEXT NOT NULL DEFAULT 'FFFFFF',
  Country INTEGER NOT NULL DEFAULT 0,
  UsedDB INTEGER NOT NULL DEFAULT 0,         -- 0 men, 1 women, 2 and 3 the custom worlds
  LastSave TEXT NOT NULL DEFAULT '',         -- yyyy/MM/dd-HH:mm
  ManagerName TEXT NOT NULL DEFAULT '',
  ManagerSurname TEXT NOT NULL DEFAULT ''
) STRICT;

-- The worlds that a career can start from: 1 men, 2 women, 3 and 4 custom.
CREATE TABLE DBData (
  Code INTEGER PRIMARY KEY,
  Available INTEGER NOT NULL DEFAULT 0,
  Name TEXT NOT NULL DEFAULT '',
  User TEXT NOT NULL DEFAULT '',
  FileName TEXT NOT NULL,
  Description TEXT NOT NULL DEFAULT ''
) STRICT;

-- One row: a checksum of the delivered worlds. When the delivery has another, the installed worlds are replaced.
CREATE TABLE VersionDB (Version INTEGER NOT NULL) STRICT;

-- Exactly one row.
CREATE TABLE UserData (
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Level INTEGER NOT NULL DEFAULT 0           -- 0 to 3; unlocks the better clubs
) STRICT;
