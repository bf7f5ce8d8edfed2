// The releases, as a table of the office.
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Release } from '#core/model/records/release.ts';
import { areLinksValid, highestVersionCode, versionProblem } from '#core/model/releases.ts';
import type { EditedRecords, FormField } from '../../common/index.ts';
import { kept } from '../store/changes.ts';
import { ChangeLogField } from './form/change-log-field.tsx';
import { DownloadOptionsField, optionsName } from './form/download-options-field.tsx';
import { ReleaseLine } from './release-line.tsx';
import { activeName } from './texts.ts';

/**
 * Used as the name of what is missing when the change log is empty.
 */
const changeLogName: TextTriple = ['تغییرات این نسخه', 'Change log', 'سجل التغييرات'];

/** A version of an earlier form may keep its name. */
const fieldsWith = (held?: string): readonly FormField<Release>[] => [
  {
    kind: 'text',
    name: 'version',
    label: ['نسخه (مثلاً 1.2.3)', 'Version (e.g. 1.2.3)', 'الإصدار (مثل 1.2.3)'],
    required: true,
    latin: true,
    // An unchanged name passes without a check, compared exactly as typed. Anything else is turned
    // to Latin digits and trimmed first, so ۱.۲.۳ is judged as 1.2.3. For a new release held is
    // undefined, which no typed text equals, so the check applies to whatever is typed.
    problem: (typed) => (typed === held ? undefined : versionProblem(toLatinDigits(typed).trim())),
  },
  {
    kind: 'step',
    name: 'versionCode',
    label: ['کد نسخه', 'Version code', 'رمز الإصدار'],
    least: 1,
    most: highestVersionCode,
  },
  { kind: 'text', name: 'description', label: ['توضیح', 'Description', 'الوصف'], lines: 2 },
  {
    kind: 'own',
    View: ChangeLogField,
    // One line with visible text is enough: ['', 'Faster start'] passes, while [] and ['  '] both
    // report the change log as missing.
    missing: ({ changeLog }) => (changeLog.some((line) => line.trim()) ? undefined : changeLogName),
  },
  {
    kind: 'own',
    View: DownloadOptionsField,
    // The links are judged together as one field, so a single faulty one names the whole group.
    missing: ({ downloadLinks }) => (areLinksValid(downloadLinks) ? undefined : optionsName),
  },
];

/**
 * The common base: kept brings in what the store side provides, and the rest says how the office
 * shows and edits a release. formOf and formOfNext make copies of it with another form and leave
 * this one as it is.
 */
export const releases: EditedRecords<Release> = {
  ...kept,
  right: 'android_version',
  // The version code is shown in the digits of the language, the version name as it is stored. The
  // name goes into the sentence of each language, so it is not put together from parts.
  row: (release, t, language) => ({
    face: 'android',
    title: (
      <>
        {t(`نسخه ${release.version}`, `Version ${release.version}`, `الإصدار ${release.version}`)}{' '}
        <bdi className="text-text-muted">{localizedDigits(`(#${release.versionCode})`, language)}</bdi>
      </>
    ),
    chips: release.isActive ? [{ label: t(...activeName), variant: 'success' }] : [],
    below: <ReleaseLine release={release} />,
  }),
  empty: {
    icon: 'android',
    title: ['نسخه‌ای نیست', 'No versions', 'لا توجد إصدارات'],
    message: ['اولین نسخه را با + اضافه کن.', 'Add the first version with +.', 'أضف الإصدار الأول بواسطة +.'],
  },
  deleting: { done: ['نسخه حذف شد', 'Version deleted', 'تم حذف الإصدار'] },
  form: {
    new: ['نسخه‌ی جدید', 'New version', 'إصدار جديد'],
    edit: ['ویرایش نسخه', 'Edit version', 'تعديل الإصدار'],
    fields: fieldsWith(),
  },
};

/**
 * Both levels are spread: replacing form outright would lose its titles for new and edit.
 */
export const formOf = ({ version }: Release): EditedRecords<Release> => ({
  ...releases,
  form: { ...releases.form, fields: fieldsWith(version) },
});

/**
 * A new release starts with the apk link on and both stores off. This one array is handed to each
 * new form, so a field must answer a change with a new array; altering it in place would leak into
 * the next form.
 */
const usualLinks = ['apk', 'bazaar', 'myket'].map((kind) => ({ kind, label: '', url: '', enabled: kind === 'apk' }));

/** The next one after these. */
export const formOfNext = (known: readonly Release[]): EditedRecords<Release> => {
  // One above the highest code, whatever the order: 7, 12 and 9 give 13. The 0 is there for an
  // empty list, where Math.max without arguments would give -Infinity; with it the first release
  // gets 1, the least the field allows.
  const versionCode = Math.max(0, ...known.map((release) => release.versionCode)) + 1;
  return { ...releases, form: { ...releases.form, start: () => ({ versionCode, downloadLinks: usualLinks }) } };
};
