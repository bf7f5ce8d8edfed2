/** The calls with which people used the app. What the monitor asks, and what phones report by themselves, is none of it. */
export const useOfTheApp = `
  CREATE VIEW useCall AS SELECT * FROM call
  WHERE route <> '' AND route NOT LIKE '/monitor%' AND route NOT LIKE '/telemetry%'
`;

/** What the monitor keeps beside the notes of calls. Days are those of the households. */
export const monitorTables = `
  CREATE TABLE routeSpread (
    day TEXT NOT NULL,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    status INTEGER NOT NULL,
    step INTEGER NOT NULL,
    calls INTEGER NOT NULL,
    PRIMARY KEY (day, method, route, status, step)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE errorGroup (
    fingerprint TEXT PRIMARY KEY,
    source TEXT NOT NULL,
    kind TEXT NOT NULL,
    title TEXT NOT NULL,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    stack TEXT NOT NULL,
    status TEXT NOT NULL DEFAULT 'open',
    statusAt TEXT,
    statusBy TEXT,
    firstAt TEXT NOT NULL,
    lastAt TEXT NOT NULL,
    occurrences INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE errorEvent (
    id INTEGER PRIMARY KEY,
    fingerprint TEXT NOT NULL,
    at TEXT NOT NULL,
    day TEXT NOT NULL,
    personId TEXT,
    status INTEGER,
    platform TEXT NOT NULL,
    version TEXT NOT NULL,
    message TEXT NOT NULL
  ) STRICT;
  CREATE INDEX errorEventByDay ON errorEvent (day, fingerprint);
  CREATE INDEX errorEventOfGroup ON errorEvent (fingerprint, at);
  CREATE TABLE securityEvent (
    id INTEGER PRIMARY KEY,
    at TEXT NOT NULL,
    day TEXT NOT NULL,
    kind TEXT NOT NULL,
    personId TEXT,
    identity TEXT NOT NULL,
    ip TEXT NOT NULL,
    device TEXT NOT NULL,
    route TEXT NOT NULL
  ) STRICT;
  CREATE INDEX securityEventByDay ON securityEvent (day, kind);
  CREATE INDEX securityEventOfPerson ON securityEvent (personId, at);
  CREATE TABLE alertEpisode (
    id INTEGER PRIMARY KEY,
    kind TEXT NOT NULL,
    subject TEXT NOT NULL,
    severity TEXT NOT NULL,
    value REAL NOT NULL,
    threshold REAL NOT NULL,
    peakValue REAL NOT NULL,
    openedAt TEXT NOT NULL,
    closedAt TEXT,
    closedByRestart INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE TABLE vitals (
    at TEXT PRIMARY KEY,
    cpuPercent REAL,
    memPercent REAL,
    diskPercent REAL,
    diskFreeBytes INTEGER,
    resources INTEGER NOT NULL,
    reqPerMin REAL NOT NULL,
    errorRate REAL NOT NULL,
    p95Ms REAL NOT NULL,
    onlineUsers INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE tableSize (
    day TEXT NOT NULL,
    name TEXT NOT NULL,
    bytes INTEGER NOT NULL,
    PRIMARY KEY (day, name)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE job (
    name TEXT PRIMARY KEY,
    lastStartedAt TEXT NOT NULL,
    lastOkAt TEXT,
    lastErrorAt TEXT,
    lastError TEXT,
    lastMs REAL NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE jobDay (
    day TEXT NOT NULL,
    name TEXT NOT NULL,
    runs INTEGER NOT NULL,
    failures INTEGER NOT NULL,
    ms REAL NOT NULL,
    slowestMs REAL NOT NULL,
    PRIMARY KEY (day, name)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE outsideCall (
    id INTEGER PRIMARY KEY,
    at TEXT NOT NULL,
    day TEXT NOT NULL,
    name TEXT NOT NULL,
    kind TEXT NOT NULL,
    ms REAL NOT NULL,
    status INTEGER,
    outcome TEXT NOT NULL,
    error TEXT NOT NULL
  ) STRICT;
  CREATE INDEX outsideCallByDay ON outsideCall (day, name);
  CREATE TABLE syncDay (
    day TEXT NOT NULL,
    entity TEXT NOT NULL,
    outcome TEXT NOT NULL,
    reason TEXT NOT NULL,
    ops INTEGER NOT NULL,
    PRIMARY KEY (day, entity, outcome, reason)
  ) STRICT, WITHOUT ROWID;
`;
