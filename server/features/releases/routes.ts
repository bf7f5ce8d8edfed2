// Releases of the Android app: the office keeps them, and a phone asks for one that is newer than its own.
import { UpdateAudience } from '#core/model/enums.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { docOf, textListOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { Release } from '#core/model/records/release.ts';
import {
  type AppStoreName,
  areLinksValid,
  compareVersions,
  highestVersionCode,
  isStorePage,
  reaches,
  releaseFor,
  type StorePages,
  storeDomains,
  usualStorePages,
  versionProblem,
} from '#core/model/releases.ts';
import { addResource } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { changedElsewhere } from '#server/http/edits.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { removeFilesOf } from './release-files.ts';

/**
 * The same name is the kind under which the records are stored and the table name that open
 * screens are told of.
 */
export const releaseKind = 'android-version';

/** The newest first. */
export const releasesIn = (db: Database): readonly Release[] =>
  listRecords(db, everybody, releaseKind)
    .map((found) => Release.read(entityOf(found)))
    .sort((a, b) => b.versionCode - a.versionCode);

const pagesSetting = 'storePages';
/**
 * The order of the keys in usualStorePages is the order in which the office sees the stores.
 */
const stores = Object.keys(usualStorePages) as readonly AppStoreName[];

/** What the office set instead of the usual. */
const ownPagesIn = (db: Database): Partial<StorePages> => docOf(findSetting(db, everybody, pagesSetting)?.value);

/**
 * The office's own pages are spread last, so they win, and a store without one keeps its usual
 * page.
 */
export const storePagesIn = (db: Database): StorePages => ({ ...usualStorePages, ...ownPagesIn(db) });

/**
 * The key is the part of the path, the value is the field of the record that it switches.
 */
const switches = { 'toggle-active': 'isActive', 'toggle-force-update': 'forceUpdate' } as const;

export const releaseRoutes: Routes = (app, { db, realtime }) => {
  addResource(app, db, {
    path: '/admin/android-version',
    kind: releaseKind,
    record: Release,
    permission: 'android_version',
    owner: everybody,
    complete: tidied,
    // The id is laid over the sent fields because problemOf needs it to find the stored version
    // and to leave this release out of the others.
    problem: (id, after) => problemOf(db, Release.read({ ...after, id })),
    changed: (id) => {
      // A release that can no longer be found after the change was deleted, and only then do its
      // files go too.
      if (!findRecord(db, everybody, releaseKind, id)) db.transaction(() => removeFilesOf(db, id));
    },
  });

  for (const [action, field] of Object.entries(switches)) {
    app.post<ById>(`/admin/android-version/${action}/:id`, ({ person, params: { id }, body }) => {
      requirePermission(person, 'android_version_update');
      const found = findRecord(db, everybody, releaseKind, id);
      if (!found) throw notFound;
      // Two colleagues who switch the same on at once do not switch it off.
      const wanted = docOf(body)[field] ?? !found.doc[field];
      // Only a real true switches on. A body without the field, or with null in it, turns the
      // stored value round, while a text such as "true" switches off.
      const doc = { ...found.doc, [field]: wanted === true };
      db.transaction(() => changeRecords(db, everybody, [{ kind: releaseKind, id, doc }]));
      return { data: {} };
    });
  }

  app.get('/admin/android-version/stats', ({ person }) => {
    requirePermission(person, 'android_version_list');
    return { data: countsOf(releasesIn(db)) };
  });

  // Reads the setting anew at each call, so the answer to a change shows what was stored.
  function storeLinks() {
    const own = ownPagesIn(db);
    return {
      data: {
        stores: stores.map((store) => ({
          store,
          url: own[store] ?? usualStorePages[store],
          defaultUrl: usualStorePages[store],
          domain: storeDomains[store],
          isCustom: own[store] !== undefined,
        })),
      },
    };
  }

  app.get('/admin/android-version/store-links', ({ person }) => {
    requirePermission(person, 'android_version_list');
    return storeLinks();
  });
  app.post('/admin/android-version/store-links', ({ person, body }) => {
    requirePermission(person, 'android_version_update');
    const own: Partial<Record<AppStoreName, string>> = { ...ownPagesIn(db) };
    // Beside the addresses by store, the body may carry `before`: the addresses that the sender
    // saw when they began to edit.
    const { before, ...sent } = docOf(body);
    // Goes through the known stores and not through the body, so other keys are ignored. A store
    // that was not sent keeps its page.
    for (const store of stores) {
      if (sent[store] === undefined) continue;
      const usual = usualStorePages[store];
      // An empty address returns to the usual one.
      const url = textOf(sent[store]).trim() || usual;
      // Refusing here, before anything is written, means that one bad address leaves all the
      // stores as they were.
      if (!isStorePage(store, url)) throw notInStore;
      const present = own[store] ?? usual;
      // The present page must be the one that the sender saw or the one that they want. If they
      // saw A, somebody has since stored B and they send C, it is refused; if they send B, it
      // passes. Without `before` nothing is compared.
      if (isDoc(before) && ![before[store], url].includes(present)) throw changedElsewhere({ [store]: present });
      // The usual page is not stored as the office's own. The store then counts as not custom, and
      // follows usualStorePages if that changes.
      if (url === usual) delete own[store];
      else own[store] = url;
    }
    // Written once, after every store has passed its checks.
    writeSetting(db, everybody, pagesSetting, own);
    realtime.tellAll('notification.table', { tableName: releaseKind });
    return storeLinks();
  });

  app.get('/android-version/latest', ({ query }) => {
    const asked = docOf(query);
    // An unknown or absent channel counts as direct.
    const audience = UpdateAudience.find((known) => known === asked.channel) ?? 'direct';
    // The list comes with the highest version code first, so the first one left is the answer. A
    // release that has nothing for this audience drops out, and an older one can take its place: a
    // phone with 1.2 gets 1.3 when 1.4 is not offered to it, as long as 1.3 is active.
    const [newest] = releasesIn(db)
      .filter(({ isActive, version }) => isActive && compareVersions(version, textOf(asked.version)) > 0)
      .flatMap((release) => releaseFor(release, audience, storePagesIn(db)) ?? []);
    // A phone that has nothing newer to fetch gets an empty object, not an error.
    return { data: newest ?? {} };
  });
};

/**
 * Touches only the fields that were sent, so a partial change does not empty the others. Blank
 * lines are dropped from the change log, and one made of nothing else ends up empty, which
 * problemOf then refuses.
 */
const tidied = (sent: Doc): Doc => ({
  ...sent,
  ...(sent.version !== undefined && { version: toLatinDigits(textOf(sent.version)).trim() }),
  ...(sent.changeLog !== undefined && {
    changeLog: textListOf(sent.changeLog)
      .map((line) => line.trim())
      .filter(Boolean),
  }),
});

/**
 * Returns the first problem that it meets, or undefined when the release can be kept. The order of
 * the checks therefore decides which message the office reads.
 */
function problemOf(db: Database, release: Release): TextTriple | undefined {
  const { id, version, versionCode, changeLog, downloadLinks } = release;
  // A version of an earlier form stays as it is.
  const isNewVersion = findRecord(db, everybody, releaseKind, id)?.doc.version !== version;
  // A release that is not stored yet also counts as having a new version, since there is no stored
  // text to equal.
  if (isNewVersion && versionProblem(version)) return versionProblem(version);
  // Both ends are allowed. The message spells the limit out itself, so a change of
  // highestVersionCode needs one there too.
  if (versionCode < 1 || versionCode > highestVersionCode) return codeOutOfRange;
  if (changeLog.length === 0) return nothingNew;
  if (!areLinksValid(downloadLinks)) return unusableLinks;
  // Without leaving itself out, a release that is saved again would collide with its own code.
  const others = releasesIn(db).filter((other) => other.id !== id);
  if (others.some((other) => other.versionCode === versionCode)) return codeInUse;
  return isNewVersion && others.some((other) => compareVersions(other.version, version) === 0) ? nameInUse : undefined;
}

/** What each audience is offered, and how the releases stand as a whole. */
function countsOf(releases: readonly Release[]) {
  // Relies on the order of releasesIn: the first match is the one with the highest version code.
  const offeredTo = (audience: UpdateAudience) =>
    releases.find((release) => release.isActive && reaches(release, audience));
  // The latest may be switched off, so its version can be ahead of what the store and direct
  // audiences are offered.
  const [latest, store, direct] = [releases[0], offeredTo('store'), offeredTo('direct')];
  return {
    total: releases.length,
    active: releases.filter(({ isActive }) => isActive).length,
    force: releases.filter(({ forceUpdate }) => forceUpdate).length,
    latestVersion: latest?.version ?? '',
    latestActive: latest?.isActive ?? false,
    storeVersion: store?.version ?? '',
    storeForce: store?.forceUpdate ?? false,
    directVersion: direct?.version ?? '',
    directForce: direct?.forceUpdate ?? false,
  };
}

const unusableLinks: TextTriple = [
  'یکی از راه‌های دریافت ناقص یا تکراری است.',
  'One of the download options is incomplete or is entered twice.',
  'إحدى طرق التنزيل ناقصة أو مكررة.',
];
const codeInUse: TextTriple = [
  'نسخه‌ی دیگری همین کد را دارد.',
  'Another release has this version code.',
  'يحمل إصدار آخر رمز النسخة هذا.',
];
/** Phones compare names: who has the one would never be offered the other. */
const nameInUse: TextTriple = [
  'نسخه‌ی دیگری همین نام را دارد.',
  'Another release has this name.',
  'يحمل إصدار آخر هذا الاسم.',
];
const codeOutOfRange: TextTriple = [
  'کد نسخه عددی میان ۱ و ۱۰۰۰۰۰۰ است.',
  'A version code lies between 1 and 1000000.',
  'رمز الإصدار بين 1 و1000000.',
];
const nothingNew: TextTriple = [
  'بنویس در این نسخه چه چیزی تازه است.',
  'Say what is new in this version.',
  'اكتب ما الجديد في هذا الإصدار.',
];
/**
 * Thrown by the route itself, so it is a whole refusal and not just the texts that problemOf
 * returns.
 */
const notInStore = new Refusal(422, (t) =>
  t(
    'این آدرس صفحه‌ای در همان فروشگاه نیست.',
    'This address isn’t a page of that store.',
    'هذا العنوان ليس صفحة في ذلك المتجر.',
  ),
);
