/**
 * How much each person recorded in an hour, by the kind of record, for good: what somebody deletes later was recorded all
 * the same. The first things of a household are given to it and count for nothing.
 */
export const countingTables = `
  CREATE TABLE made (
    personId TEXT NOT NULL,
    day TEXT NOT NULL,
    hour INTEGER NOT NULL,
    kind TEXT NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (personId, day, hour, kind)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX madeByDay ON made (day);
  INSERT INTO made
    SELECT owner, date(madeAt, '+210 minutes'), CAST(strftime('%H', madeAt, '+210 minutes') AS INTEGER), kind, count(*)
    FROM record JOIN (SELECT owner AS person, min(madeAt) AS first FROM record GROUP BY owner) ON person = owner
    WHERE owner <> '' AND madeAt IS NOT NULL AND kind NOT IN ('notification', 'reminder_daily')
      AND julianday(madeAt) > julianday(first) + 5.0 / 86400
    GROUP BY 1, 2, 3, 4;
  CREATE INDEX transactionOfAll ON record (doc ->> 'tarikh') WHERE kind = 'transaction' AND deletedAt IS NULL;
  CREATE INDEX eventByName ON telemetry (doc ->> 'name', receivedAt) WHERE kind = 'event';
  ALTER TABLE inviteCode ADD COLUMN madeAt TEXT;
  CREATE TABLE subscriptionPlan (
    code TEXT PRIMARY KEY,
    title TEXT NOT NULL,
    days INTEGER NOT NULL,
    isDefault INTEGER NOT NULL,
    rials INTEGER
  ) STRICT;
  CREATE TABLE subscription (
    id TEXT PRIMARY KEY,
    personId TEXT NOT NULL,
    plan TEXT NOT NULL,
    method TEXT NOT NULL,
    rials INTEGER NOT NULL,
    startsAt TEXT NOT NULL,
    endsAt TEXT NOT NULL
  ) STRICT;
  CREATE INDEX subscriptionOfPerson ON subscription (personId);
`;
