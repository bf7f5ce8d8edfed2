// Whether the money is there: on an account that was named, or in all that is at hand until the month's end.
import { leftAtMonthEnd, leftOver, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { formatNumber } from '#core/model/format.ts';
import { addMonths, formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { isAccount } from '../../reading.ts';
import { accountsIn } from '../accounts.ts';
import { leftAfterMonths } from '../months-ahead.ts';
import type { Saying } from './asked.ts';
import { namedHere, saidWith } from './thing.ts';

/**
 * Money that a payment can be held against. heldOn fills it from named accounts, from savings or
 * from the proceeds of a sale, and leftOn and isEnough then compare it with the sum needed.
 * isAffordable doesn't use it and works from the whole purse.
 */
interface Held {
  readonly name: string;
  readonly rials: number;
  /** By its name, and not only as savings. */
  readonly isNamed: boolean;
  /**
   * The parts of the question that this money accounts for, which a caller can pass on as said.
   */
  readonly said: readonly object[];
}

/** "یکی از سکه‌ها رو بفروشم": how many of them; undefined for all. */
function countSold({ counts, words }: Question['reading']): number | undefined {
  // A number without a unit is skipped, since it may be a price and not a count of things.
  const [count] = counts.filter(({ unit }) => unit !== '');
  return count?.value ?? (words.some(({ word }) => /^(?:یکی|یکیش|یکیشو|یدونه)$/.test(word)) ? 1 : undefined);
}

/** Dollars lie on accounts. */
function onAccount(basis: Basis, assets: ReadonlySet<string>) {
  const [typeId = ''] = assets;
  // Only a single account will do: with two of them it would be open which quantity is meant.
  const [account, ...others] = accountsIn(basis, typeId);
  const quantity = readAmount(
    basis.recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === account?.id)?.mojodiArzi,
  );
  // Has the same three fields that soldFor reads from a holding, so it can stand in for one.
  return account && others.length === 0 && quantity > 0 ? { typeId, quantity, value: account.rials } : undefined;
}

/** "ماشینو بفروشیم", "اگه طلاها رو بفروشیم": what that would bring. */
function soldFor(question: Question, sayings: readonly Saying[]): Held | undefined {
  const { basis, reading } = question;
  // A sale is recognised by its mark or by a word within the saying that begins with the stem of
  // "sell", with or without its prefix.
  const sold = sayings.filter(
    ({ marks, from, to }) =>
      marks.has('sold') || reading.words.slice(from, to).some(({ word }) => /^ب?فروش/.test(word)),
  );
  const [belonging, asset] = [namedHere(question, 'belonging'), namedHere(question, 'asset')];
  const ids = new Set([...belonging.ids, ...asset.ids]);
  if (sold.length === 0 || ids.size === 0) return;
  // Only what is still held can be sold, and a quantity above zero is needed for the division
  // below.
  const holdings = belongings(basis.db, basis.owner, basis.now)
    .portfolioAt(basis.now)
    .holdings.filter(({ typeId, quantity }) => ids.has(typeId) && quantity > 0);
  // The default applies only when no holding was found, so money on an account is looked up last.
  // It gets the asset ids alone, without the belongings.
  const [one = onAccount(basis, asset.ids), ...others] = holdings;
  // Two holdings under one name leave open which is to be sold, so there is no answer.
  if (!one || others.length > 0) return;
  const type = findType(basis.db, basis.owner, one.typeId);
  const name = tradedName(AssetType.read(type ? sentType(type) : {}).name, basis.language);
  // Without a number all of it is sold, and nobody can sell more than there is: 10 asked of 3 held
  // gives 3.
  const count = Math.min(countSold(reading) ?? one.quantity, one.quantity);
  // One of 3 units worth 900 together brings 300, and the count goes before the name. When all is
  // sold the name stands alone.
  return {
    name: count < one.quantity ? `${formatNumber(count, { decimals: 2, language: basis.language })} ${name}` : name,
    rials: (one.value / one.quantity) * count,
    isNamed: true,
    said: [...sold.flatMap(({ said }) => said), ...belonging.pieces, ...asset.pieces],
  };
}

/** The account from which it would be paid; savings are those on deposits. */
export function heldOn(question: Question, sayings: readonly Saying[]): Held | undefined {
  const { basis, reading } = question;
  const { accounts, balances } = booksFor(basis, basis.now);
  const { ids, pieces } = namedHere(question, 'account');
  // "یخچال نقد بخریم" is the opposite of by installments, and no purse.
  const isMeant = pieces.some(
    (piece) =>
      piece.said !== 'نقد' && (isAccount(reading, piece) || piece.named.some(({ kind }) => kind === 'account')),
  );
  const savings = saidWith(sayings, 'savings');
  // A named account or the savings come first; a sale is considered only when neither was
  // mentioned.
  const sale = isMeant || savings.length > 0 ? undefined : soldFor(question, sayings);
  if (sale) return sale;
  // Named accounts are picked by id. Otherwise savings stand for all deposit accounts, and with
  // neither the list is empty and heldOn returns undefined.
  const found = accounts.filter(({ id, noe }) => (isMeant ? ids.has(id) : savings.length > 0 && noe === 'deposit'));
  if (found.length === 0) return;
  // The balances are added up under one joined name. An account without a balance counts as 0, and
  // isNamed is false when only savings were mentioned.
  return {
    name: joinedList(
      basis.t,
      found.map(({ name }) => name),
    ),
    rials: found.reduce((sum, { id }) => sum + (balances.get(id) ?? 0), 0),
    isNamed: isMeant,
    said: [...(isMeant ? pieces : []), ...savings.flatMap(({ said }) => said)],
  };
}

/** Undefined where there is less. */
export const leftOn = ({ t, money }: Basis, { name, rials: own }: Held, rials: number): string | undefined => {
  const rest = money.ofRials(own - rials);
  // An exact match is enough, and the sentence then says that zero is left.
  return own >= rials
    ? t(`${rest} در «${name}» می‌ماند.`, `${rest} is left in “${name}”.`, `يبقى ${rest} في «${name}».`)
    : undefined;
};

/** @param what the thing that is to be paid, where it has a name */
export function isEnough({ t, money }: Basis, { name, rials: own }: Held, rials: number, what?: string): string {
  // The distance is absolute because it serves both answers: with 500 at hand and 700 needed it is
  // 200, told as missing; with the two swapped it is 200, told as left.
  const [has, needed, rest] = [own, rials, Math.abs(own - rials)].map((sum) => money.ofRials(sum));
  // Empty when the thing has no name, so the sentences read on without a gap.
  const of = what ? t(` برای ${what}`, ` for ${what}`, ` لـ${what}`) : '';
  return own >= rials
    ? t(
        `بله. «${name}»: ${has}؛ ${needed}${of} لازم است و ${rest} می‌ماند.`,
        `Yes. “${name}”: ${has}; ${needed} is needed${of}, and ${rest} is left.`,
        `نعم. «${name}»: ${has}؛ المطلوب ${needed}${of} ويبقى ${rest}.`,
      )
    : t(
        `نه. «${name}»: ${has}؛ ${rest}${of} کم است.`,
        `No. “${name}”: ${has}; ${rest} is missing${of}.`,
        `لا. «${name}»: ${has}؛ ينقص ${rest}${of}.`,
      );
}

/**
 * How the question was put. The first two change only the wording of the answer, while months also
 * changes the sum it is worked out from.
 */
interface Spent {
  /** Asked as "do we run short?", to which yes and no mean the opposite. */
  readonly isOfLack?: boolean;
  /** Asked as "is that too much?", likewise. */
  readonly isOfExcess?: boolean;
  /** So many months after this one. */
  readonly months?: number;
}

/** Of all that is at hand: what the month leaves over once it is paid. */
export function isAffordable(
  basis: Basis,
  rials: number,
  { isOfLack = false, isOfExcess = false, months = 0 }: Spent = {},
): string {
  const { t, money, advice, language, now } = basis;
  const purse = purseOf(advice, true);
  // Where nothing was ever recorded, nobody knows.
  if (!purse.hasHistory) return spendingAnswer(purse, { language, amount: money.ofRials }).month.text;
  // What the end of the chosen month leaves once this is paid. The figure for the current month's
  // end steps in when leftAfterMonths gives nothing.
  const left = (leftAfterMonths(basis, months) ?? leftAtMonthEnd(purse)) - rials;
  // What is there now has to do until an income comes.
  const over = months === 0 ? leftOver(purse) - rials : left;
  // Formatted in one go. `left` is made absolute because it is told as left or as missing, and
  // `over` is negated because `lacking` is only shown when `over` is below zero.
  const [needed, rest, savings, lacking, coming] = [
    rials,
    Math.abs(left),
    advice.atHand.savings,
    -over,
    advice.comingThisMonth,
  ].map((sum) => money.ofRials(sum));
  const month = formatJalaliMonthYear(addMonths(yearMonthOf(now), months), language);
  const end =
    months === 0
      ? advice.comingThisMonth > 0
        ? t('آخر ماه با درآمدی که می‌رسد', 'at month end, with the income to come', 'في نهاية الشهر مع الدخل القادم')
        : t('آخر ماه', 'at month end', 'في نهاية الشهر')
      : t(`آخر ${month}`, `at the end of ${month}`, `في نهاية ${month}`);
  // Savings are mentioned only if they cover the whole gap: with 300 missing, 500 in savings is
  // told and 200 is not. The text is added only to answers that report a shortage.
  const kept =
    advice.atHand.savings >= -over
      ? t(` در پس‌اندازت ${savings} هست.`, ` Your savings hold ${savings}.`, ` وفي مدخراتك ${savings}.`)
      : '';
  // Must come before the other answers, or they would report the month end and hide the gap today.
  // With 200 now, 600 at month end and 500 to pay, 100 will be left but 300 is missing until the
  // income arrives. For later months both figures are the same, so this can't happen.
  if (left >= 0 && over < 0)
    return `${t(
      `هنوز نه. با پولی که داری ${lacking} کم می‌آوری؛ با درآمدی که تا آخر ماه می‌رسد (${coming}) جور می‌شود.`,
      `Not yet. Of the money you have, ${lacking} is missing; with the income that comes by month end (${coming}) it is enough.`,
      `ليس بعد. ينقص مما لديك ${lacking}؛ ومع الدخل الذي يصل حتى نهاية الشهر (${coming}) يكفي.`,
    )}${kept}`;
  // Asked about running short, a bare yes or no would be misread, so the answer states it in
  // words.
  if (left >= 0 && isOfLack)
    return t(
      `کم نمی‌آوری. بعد از ${needed} خرج، ${end} حدود ${rest} می‌ماند.`,
      `You won’t run short. After spending ${needed}, about ${rest} is left ${end}.`,
      `لن ينقصك المال. بعد إنفاق ${needed}، يبقى نحو ${rest} ${end}.`,
    );
  // The names follow the money and not the word: `yes` is used when it can be paid, and asked
  // whether it is too much, that answer begins with "No".
  const [yes, no] = isOfExcess
    ? [
        t('نه، زیاد نیست.', 'No, that is not too much.', 'لا، ليس كثيرًا.'),
        t('بله، زیاد است.', 'Yes, that is too much.', 'نعم، هذا كثير.'),
      ]
    : [t('بله.', 'Yes.', 'نعم.'), t('نه.', 'No.', 'لا.')];
  if (left >= 0)
    return t(
      `${yes} بعد از ${needed} خرج، ${end} حدود ${rest} می‌ماند.`,
      `${yes} After spending ${needed}, about ${rest} is left ${end}.`,
      `${yes} بعد إنفاق ${needed}، يبقى نحو ${rest} ${end}.`,
    );
  // From here on `left` is below zero, so `rest` is the amount that is missing.
  const short = isOfLack
    ? t(
        `کم می‌آوری: با ${needed} خرج، ${end} حدود ${rest} کم است.`,
        `You would run short: after spending ${needed}, about ${rest} is missing ${end}.`,
        `سينقصك المال: بعد إنفاق ${needed}، ينقص نحو ${rest} ${end}.`,
      )
    : t(
        `${no} با ${needed} خرج، ${end} حدود ${rest} کم می‌آوری.`,
        `${no} After spending ${needed}, about ${rest} would be missing ${end}.`,
        `${no} بعد إنفاق ${needed}، ينقصك نحو ${rest} ${end}.`,
      );
  return short + kept;
}
