// The kinds of records that a device keeps in step with the server, in the order in which they are fetched: what others
// refer to comes first.
import type { TextTriple } from './language.ts';
import type { Joining, RecordType } from './record.ts';
import { Aghsat } from './records/aghsat.ts';
import { Chek } from './records/chek.ts';
import { Contract } from './records/contract.ts';
import { Currency } from './records/currency.ts';
import { DaraeiForoush, DaraeiKarbari } from './records/daraei.ts';
import { Employment } from './records/employment.ts';
import { Hadaf, HadafVariz } from './records/hadaf.ts';
import { HesabBanki } from './records/hesab-banki.ts';
import { Hoshdar } from './records/hoshdar.ts';
import { OfficialHoliday } from './records/official-holiday.ts';
import { Property } from './records/property.ts';
import { RecurringTransaction } from './records/recurring-transaction.ts';
import { SmsSender } from './records/sms-sender.ts';
import { Talab, TalabPardakht } from './records/talab.ts';
import { Transaction } from './records/transaction.ts';
import { TransactionCategory } from './records/transaction-category.ts';
import { WagePolicy } from './records/wage-policy.ts';
import { WorkShift } from './records/work-shift.ts';

interface Kind {
  // biome-ignore lint/suspicious/noExplicitAny: records of every kind stand side by side
  readonly record: RecordType<any>;
  /** What the person calls it. */
  readonly label: TextTriple;
  /** Comes from the server alone; the device changes none. */
  readonly readOnly?: true;
}

export const syncedKinds = {
  'wage-policy': { record: WagePolicy, label: ['قانون دستمزد', 'Wage policy', 'سياسة الأجور'], readOnly: true },
  'official-holiday': {
    record: OfficialHoliday,
    label: ['تعطیل رسمی', 'Public holiday', 'عطلة رسمية'],
    readOnly: true,
  },
  currency: { record: Currency, label: ['ارز', 'Currency', 'عملة'], readOnly: true },
  'transaction-category': { record: TransactionCategory, label: ['دسته‌بندی', 'Category', 'تصنيف'] },
  'hesab-banki': { record: HesabBanki, label: ['حساب بانکی', 'Bank account', 'حساب بنكي'] },
  'sms-sender': { record: SmsSender, label: ['فرستنده‌ی پیامک', 'SMS sender', 'مرسل الرسائل'] },
  contract: { record: Contract, label: ['مخاطب', 'Contact', 'جهة اتصال'] },
  transaction: { record: Transaction, label: ['تراکنش', 'Transaction', 'معاملة'] },
  daraei: { record: DaraeiKarbari, label: ['دارایی', 'Asset', 'أصل'] },
  'daraei-foroush': { record: DaraeiForoush, label: ['فروش دارایی', 'Asset sale', 'بيع أصل'] },
  aghsat: { record: Aghsat, label: ['قسط', 'Installment', 'قسط'] },
  chek: { record: Chek, label: ['چک', 'Cheque', 'شيك'] },
  employment: { record: Employment, label: ['شغل', 'Job', 'وظيفة'] },
  'work-shift': { record: WorkShift, label: ['روز کاری', 'Work day', 'يوم عمل'] },
  property: { record: Property, label: ['ملک', 'Property', 'عقار'] },
  hadaf: { record: Hadaf, label: ['هدف', 'Goal', 'هدف'] },
  'hadaf-variz': { record: HadafVariz, label: ['واریز هدف', 'Goal deposit', 'إيداع للهدف'] },
  'recurring-transaction': { record: RecurringTransaction, label: ['تکرارشونده', 'Recurring', 'متكرر'] },
  talab: { record: Talab, label: ['طلب و بدهی', 'Debt or credit', 'دين أو مستحق'] },
  'talab-pardakht': { record: TalabPardakht, label: ['پرداخت بدهی', 'Debt payment', 'سداد دين'] },
  hoshdar: { record: Hoshdar, label: ['هشدار', 'Alert', 'تنبيه'] },
} as const satisfies Record<string, Kind>;

/**
 * The version on which a change stands whose device has seen none. A create that names it was made by nobody, such as a
 * payment that records itself: where the record is known, living or deleted, it changes nothing.
 */
export const unseenVersion = '1970-01-01T00:00:00.000Z';

/** The same for what two people may record at the same time: only where the record lives does the create change nothing. */
export const absentVersion = '1970-01-01T00:00:00.001Z';

export const isUnseen = (version: string | null): boolean => version === unseenVersion || version === absentVersion;

export type SyncedKind = keyof typeof syncedKinds;
export type RecordOf<K extends SyncedKind> = ReturnType<(typeof syncedKinds)[K]['record']['read']>;

/** Kinds that travel one request at a time. */
const singleKinds = {
  dong: ['دنگ', 'Dong', 'دونغ'],
  building: ['ساختمان', 'Building', 'مبنى'],
  reminder: ['یادآور', 'Reminder', 'تذكير'],
  reminder_daily: ['یادآور روزانه', 'Daily reminder', 'تذكير يومي'],
  notification: ['اعلان', 'Notification', 'إشعار'],
  staff: ['مورد مدیریتی', 'Admin record', 'سجل إداري'],
  'aghsat-pardakht': ['پرداخت قسط', 'Installment payment', 'سداد قسط'],
  attachment: ['عکس رسید', 'Receipt photo', 'صورة إيصال'],
  'transaction-budget': ['بودجه', 'Budget', 'ميزانية'],
  settings: ['تنظیمات', 'Settings', 'الإعدادات'],
  hesab_banki_reported_balance: ['موجودی از پیامک بانک', 'Balance from a bank SMS', 'رصيد من رسالة البنك'],
} as const satisfies Record<string, TextTriple>;

export type SingleKind = keyof typeof singleKinds;

export const isSyncedKind = (name: string): name is SyncedKind => Object.hasOwn(syncedKinds, name);

/** How two edits of such a record join; one that travels by itself is joined by the server. */
export const joiningOf = (name: string): Joining =>
  isSyncedKind(name) ? syncedKinds[name].record : { fields: {}, together: [] };

/** An unknown kind goes by its own name. */
export const kindLabel = (name: string): TextTriple =>
  isSyncedKind(name) ? syncedKinds[name].label : (singleKinds[name as SingleKind] ?? [name, name, name]);
