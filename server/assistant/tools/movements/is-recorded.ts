// "بنزین ۲۰۸ تومنی ثبت شده؟": who asks that wants no second record of it.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { rialsOf } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { asksIfTwice, isRecordedByName, whetherTwice } from './by-name.ts';
import { linkTo, titleOf } from './naming.ts';
import { pickOf } from './pick.ts';
import { type Entry, entriesOf, type Flow, type Query } from './query.ts';

const written = /(?:ثبت|وارد|یادداشت|نوشته)\s?(?:شد|کرد|هست|نشد|نکرد)|(?:^|\s)(?:نوشتم|ننوشتم)(?:ش|\s|؟|$)/u;
/**
 * A question mark, "or not", "مگه", or a sentence that ends in "شده": this tells a question from
 * an order to record something.
 */
const wonders = /[؟?]|یا نه|مگ[هر]?\s|(?:شده|نشده)\s*$/u;

/** It is asked of a name alone. */
const byName = /\sثبت شده[؟?]\s*$/u;

/** "چه خرج‌هایی ثبت شده؟" wants them told. */
const which = /(?<!\p{L})(?:چه|چی|چیا|کدوم|کدام)(?!\p{L})/u;

/**
 * Two ways in: a name that ends in "ثبت شده؟" and asks for no list, or a number together with both
 * patterns above. Without the number, a looser wording is not taken.
 */
export const asksIfRecorded = ({ text, amounts, counts }: Pick<Reading, 'text' | 'amounts' | 'counts'>): boolean =>
  (byName.test(text) && !which.test(text)) ||
  (amounts.length + counts.length > 0 && written.test(text) && wonders.test(text));

/** "واریز ۵ میلیون": money that came, from outside or from another account. */
const arriving = /(?<!\p{L})واریز/u;

/**
 * What `isRecorded` hands on to the search among transfers, so that both searches use the same
 * days and the same tolerance.
 */
interface Wanted {
  readonly period: Pick<Period, 'from' | 'to'>;
  readonly isMeant: (rials: number) => boolean;
}

/**
 * Money that arrived may have come from another account of the household. This looks for such a
 * transfer and answers with both account names, or gives undefined so that the caller can say no.
 */
function movedBetween({ basis }: Question, { period, isMeant }: Wanted): Answer | undefined {
  const { t, money, now, language, recordsOf, rates, db, owner } = basis;
  // The first one that fits is taken, not the nearest. A transfer without a value in rials is
  // tested as 0.
  const moved = transactionsBetween(db, owner, period.from, period.to).find(
    (one) => one.transactionType === 'enteghal' && isMeant(rialsOf(one, rates) ?? 0),
  );
  if (!moved) return;
  const nameOf = (id: string | null | undefined) =>
    recordsOf('hesab-banki', HesabBanki).find((one) => one.id === id)?.name ?? '';
  const [from, to] = [nameOf(moved.hesabBankiId), nameOf(moved.hesabBankiMaghsadId)];
  const [sum, day] = [money.ofRials(rialsOf(moved, rates) ?? 0), formatJalaliDateShort(moved.tarikh!, now, language)];
  return {
    text: t(
      `بله، ${day} ثبت شده است: ${sum} از «${from}» به «${to}».`,
      `Yes, it is recorded on ${day}: ${sum} from “${from}” to “${to}”.`,
      `نعم، مسجل في ${day}: ${sum} من «${from}» إلى «${to}».`,
    ),
    about: [moved.id],
  };
}

/**
 * Days to look back when no time was named: this many for a payment, and `month` for money that
 * should have arrived.
 */
const lately = 90;
const month = 31;
/**
 * Share of the said sum by which a record may differ: 2,080,000 rials finds anything from
 * 1,872,000 to 2,288,000.
 */
const near = 0.1;
/** Who waits for money knows how much. */
const exactly = 0.02;
/**
 * A thousand tomans in rials: a bare 208 becomes 2,080,000.
 */
const thousand = 10_000;

/**
 * Gathers the entries near the said sum and answers with the nearest. Questions without a sum go
 * to `isRecordedByName`, and two amounts in one question are left alone.
 */
export function isRecorded(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language, recordsOf } = basis;
  const [amount, ...others] = reading.amounts;
  // "۲۰۸ بنزین" is in thousands.
  const [count] = reading.counts.filter(({ unit }) => unit === '');
  // An amount can have several readings, and each is tried. A bare count is used only if there is
  // no amount, and an empty list means that a name alone was asked about.
  const meant = amount ? [amount.rials ?? 0, ...amount.unclear] : count ? [count.value * thousand] : [];
  if (!asksIfRecorded(reading) || others.length > 0) return;
  if (meant.length === 0) return isRecordedByName(question);
  const isArriving = arriving.test(reading.text);
  // Ends at the start of tomorrow, so that what was recorded today is within it.
  const period = question.period ?? { from: startOfDay(now, -(isArriving ? month : lately)), to: startOfDay(now, 1) };
  const isMeant = (rials: number) => meant.some((one) => Math.abs(rials - one) <= one * (isArriving ? exactly : near));
  // Without a word of arrival the sum may be spending or income, so both are searched, spending
  // first.
  const flows: readonly Flow[] = isArriving ? ['daramad'] : ['hazine', 'daramad'];
  const found = flows.flatMap((flow) => {
    const picks = question.pieces.flatMap((piece) => pickOf(question, piece, flow) ?? []);
    // Something was named, but it is nothing in this flow. Going on with empty picks would let
    // every entry of that sum pass for it.
    if (question.pieces.length > 0 && picks.length === 0) return [];
    // The range stays open because the sum may have several readings; `isMeant` tests them
    // afterwards.
    const query: Query = { basis, flow, picks, without: [], least: 0, most: Number.POSITIVE_INFINITY };
    return entriesOf(query, period)
      .filter(({ rials }) => isMeant(rials))
      .map((entry) => ({ entry, query }));
  });
  question.takeAll();
  const [first] = found;
  // "نونوایی ۸۰ هزاری دو بار ثبت شده؟"
  if (first && asksIfTwice(reading.text))
    return whetherTwice(
      basis,
      found.map(({ entry }) => entry),
      first.query,
    );
  // Measured to the closest of the readings, so an entry is not held back by a reading that was
  // not meant.
  const distance = ({ rials }: Entry) => Math.min(...meant.map((one) => Math.abs(rials - one)));
  // Sorts a copy: `found` keeps its order. It is empty exactly when `first` is undefined.
  const nearest = found.toSorted((a, b) => distance(a.entry) - distance(b.entry))[0];
  // Transfers are only searched when no income fits, so recorded income goes before a move between
  // accounts.
  const moved = isArriving && !first ? movedBetween(question, { period, isMeant }) : undefined;
  if (moved) return moved;
  if (isArriving && !first) {
    // Of several readings the largest is named; this also passes over the 0 that stands in when
    // the amount has no rials.
    const sum = money.ofRials(Math.max(...meant));
    return {
      text: t(
        `نه، در یک ماه گذشته واریزی ${sum} ثبت نشده است.`,
        `No, nothing of ${sum} came in during the last month.`,
        `لا، لم يُسجَّل إيداع ${sum} في الشهر الماضي.`,
      ),
    };
  }
  if (!first || !nearest)
    return { text: t('نه، چنین چیزی ثبت نشده است.', 'No, nothing like that is recorded.', 'لا، لم يُسجَّل شيء كهذا.') };
  const { entry, query } = nearest;
  const { transaction, rials } = entry;
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === transaction.hesabBankiId)?.name ?? '';
  const [name, sum, day] = [
    titleOf(basis, entry),
    money.ofRials(rials),
    formatJalaliDateShort(transaction.tarikh!, now, language),
  ];
  return {
    text: t(
      `بله، ثبت شده است: «${name}»، ${sum}، ${day}، «${account}».`,
      `Yes, it is recorded: “${name}”, ${sum}, on ${day}, “${account}”.`,
      `نعم، مسجل: «${name}»، ${sum}، في ${day}، «${account}».`,
    ),
    about: [transaction.id],
    links: [linkTo(query, { kind: 'span', name: '', ...period }, [entry])],
  };
}
