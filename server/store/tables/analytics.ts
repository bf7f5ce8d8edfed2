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

const sumScreens = (which: string) => `
  INSERT INTO screenUse (day, personId, screen, views)
    SELECT substr(kind, 9), sender, screen, coalesce(sum(CAST(views AS INTEGER)), 0) FROM (
      SELECT kind, sender, seen ->> 'screen' AS screen, seen ->> 'views' AS views FROM (
        SELECT kind, sender, iif(json_each.type = 'object', value, '{}') AS seen
        FROM telemetry, json_each(doc, '$.screens') WHERE ${which}))
    WHERE screen IS NOT NULL GROUP BY kind, sender, screen;
`;
/** Hours are those of the reports. */
const sumEvents = (which: string) => `
  INSERT INTO eventUse (name, hour, code, count)
    SELECT doc ->> 'name', (unixepoch(receivedAt) + 12600) / 3600, coalesce(substr(doc ->> '$.props.id', 1, 100), ''), count(*)
    FROM telemetry
    WHERE ${which} AND kind = 'event' AND doc ->> 'name' IN ('action_shown', 'action_opened', 'action_tapped',
      'insight_asked', 'action_dismissed', 'category_suggest_accepted', 'category_suggest_changed')
    GROUP BY 1, 2, 3
    ON CONFLICT DO UPDATE SET count = count + excluded.count;
`;

/**
 * What the office's reports need of what the app tells about its use, for good: the log of it may be shortened. It is summed
 * as it comes in. What is told of a day's screens takes the place of what was told of that day before.
 */
export const sumsOfReports = `
  CREATE TABLE screenUse (
    day TEXT NOT NULL,
    personId TEXT NOT NULL,
    screen TEXT NOT NULL,
    views INTEGER NOT NULL,
    PRIMARY KEY (day, personId, screen)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE eventUse (
    name TEXT NOT NULL,
    hour INTEGER NOT NULL,
    code TEXT NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (name, hour, code)
  ) STRICT, WITHOUT ROWID;
  ${sumScreens("kind LIKE 'screens %'")}
  ${sumEvents('TRUE')}
  CREATE TRIGGER screensTold AFTER INSERT ON telemetry WHEN NEW.kind LIKE 'screens %' BEGIN
    DELETE FROM screenUse WHERE day = substr(NEW.kind, 9) AND personId = NEW.sender;
    ${sumScreens('kind = NEW.kind AND sender = NEW.sender')}
  END;
  CREATE TRIGGER eventTold AFTER INSERT ON telemetry WHEN NEW.kind = 'event' BEGIN
    ${sumEvents('number = NEW.number')}
  END;
`;
