// What something would bring, and whether that pays for a cheque, a debt or a goal.
import { isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { Chek } from '#core/model/records/chek.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { isAccount, type Reading, type SpokenCount } from '../reading.ts';
import { listed } from '../tool.ts';
import { accountsOf } from '../tools/accounts.ts';
import { debtsOf } from '../tools/debts.ts';
import { isEnough } from '../tools/things/purse.ts';
import { isGivenName } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';
import { allOwned, boughtWith, countedName, type Thing } from './estate.ts';
import type { Frame } from './frame.ts';
import { price } from './market.ts';
import { meantBy } from './sums.ts';
import { type Asked, sumOf, type Tell, type Told, told } from './told.ts';
import { worthText } from './worth.ts';

/**
 * `rials` is the value of the whole `quantity`, not of one unit, so a unit price has to be derived
 * by division. `quantity` is what was asked about and can exceed what is held.
 */
interface Part {
  readonly thing: Thing;
  readonly quantity: number;
  readonly rials: number;
}

/** "نصف دلارا", "یکیشو", "۱۰ گرمش": so much of it, or all that is held. */
export function partsOf(
  basis: Basis,
  { signs, counts, amounts, reading, subjects }: Frame,
  things: readonly Thing[],
): readonly Part[] {
  // An amount without a value in rials is one in foreign money, so its figure is a quantity: in
  // "250 dollars" it counts the dollars themselves.
  const foreign = amounts.find(({ rials }) => rials === null)?.figure;
  // "یکیشو بفروشم", "یه ربع سکه بفروشم"
  const isOne = ({ word }: Reading['words'][number], at: number) =>
    /^یکی(?:ش|شو|شون|شونو)?$/.test(word) || (/^(?:یه|یک)$/.test(word) && subjects.some(({ from }) => from === at + 1));
  // "One of them" counts wherever it stands, but the bare word for "a" only right before a
  // subject, since elsewhere it says nothing about the quantity.
  const single = reading.words.some(isOne) ? 1 : undefined;
  // A count with a unit is the clearest statement and goes first, then the foreign figure, and the
  // implied one comes last.
  const counted = counts.find(({ unit }) => unit !== '')?.value ?? foreign ?? single;
  // "دو تا سکه و ۱۰ گرم طلا": so much of each.
  const countOf = ({ id }: Thing) => {
    // Only a subject that stands for this one thing is used. One that could mean several would
    // give its number to each of them.
    const subject = subjects.find(({ ids }) => ids.length === 1 && ids[0] === id);
    const isSingle = /^(?:یه|یک|a|one)$/.test(reading.words[(subject?.from ?? 0) - 1]?.word ?? '');
    // A number belongs to the thing it directly precedes: its end must be where the subject
    // starts. So in "two coins and 10 grams of gold" each number goes to its own thing.
    return counts.find(({ to }) => to === subject?.from)?.value ?? (isSingle ? 1 : undefined);
  };
  return things.flatMap((thing) => {
    const all = thing.quantity;
    const own = things.length > 1 && thing.isTraded ? countOf(thing) : undefined;
    const price = thing.isTraded ? thing.priceAt(basis.now) : undefined;
    // A share of the stock outranks any number: of 8 coins "half" means 4. The single count
    // applies only when one traded thing is meant; with several each has its own, and whatever has
    // none counts in full.
    const quantity =
      signs.has('fifth') && all > 0
        ? all / 5
        : signs.has('half') && all > 0
          ? all / 2
          : counted !== undefined && thing.isTraded && things.length === 1
            ? counted
            : (own ?? all);
    const rials = price ? price * quantity : thing.worth;
    // Things without a value or quantity drop out silently, so callers compare the number of parts
    // with the number of things to notice it. It also guarantees that `rials` is never 0 in a
    // part.
    return rials && quantity > 0 ? [{ thing, quantity, rials }] : [];
  });
}

/**
 * A traded thing is named with the quantity being sold, while others, such as a car, go by their
 * name alone.
 */
const nameOf = (basis: Basis, { thing, quantity }: Part) =>
  thing.isTraded ? countedName(basis, thing, quantity) : `«${thing.name}»`;

/**
 * Each word passes through `sameWord` so that different spellings meet. Anything compared with
 * this set must have gone through it too, as `everyLoan` does.
 */
const titled = (title: string) => new Set(wordsOf(title).map(({ word }) => sameWord(word)));
const everyLoan = new Set(['وام', 'قسط'].map(sameWord));

/** The loan with which it was bought. */
const loanOn = (basis: Basis, things: readonly Thing[]) =>
  debtsOf(basis).filter(({ kind, name }) => {
    // The general words for loan and instalment tell nothing about what was bought. «وام خودرو» is
    // left with «خودرو», and a thing with that word in its name is taken as bought with it.
    const words = [...titled(name)].filter((word) => !everyLoan.has(word));
    return (
      (kind === 'bank' || kind === 'loan') && things.some((thing) => words.some((word) => titled(thing.name).has(word)))
    );
  });

/** "سکه را چند می‌فروشند؟" is the price of one, and "سکه‌هامونو چند می‌خرن" what all bring. */
const inShops = /(?<!\p{L})می[\s\u200c]?(?:فروش|خر)ن(?:د)?(?!\p{L})/u;
/**
 * Each of these signs shows that the speaker means what they hold, so the question is no longer
 * about the price of one.
 */
const ofAll = ['own', 'ours', 'all', 'half', 'fifth'] as const;
const isOfOne = ({ reading, signs, counts }: Frame, things: readonly Thing[]) =>
  inShops.test(reading.text) &&
  counts.length === 0 &&
  things.every(({ isTraded }) => isTraded) &&
  !ofAll.some((sign) => signs.has(sign));

export const brings: Tell = (asked: Asked) => {
  const { basis, things, frame } = asked;
  // A question about shop prices needs no holdings, so it is handed on before the parts are worked
  // out.
  if (isOfOne(frame, things)) return price(asked);
  const { t, money } = basis;
  const parts = partsOf(basis, frame, things);
  if (parts.length === 0) return;
  // Held, but without a known value. These are named in the answer as left out of the sum.
  const missing = things.filter((thing) => thing.quantity > 0 && !parts.some((part) => part.thing === thing));
  // A thing that is neither priced nor held fits in neither list. With 3 things, 1 part and 1
  // missing, 2 is less than 3, and no answer is given rather than one that passes over the third.
  if (parts.length + missing.length < things.length) return;
  const unknown = missing.map(({ name }) => `«${name}»`).join(t(' و ', ' and ', ' و'));
  const without =
    unknown &&
    t(
      `قیمت ${unknown} ثبت نشده و در این جمع نیست.`,
      `Nobody recorded what ${unknown} is worth, so it is not in this sum.`,
      `قيمة ${unknown} غير مسجلة وليست في هذا المجموع.`,
    );
  const total = sumOf(parts.map(({ rials }) => rials));
  const names = parts.map((part) => nameOf(basis, part)).join(t(' و ', ' and ', ' و'));
  const sum = money.ofRials(total);
  const head = t(
    `${names} را الان حدود ${sum} می‌خرند.`,
    `${names} would sell for about ${sum} now.`,
    `يمكن بيع ${names} الآن بنحو ${sum}.`,
  );
  // For a single part the list would only repeat the sum in the first sentence.
  const lines =
    parts.length > 1 ? listed(parts.map(({ thing, rials }) => `${thing.name}: ${money.ofRials(rials)}`)) : '';
  // Loans are found by comparing names, as no record links them to the thing. What is still owed
  // on them is taken off the proceeds.
  const loans = loanOn(basis, things);
  const rest = total - sumOf(loans.map(({ rials }) => rials));
  const owed = loans.map(({ name, rials }) => `${money.ofRials(rials)} «${name}»`).join(t('، ', ', ', '، '));
  const after =
    loans.length > 0
      ? t(
          `${owed} مانده؛ بعد از آن ${money.ofRials(rest)} دستت می‌ماند.`,
          `${owed} is still owed; ${money.ofRials(rest)} would be left after it.`,
          `ما زال عليك ${owed}؛ يبقى لك بعده ${money.ofRials(rest)}.`,
        )
      : '';
  // A number counts as that of the people sharing only with the sign for splitting, and only from
  // 2 to 19. The lower bound also rules out a division by 0.
  const heirs = frame.signs.has('split')
    ? frame.counts.find(({ value: many }) => many > 1 && many < 20)?.value
    : undefined;
  const share = heirs
    ? t(
        `به هر کدام ${money.ofRials(total / heirs)} می‌رسد.`,
        `Each of them gets ${money.ofRials(total / heirs)}.`,
        `نصيب كل واحد ${money.ofRials(total / heirs)}.`,
      )
    : '';
  // Both signs are needed together. The deposit is in no record, so the user is told to subtract
  // it instead of getting a sum that looks complete.
  const deposit =
    frame.signs.has('deposit') && frame.signs.has('fixed')
      ? t(
          'ودیعه‌ی مستأجر ثبت نشده؛ آن را خودت کم کن.',
          'The tenant’s deposit is not recorded; take it off yourself.',
          'تأمين المستأجر غير مسجل؛ اخصمه بنفسك.',
        )
      : '';
  // The sentences form one paragraph and the list follows after a blank line. Empty pieces are
  // filtered out first, so that no stray spaces remain.
  return told(
    [[head, without, share, after, deposit].filter(Boolean).join(' '), lines].filter(Boolean).join('\n\n'),
    things,
  );
};

/**
 * The name is empty when the user only said a sum; `covers` then mentions the sum without saying
 * what it is for.
 */
interface Need {
  readonly name: string;
  readonly rials: number;
}

/** Each cheque, debt and goal that stands beside what is sold, and the sum that was said. */
function needsOf(basis: Basis, frame: Frame, things: readonly Thing[], expected: number): readonly Need[] {
  const { reading, signs, subjects } = frame;
  const { recordsOf, rates, now } = basis;
  // Words that name the thing being sold must not also name a need, or a goal that shares its name
  // would be counted against it.
  const isSold = (from: number) => subjects.some((one) => from >= one.from && from < one.to);
  const named = reading.pieces
    .filter((piece) => !isSold(piece.from) && !isAccount(reading, piece))
    .flatMap(({ named: full, parts }) => (full.length > 0 ? full : parts));
  const isNamed = (kind: string, id: string) => named.some((one) => one.kind === kind && one.id === id);
  // "چک مبل" is that to the furniture shop, though furniture has a category, too.
  const spoken = new Set(reading.words.map(({ word }) => sameWord(word)));
  // Words of one or two letters are too common to identify anybody, so they do not count as a
  // match.
  const isCalled = (title: string | null) =>
    [...titled(title ?? '')].some((word) => word.length > 2 && spoken.has(word));
  // "شهریه هستی" is no laptop for her.
  const isOnlyFor = (title: string) => {
    // The length is checked first because `every` is true for an empty list: a goal that shares no
    // word with the question would otherwise be thrown out.
    const shared = [...titled(title)].filter((word) => spoken.has(word));
    return shared.length > 0 && shared.every(isGivenName);
  };
  // Only unsettled cheques that the user has to pay are needs; received ones would bring money in.
  const cheques = recordsOf('chek', Chek)
    .filter((cheque) => !isChequeReceived(cheque) && !isChequeSettled(cheque))
    .map((cheque) => ({
      id: cheque.id,
      isMeant: isNamed('cheque', cheque.id) || isCalled(cheque.tarafHesabName),
      name: basis.t(
        `چک «${cheque.tarafHesabName}»`,
        `“${cheque.tarafHesabName}” cheque`,
        `شيك «${cheque.tarafHesabName}»`,
      ),
      rials: rates.inRials(Number(cheque.mablagh), cheque.currencyId) ?? 0,
    }));
  const debts = debtsOf(basis);
  const goals = goalsFor(basis, now).map(({ goal, value }) => ({
    id: goal.id,
    name: goal.onvan,
    rials: value.remaining,
  }));
  // From here on the first source that yields something wins, from the most specific to the most
  // general. Whatever was named outright comes first, and goals already reached are left out.
  const own = [
    ...(signs.has('cheques') ? cheques.filter(({ isMeant }) => isMeant) : []),
    ...debts.filter(({ id, kind }) => isNamed(kind === 'person' ? 'person' : 'plan', id)),
    ...goals.filter(({ id, name, rials }) => rials > 0 && isNamed('goal', id) && !isOnlyFor(name)),
  ];
  if (own.length > 0) return own.map(({ name, rials }) => ({ name, rials }));
  // "قسطش هم که مونده" is the loan on what is sold.
  if (signs.has('loans') && loanOn(basis, things).length > 0) return [];
  // The expected proceeds go along as the size that `meantBy` can judge the spoken sum by.
  const said = meantBy(frame, () => expected);
  if (said.length > 0) return said.map((rials) => ({ name: '', rials }));
  // "پول مبل درمیاد؟" is what the furniture shop gets.
  const due = signs.has('covers') ? cheques.filter(({ isMeant }) => isMeant) : [];
  if (due.length > 0) return due;
  // "میرسه یا باید وام بگیرم" speaks of no loan that they have.
  if (signs.has('borrow')) return [];
  // Nothing was singled out, so whole groups are taken. Debts to people count only under the
  // general sign for debts, not when the talk is of loans. Goals never come in here, only by name.
  return [
    ...(signs.has('cheques') ? cheques : []),
    ...(signs.has('debts') ? debts : signs.has('loans') ? debts.filter(({ kind }) => kind !== 'person') : []),
  ];
}

/** "چقدر دستم میاد" asks for no yes, and "بهتر نیست بفروشیم" for advice that nobody can give. */
function headOf({ t }: Basis, { signs }: Frame, isEnough: boolean): string {
  // "سکه بفروشم وام رو صاف کنم می‌ارزه؟"
  const isWorthIt = signs.has('worth') && !signs.has('howMuch');
  // This comes before the yes or no, so that a question for advice never starts with a "Yes" that
  // could be read as one. The figures still follow.
  if (signs.has('opinion') || signs.has('should') || isWorthIt)
    return t(
      'کسی از قیمت فردا خبر ندارد، برای همین نمی‌گویم بفروشی یا نه. حسابش این است: ',
      'Nobody knows tomorrow’s prices, so I don’t advise selling or keeping. These are the figures: ',
      'لا أحد يعرف أسعار الغد، لذلك لا أنصح بالبيع أو الاحتفاظ. هذه الأرقام: ',
    );
  // The sum is answer enough to "how much", unless the user also asked whether it covers
  // something.
  if (signs.has('howMuch') && !signs.has('covers')) return '';
  return isEnough ? t('بله. ', 'Yes. ', 'نعم. ') : t('نه. ', 'No. ', 'لا. ');
}

/** Of several coins some may do. */
function fewerEnough(basis: Basis, parts: readonly Part[], needed: number): string {
  const [part, ...others] = parts;
  // Only coins of one kind can be counted this way; with a second part it would be open which of
  // the two to keep.
  if (!part || others.length > 0 || part.thing.unit !== 'coin') return '';
  // With 10 coins worth 1000 and a need of 250, a coin is worth 100, so 2.5 are needed, rounded up
  // to 3. If that takes all the coins or more, there is nothing to save and no hint is given.
  const count = Math.ceil((needed / part.rials) * part.quantity);
  if (count >= part.quantity) return '';
  const few = countedName(basis, part.thing, count);
  return basis.t(` ${few} هم کافی است.`, ` ${few} would do.`, ` يكفي ${few}.`);
}

/** "پول لباسشویی جور میشه؟": nobody knows what it costs. */
function priceless(asked: Asked): Told | undefined {
  const sale = brings(asked);
  const { t } = asked.basis;
  // With talk of loans the answer of `brings` stands on its own. Otherwise the missing cost is
  // asked for, and `isAsking` marks the reply as a question.
  const isOpen = asked.frame.signs.has('covers') && !asked.frame.signs.has('loans');
  return sale && isOpen
    ? {
        ...sale,
        text: [sale.text, t('چقدر لازم داری؟', 'How much do you need?', 'كم تحتاج؟')].join(
          sale.text.includes('\n') ? '\n\n' : ' ',
        ),
        isAsking: true,
      }
    : sale;
}

export const covers: Tell = (asked) => {
  const { basis, things, frame } = asked;
  const { t, money } = basis;
  const parts = partsOf(basis, frame, things);
  // When nothing can be priced, the first thing that is not held or has no known worth explains
  // why, through `worthText`.
  const unpriced = things.find((thing) => thing.quantity === 0 || thing.worth === null);
  if (parts.length === 0 && unpriced) return told(worthText(basis, unpriced), things);
  // Stricter than `brings`: a sum that lacks one of the things could turn a yes into a no, so a
  // partial one is not used.
  if (parts.length === 0 || parts.length < things.length) return;
  const total = sumOf(parts.map(({ rials }) => rials));
  const needs = needsOf(basis, frame, things, total);
  if (needs.length === 0) return priceless(asked);
  const needed = sumOf(needs.map(({ rials }) => rials));
  // The difference is absolute because one sentence calls it what is left and the other what is
  // missing. Proceeds exactly equal to the need count as enough.
  const [has, wants, rest] = [total, needed, Math.abs(total - needed)].map((rials) => money.ofRials(rials));
  const names = parts.map((part) => nameOf(basis, part)).join(t(' و ', ' and ', ' و'));
  // An empty name becomes an empty list, which `flatMap` drops, so a sum without a name leaves no
  // dangling "and".
  const what = needs.flatMap(({ name }) => name || []).join(t(' و ', ' and ', ' و'));
  const [fa, en, ar] = what ? [` برای ${what}`, ` for ${what}`, ` لـ${what}`] : ['', '', ''];
  const text =
    total >= needed
      ? t(
          `${names} حدود ${has} می‌شود؛ ${wants}${fa} لازم است و ${rest} می‌ماند.`,
          `${names} would bring about ${has}; ${wants} is needed${en}, and ${rest} is left.`,
          `${names} يساوي نحو ${has}؛ المطلوب ${wants}${ar} ويبقى ${rest}.`,
        )
      : t(
          `${names} حدود ${has} می‌شود؛ ${wants}${fa} لازم است و ${rest} کم است.`,
          `${names} would bring about ${has}; ${wants} is needed${en}, so ${rest} is missing.`,
          `${names} يساوي نحو ${has}؛ المطلوب ${wants}${ar} وينقص ${rest}.`,
        );
  return told([`${headOf(basis, frame, total >= needed)}${text}`, fewerEnough(basis, parts, needed)].join(''), things);
};

/** "۲۵۰ دلار با نرخ الان چقد میشه" */
export const value: Tell = ({ basis, things, frame }) => {
  const { t, money } = basis;
  const parts = partsOf(basis, frame, things);
  // `partsOf` values everything at the price of now, so a question about another time is not
  // answered here.
  if (parts.length === 0 || frame.time) return;
  const sum = money.ofRials(sumOf(parts.map(({ rials }) => rials)));
  const names = parts.map((part) => nameOf(basis, part)).join(t(' و ', ' and ', ' و'));
  return told(
    t(`${names} الان ${sum} می‌شود.`, `${names} comes to ${sum} now.`, `${names} يساوي الآن ${sum}.`),
    [],
    'get_market_prices',
  );
};

/** "ربع بگیرم، پول کارت ملی میرسه؟" */
export const affords: Tell = ({ basis, things, frame }) => {
  const { now } = basis;
  const { t, money } = basis;
  const { reading, amounts, counts, subjects, signs } = frame;
  const [thing] = things.filter(({ isTraded }) => isTraded);
  // This local `price` is a number and hides the imported function of the same name within
  // `affords`.
  const price = thing?.priceAt(now);
  const ids = reading.pieces
    .filter((piece) => isAccount(reading, piece))
    .flatMap(({ named, parts }) => [...named, ...parts].flatMap((one) => (one.kind === 'account' ? one.id : [])));
  // If no account is named but the bank is spoken of, the savings are meant, and all deposits
  // become candidates.
  const isOfSavings = ids.length === 0 && signs.has('bank');
  const accounts = accountsOf(basis).filter(({ id, noe }) => (isOfSavings ? noe === 'deposit' : ids.includes(id)));
  const [account] = accounts;
  // Exactly one account has to remain. With several it would be unclear whose money is to be
  // spent.
  if (!thing || !price || !account || accounts.length > 1) return;
  // "با پول پس‌انداز چندتا سکه میشه گرفت"
  if (signs.has('quantity') && counts.length === 0) {
    const [much, has] = [
      countedName(basis, thing, boughtWith(thing, account.rials / price)),
      money.ofRials(account.rials),
    ];
    return told(
      t(
        `با پول «${account.name}» (${has}) الان ${much} می‌شود خرید.`,
        `“${account.name}” (${has}) buys ${much} now.`,
        `رصيد «${account.name}» (${has}) يشتري الآن ${much}.`,
      ),
      [],
      'list_accounts',
    );
  }
  // "دو سکه", "دو گرم طلا"
  const isOfIt = ({ unit, to }: SpokenCount) => unit !== '' || subjects.some(({ from }) => from === to);
  const foreign = amounts.find(({ rials }) => rials === null)?.figure;
  // With no number, one is assumed: at a price of 50 the need is 50, and with "three" it is 150.
  const quantity = foreign ?? counts.find(isOfIt)?.value ?? 1;
  const rials = price * quantity;
  const held = { name: account.name, rials: account.rials, isNamed: true, said: [] };
  return told(isEnough(basis, held, rials, countedName(basis, thing, quantity)), [], 'list_accounts');
};

/** "چی داریم بشه زود نقدش کرد": what the market takes on the same day. */
export const liquid: Tell = ({ basis }) => {
  const { t, money } = basis;
  // Being traded is what makes a thing quick to sell here. Those with an unknown or zero worth are
  // left out, as they would add nothing to the sum.
  const traded = allOwned(basis).filter(({ isTraded, worth }) => isTraded && worth);
  if (traded.length === 0) return;
  const sum = money.ofRials(sumOf(traded.map(({ worth }) => worth)));
  return told(
    [
      t(
        `این‌ها را زود می‌شود فروخت؛ روی هم ${sum}.`,
        `These sell quickly, ${sum} altogether.`,
        `هذه تُباع سريعًا؛ إجمالًا ${sum}.`,
      ),
      listed(traded.map(({ name, worth }) => `${name}: ${money.ofRials(worth ?? 0)}`)),
    ].join('\n\n'),
    [],
  );
};
