// The releases of the app so far. Only the newest one is active, and its file is an empty package.
import { Release } from '#core/model/records/release.ts';
import { beginFile, completeFile, writePart } from '#server/features/releases/release-files.ts';
import { releaseKind } from '#server/features/releases/routes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody, findStored, writeRecord } from '#server/store/records.ts';

const link = (kind: string, enabled: boolean) => ({ kind, label: '', url: '', enabled });

const releases = [
  { versionCode: 51, changeLog: ['بودجه‌ی ماهانه برای هر دسته', 'رفع چند اشکال'] },
  { versionCode: 52, changeLog: ['حساب‌های ارزی', 'یادآور چک و قسط روی صفحه‌ی خانه'] },
  { versionCode: 53, changeLog: ['دنگ و گروه‌های مشترک'] },
  {
    versionCode: 54,
    description: 'این نسخه سبک‌تر است و زودتر باز می‌شود.',
    changeLog: ['گزارش‌های تازه با خروجی PDF و اکسل', 'بازشدن سریع‌تر برنامه', 'اعلان‌های کم‌تر و به‌جا‌تر'],
    isActive: true,
  },
];

/** What every archive ends with; this one has nothing before it. */
const emptyArchive = new Uint8Array(22);
// Only the first four of the 22 bytes are set; the rest keep the zero that a new Uint8Array starts
// with.
emptyArchive.set([0x50, 0x4b, 0x05, 0x06]);

/**
 * The id comes from the version, so a release that is already stored is skipped whole: a changed
 * text in the list above reaches only a database that does not have that version yet.
 */
export function provideReleases(db: Database) {
  for (const { versionCode, ...more } of releases) {
    const version = `1.0.${versionCode}`;
    const id = idOf(everybody, `release ${version}`);
    // Must stay ahead of provideFile, or every further run would begin another file for the active
    // release.
    if (findStored(db, everybody, releaseKind, id)) continue;
    const downloadLinks = [link('apk', true), link('bazaar', true), link('myket', false)];
    // Undefined for a release without isActive, and spreading that below adds nothing. The file
    // comes before the record because the record carries its id.
    const file = more.isActive && provideFile(db, id);
    // Going through read and toJson gives the record the form of the model. The id is taken out
    // because writeRecord gets it separately.
    const { id: _, ...doc } = Release.toJson(
      Release.read({ id, version, versionCode, downloadLinks, ...more, ...file }),
    );
    writeRecord(db, everybody, releaseKind, id, { doc });
  }
}

/**
 * The order counts: beginFile is told the full length and gives the file that the other two calls
 * need, and completeFile follows once the single part, number 1, is written.
 */
function provideFile(db: Database, releaseId: string) {
  const file = beginFile(db, releaseId, emptyArchive.length);
  writePart(db, file, 1, emptyArchive);
  completeFile(db, file);
  return { apkAttachmentId: file.id, apkAttachment: { fileSize: file.fileSize } };
}
