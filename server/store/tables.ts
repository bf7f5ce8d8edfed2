// The tables of the server's file, and how a file of an earlier version gets them.
import { DatabaseSync } from 'node:sqlite';
import { serviceKeyTable } from './tables/ai.ts';
import { countingTables, sumsOfReports } from './tables/analytics.ts';
import { websiteTables } from './tables/articles.ts';
import {
  assistantTables,
  meaningOnly,
  meantQuestions,
  plainQuestions,
  questionsThatGoOn,
  seenQuestions,
  suggestionTable,
  transactionsByDay,
} from './tables/assistant.ts';
import { buildingTables } from './tables/buildings.ts';
import { campaignTables, reasonsForSilence } from './tables/campaigns.ts';
import { monitorTables, useOfTheApp } from './tables/monitor.ts';

export const firstTables = `
  CREATE TABLE IF NOT EXISTS person (
    id TEXT PRIMARY KEY,
    mobile TEXT NOT NULL UNIQUE,
    firstName TEXT NOT NULL,
    lastName TEXT,
    currencyId TEXT,
    role TEXT NOT NULL,
    password TEXT,
    source TEXT,
    createdAt TEXT NOT NULL
  ) STRICT;

  CREATE TABLE IF NOT EXISTS session (
    id TEXT PRIMARY KEY,
    personId TEXT NOT NULL,
    access TEXT NOT NULL UNIQUE,
    accessUntil INTEGER NOT NULL,
    refresh TEXT NOT NULL,
    earlierRefresh TEXT,
    ip TEXT NOT NULL,
    userAgent TEXT NOT NULL,
    createdAt TEXT NOT NULL
  ) STRICT;

  CREATE TABLE IF NOT EXISTS fingerprint (
    credentialId TEXT PRIMARY KEY,
    id TEXT NOT NULL,
    personId TEXT NOT NULL,
    publicKey TEXT NOT NULL,
    deviceName TEXT NOT NULL,
    platform TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    lastUsedAt TEXT
  ) STRICT;

  CREATE TABLE IF NOT EXISTS record (
    seq INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    kind TEXT NOT NULL,
    id TEXT NOT NULL,
    doc TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    editedAt TEXT NOT NULL,
    deletedAt TEXT,
    UNIQUE (owner, kind, id)
  ) STRICT;
  CREATE INDEX IF NOT EXISTS recordChange ON record (owner, kind, seq);

  CREATE TABLE IF NOT EXISTS movement (
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    txn TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;
  CREATE INDEX IF NOT EXISTS movementOfAccount ON movement (owner, account, at, rials);
  CREATE INDEX IF NOT EXISTS movementOfTransaction ON movement (owner, txn);

  CREATE TABLE IF NOT EXISTS statedBalance (
    number INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    account TEXT NOT NULL,
    at TEXT NOT NULL,
    rials REAL NOT NULL
  ) STRICT;

  CREATE TABLE IF NOT EXISTS acceptedOp (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    touched TEXT NOT NULL,
    PRIMARY KEY (owner, id)
  ) STRICT, WITHOUT ROWID;

  CREATE TABLE IF NOT EXISTS answeredCall (
    owner TEXT NOT NULL,
    id TEXT NOT NULL,
    answer TEXT NOT NULL,
    PRIMARY KEY (owner, id)
  ) STRICT;

  CREATE TABLE IF NOT EXISTS telemetry (
    number INTEGER PRIMARY KEY,
    sender TEXT NOT NULL,
    kind TEXT NOT NULL,
    receivedAt TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
  CREATE INDEX IF NOT EXISTS telemetryOfKind ON telemetry (kind, sender);

  CREATE TABLE IF NOT EXISTS setting (
    owner TEXT NOT NULL,
    name TEXT NOT NULL,
    value TEXT NOT NULL,
    updatedAt TEXT NOT NULL,
    PRIMARY KEY (owner, name)
  ) STRICT, WITHOUT ROWID;
`;

/** Foreign amounts moved accounts as if they were rials. An empty table is filled anew from the transactions. */
const forgottenMovements = 'DELETE FROM movement';

/** An edit that follows an operation stands on the version that this one made, whatever others changed since. */
const madeVersions = 'ALTER TABLE acceptedOp ADD COLUMN version TEXT';

/** Who saves for somebody else's goal, by mobile number: who is invited may not have an account yet. */
const goalMembers = `
  CREATE TABLE goalMember (
    id TEXT PRIMARY KEY,
    owner TEXT NOT NULL,
    goalId TEXT NOT NULL,
    mobile TEXT NOT NULL,
    name TEXT NOT NULL,
    status TEXT NOT NULL,
    UNIQUE (owner, goalId, mobile)
  ) STRICT;
  CREATE INDEX goalMemberByMobile ON goalMember (mobile);
`;

const birthOfRecords = 'ALTER TABLE record ADD COLUMN madeAt TEXT';

/** What invitation links name. One table for all kinds, so that no code means two things. */
const inviteCodes = `
  CREATE TABLE inviteCode (
    code TEXT PRIMARY KEY,
    kind TEXT NOT NULL,
    target TEXT NOT NULL,
    UNIQUE (kind, target)
  ) STRICT, WITHOUT ROWID;
`;

/** The reason of an entry names what it was booked for: nothing is booked twice. */
const wallet = `
  CREATE TABLE walletEntry (
    number INTEGER PRIMARY KEY,
    owner TEXT NOT NULL,
    reason TEXT NOT NULL,
    kind TEXT NOT NULL,
    about TEXT NOT NULL,
    rials INTEGER NOT NULL,
    createdAt TEXT NOT NULL,
    UNIQUE (owner, reason)
  ) STRICT;

  CREATE TABLE referral (
    friend TEXT PRIMARY KEY,
    inviter TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    confirmedAt TEXT
  ) STRICT;
  CREATE INDEX referralByInviter ON referral (inviter);

  CREATE TABLE rewardClaim (
    id TEXT PRIMARY KEY,
    owner TEXT NOT NULL,
    rewardId TEXT NOT NULL,
    period TEXT NOT NULL,
    note TEXT NOT NULL,
    status TEXT NOT NULL,
    refusal TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    reviewedAt TEXT
  ) STRICT;
  CREATE INDEX rewardClaimByOwner ON rewardClaim (owner, rewardId, period);
`;

/** Photos, each filed under the thing that it shows. They lie beside the records, so that a copy of the file is whole. */
const attachments = `
  CREATE TABLE attachment (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    owner TEXT NOT NULL,
    objectType TEXT NOT NULL,
    objectColumn TEXT NOT NULL,
    objectId TEXT NOT NULL,
    fileName TEXT NOT NULL,
    bytes BLOB NOT NULL
  ) STRICT;
  CREATE INDEX attachmentOfObject ON attachment (owner, objectType, objectId);
`;

/** Groups that split bills belong to all their members, who are known by their mobile numbers until they sign up. */
const groups = `
  CREATE TABLE dongGroup (
    id TEXT PRIMARY KEY,
    title TEXT NOT NULL,
    createdById TEXT NOT NULL
  ) STRICT;
  CREATE TABLE dongMember (
    id TEXT PRIMARY KEY,
    dongId TEXT NOT NULL,
    mobile TEXT NOT NULL,
    displayName TEXT NOT NULL,
    status TEXT NOT NULL,
    isOwner INTEGER NOT NULL,
    isActive INTEGER NOT NULL,
    UNIQUE (dongId, mobile)
  ) STRICT;
  CREATE INDEX dongMemberByMobile ON dongMember (mobile);
  CREATE TABLE dongExpense (
    id TEXT PRIMARY KEY,
    dongId TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
  CREATE INDEX dongExpenseOfGroup ON dongExpense (dongId);
`;

/** What the server was asked: see calls.ts. Days and hours are those of the households. */
const calls = `
  CREATE TABLE call (
    number INTEGER PRIMARY KEY,
    at TEXT NOT NULL,
    personId TEXT,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    status INTEGER NOT NULL,
    ms REAL NOT NULL,
    ip TEXT NOT NULL,
    device TEXT NOT NULL,
    platform TEXT NOT NULL,
    version TEXT NOT NULL
  ) STRICT;
  CREATE INDEX callByTime ON call (at);
  CREATE INDEX callOfPerson ON call (personId, at);
  CREATE TABLE routeDay (
    day TEXT NOT NULL,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    calls INTEGER NOT NULL,
    refused INTEGER NOT NULL,
    failed INTEGER NOT NULL,
    ms REAL NOT NULL,
    slowestMs REAL NOT NULL,
    PRIMARY KEY (day, method, route)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE visit (
    personId TEXT NOT NULL,
    day TEXT NOT NULL,
    hour INTEGER NOT NULL,
    lastAt TEXT NOT NULL,
    calls INTEGER NOT NULL,
    writes INTEGER NOT NULL,
    platform TEXT NOT NULL,
    version TEXT NOT NULL,
    PRIMARY KEY (personId, day, hour)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX visitByDay ON visit (day);
`;

/** Conversations with the support team belong to several people, and to no household. */
const support = `
  CREATE TABLE supportThread (
    id TEXT PRIMARY KEY,
    type TEXT NOT NULL,
    ownerId TEXT NOT NULL,
    category TEXT NOT NULL,
    subject TEXT NOT NULL,
    status TEXT NOT NULL,
    priority TEXT NOT NULL,
    agentId TEXT,
    lastAt INTEGER NOT NULL,
    createdAt TEXT NOT NULL,
    firstResponseAt TEXT,
    resolvedAt TEXT,
    closedAt TEXT,
    rating INTEGER,
    ratingComment TEXT
  ) STRICT;
  CREATE INDEX supportThreadOfOwner ON supportThread (ownerId, type, lastAt);
  CREATE INDEX supportThreadByTime ON supportThread (lastAt);
  CREATE TABLE supportMember (
    threadId TEXT NOT NULL,
    personId TEXT NOT NULL,
    role TEXT NOT NULL,
    readUntil INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (threadId, personId)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE supportMessage (
    id TEXT PRIMARY KEY,
    threadId TEXT NOT NULL,
    at INTEGER NOT NULL,
    senderId TEXT NOT NULL,
    type TEXT NOT NULL,
    content TEXT,
    replyToId TEXT,
    isEdited INTEGER NOT NULL DEFAULT 0,
    UNIQUE (threadId, at)
  ) STRICT;
  CREATE TABLE supportFile (
    key TEXT PRIMARY KEY,
    ownerId TEXT NOT NULL,
    fileName TEXT NOT NULL,
    mimeType TEXT NOT NULL,
    bytes BLOB NOT NULL
  ) STRICT;
  CREATE TABLE supportAttachment (
    id TEXT PRIMARY KEY,
    messageId TEXT NOT NULL,
    fileKey TEXT NOT NULL
  ) STRICT;
  CREATE INDEX supportAttachmentOfMessage ON supportAttachment (messageId);
  CREATE TABLE savedReply (
    id TEXT PRIMARY KEY,
    title TEXT NOT NULL,
    content TEXT NOT NULL,
    category TEXT,
    uses INTEGER NOT NULL DEFAULT 0
  ) STRICT;
`;

/** An account of dollars is counted in dollars, too. The empty table has all accounts counted anew. */
const ownBalances = `
  ALTER TABLE statedBalance ADD COLUMN own REAL;
  DELETE FROM movement;
`;

/** What the office knows and decides of people, and the codes by which they got in. */
const accounts = `
  ALTER TABLE person ADD COLUMN email TEXT;
  ALTER TABLE person ADD COLUMN enabled INTEGER NOT NULL DEFAULT 1;
  CREATE TABLE sentCode (
    id TEXT PRIMARY KEY,
    notifier TEXT NOT NULL,
    code TEXT NOT NULL,
    receiver TEXT NOT NULL,
    scope TEXT NOT NULL,
    used INTEGER NOT NULL DEFAULT 0,
    verified INTEGER NOT NULL DEFAULT 0,
    createdAt TEXT NOT NULL
  ) STRICT;
  CREATE INDEX sentCodeByReceiver ON sentCode (receiver, scope);
`;

/** Who changed what, for the office, and why a call failed. */
const edits = `
  CREATE TABLE edit (
    id INTEGER PRIMARY KEY,
    at TEXT NOT NULL,
    personId TEXT NOT NULL,
    ip TEXT NOT NULL,
    method TEXT NOT NULL,
    route TEXT NOT NULL,
    action TEXT NOT NULL,
    kind TEXT NOT NULL,
    changed TEXT NOT NULL
  ) STRICT;
  CREATE INDEX editByTime ON edit (at);
  ALTER TABLE call ADD COLUMN answer TEXT NOT NULL DEFAULT '';
`;

/** Rates name where they are fetched, and a holiday is a day: as a moment it began a day early abroad. */
const officeRecords = `
  UPDATE record SET doc = json_remove(
      json_set(doc, '$.fetcherProvider', doc ->> '$.source', '$.fetchIntervalMinutes', 60), '$.source')
    WHERE kind = 'currency-rate' AND doc ->> '$.source' IS NOT NULL;
  UPDATE record SET doc = json_set(doc, '$.holidayDate', date(doc ->> '$.holidayDate', '+210 minutes')),
      seq = seq + (SELECT max(seq) FROM record), updatedAt = strftime('%Y-%m-%dT%H:%M:%fZ')
    WHERE kind = 'official-holiday' AND doc ->> '$.holidayDate' LIKE '%Z';
`;

/** Files of releases, as the parts in which they came: too large to be held in memory, and kept beside the records. */
const releaseFiles = `
  CREATE TABLE releaseFile (
    id TEXT PRIMARY KEY,
    releaseId TEXT NOT NULL,
    fileSize INTEGER NOT NULL,
    startedAt TEXT NOT NULL,
    completedAt TEXT
  ) STRICT;
  CREATE INDEX releaseFileOfRelease ON releaseFile (releaseId);
  CREATE TABLE releaseFilePart (
    fileId TEXT NOT NULL,
    number INTEGER NOT NULL,
    bytes BLOB NOT NULL,
    UNIQUE (fileId, number)
  ) STRICT;
`;

/** Values that the change log should never have held: what people wrote with their stars, and keys in addresses. */
const forgottenValues = `
  UPDATE edit SET changed = '' WHERE kind IN ('app-rating', 'map-provider', 'currency-rate');
`;

/** A claim keeps the reward of its day: what was promised is paid. */
const promisedRewards = `
  ALTER TABLE rewardClaim ADD COLUMN title TEXT NOT NULL DEFAULT '';
  ALTER TABLE rewardClaim ADD COLUMN rials INTEGER NOT NULL DEFAULT 0;
  ALTER TABLE rewardClaim ADD COLUMN link TEXT NOT NULL DEFAULT '';
`;

/** What the server sent by SMS, and what became of it. */
const textMessages = `
  CREATE TABLE textMessage (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    mobile TEXT NOT NULL,
    driver TEXT NOT NULL,
    body TEXT NOT NULL,
    kind TEXT NOT NULL,
    status TEXT NOT NULL,
    cost INTEGER NOT NULL,
    error TEXT NOT NULL DEFAULT '',
    checkedAt TEXT,
    deliveredAt TEXT,
    createdAt TEXT NOT NULL
  ) STRICT;
  CREATE INDEX textMessageByStatus ON textMessage (status, number);
`;

/** Nobody answers the two numbers that once came with every server. */
const numbersOfNobody = `
  UPDATE record SET seq = seq + (SELECT max(seq) FROM record),
      updatedAt = strftime('%Y-%m-%dT%H:%M:%fZ'), deletedAt = strftime('%Y-%m-%dT%H:%M:%fZ')
    WHERE kind = 'kifpool-tamas' AND doc ->> '$.shomare' IN ('02155500100', '02155500101') AND deletedAt IS NULL;
`;

/** What each version added, in order. An entry never changes once it has landed: a new one follows it. */
const versions = [
  firstTables,
  forgottenMovements,
  madeVersions,
  goalMembers,
  birthOfRecords,
  inviteCodes,
  wallet,
  attachments,
  groups,
  calls,
  support,
  ownBalances,
  assistantTables,
  transactionsByDay,
  suggestionTable,
  buildingTables,
  accounts,
  edits,
  officeRecords,
  releaseFiles,
  countingTables,
  monitorTables,
  forgottenValues,
  questionsThatGoOn,
  promisedRewards,
  textMessages,
  campaignTables,
  serviceKeyTable,
  websiteTables,
  seenQuestions,
  plainQuestions,
  reasonsForSilence,
  meantQuestions,
  useOfTheApp,
  sumsOfReports,
  meaningOnly,
  numbersOfNobody,
];

const tablesOf = (file: DatabaseSync) =>
  new Map(
    file
      .prepare("SELECT name, sql FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")
      .all()
      .map(({ name, sql }) => [name, sql]),
  );

/** Before the versions were counted, some tables had other columns. */
function isOfEarlyForm(file: DatabaseSync): boolean {
  const fresh = new DatabaseSync(':memory:');
  fresh.exec(firstTables);
  const expected = tablesOf(fresh);
  fresh.close();
  return [...tablesOf(file)].some(([name, sql]) => expected.get(name) !== sql);
}

/** Brings the file up to date; gives false for one that cannot be. */
export function prepareTables(file: DatabaseSync): boolean {
  const version = Number(file.prepare('PRAGMA user_version').get()!.user_version);
  if (version > versions.length) {
    throw new Error(
      'it was written by a newer version of Varnu. Update Varnu, or keep the data of this one elsewhere.',
    );
  }
  if (version === 0 && isOfEarlyForm(file)) return false;
  for (const [index, changes] of versions.entries()) {
    if (index >= version) file.exec(`BEGIN; ${changes}; PRAGMA user_version = ${index + 1}; COMMIT;`);
  }
  return true;
}
