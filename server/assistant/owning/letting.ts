// Of a home that is let: until when, and what the tenant paid.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Property } from '#core/model/records/property.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { wordsOf } from '../words/spelling.ts';
import { timesIn } from '../words/times.ts';
import { type Thing, thingOf } from './estate.ts';
import { type Asked, type Tell, told } from './told.ts';

/** Of the one that was named, or of the only one about which something is written. */
function letHome({ basis, things }: Asked): Thing | undefined {
  // Traded things and cars cannot be let here; of several homes asked about, the first is taken.
  const [named] = things.filter(({ isTraded, category }) => !isTraded && category !== 'khodro');
  if (named) return named;
  // The fallback needs exactly one property with a description. With none or two the home stays
  // undefined, and both contract and rent then give no answer.
  const let_ = basis.recordsOf('property', Property).filter(({ description }) => description);
  return let_.length === 1 ? thingOf(basis, let_[0]!.id) : undefined;
}

/** "قرارداد تا پایان خرداد است" was written in Persian, and is told in the language of who asks. */
export function endIn({ now, language, t }: Basis, name: string, note: string | null): string | undefined {
  const [until] = timesIn(wordsOf(note ?? ''), now, language);
  // Undefined makes contract quote the note as written. That happens for Persian, for a note
  // without a time in it, and for an end that has already passed.
  if (language === 'fa' || !until || +until.period.to <= now) return;
  // The end of the period is its first moment outside, so the day before is told: a period ending
  // as 1 Tir begins is given as 31 Khordad.
  const day = formatJalaliDateShort(startOfDay(until.period.to, -1), now, language);
  // The Persian text can stay empty because that language has returned above.
  return t('', `The contract of “${name}” ends on ${day}.`, `ينتهي عقد «${name}» في ${day}.`);
}

export const contract: Tell = (asked) => {
  const home = letHome(asked);
  if (!home) return;
  const { t } = asked.basis;
  return told(
    home.note
      ? (endIn(asked.basis, home.name, home.note) ?? `«${home.name}»: ${home.note}`)
      : t(
          `قراردادی برای «${home.name}» ثبت نشده است.`,
          `No contract is recorded for “${home.name}”.`,
          `لا عقد مسجل لـ«${home.name}».`,
        ),
    [home],
    'list_properties',
  );
};

/**
 * These go through sameWord just as the words of a description do; a word added without it might
 * never match.
 */
const rents = new Set(['اجاره', 'رهن', 'مستاجر'].map(sameWord));

function paidFor({ db, owner, now }: Basis, { name }: Thing, from: number) {
  // The first word of the name is dropped and the others serve as place words. A name of one word
  // leaves none, so then only the words in rents can match.
  const [, ...place] = wordsOf(name).map(({ word }) => sameWord(word));
  // The range runs to the start of tomorrow, so that payments dated today count.
  return transactionsBetween(db, owner, new Date(from), startOfDay(now, 1)).filter(
    ({ transactionType, description }) => {
      const words = wordsOf(description ?? '').map(({ word }) => sameWord(word));
      return transactionType === 'daramad' && words.some((word) => rents.has(word) || place.includes(word));
    },
  );
}

const yearMs = 366 * 86_400_000;

/**
 * Looks for the latest matching income since the asked period began, or within yearMs when no time
 * was named, and says so plainly if there is none.
 */
export const rent: Tell = (asked) => {
  const home = letHome(asked);
  if (!home) return;
  const { basis, frame } = asked;
  const { t, money, now, language } = basis;
  const from = frame.time ? +frame.time.from : now - yearMs;
  // Sorted newest first, so the first element is the latest payment; an empty list leaves last
  // undefined and leads to the closing reply.
  const [last] = paidFor(basis, home, from).toSorted((a, b) => Date.parse(b.tarikh ?? '') - Date.parse(a.tarikh ?? ''));
  const span = frame.time?.name ?? '';
  // "اجاره‌اش چقدره و قرارداد کی تموم میشه"
  const until = frame.signs.has('contract') && frame.signs.has('ends') ? contract(asked) : undefined;
  // Both replies pass through here, so the contract is told whether or not a payment was found.
  // Without it, the filter drops the undefined part and no blank lines trail.
  const withContract = (text: string) =>
    told([text, until?.text].filter(Boolean).join('\n\n'), [home], 'find_transactions');
  if (last) {
    const [sum, day] = [
      money.own(last.mablagh, last.currencyId),
      formatJalaliDateShort(last.tarikh ?? now, now, language),
    ];
    return withContract(
      t(
        `بله، آخرین بار ${day} ${sum} از مستاجر «${home.name}» رسید.`,
        `Yes, the tenant of “${home.name}” last paid ${sum} on ${day}.`,
        `نعم، آخر دفعة من مستأجر «${home.name}» كانت ${sum} في ${day}.`,
      ),
    );
  }
  // The English sentence changes its first letter with the span: “Last month: nothing is
  // recorded”, but “Nothing is recorded” when no time was named.
  return withContract(
    t(
      `${span ? `${span} ` : ''}از مستاجر «${home.name}» پولی ثبت نشده است؛ نه اجاره و نه رهن. اگر چیزی داده، همین‌جا بگو تا ثبتش کنم.`,
      `${span ? `${span}: n` : 'N'}othing is recorded from the tenant of “${home.name}”, neither rent nor a deposit. If they paid, tell me and I will note it down.`,
      `${span ? `${span}: ` : ''}لا شيء مسجل من مستأجر «${home.name}»، لا إيجار ولا تأمين. إن دفع فأخبرني لأسجّله.`,
    ),
  );
};
