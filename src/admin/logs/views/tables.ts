// How the rows of each log are read.
import { memberOf, textOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { words } from '#core/model/words.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { filterBy, type StaffTable, type TableColumn } from '../../common/index.ts';

/**
 * The field name is used only to read the row; the label is what people see. The latin flag is off
 * unless a column asks for it.
 */
const column = (name: string, label: TextTriple, latin = false): TableColumn => ({
  label,
  text: (row) => textOf(row[name]),
  latin,
});

/**
 * Columns that several logs share are built once. The event log takes only the label from this
 * one, because its rows keep the table under itemTableName.
 */
const table = column('table', ['جدول', 'Table', 'الجدول']);
const method = column('method', ['متد', 'Method', 'الطريقة'], true);
const path = column('requestURI', ['مسیر', 'Path', 'المسار'], true);
const ip = column('ip', ['IP', 'IP', 'IP'], true);
const errorIn = (name: string) => column(name, ['خطا', 'Error', 'خطأ'], true);

/** Empty for what the server did by itself. */
const actorOf = (row: Doc) => [row.firstName, row.lastName].map(textOf).join(' ').trim() || textOf(row.username);
/**
 * For the detail line of a row, where an empty actor would look like a gap.
 */
const actorText = (row: Doc, t: Texts) => actorOf(row) || t('سیستم', 'System', 'النظام');
/**
 * Uses actorOf directly, so this column stays empty for the server's own work, while the row's
 * detail line says System.
 */
const user: TableColumn = { label: ['کاربر', 'User', 'المستخدم'], text: actorOf };

/** What a search looks through. */
const textsIn =
  (...names: readonly string[]) =>
  (row: Doc) =>
    [...names.map((name) => textOf(row[name])), actorOf(row)].join(' ');

/**
 * The keys are the action texts as they come in a row, so they must match the server's spelling.
 */
const actions: Readonly<
  Record<
    string,
    { readonly label: TextTriple; readonly icon: IconName; readonly variant: 'success' | 'danger' | 'warning' }
  >
> = {
  create: { label: ['ایجاد', 'Create', 'إنشاء'], icon: 'add_circle_outline', variant: 'success' },
  update: { label: words.edit, icon: 'edit', variant: 'warning' },
  delete: { label: words.delete, icon: 'delete_outline', variant: 'danger' },
};

export const changeLog: StaffTable = {
  path: 'audit-log',
  row(row, t) {
    const action = textOf(row.action);
    // An action that isn't in the list borrows the icon and colour of update, but shows its own
    // raw text in all three languages. For example, 'restore' on a row with modelName 'Page' gives
    // the title 'restore • Page'. The const assertion keeps the label a triple, which spreading it
    // into t needs.
    const { label, icon, variant } = memberOf(actions, action) ?? {
      ...actions.update!,
      label: [action, action, action] as const,
    };
    return {
      face: icon,
      title: `${t(...label)} • ${textOf(row.modelName) || textOf(row.table)}`,
      detail: actorText(row, t),
      chips: [{ label: t(...label), variant }],
    };
  },
  columns: [table, method, path, user, ip, column('data', ['تغییرات', 'Changes', 'التغييرات'], true)],
  searchTextOf: textsIn('action', 'modelName', 'table', 'ip', 'requestURI'),
  searchHint: ['جست‌وجو در تغییرات…', 'Search changes…', 'البحث في التغييرات…'],
};

/**
 * ApiLogScreen copies this table and sets filters of its own when it is opened for one path.
 * Filters added here would therefore be replaced in that case, not joined. The title falls back to
 * the path for calls without one.
 */
export const apiLog: StaffTable = {
  path: 'audit-api-log',
  row: (row, t) => ({
    face: 'swap_horiz',
    title: textOf(row.title) || textOf(row.requestURI),
    detail: `${textOf(row.method)} • ${actorText(row, t)}`,
    chips: [{ label: textOf(row.method) }],
  }),
  columns: [
    method,
    path,
    column('requestDuration', ['مدت (ms)', 'Duration (ms)', 'المدة (مللي ثانية)'], true),
    user,
    ip,
    column('responseBody', ['پاسخ', 'Response', 'الاستجابة'], true),
  ],
  searchTextOf: textsIn('title', 'method', 'requestURI', 'ip'),
  searchHint: ['جست‌وجو در درخواست‌ها…', 'Search requests…', 'البحث في الطلبات…'],
};

const failed: TextTriple = ['ناموفق', 'Failed', 'فشل'];

export const eventLog: StaffTable = {
  path: 'event-log',
  row(row, t) {
    // Only the exact text 'failed' counts as a failure; a row with another status, or with none,
    // is shown as a success.
    const hasFailed = row.status === 'failed';
    return {
      face: hasFailed ? 'error_outline' : 'check_circle_outline',
      title: textOf(row.title),
      detail: textOf(row.itemTableName),
      chips: [
        hasFailed
          ? { label: t(...failed), variant: 'danger' }
          : { label: t('موفق', 'Success', 'نجح'), variant: 'success' },
      ],
    };
  },
  columns: [column('content', ['محتوا', 'Content', 'المحتوى']), column('itemTableName', table.label), errorIn('error')],
  searchTextOf: textsIn('title', 'content', 'itemTableName', 'status'),
  searchHint: ['جست‌وجو در رویدادها…', 'Search events…', 'البحث في الأحداث…'],
};

/**
 * Another page can open this log with only the failures: JobQueueScreen switches on the filter by
 * its key, 'failed', so that key has to be the same in both places.
 */
export const jobQueue: StaffTable = {
  path: 'queue',
  row(row, t) {
    // The queue tells a failure by its failedAt having some text, not by a status as the event log
    // does. The filter below asks the server about the same field, so the chips and the filtered
    // list should be changed together.
    const hasFailed = textOf(row.failedAt) !== '';
    const attempts = textOf(row.attempts);
    return {
      face: hasFailed ? 'error_outline' : 'schedule',
      title: textOf(row.title) || textOf(row.name),
      detail: t(`تلاش: ${attempts}`, `Attempts: ${attempts}`, `المحاولات: ${attempts}`),
      chips: [
        hasFailed
          ? { label: t(...failed), variant: 'danger' }
          : { label: t('در صف', 'Queued', 'في القائمة'), variant: 'warning' },
      ],
    };
  },
  columns: [
    column('name', words.name, true),
    column('attempts', ['تعداد تلاش', 'Attempt count', 'عدد المحاولات']),
    column('errorMessage', ['پیام خطا', 'Error message', 'رسالة الخطأ'], true),
    column('payload', ['payload', 'payload', 'payload'], true),
  ],
  searchTextOf: textsIn('title', 'name', 'errorMessage'),
  searchHint: ['جست‌وجو در صف…', 'Search queue…', 'البحث في القائمة…'],
  filters: [
    {
      kind: 'switch',
      key: 'failed',
      label: ['فقط ناموفق', 'Failed only', 'الفاشلة فقط'],
      query: filterBy('failedAt', 'nonil'),
    },
  ],
};
