// Whether the money for something will be there on its day, with all else that is to be paid and comes in until then.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { formatJalaliDateShort, type When } from '#core/model/jalali.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { duesUntil } from '../../once.ts';
import type { Reading } from '../../reading.ts';
import { listed } from '../../tool.ts';
import { nameOfDue, sumOfDues } from '../due-query.ts';
import type { Saying } from '../things/asked.ts';
import { saidWith } from '../things/thing.ts';
import type { Entry } from './entries.ts';
import { kindIn, type Meant, namedIn } from './meant.ts';
import { payingAccounts } from './paying-accounts.ts';
import { coveredByDebt } from './that-money.ts';

interface Payment {
  readonly title: string;
  readonly rials: number;
  readonly day: When;
  /** The records that it is made of, and those whose money may never come. */
  readonly without: ReadonlySet<string>;
  /** What is to be spent before. */
  readonly more: number;
}

/** "اگه چک مینا نیاد" */
const failing =
  /(?<!\p{L})(?:ن(?:یا|ده|می.?(?:ده|یاد)|رس|ش[هد]|یومد|ریز|گیر)|برگرد|برگشت|دیر|عقب|بدون|without|bounce|late|not|ما |لم|لا )/iu;

/**
 * A cheque is taken from its own account, however much lies on the others. Undefined where that has enough.
 * @param awaited what comes into that account before
 */
export function lackingOnOwn(
  basis: Basis,
  { kind, accountId, thing }: Entry,
  due: OpenDue,
  awaited = 0,
): string | undefined {
  const { t, money, now, language } = basis;
  const { accounts, balances } = booksFor(basis, now);
  const own = accounts.find(({ id }) => id === accountId);
  const rials = sumOfDues(basis, [due]);
  // Those that fall due before it are taken from there, too.
  const earlier =
    kind === 'cheque'
      ? duesUntil(basis, startOfDay(due.date)).filter(
          (one) =>
            one.kind === 'chek' && one.flow === 'out' && one.id !== due.id && one.record.hesabBankiId === accountId,
        )
      : [];
  const lacking = rials + sumOfDues(basis, earlier) - awaited - (balances.get(own?.id ?? '') ?? 0);
  if (kind !== 'cheque' || !own || lacking <= 0) return;
  const [able] = payingAccounts(basis, lacking);
  const from = able
    ? t(`«${able.name}»`, `“${able.name}”`, `«${able.name}»`)
    : t('حساب‌های دیگر', 'your other accounts', 'حساباتك الأخرى');
  const [sum, missing, day] = [
    money.ofRials(rials),
    money.ofRials(lacking),
    formatJalaliDateShort(due.date, now, language),
  ];
  const others = earlier
    .map((one) => `${nameOfDue(basis, one)} (${money.ofRials(sumOfDues(basis, [one]))})`)
    .join(t(' و ', ' and ', ' و'));
  const [also, too, aydan] = others
    ? [`، پیش از آن هم ${others}،`, `, as is ${others} before it,`, ` وقبله ${others}`]
    : ['', '', ''];
  return t(
    `${thing.title} (${sum}، ${day}) از «${own.name}» می‌رود${also} و آنجا ${missing} کم است؛ تا آن روز از ${from} به آن بریز.`,
    `${thing.title} (${sum}, ${day}) is taken from “${own.name}”${too}, which lacks ${missing}: move it there from ${from} by then.`,
    `${thing.title} (${sum}، ${day}) يُسحب من «${own.name}»${aydan} وينقصه ${missing}؛ حوّله إليه من ${from} قبل ذلك اليوم.`,
  );
}

/** Whether the money for one payment will be there. */
export function coverageOfDue(
  basis: Basis,
  entry: Entry,
  due: OpenDue,
  more: Pick<Payment, 'more' | 'without'>,
  awaited = 0,
) {
  const title = entry.thing.title;
  const { isThere, text } = isCovered(basis, { title, rials: sumOfDues(basis, [due]), day: due.date, ...more });
  const lacking = isThere ? lackingOnOwn(basis, entry, due, awaited) : undefined;
  if (!lacking) return text;
  // "دکتر میگه ۱۵ تومن. الان بدم؟" asks whether that may be spent, too.
  return more.more > 0
    ? `${text} ${lacking}`
    : `${basis.t('پولش را داری، ولی', 'You have the money, but', 'لديك المال، لكن')} ${lacking}`;
}

const isBefore = ({ day }: Entry, { date }: OpenDue) => day !== undefined && dayNumber(day) <= dayNumber(date);

/** "چک مبل رو جواب میده؟", "اگه چک مینا برگرده، بیست و هشتم لنگ میمونم؟", "یه چک ۴۰ تومنی واسه ۱۵ اسفند بکشم؟" */
export function coverageOf(
  basis: Basis,
  reading: Reading,
  sayings: readonly Saying[],
  all: readonly Entry[],
  meant: Meant | undefined,
): string | undefined {
  const { t, now } = basis;
  const named = [...namedIn(reading, sayings, all).map(({ entry }) => entry), ...(meant?.entries ?? [])];
  const without = new Set(named.filter(({ flow }) => flow === 'in').map(({ id }) => id));
  // "اگه چک مینا برگرده، واسه بیست و هشتم لنگ میمونم؟"
  const [payment] = [...(meant?.entries ?? []), ...(without.size > 0 ? named : [])].filter(
    ({ flow, isOpen }) => flow === 'out' && isOpen,
  );
  // "دکتر میگه ۱۵ تومن. الان بدم به چک ۲۸ام میرسیم؟"
  const more = reading.amounts
    .map(({ rials, unclear }) => unclear.at(-1) ?? rials ?? 0)
    .filter((rials) => !named.some(({ sums }) => sums.includes(rials)))
    .reduce((sum, rials) => sum + rials, 0);
  const [due] = payment?.dues ?? [];
  if (payment && due) {
    const byDebt = more === 0 ? coveredByDebt(basis, reading, all, payment, due) : undefined;
    if (byDebt) return byDebt;
    const isWhole = saidWith(sayings, 'wholly').length > 0;
    // "چک مینا بیستم بیاد، چک مدرسه رو جواب میده؟"
    const coming = failing.test(reading.text)
      ? []
      : named.filter(
          (entry) =>
            entry.kind === 'cheque' &&
            [payment.accountId, null, undefined].includes(entry.accountId) &&
            isBefore(entry, due) &&
            without.has(entry.id),
        );
    const awaited = [...new Set(coming)].reduce((sum, { left }) => sum + left, 0);
    const beside = { more, without: new Set([...(awaited > 0 ? [] : without), payment.id]) };
    return isWhole
      ? isCovered(basis, { title: payment.thing.title, rials: payment.left, day: now, ...beside }).text
      : coverageOfDue(basis, payment, due, beside, awaited);
  }
  // "چک مینا بیستم نقد میشه؟" asks for no money of ours.
  const isReceived = meant?.entries.every(({ kind, flow }) => kind === 'cheque' && flow === 'in') === true;
  if (isReceived && saidWith(sayings, 'if', 'worry').length === 0) return;
  // "اگه رضا پولشو بده قسطای این ماه جور میشه؟"
  const ahead = reading.times
    .map(({ period }) => period.ahead ?? period)
    .find(({ from, to }) => +to > now && !(dayNumber(from) < dayNumber(now) && dayNumber(to) <= dayNumber(now) + 1));
  const kind = kindIn(sayings);
  if (kind && ahead && reading.amounts.length === 0) {
    const dues = all
      .filter((entry) => entry.kind === kind && entry.flow === 'out')
      .flatMap((entry) => entry.dues.filter(({ date }) => dayNumber(date) < dayNumber(ahead.to)));
    const title =
      kind === 'loan'
        ? t('جمع قسط‌ها', 'What is due on loans', 'مجموع الأقساط')
        : t('جمع چک‌ها', 'What is due in cheques', 'مجموع الشيكات');
    const ids = new Set([...without, ...dues.map(({ id }) => id)]);
    return isCovered(basis, {
      title,
      rials: sumOfDues(basis, dues),
      day: startOfDay(ahead.to, -1),
      without: ids,
      more: 0,
    }).text;
  }
  // "دوتا چک داریم با هم چقده؟ میترسم برگشت بخوره"
  if (kind === 'cheque' && reading.amounts.length === 0) return coverageOfCheques(basis, all);
  const period = reading.times.map((time) => time.period.ahead ?? time.period).find(({ to }) => +to > now);
  const [amount] = reading.amounts;
  const rials = amount?.unclear.at(-1) ?? amount?.rials;
  if (rials && period)
    return isCovered(basis, { title: t('این مبلغ', 'This', 'هذا المبلغ'), rials, day: period.to, without, more: 0 })
      .text;
}

/** All that are still to be paid, and what is missing where the first of them is taken from. */
export function coverageOfCheques(basis: Basis, all: readonly Entry[]): string | undefined {
  const open = all
    .filter(({ kind, flow, dues }) => kind === 'cheque' && flow === 'out' && dues.length > 0)
    .toSorted((a, b) => dayNumber(a.dues[0]!.date) - dayNumber(b.dues[0]!.date));
  const [first] = open;
  const dues = open.flatMap((entry) => entry.dues);
  const last = dues.at(-1);
  if (!first || !last) return;
  const title = basis.t('جمع چک‌ها', 'What is due in cheques', 'مجموع الشيكات');
  const without = new Set(dues.map(({ id }) => id));
  const { isThere, text } = isCovered(basis, {
    title,
    rials: sumOfDues(basis, dues),
    day: last.date,
    without,
    more: 0,
  });
  const lacking = isThere ? open.flatMap((entry) => lackingOnOwn(basis, entry, entry.dues[0]!) ?? []) : [];
  return lacking.length > 1 ? `${text}\n\n${listed(lacking)}` : [text, ...lacking].join(' ');
}

interface Coverage {
  /** At hand already, whatever comes in. */
  readonly isThere: boolean;
  readonly text: string;
}

function isCovered(basis: Basis, { title, rials, day, without, more: spent }: Payment): Coverage {
  const { t, money, now, language, advice } = basis;
  const until = dayNumber(day) < dayNumber(now) ? new Date(now) : startOfDay(day);
  const others = duesUntil(basis, until).filter(({ id }) => !without.has(id));
  const sumOf = (flow: OpenDue['flow']) =>
    sumOfDues(
      basis,
      others.filter((due) => due.flow === flow),
    );
  const [toPay, toCome] = [sumOf('out') + spent, sumOf('in')];
  const own = Math.max(advice.atHand.rials - advice.atHand.setAside, 0);
  const [needed, rest, has, more, lacking] = [rials, toPay, own, toCome, rials + toPay - own - toCome].map((sum) =>
    money.ofRials(Math.abs(sum)),
  );
  const date = formatJalaliDateShort(until, now, language);
  const also =
    toPay > 0
      ? t(
          spent > 0 ? ` و بقیه‌ی پرداخت‌ها تا ${date} ${rest}` : ` و سررسیدهای دیگر تا ${date} ${rest}`,
          ` and other dues until ${date} to ${rest}`,
          ` والاستحقاقات الأخرى حتى ${date} ${rest}`,
        )
      : '';
  const isThere = own >= rials + toPay;
  if (isThere)
    return {
      isThere,
      text: t(
        `بله، پولش هست. ${title} ${needed} است${also}؛ ${has} در دسترس داری.`,
        `Yes, the money is there. ${title} comes to ${needed}${also}; you have ${has} at hand.`,
        `نعم، المال موجود. ${title}: ${needed}${also}؛ ولديك ${has}.`,
      ),
    };
  return {
    isThere,
    text:
      own + toCome >= rials + toPay
        ? t(
            `بله، اگر پولی که تا آن روز می‌رسد (${more}) سر وقت بیاید. ${title} ${needed} است${also}؛ ${has} در دسترس داری.`,
            `Yes, if what is due to you until then (${more}) comes on time. ${title} comes to ${needed}${also}; you have ${has} at hand.`,
            `نعم، إذا وصل في موعده ما لك حتى ذلك اليوم (${more}). ${title}: ${needed}${also}؛ ولديك ${has}.`,
          )
        : t(
            `نه، ${lacking} کم می‌آید. ${title} ${needed} است${also}؛ ${has} در دسترس داری.`,
            `No, ${lacking} will be missing. ${title} comes to ${needed}${also}; you have ${has} at hand.`,
            `لا، سينقص ${lacking}. ${title}: ${needed}${also}؛ ولديك ${has}.`,
          ),
  };
}
