// The text messages that were sent, as a table of the office.
import { coveredAmount, localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { memberOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { isoText } from '#core/model/record.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';
import type { StaffTable, TableColumn } from '../../common/index.ts';

/**
 * Says how a sent message becomes a row, a set of columns and a searchable text in a staff table.
 * The fields of a row are read by name and turned into text with `textOf`, while status and kind
 * are first looked up in the small tables here. A status that isn't listed shows its raw text, and
 * a kind that isn't listed counts as a single message. `below` is left out of the type because the
 * screen that spreads `results` supplies it.
 */
const states: Readonly<Record<string, { readonly name: TextTriple; readonly variant: AppBadgeVariant }>> = {
  sent: { name: ['فرستاده شد', 'Sent', 'أُرسلت'], variant: 'success' },
  delivered: { name: ['رسید', 'Delivered', 'سُلّمت'], variant: 'success' },
  failed: { name: ['ناموفق', 'Failed', 'فشلت'], variant: 'danger' },
  undelivered: { name: ['نرسید', 'Undelivered', 'لم تُسلَّم'], variant: 'danger' },
  pending: { name: ['در انتظار', 'Pending', 'قيد الانتظار'], variant: 'warning' },
};
const kinds: Readonly<Record<string, TextTriple>> = {
  verify: ['کد تأیید', 'Verify', 'رمز تحقق'],
  bulk: ['انبوه', 'Bulk', 'جماعية'],
};
/**
 * Used twice: as the heading of the message column and as the kind of a message that is neither
 * `verify` nor `bulk`.
 */
const single: TextTriple = ['متن', 'Text', 'نص'];

/**
 * A value from which `isoText` gets nothing is shown as it came. The language is read from the
 * store at the time of the call, since a hook can't be used outside a component.
 */
const momentOf = (value: unknown) => {
  const at = isoText(textOf(value));
  return at ? formatJalaliDateTime(at, appStore().get(localeControllerProvider)) : textOf(value);
};

const column = (name: string, label: TextTriple, latin = false): TableColumn => ({
  label,
  text: (row) => textOf(row[name]),
  latin,
});

export const results: Omit<StaffTable, 'below'> = {
  path: 'sms-result',
  row(row, t, language) {
    const status = textOf(row.status);
    // An unlisted status such as "queued" has no state here, so its chip reads "queued" in the
    // neutral variant.
    const state = memberOf(states, status);
    return {
      face: 'send',
      title: localizedDigits(textOf(row.to), language),
      detail: textOf(row.driverName),
      chips: [{ label: state ? t(...state.name) : status, variant: state?.variant ?? 'neutral' }],
    };
  },
  columns: [
    column('to', ['گیرنده', 'Recipient', 'المستلم'], true),
    column('driverName', ['درگاه', 'Driver', 'المزوّد']),
    { label: ['نوع', 'Kind', 'النوع'], text: (row) => tr(...(memberOf(kinds, textOf(row.kind)) ?? single)) },
    column('message', single),
    column('trackId', ['کد پیگیری', 'Tracking ID', 'رمز التتبع'], true),
    {
      label: ['هزینه (ریال)', 'Cost (rials)', 'التكلفة (ريال)'],
      // Only a cost that is there gets covered: a missing cost or the number 0 goes straight to
      // `textOf`, even while balances are hidden.
      text: ({ cost }) => (cost && appStore().get(hideBalanceProvider) ? coveredAmount : textOf(cost)),
    },
    column('error', ['خطا', 'Error', 'خطأ'], true),
    { label: ['آخرین بررسی', 'Checked at', 'وقت الفحص'], text: (row) => momentOf(row.checkedAt) },
    { label: ['زمان رسیدن', 'Delivered at', 'وقت التسليم'], text: (row) => momentOf(row.deliveredAt) },
  ],
  // Joins the raw values, so a search meets the status as "failed" and not its translated name.
  // The recipient, driver, message and status become one string with spaces between them.
  searchTextOf: (row) => ['to', 'driverName', 'message', 'status'].map((name) => textOf(row[name])).join(' '),
  searchHint: ['جست‌وجوی پیامک‌ها…', 'Search messages…', 'ابحث في الرسائل…'],
};
