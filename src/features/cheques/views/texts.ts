// Words and colours in which every screen speaks of cheques.
import { daysUntilCheque, isChequeOverdue, isChequeReceived } from '#core/model/cheques.ts';
import type { When } from '#core/model/jalali.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { words } from '#core/model/words.ts';

/**
 * Statuses whose wording does not depend on the date. 'dar_entezar' has no row on purpose of the
 * lookup in statusText: a status not found here is worded by its due date.
 */
const statuses: Readonly<Record<string, TextTriple>> = {
  dar_vosul: ['در جریان وصول', 'In collection', 'قيد التحصيل'],
  vosul_shode: ['وصول‌شده', 'Cleared', 'محصَّل'],
  bargashti: ['برگشتی', 'Bounced', 'مرتجع'],
  batel: ['باطل‌شده', 'Voided', 'ملغى'],
  kharj_shode: ['خرج‌شده', 'Endorsed', 'مظهَّر'],
};
const waiting: TextTriple = ['در انتظار سررسید', 'Awaiting due date', 'بانتظار الاستحقاق'];

const late: TextTriple = ['سررسید گذشته', 'Past due', 'مضى الاستحقاق'];

/**
 * A status with its own wording wins over the date. A 'bargashti' cheque whose day has passed
 * reads "Bounced", while a 'dar_entezar' one reads "Past due" once it is overdue and "Awaiting due
 * date" before that.
 */
export function statusText(t: Texts, cheque: Chek, today: When): string {
  const known = statuses[cheque.vaziat];
  return t(...(known ?? (isChequeOverdue(cheque, today) ? late : waiting)));
}

export const issuedText = (t: Texts): string => t('پرداختی', 'Issued', 'صادر');
export const receivedText = (t: Texts): string => t('دریافتی', 'Received', 'وارد');
export const sideText = (t: Texts, cheque: Chek): string =>
  isChequeReceived(cheque) ? receivedText(t) : issuedText(t);

export const newChequeText = (t: Texts): string => t('چک جدید', 'New cheque', 'شيك جديد');
export const accountText = (t: Texts): string => t(...words.bankAccount);
export const clearedText = (t: Texts): string => t('وصول شد', 'Cleared', 'تم التحصيل');

export const whatHappenedText = (t: Texts): string =>
  t('سررسید گذشت — چی شد؟', 'Due date passed — what happened?', 'مضى الاستحقاق — ماذا حدث؟');

/** A cheque needs no attention before its last week. */
const calmDays = 7;

export type ChequeTone = 'danger' | 'success' | 'neutral';

/**
 * The order of the checks decides: a cleared cheque is a success however old its due date is, and
 * the days are counted only when no earlier check has answered.
 */
export function chequeTone(cheque: Chek, today: When): ChequeTone {
  const { vaziat } = cheque;
  if (vaziat === 'vosul_shode') return 'success';
  if (vaziat === 'bargashti' || isChequeOverdue(cheque, today)) return 'danger';
  if (vaziat === 'batel') return 'neutral';
  // Eight days ahead gives 'success' and seven gives 'danger', because the last calm day lies just
  // outside the limit. A cheque in 'dar_vosul' is 'danger' however far off its date is.
  return vaziat !== 'dar_vosul' && daysUntilCheque(cheque, today) > calmDays ? 'success' : 'danger';
}

/**
 * Looks at the days alone and not at the status, unlike chequeTone.
 */
export const isChequeCalm = (cheque: Chek, today: When): boolean => daysUntilCheque(cheque, today) > calmDays;

/**
 * The days come as text and are compared with Latin '0' and '1', so digits of another script would
 * miss both cases. In English '1' gives "1 day before" and '3' gives "3 days before".
 */
export function reminderDayText(t: Texts, days: string): string {
  if (days === '0') return t('روز سررسید', 'On due date', 'يوم الاستحقاق');
  return t(`${days} روز قبل`, `${days} ${days === '1' ? 'day' : 'days'} before`, `قبل ${days} أيام`);
}
