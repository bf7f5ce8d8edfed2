// "کدام یک از ایشان موعدش گذشته است؟", "کدومشون باید زودتر بده؟", "کی از همه زودتره" after debts: the days by which they are to be paid.
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Reading } from '../reading.ts';
import { goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { has, type Line } from './told.ts';

const isLate = /(?:موعد|سررسید|مهلت|وقت)\S*\s(?:.*\s)?(?:گذشت|رد شد|سر آمد)|عقب|دیر/u;
const isSoonest =
  /(?:زودتر|اول)\s.*(?:بپرداز|بده|پس ب|می[\s\u200c]?ده|سررسید)|(?:موعد|سررسید)\S*\s(?:نزدیک|زود)|زودتر(?:ه|\sاست)?[؟?\s]*$/u;
const ofDebts = new Set(['who_owes', 'debts']);

/**
 * The list code uses this as well, to let such sentences through to the function below.
 */
export const isOfDay = (text: string): boolean => isLate.test(text) || isSoonest.test(text);

/**
 * Debts are told with their sums, so the days are looked up anew in the ledger, for the entries
 * whose names stand in the told lines.
 */
export function ofDebtors(
  talk: Talk,
  reading: Reading,
  told: Outcome,
  lines: readonly Line[],
  last: Spoken,
): Outcome | undefined {
  const { text } = reading;
  // "کدوم چکم زودتر سررسید می‌شه؟" is asked of something else.
  if (!ofDebts.has(told.intent ?? '') || !isOfDay(text) || has(reading, 'cheques', 'loans')) return;
  // The wording of the told answer decides the direction: an answer about one's own debts selects
  // what goes out, and anything else what comes in.
  const side = /(?:بدهکاری|بدهی داری|You owe|عليك|ديونك)/u.test(told.answer?.text ?? '') ? 'out' : 'in';
  const { basis } = talk.listener;
  const { t, now, language, money } = basis;
  // The first due of an entry stands for it, and closed entries and cheques are left out. Days
  // count from the due day to today, so 3 is three days late and -5 is five days ahead. Sorted
  // downwards, 3, 0, -5 puts the longest late first and then the nearest day.
  const dues = entriesOf(basis)
    .flatMap(({ kind, flow, isOpen, name, who = name, dues: [due] }) =>
      due && kind !== 'cheque' && flow === side && isOpen && lines.some((line) => line.text.includes(name))
        ? { who, due, days: dayNumber(now) - dayNumber(due.date) }
        : [],
    )
    .toSorted((one, other) => other.days - one.days);
  if (dues.length === 0) return;
  const said = (all: typeof dues) =>
    all
      .map(
        ({ who, due }) =>
          `${who}: ${money.own(due.amount, due.currencyId)}، ${formatJalaliDateShort(due.date, now, language)}`,
      )
      .join('\n- ');
  // What is due today has 0 days and is not late.
  const late = dues.filter(({ days }) => days > 0);
  const head = isLate.test(text)
    ? late.length > 0
      ? t('موعدش گذشته:', 'Past the day:', 'فات موعده:')
      : t('موعد هیچ‌کدام نگذشته است:', 'None of them is late:', 'لم يفت موعد أحد:')
    : t('به ترتیب موعد:', 'By their days:', 'حسب الموعد:');
  // When lateness was asked about and nobody is late, all the days are listed under the head that
  // says so. The first dash is written here, as the join sets dashes between entries only.
  return goingOnWith(last, 'thing', {
    text: `${head}\n\n- ${said(isLate.test(text) && late.length > 0 ? late : dues)}`,
  });
}
