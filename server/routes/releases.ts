// Releases of the Android app: the office keeps them, and a phone asks for one that is newer than its own.
import { UpdateAudience } from '#core/model/enums.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { Release } from '#core/model/records/release.ts';
import { areLinksValid, compareVersions, releaseFor, usualStorePages } from '#core/model/releases.ts';
import { Refusal } from '../http/refusal.ts';
import { addResource } from '../http/resources.ts';
import type { Routes } from '../server.ts';
import { entityOf, everybody, listRecords } from '../store/records.ts';

/**
 * Also read by the counters of the console, which must look under the same kind.
 */
export const releaseKind = 'android-version';

export const releaseRoutes: Routes = (app, { db }) => {
  // Reads the store at each call, so a check or a phone's question sees the releases as they are
  // now.
  const releases = () => listRecords(db, everybody, releaseKind).map((found) => Release.read(entityOf(found)));

  addResource(app, db, {
    path: '/admin/android-version',
    kind: releaseKind,
    record: Release,
    permission: 'android_version',
    owner: everybody,
    check(_person, id, _before, after) {
      // The id is laid over the document so that the release reads as a whole one.
      const release = Release.read({ ...after, id });
      if (!areLinksValid(release.downloadLinks)) throw unusableLinks;
      // A release is not compared with itself, or saving it again with its own code would be
      // refused. The links are tested first, so a release with both troubles gets the 422.
      if (releases().some((other) => other.id !== id && other.versionCode === release.versionCode)) throw codeInUse;
    },
  });

  app.get('/android-version/latest', ({ query }) => {
    const asked = docOf(query);
    // An unknown or missing channel counts as `direct`.
    const audience = UpdateAudience.find((known) => known === asked.channel) ?? 'direct';
    // Only active releases above the phone's version stay, highest code first. `releaseFor` comes
    // after the sorting and may drop some, so the first one left is the newest that suits the
    // audience: when 62 gives nothing, 61 is offered. Sorting in place is harmless, since `filter`
    // made a new array.
    const [newest] = releases()
      .filter(({ isActive, version }) => isActive && compareVersions(version, textOf(asked.version)) > 0)
      .sort((a, b) => b.versionCode - a.versionCode)
      .flatMap((release) => releaseFor(release, audience, usualStorePages) ?? []);
    // An empty object tells the phone that there is nothing newer for it.
    return { data: newest ?? {} };
  });
};

const unusableLinks = new Refusal(422, (t) =>
  t(
    'یکی از لینک‌های دانلود ناقص یا تکراری است.',
    'One of the download links is incomplete or stands twice.',
    'أحد روابط التنزيل ناقص أو مكرر.',
  ),
);
const codeInUse = new Refusal(409, (t) =>
  t('نسخه‌ی دیگری همین کد را دارد.', 'Another release has this version code.', 'يحمل إصدار آخر رمز النسخة هذا.'),
);
