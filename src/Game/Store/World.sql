-- A world: the delivered ones, the custom ones and every career share this schema.

-- ---------------------------------------------------------------- Riders

CREATE TABLE Rider (
  RiderCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Alias TEXT NOT NULL DEFAULT '',
  Age INTEGER NOT NULL DEFAULT 0,
  Country INTEGER NOT NULL DEFAULT 0,
  Region INTEGER NOT NULL DEFAULT 0,
  TeamCode INTEGER NOT NULL DEFAULT 0,               -- 1 to 40 clubs, 0 released, 1000 free pool, 2000 retired
  Height INTEGER NOT NULL DEFAULT 0,                 -- cm
  Weight INTEGER NOT NULL DEFAULT 0,                 -- kg
  Face TEXT NOT NULL DEFAULT '100004444444444444444444444', -- 27 digits
  Spec INTEGER NOT NULL DEFAULT 9,                   -- speciality, 1 to 9
  Average REAL NOT NULL DEFAULT 0,
  AveragePot REAL NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,                 -- 0 free, 1 at a race, 2 at a camp
  StatusType INTEGER NOT NULL DEFAULT 0,             -- code of that race
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Condition REAL NOT NULL DEFAULT 100,
  Morale REAL NOT NULL DEFAULT 100,
  Satisfaction REAL NOT NULL DEFAULT 100,
  Form TEXT NOT NULL DEFAULT '100!100!100!100!100!100!100!100!100!100!100!100!100!100', -- per form block
  Tiredness TEXT NOT NULL DEFAULT '0!0!0!0!0!0!0!0!0!0!0!0!0!0',
  Training INTEGER NOT NULL DEFAULT 0,               -- ability in training, 1 to 10; 0 none
  Points INTEGER NOT NULL DEFAULT 0,
  Races INTEGER NOT NULL DEFAULT 0,
  Stages INTEGER NOT NULL DEFAULT 0,
  RaceWins INTEGER NOT NULL DEFAULT 0,
  StageWins INTEGER NOT NULL DEFAULT 0,
  MountainWins INTEGER NOT NULL DEFAULT 0,
  PointWins INTEGER NOT NULL DEFAULT 0,
  YoungWins INTEGER NOT NULL DEFAULT 0,
  Tour INTEGER NOT NULL DEFAULT 0,                   -- this and the next two: cleared each season, never raised
  Giro INTEGER NOT NULL DEFAULT 0,
  Vuelta INTEGER NOT NULL DEFAULT 0,
  Scouted INTEGER NOT NULL DEFAULT 0                 -- 0 no, 2 under way, 3 report waiting, 1 seen
) STRICT;
CREATE INDEX RiderByTeam ON Rider (TeamCode);
CREATE INDEX RiderByStatus ON Rider (Status, StatusType);

-- Ten abilities of 0 to 100, each with its potential, then nine traits of 1 to 4.
CREATE TABLE RiderStats (
  RiderCode INTEGER PRIMARY KEY AUTOINCREMENT,       -- never reused, so no old row sticks to a new rider
  Resistencia REAL NOT NULL DEFAULT 0,
  ResistenciaPot REAL NOT NULL DEFAULT 0,
  Recuperacion REAL NOT NULL DEFAULT 0,
  RecuperacionPot REAL NOT NULL DEFAULT 0,
  MediaMontana REAL NOT NULL DEFAULT 0,
  MediaMontanaPot REAL NOT NULL DEFAULT 0,
  Llano REAL NOT NULL DEFAULT 0,
  LlanoPot REAL NOT NULL DEFAULT 0,
  Contra REAL NOT NULL DEFAULT 0,
  ContraPot REAL NOT NULL DEFAULT 0,
  AltaMontana REAL NOT NULL DEFAULT 0,
  AltaMontanaPot REAL NOT NULL DEFAULT 0,
  Paves REAL NOT NULL DEFAULT 0,
  PavesPot REAL NOT NULL DEFAULT 0,
  Descenso REAL NOT NULL DEFAULT 0,
  DescensoPot REAL NOT NULL DEFAULT 0,
  Sprint REAL NOT NULL DEFAULT 0,
  SprintPot REAL NOT NULL DEFAULT 0,
  Explosividad REAL NOT NULL DEFAULT 0,
  ExplosividadPot REAL NOT NULL DEFAULT 0,
  Lealtad INTEGER NOT NULL DEFAULT 1,
  Profesionalidad INTEGER NOT NULL DEFAULT 1,
  Ambicion INTEGER NOT NULL DEFAULT 1,
  Caidas INTEGER NOT NULL DEFAULT 1,
  Enfermedad INTEGER NOT NULL DEFAULT 1,
  Lesion INTEGER NOT NULL DEFAULT 1,
  Calor INTEGER NOT NULL DEFAULT 1,
  Lluvia INTEGER NOT NULL DEFAULT 1,
  Frio INTEGER NOT NULL DEFAULT 1
) STRICT;

CREATE TABLE RiderContract (
  RiderCode INTEGER PRIMARY KEY,
  Role INTEGER NOT NULL DEFAULT 0,                   -- 0 new, 1 to 6
  Seasons INTEGER NOT NULL DEFAULT 0,                -- left, this one included
  StartSeason INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,                 -- per season
  Bonuses INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,                 -- 2: leaves when signings next take effect
  Objetivo1 INTEGER NOT NULL DEFAULT 0,              -- race codes, 0 none
  Objetivo2 INTEGER NOT NULL DEFAULT 0,
  Objetivo3 INTEGER NOT NULL DEFAULT 0
) STRICT;

-- Signed, but not yet in force.
CREATE TABLE RiderFutureContract (
  RiderCode INTEGER PRIMARY KEY,
  Role INTEGER NOT NULL DEFAULT 0,
  Seasons INTEGER NOT NULL DEFAULT 0,
  StartSeason INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,
  Bonuses INTEGER NOT NULL DEFAULT 0,
  Objetivo1 INTEGER NOT NULL DEFAULT 0,
  Objetivo2 INTEGER NOT NULL DEFAULT 0,
  Objetivo3 INTEGER NOT NULL DEFAULT 0,
  NewTeam INTEGER NOT NULL DEFAULT 0
) STRICT;

-- Juniors: as Rider and RiderStats, with codes of their own.
CREATE TABLE Juvenil (
  RiderCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Alias TEXT NOT NULL DEFAULT '',
  Age INTEGER NOT NULL DEFAULT 0,
  Country INTEGER NOT NULL DEFAULT 0,
  Region INTEGER NOT NULL DEFAULT 0,
  TeamCode INTEGER NOT NULL DEFAULT 0,
  Height INTEGER NOT NULL DEFAULT 0,
  Weight INTEGER NOT NULL DEFAULT 0,
  Face TEXT NOT NULL DEFAULT '100004444444444444444444444',
  Spec INTEGER NOT NULL DEFAULT 9,
  Average REAL NOT NULL DEFAULT 0,
  AveragePot REAL NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,
  StatusType INTEGER NOT NULL DEFAULT 0,
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Condition REAL NOT NULL DEFAULT 100,
  Morale REAL NOT NULL DEFAULT 100,
  Satisfaction REAL NOT NULL DEFAULT 100,
  Form TEXT NOT NULL DEFAULT '100!100!100!100!100!100!100!100!100!100!100!100!100!100',
  Tiredness TEXT NOT NULL DEFAULT '0!0!0!0!0!0!0!0!0!0!0!0!0!0',
  Training INTEGER NOT NULL DEFAULT 0,
  Points INTEGER NOT NULL DEFAULT 0,
  Races INTEGER NOT NULL DEFAULT 0,
  Stages INTEGER NOT NULL DEFAULT 0,
  RaceWins INTEGER NOT NULL DEFAULT 0,
  StageWins INTEGER NOT NULL DEFAULT 0,
  MountainWins INTEGER NOT NULL DEFAULT 0,
  PointWins INTEGER NOT NULL DEFAULT 0,
  YoungWins INTEGER NOT NULL DEFAULT 0,
  Tour INTEGER NOT NULL DEFAULT 0,
  Giro INTEGER NOT NULL DEFAULT 0,
  Vuelta INTEGER NOT NULL DEFAULT 0,
  Contratado INTEGER NOT NULL DEFAULT 0              -- 0 found by a scout, 1 signed
) STRICT;

CREATE TABLE JuvenilStats (
  RiderCode INTEGER PRIMARY KEY AUTOINCREMENT,
  Resistencia REAL NOT NULL DEFAULT 0,
  ResistenciaPot REAL NOT NULL DEFAULT 0,
  Recuperacion REAL NOT NULL DEFAULT 0,
  RecuperacionPot REAL NOT NULL DEFAULT 0,
  MediaMontana REAL NOT NULL DEFAULT 0,
  MediaMontanaPot REAL NOT NULL DEFAULT 0,
  Llano REAL NOT NULL DEFAULT 0,
  LlanoPot REAL NOT NULL DEFAULT 0,
  Contra REAL NOT NULL DEFAULT 0,
  ContraPot REAL NOT NULL DEFAULT 0,
  AltaMontana REAL NOT NULL DEFAULT 0,
  AltaMontanaPot REAL NOT NULL DEFAULT 0,
  Paves REAL NOT NULL DEFAULT 0,
  PavesPot REAL NOT NULL DEFAULT 0,
  Descenso REAL NOT NULL DEFAULT 0,
  DescensoPot REAL NOT NULL DEFAULT 0,
  Sprint REAL NOT NULL DEFAULT 0,
  SprintPot REAL NOT NULL DEFAULT 0,
  Explosividad REAL NOT NULL DEFAULT 0,
  ExplosividadPot REAL NOT NULL DEFAULT 0,
  Lealtad INTEGER NOT NULL DEFAULT 1,
  Profesionalidad INTEGER NOT NULL DEFAULT 1,
  Ambicion INTEGER NOT NULL DEFAULT 1,
  Caidas INTEGER NOT NULL DEFAULT 1,
  Enfermedad INTEGER NOT NULL DEFAULT 1,
  Lesion INTEGER NOT NULL DEFAULT 1,
  Calor INTEGER NOT NULL DEFAULT 1,
  Lluvia INTEGER NOT NULL DEFAULT 1,
  Frio INTEGER NOT NULL DEFAULT 1
) STRICT;

-- The player's shortlist.
CREATE TABLE Cartera (
  CodigoCiclista INTEGER NOT NULL DEFAULT 0,
  Nombre TEXT NOT NULL DEFAULT '',
  Especialidad INTEGER NOT NULL DEFAULT 0,
  Edad INTEGER NOT NULL DEFAULT 0,
  Media REAL NOT NULL DEFAULT 0,
  Salario INTEGER NOT NULL DEFAULT 0,
  Equipo TEXT NOT NULL DEFAULT '',                   -- abbreviation of the club
  Nacionalidad INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE ScoutedRiders (
  ScoutCode INTEGER NOT NULL DEFAULT 0
) STRICT;

-- ---------------------------------------------------------------- Staff and camps

CREATE TABLE Trainer (
  TrainerCode INTEGER PRIMARY KEY,
  Nombre TEXT NOT NULL DEFAULT '',
  Apellido TEXT NOT NULL DEFAULT '',
  Edad INTEGER NOT NULL DEFAULT 0,
  Nacionalidad INTEGER NOT NULL DEFAULT 0,
  Media INTEGER NOT NULL DEFAULT 0,
  Spec INTEGER NOT NULL DEFAULT 0,                   -- a stage type, 1 to 5
  SpecAbility INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,                 -- 0 free, 1 at a race or on a mission, 2 at a camp or researching
  StatusType INTEGER NOT NULL DEFAULT 0,
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Equipo INTEGER NOT NULL DEFAULT 0,
  Seasons INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,
  Jugador INTEGER NOT NULL DEFAULT 0                 -- 1 hired by the player, 0 a candidate
) STRICT;

CREATE TABLE Mechanic (
  MechanicCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Age INTEGER NOT NULL DEFAULT 0,
  Country INTEGER NOT NULL DEFAULT 0,
  Media REAL NOT NULL DEFAULT 0,
  Spec INTEGER NOT NULL DEFAULT 0,                   -- 1 research, 2 race mechanics
  SpecAbility INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,
  StatusType INTEGER NOT NULL DEFAULT 0,             -- race code, or the digits of bike and component in research
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Seasons INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,
  Jugador INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE Physio (
  PhysioCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Age INTEGER NOT NULL DEFAULT 0,
  Country INTEGER NOT NULL DEFAULT 0,
  Media REAL NOT NULL DEFAULT 0,
  Spec INTEGER NOT NULL DEFAULT 0,
  SpecAbility INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,
  StatusType INTEGER NOT NULL DEFAULT 0,
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Seasons INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,
  Jugador INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE Scout (
  ScoutCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Age INTEGER NOT NULL DEFAULT 0,
  Country INTEGER NOT NULL DEFAULT 0,
  Media REAL NOT NULL DEFAULT 0,
  Spec INTEGER NOT NULL DEFAULT 0,                   -- a rider's speciality
  SpecAbility INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,
  StatusType TEXT NOT NULL DEFAULT '0',              -- mission: category-speciality-nation-region
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Seasons INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,
  Jugador INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE Doctor (
  DoctorCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Age INTEGER NOT NULL DEFAULT 0,
  Country INTEGER NOT NULL DEFAULT 0,
  Media REAL NOT NULL DEFAULT 0,
  Spec INTEGER NOT NULL DEFAULT 0,
  SpecAbility INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,
  StatusType INTEGER NOT NULL DEFAULT 0,
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Seasons INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,
  Jugador INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE Psycho (
  PsychoCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Age INTEGER NOT NULL DEFAULT 0,
  Country INTEGER NOT NULL DEFAULT 0,
  Media REAL NOT NULL DEFAULT 0,
  Spec INTEGER NOT NULL DEFAULT 0,
  SpecAbility INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,
  StatusType INTEGER NOT NULL DEFAULT 0,
  StatusDays INTEGER NOT NULL DEFAULT 0,
  Seasons INTEGER NOT NULL DEFAULT 0,
  Salary INTEGER NOT NULL DEFAULT 0,
  Jugador INTEGER NOT NULL DEFAULT 0
) STRICT;

-- The training camps on offer.
CREATE TABLE Stage (
  CodigoStage INTEGER PRIMARY KEY,
  NombreStage TEXT NOT NULL DEFAULT '',              -- its text has the key "txt" + name
  Nivel INTEGER NOT NULL DEFAULT 0,
  CosteUnitario INTEGER NOT NULL DEFAULT 0,
  Tipo INTEGER NOT NULL DEFAULT 0,                   -- a stage type
  Continente INTEGER NOT NULL DEFAULT 0,
  Atributo1 INTEGER NOT NULL DEFAULT 0,              -- the abilities trained, 1 to 10
  Atributo2 INTEGER NOT NULL DEFAULT 0,
  Atributo3 INTEGER NOT NULL DEFAULT 0
) STRICT;

-- The camp under way: no row or one.
CREATE TABLE StageEnCurso (
  CodigoStage INTEGER NOT NULL DEFAULT 0,
  NumeroDias INTEGER NOT NULL DEFAULT 0,
  DiaInicio INTEGER NOT NULL DEFAULT 0,
  DiaFin INTEGER NOT NULL DEFAULT 0,
  Entrenador INTEGER NOT NULL DEFAULT 0,
  Ciclistas TEXT NOT NULL DEFAULT '',                -- rider codes joined by !
  Coste INTEGER NOT NULL DEFAULT 0,
  Tipo INTEGER NOT NULL DEFAULT 0
) STRICT;

-- ---------------------------------------------------------------- Places and names

CREATE TABLE Countries (
  CountryCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Continent INTEGER NOT NULL DEFAULT 0,
  Culture1 INTEGER NOT NULL DEFAULT 0,               -- culture of its names
  R1 INTEGER NOT NULL DEFAULT 1,                     -- groups of looks, 1 to 5
  R2 INTEGER NOT NULL DEFAULT 1,
  R3 INTEGER NOT NULL DEFAULT 1
) STRICT;

CREATE TABLE Region (
  RegionCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT ''
) STRICT;

CREATE TABLE Regiones (
  Codigo INTEGER PRIMARY KEY,                        -- = RegionCode
  Nacion INTEGER NOT NULL DEFAULT 0,
  Cultura2 INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX RegionesByNacion ON Regiones (Nacion);

CREATE TABLE Nombres (
  Codigo INTEGER PRIMARY KEY,
  Nombre TEXT NOT NULL DEFAULT '',
  Cultura INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX NombresByCultura ON Nombres (Cultura);

CREATE TABLE Apellidos (
  Apellido TEXT NOT NULL DEFAULT '',
  Cultura INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX ApellidosByCultura ON Apellidos (Cultura);

-- ---------------------------------------------------------------- Clubs and races

CREATE TABLE Team (
  TeamCode INTEGER PRIMARY KEY,
  Player INTEGER NOT NULL DEFAULT 0,                 -- 1 for the player's club
  Name TEXT NOT NULL DEFAULT '',
  Abb TEXT NOT NULL DEFAULT '',
  Category INTEGER NOT NULL DEFAULT 2,               -- division, 1 or 2
  Level INTEGER NOT NULL DEFAULT 0,                  -- 0 to 100
  Country INTEGER NOT NULL DEFAULT 0,
  Region INTEGER NOT NULL DEFAULT 0,
  Points INTEGER NOT NULL DEFAULT 0,
  Races INTEGER NOT NULL DEFAULT 0,
  Stages INTEGER NOT NULL DEFAULT 0,
  RaceWins INTEGER NOT NULL DEFAULT 0,
  StageWins INTEGER NOT NULL DEFAULT 0,
  MountainWins INTEGER NOT NULL DEFAULT 0,
  PointWins INTEGER NOT NULL DEFAULT 0,
  YoungWins INTEGER NOT NULL DEFAULT 0,
  Tour INTEGER NOT NULL DEFAULT 0,
  Giro INTEGER NOT NULL DEFAULT 0,
  Vuelta INTEGER NOT NULL DEFAULT 0,
  Maillot INTEGER NOT NULL DEFAULT 0,                -- jersey pattern, 0 to 9
  M1 TEXT NOT NULL DEFAULT 'FFFFFF',                 -- base colour
  M2 TEXT NOT NULL DEFAULT '000000',                 -- pattern colour
  Culotte INTEGER NOT NULL DEFAULT 0,                -- shorts pattern, 0 to 6
  C1 TEXT NOT NULL DEFAULT '000000',
  C2 TEXT NOT NULL DEFAULT 'FFFFFF',
  ManagerName TEXT NOT NULL DEFAULT '',
  ManagerSurname TEXT NOT NULL DEFAULT ''
) STRICT;

-- The manager's name as messages sign it; the last row counts.
CREATE TABLE UserData (
  Name TEXT NOT NULL DEFAULT '',
  Surname TEXT NOT NULL DEFAULT '',
  Level INTEGER NOT NULL DEFAULT 0
) STRICT;

-- In a career, one row: what it takes to enter it in the catalogue again, should that be lost.
CREATE TABLE Bookmark (
  Season INTEGER NOT NULL DEFAULT 1,
  Day INTEGER NOT NULL DEFAULT 1,
  UsedDB INTEGER NOT NULL DEFAULT 0
) STRICT;

-- Each race also has a table of its road: see Profile.sql.
CREATE TABLE Races (
  RaceCode INTEGER PRIMARY KEY,
  Name TEXT NOT NULL DEFAULT '',
  Country INTEGER NOT NULL DEFAULT 0,
  Level INTEGER NOT NULL DEFAULT 0,
  Stages INTEGER NOT NULL DEFAULT 0,
  Category INTEGER NOT NULL DEFAULT 0,               -- 1 WC, 2 HC, 3 CC
  RaceStyle INTEGER NOT NULL DEFAULT 0,              -- 1 to 4: decides the computer clubs' line-ups
  Type INTEGER NOT NULL DEFAULT 0,
  Continent INTEGER NOT NULL DEFAULT 0,
  StartDate INTEGER NOT NULL DEFAULT 0,
  EndDate INTEGER NOT NULL DEFAULT 0,
  Points INTEGER NOT NULL DEFAULT 0,                 -- 1 where the race has that classification
  Mountain INTEGER NOT NULL DEFAULT 0,
  Young INTEGER NOT NULL DEFAULT 0,
  StageProfiles TEXT NOT NULL DEFAULT '',            -- a digit per stage: 1 mid, 2 high mountain, 3 cobbles, 4 flat, 5 time trial
  Estado INTEGER NOT NULL DEFAULT 0                  -- 0 open, 1 requested, 2 accepted, 3 closed, 4 started without, 5 with the player
) STRICT;

-- A club's entry in a race.
CREATE TABLE RaceRegister (
  Code INTEGER PRIMARY KEY,
  TeamCode INTEGER NOT NULL DEFAULT 0,
  Category INTEGER NOT NULL DEFAULT 0,
  Season INTEGER NOT NULL DEFAULT 0,
  RaceCode INTEGER NOT NULL DEFAULT 0,
  Status INTEGER NOT NULL DEFAULT 0,
  Riders TEXT NOT NULL DEFAULT '0',                  -- rider codes joined by !; 0 until the line-up is set
  Fleet INTEGER NOT NULL DEFAULT 0,
  TrainerCode INTEGER NOT NULL DEFAULT 0,
  MechanicCode INTEGER NOT NULL DEFAULT 0,
  PhysioCode INTEGER NOT NULL DEFAULT 0,
  Exterminated INTEGER NOT NULL DEFAULT 0            -- 1 withdrawn
) STRICT;
CREATE INDEX RaceRegisterByRace ON RaceRegister (RaceCode, TeamCode);

CREATE TABLE StageStrategy (
  Code INTEGER PRIMARY KEY,
  RaceCode INTEGER NOT NULL DEFAULT 0,
  Stage INTEGER NOT NULL DEFAULT 0,
  Category INTEGER NOT NULL DEFAULT 0,
  TeamCode INTEGER NOT NULL DEFAULT 0,
  RiderCode INTEGER NOT NULL DEFAULT 0,
  Role INTEGER NOT NULL DEFAULT 0,
  Mountain INTEGER NOT NULL DEFAULT 0,
  Points INTEGER NOT NULL DEFAULT 0,
  Attacks INTEGER NOT NULL DEFAULT 0,
  Escapes INTEGER NOT NULL DEFAULT 0,
  Bike INTEGER NOT NULL DEFAULT 0,
  Bonus1 TEXT NOT NULL DEFAULT '',
  Bonus2 TEXT NOT NULL DEFAULT ''
) STRICT;
CREATE INDEX StageStrategyByRace ON StageStrategy (RaceCode, Stage);

CREATE TABLE RaceStageResults (
  Code INTEGER PRIMARY KEY,
  Season INTEGER NOT NULL DEFAULT 0,
  Category INTEGER NOT NULL DEFAULT 0,
  Race INTEGER NOT NULL DEFAULT 0,
  Stage INTEGER NOT NULL DEFAULT 0,
  Result TEXT NOT NULL DEFAULT ''                    -- rider-club-seconds-mountain-points per finisher, joined by !
) STRICT;
CREATE INDEX RaceStageResultsByRace ON RaceStageResults (Race, Stage);

-- What today's results will do to the riders' morale when the day changes.
CREATE TABLE PendingMorale (
  RiderCode INTEGER NOT NULL,
  Change REAL NOT NULL
) STRICT;

-- Past seasons.
CREATE TABLE TeamHistorico (
  IndexCode INTEGER PRIMARY KEY,
  Season INTEGER NOT NULL DEFAULT 0,
  CarrerasDisputadas INTEGER NOT NULL DEFAULT 0,
  VictoriasEtapa INTEGER NOT NULL DEFAULT 0,
  VictoriasCarrera INTEGER NOT NULL DEFAULT 0,
  Puntos INTEGER NOT NULL DEFAULT 0,
  TeamCode INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE RiderHistorico (
  IndexCode INTEGER PRIMARY KEY,
  Season INTEGER NOT NULL DEFAULT 0,
  CarrerasDisputadas INTEGER NOT NULL DEFAULT 0,
  VictoriasEtapa INTEGER NOT NULL DEFAULT 0,
  VictoriasCarrera INTEGER NOT NULL DEFAULT 0,
  Puntos INTEGER NOT NULL DEFAULT 0,
  RiderCode INTEGER NOT NULL DEFAULT 0,
  Team TEXT NOT NULL DEFAULT ''                      -- abbreviation of the club
) STRICT;
CREATE INDEX RiderHistoricoByRider ON RiderHistorico (RiderCode);

-- ---------------------------------------------------------------- The player's economy

-- 17 rows: causes 1 to 15, then cash and tokens. Expenses are negative.
CREATE TABLE Finanzas (
  Indice INTEGER PRIMARY KEY,
  Nombre TEXT NOT NULL DEFAULT '',
  Dia INTEGER NOT NULL DEFAULT 0,                    -- today's movement
  Semana INTEGER NOT NULL DEFAULT 0,                 -- on the cash row: days in the red
  Temporada INTEGER NOT NULL DEFAULT 0               -- the season's total; on rows 16 and 17 the balance
) STRICT;

CREATE TABLE Mensajes (
  MessageCode INTEGER PRIMARY KEY,
  Leido INTEGER NOT NULL DEFAULT 0,
  TitleStringCode TEXT NOT NULL DEFAULT '',
  DescriptionStringCode TEXT NOT NULL DEFAULT '',
  Sender TEXT NOT NULL DEFAULT '',                   -- a text key or a plain name
  Date TEXT NOT NULL DEFAULT '',                     -- day/season
  valor1 TEXT NOT NULL DEFAULT '',                   -- what the placeholders of the body stand for
  valor2 TEXT NOT NULL DEFAULT '',
  valor3 TEXT NOT NULL DEFAULT '',
  valor4 TEXT NOT NULL DEFAULT '',
  valor5 TEXT NOT NULL DEFAULT ''
) STRICT;

CREATE TABLE Sponsors (
  SponsorCode INTEGER PRIMARY KEY,
  Nombre TEXT NOT NULL DEFAULT '',
  TiempoContrato INTEGER NOT NULL DEFAULT 0,         -- days
  AportacionInicial INTEGER NOT NULL DEFAULT 0,      -- this and the next four: per cent of the slot's budget
  AportacionDiaria INTEGER NOT NULL DEFAULT 0,
  PrimaEtapa INTEGER NOT NULL DEFAULT 0,
  PrimaCarrera INTEGER NOT NULL DEFAULT 0,
  PrimaGranVuelta INTEGER NOT NULL DEFAULT 0,
  Seleccionado INTEGER NOT NULL DEFAULT 0,           -- 1 under contract
  ApareceComoPatrocinador INTEGER NOT NULL DEFAULT 0, -- slot 1 to 5 that it holds or is offered for
  Tokens INTEGER NOT NULL DEFAULT 0,
  Nivel INTEGER NOT NULL DEFAULT 0,                  -- the club's level at signing
  TokenDePrima INTEGER NOT NULL DEFAULT 0,           -- the bonus that tokens partly replace: 1 stage, 2 race, 3 grand tour
  DiaFinContrato INTEGER NOT NULL DEFAULT 0          -- days left
) STRICT;

CREATE TABLE SponsorsMaterial (
  CodigoSponsorMaterial INTEGER PRIMARY KEY,
  Nombre TEXT NOT NULL DEFAULT '',
  TipoMaterial INTEGER NOT NULL DEFAULT 0,           -- 1 bikes
  Modelo1 TEXT NOT NULL DEFAULT '',                  -- the model of each quality
  Modelo2 TEXT NOT NULL DEFAULT '',
  Modelo3 TEXT NOT NULL DEFAULT '',
  Seleccionado INTEGER NOT NULL DEFAULT 0,           -- 0 free, -1 offered, 1 to 3 the quality under contract
  CuadroEstandar INTEGER NOT NULL DEFAULT 0,         -- finished research steps per component and bike, 0 to 5
  CambiosEstandar INTEGER NOT NULL DEFAULT 0,
  RuedasEstandar INTEGER NOT NULL DEFAULT 0,
  CuadroMontana INTEGER NOT NULL DEFAULT 0,
  CambiosMontana INTEGER NOT NULL DEFAULT 0,
  RuedasMontana INTEGER NOT NULL DEFAULT 0,
  CuadroContra INTEGER NOT NULL DEFAULT 0,
  CambiosContra INTEGER NOT NULL DEFAULT 0,
  RuedasContra INTEGER NOT NULL DEFAULT 0,
  InvestigandoEstandar INTEGER NOT NULL DEFAULT 0,   -- 1 frame, 2 gears, 3 wheels, 0 nothing
  TiempoRestanteEstandar INTEGER NOT NULL DEFAULT 0,
  InvestigandoMontana INTEGER NOT NULL DEFAULT 0,
  TiempoRestanteMontana INTEGER NOT NULL DEFAULT 0,
  InvestigandoContra INTEGER NOT NULL DEFAULT 0,
  TiempoRestanteContra INTEGER NOT NULL DEFAULT 0,
  CodigoInvestigadorEstandar INTEGER NOT NULL DEFAULT 0,
  CodigoInvestigadorMontana INTEGER NOT NULL DEFAULT 0,
  CodigoInvestigadorContra INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE Bike (
  BikeCode INTEGER PRIMARY KEY,                      -- 1 standard, 2 mountain, 3 time trial
  Contract INTEGER NOT NULL DEFAULT 0,
  ImageCode INTEGER NOT NULL DEFAULT 0,              -- the maker's code
  Gama INTEGER NOT NULL DEFAULT 0,                   -- quality, 1 to 3
  Name TEXT NOT NULL DEFAULT '',
  Model TEXT NOT NULL DEFAULT '',
  MediaMontana INTEGER NOT NULL DEFAULT 0,
  AltaMontana INTEGER NOT NULL DEFAULT 0,
  Llano INTEGER NOT NULL DEFAULT 0,
  Contra INTEGER NOT NULL DEFAULT 0,
  Paves INTEGER NOT NULL DEFAULT 0,
  Descenso INTEGER NOT NULL DEFAULT 0,
  Sprint INTEGER NOT NULL DEFAULT 0
) STRICT;

-- The two vehicle slots.
CREATE TABLE Fleet (
  FleetCode INTEGER PRIMARY KEY,
  Contract INTEGER NOT NULL DEFAULT 0,               -- range 1 to 3, 0 none
  Status INTEGER NOT NULL DEFAULT 0,                 -- 1 at a race
  StatusType INTEGER NOT NULL DEFAULT 0,
  StatusDays INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE Transporte (
  Transporte1 INTEGER NOT NULL DEFAULT 0,            -- range hired in each slot, the same in every row
  Transporte2 INTEGER NOT NULL DEFAULT 0,
  Gama INTEGER NOT NULL DEFAULT 0,
  NumeroMejora INTEGER NOT NULL DEFAULT 0,           -- 0 the vehicle as hired, then its upgrades
  MejorasRealizadas1 INTEGER NOT NULL DEFAULT 0,     -- 1 where the slot owns this step
  MejorasRealizadas2 INTEGER NOT NULL DEFAULT 0,
  PrecioCompra INTEGER NOT NULL DEFAULT 0,           -- also the daily cost while it is the current step
  Recuperacion INTEGER NOT NULL DEFAULT 0,           -- nightly gain of condition at the vehicle's race
  Fatiga INTEGER NOT NULL DEFAULT 0,
  Moral INTEGER NOT NULL DEFAULT 0,
  Satisfaccion INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE TABLE Merchandising (
  CodigoProducto INTEGER PRIMARY KEY,                -- 0 to 7
  Precio INTEGER NOT NULL DEFAULT 0,
  CosteUnidad INTEGER NOT NULL DEFAULT 0,
  TiempoProduccion INTEGER NOT NULL DEFAULT 0,
  Stock INTEGER NOT NULL DEFAULT 0,
  Produciendo INTEGER NOT NULL DEFAULT 0,
  Produccion INTEGER NOT NULL DEFAULT 0,
  FechaFinalizacion INTEGER NOT NULL DEFAULT 0,
  Ventas1 INTEGER NOT NULL DEFAULT 0,                -- sales of the last five days, latest first
  Ventas2 INTEGER NOT NULL DEFAULT 0,
  Ventas3 INTEGER NOT NULL DEFAULT 0,
  Ventas4 INTEGER NOT NULL DEFAULT 0,
  Ventas5 INTEGER NOT NULL DEFAULT 0
) STRICT;
