// Cheques, and whether the money for what is due lies on an account, in the plain words of the assistant: in guillemets stands whose
// a cheque is, its amount or its day.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { namesOf } from '../../household.ts';
import { meaningsOf, mistyped } from '../../lexicon/same-words.ts';
import { duesUntil } from '../../once.ts';
import { type Answer, listed } from '../../tool.ts';
import { amountsIn } from '../../words/amounts.ts';
import { isGivenName, isRelative, isTitle } from '../../words/people.ts';
import { wordSet, wordsOf } from '../../words/spelling.ts';
import { timesIn } from '../../words/times.ts';
import { sumOfDues } from '../due-query.ts';
import { isEnough } from '../things/purse.ts';
import { coverageOfCheques, coverageOfDue } from './covered.ts';
import { type Entry, entriesOf } from './entries.ts';
import { factOf } from './one.ts';

/** "فرش فروشی" is no "مبل فروشی". */
const ofMany = wordSet('فروش فروشی فروشگاه مغازه شرکت لوازم وسایل آقا اقا حاج حاجی این اون بچه بچه‌ها خونه خانه');
const toman = 10;

/**
 * Looks for a name first, then an amount, then a day, and stops at the first kind that the words
 * give. The result may hold several cheques, settled ones among them.
 */
function chequesCalled({ now }: Basis, all: readonly Entry[], name: string): readonly Entry[] {
  const cheques = all.filter(({ kind }) => kind === 'cheque');
  const words = wordsOf(name);
  // "مبلی" is the furniture shop, "رضایی" is not Reza.
  const isOf =
    (called: ReadonlySet<string>) =>
    (word: string): boolean =>
      called.has(word) ||
      [...meaningsOf(word), mistyped(word) ?? ''].some((form) => called.has(form) && !isGivenName(form));
  // Only words that tell one cheque from another count. Of "فرش فروشی" just "فرش" remains, so a
  // shared "فروشی" cannot match another shop.
  const telling = words.map(({ word }) => word).filter((word) => !ofMany.has(word) && !isTitle(word));
  const named = cheques.filter(({ called, noted }) => {
    const isSaid = isOf(new Set([...called, ...noted]));
    // "مدرسه هستی" is the school of Hasti.
    const isWhole = telling.every((word) => isSaid(word) || isGivenName(word) || isRelative(word));
    // Each telling word has to be on the cheque or be a given name or a relative, and at least one
    // must really be on it. A name made of general words only therefore finds nothing here.
    return isWhole && telling.some(isSaid);
  });
  if (named.length > 0) return named;
  const [amount] = amountsIn(words, toman);
  const [time] = timesIn(words, now, 'fa').map(({ period }) => period);
  // The end of the period is not part of it. Both the period and its counterpart ahead are tried,
  // and a cheque without a day never fits.
  const isThen = ({ day }: Entry) =>
    [time, time?.ahead].some(
      (period) => period && day && dayNumber(day) >= dayNumber(period.from) && dayNumber(day) < dayNumber(period.to),
    );
  // An amount that can be read in several ways matches by any of its readings.
  const meant = [amount?.rials, ...(amount?.unclear ?? [])];
  // A day is looked at only where no amount was read. With neither, no cheque is found.
  return cheques.filter((entry) => (amount ? entry.sums.some((sum) => meant.includes(sum)) : isThen(entry)));
}

/** "ملی", "کارت خرج خانه" */
function accountCalled(basis: Basis, name: string) {
  // Words that begin with "کارت" or "حساب" are dropped, as they say that an account is meant but
  // not which one.
  const words = wordsOf(name).flatMap(({ word }) => (/^(?:کارت|حساب)/.test(word) ? [] : word));
  const names = namesOf(basis);
  // A name is looked for from every word on, and only pieces that stand for an account count; the
  // first one found is taken.
  const ids = words.flatMap((_, at) => {
    const piece = names.pieceAt(words, at, words.length);
    return [...(piece?.named ?? []), ...(piece?.parts ?? [])].flatMap(({ kind, id }) => (kind === 'account' ? id : []));
  });
  const { accounts, balances } = booksFor(basis, basis.now);
  const account = accounts.find(({ id }) => id === ids[0]);
  return account && { name: account.name, rials: balances.get(account.id) ?? 0, isNamed: true, said: [] };
}

function isCovered(basis: Basis, entry: Entry, account: string): string | undefined {
  const { t, money } = basis;
  const [due] = entry.dues;
  const { title } = entry.thing;
  // What is settled or has no open due needs no money any more, so its outcome is told instead.
  if (!entry.isOpen || !due) return factOf(entry, 'settled');
  // For a cheque that we receive there is nothing to cover; the sum and the day are the answer.
  if (entry.flow === 'in') {
    const sum = money.ofRials(entry.left);
    return t(
      `${title} را تو می‌گیری: ${sum}. ${factOf(entry, 'when')}`,
      `You get ${title}: ${sum}. ${factOf(entry, 'when')}`,
      `${title} لك: ${sum}. ${factOf(entry, 'when')}`,
    );
  }
  // An account that is not recognised leaves this undefined, and the question is answered from all
  // the money at hand.
  const held = account ? accountCalled(basis, account) : undefined;
  // The cheque leaves itself out of the other dues, or its sum could count twice: one of 40 would
  // ask for 80.
  return held
    ? isEnough(basis, held, entry.left, title)
    : coverageOfDue(basis, entry, due, { more: 0, without: new Set([entry.id]) });
}

/**
 * The third group is the account and is filled only in questions like "چک «مبل» پولش در «ملی»
 * هست؟". The second group then holds the account's name as well, so it is tested by its beginning
 * further down.
 */
const ofCheque = /^چک «([^«»]+)» (کی است|چقدر است|کی و چقدر است|پاس شد|پولش (?:در «([^«»]+)» )?هست)؟$/u;
const ofDues = /^(.*)پول سررسیدها در «([^«»]+)» هست؟$/u;
const usualDays = 30;

function duesOn(basis: Basis, said: string, account: string): string | undefined {
  const { t, now } = basis;
  const held = accountCalled(basis, account);
  if (!held) return;
  const [time] = timesIn(wordsOf(said), now, 'fa').map(({ period }) => period.ahead ?? period);
  // The end of a period is the first day after it, so one day is taken off. Without a time the
  // next 30 days count.
  const until = time ? startOfDay(time.to, -1) : startOfDay(now, usualDays);
  // Money that is still to come in is left out; the account has to bear the payments with what
  // lies on it.
  const all = duesUntil(basis, until).filter(({ flow }) => flow === 'out');
  return isEnough(basis, held, sumOfDues(basis, all), t('سررسیدها', 'what is due', 'الاستحقاقات'));
}

/** Undefined where a sentence is no such question. */
export function chequeByName(basis: Basis, text: string): Answer | undefined {
  const { t } = basis;
  const links = [{ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' }];
  const [, time = '', purse = ''] = ofDues.exec(text) ?? [];
  const dues = purse && duesOn(basis, time, purse);
  if (dues)
    return {
      text: dues,
      links: [{ title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' }],
    };
  const whole = text === 'پول چک‌ها هست؟' ? coverageOfCheques(basis, entriesOf(basis)) : undefined;
  if (whole) return { text: whole, links };
  const [, name = '', asked = '', account = ''] = ofCheque.exec(text) ?? [];
  if (!name) return;
  const called = chequesCalled(basis, entriesOf(basis), name);
  const open = called.filter(({ isOpen }) => isOpen);
  // Settled cheques are told only where no open one goes by that name.
  const found = open.length > 0 ? open : called;
  // The order of the tests matters little, but the last line relies on the others being gone: only
  // "کی است" and "چقدر است" reach it.
  const tell = (entry: Entry): string | undefined => {
    if (asked.startsWith('پولش')) return isCovered(basis, entry, account);
    if (asked === 'پاس شد')
      return [factOf(entry, 'settled'), !entry.isOpen && factOf(entry, 'when')].filter(Boolean).join(' ');
    if (asked === 'کی و چقدر است') return factOf(entry, 'when', 'sum');
    return factOf(entry, asked === 'کی است' ? 'when' : 'sum');
  };
  const lines = found.flatMap((entry) => tell(entry) ?? []);
  // A single cheque links to its own record; several, or none, link to the list of cheques.
  const step = found.length === 1 ? found[0]?.thing.step : undefined;
  // Once the sentence is a question about a cheque there is always an answer, if only that none is
  // recorded; undefined would say that the sentence was not understood.
  return {
    text:
      lines.length > 0
        ? listed(lines)
        : t(
            `چک «${name}» ثبت نشده است.`,
            `There is no cheque “${name}” in your records.`,
            `لا شيك «${name}» في سجلاتك.`,
          ),
    links: step ? [step] : links,
  };
}
