// What stands in a question, and the ear marked none of it: a second name beside the first, how many are to be told, a sum.
import { kindsSaid } from './books/held.ts';
import { isOfLoan } from './books/matters.ts';
import { tellingWords } from './books/names.ts';
import { type Mark, type Meant, naming } from './form.ts';
import type { Listener } from './listener.ts';
import { isOfQuestion } from './referring-words.ts';
import { sumsIn } from './slots/money.ts';
import { comparable, isThing, phraseKey, sameThings } from './slots/same-things.ts';
import { areCards, isBank, isCash, spouseIn } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isTime } from './slots/when.ts';
import { formsOf } from './words/endings.ts';
import { numberAt } from './words/numbers.ts';
import { isGivenName, isRelative } from './words/people.ts';
import { spelled, wordsOf } from './words/spelling.ts';

const word = /[\p{L}\p{M}\u200c]+/gu;
const piece = /[\p{L}\p{M}\p{N}\u200c]+/gu;
const ofThings = ['asset', 'category', 'plan', 'goal', 'belonging', 'cheque'] as const;
const andBehind = /^\s*(?:(?:و|and|،|,)\s+|و(?=ال))(\S+)(?:\s+(\S+))?/u;
const andBefore = /(?:^|\s)(\S+)\s+(?:و|and|،|,)\s*$/u;

const aJourney = /(?<!\p{L})(?:سفر|trip|رحلة|سفرة)(?!\p{L})/iu;

/** "قیمت دلار و یورو", "برق و آب و گاز", where not all of them were heard. */
export function besideIn({ names }: Listener, text: string, marks: readonly Mark[]): string | undefined {
  const named = marks.filter(({ slot }) => slot === 'what2' || naming.includes(slot));
  if (!named.every(({ slot }) => slot === 'what' || slot === 'what2')) return;
  const isHeard = (name: string) => marks.some(({ said }) => said.includes(name) || name.includes(said));
  // "سفر اصفهان و شمال" are two journeys.
  const isPlace = named.some(({ said }) => aJourney.test(said));
  const isThing = (said: string) =>
    isOfLoan(spelled(said)) ||
    isOfDues(said) ||
    (isPlace && names.titles(said).length > 0) ||
    (names.firstThing(said) !== undefined && names.bearing(said, ofThings).length > 0);
  return named
    .flatMap(({ said }) => {
      const at = text.indexOf(said);
      if (at < 0) return [];
      const [, next = '', last] = andBehind.exec(text.slice(at + said.length)) ?? [];
      const [, before = ''] = andBefore.exec(text.slice(0, at)) ?? [];
      return [next, ...(last ? [`${next} ${last}`] : []), before];
    })
    .map((said) => said.replace(/[؟?.!،,]+$/u, ''))
    .find((said) => said !== '' && !isHeard(said) && isThing(said));
}

/** "كم دخل أمير في السنة الماضية": who it was, where nobody was heard. */
export const personIn = ({ names }: Listener, unheard: string): string | undefined =>
  spouseIn(unheard) ??
  unheard
    .match(word)
    // "ومينا"
    ?.map((one) => (isGivenName(spelled(one)) ? one : one.replace(/^و/u, '')))
    .find((one) => isGivenName(spelled(one)) && names.bearing(one, ['account', 'person', 'rule']).length > 0);

/** "از کار آزاد چقدر درآمد داشتیم": a category called in two words, of which neither names it alone. */
export function categoryIn({ names }: Listener, unheard: string): string | undefined {
  const words = unheard.match(word) ?? [];
  const pairs = words.slice(1).map((last, at) => `${words[at]} ${last}`);
  // "كم ندفع لصاحب البيت"
  const bare = pairs.map((pair) => pair.replace(/^[لب](?=\p{L}{3})/u, ''));
  const isCalled = (pair: string) => isThing(pair) && names.bearing(pair, ['category']).length === 1;
  return bare.find((pair) => unheard.includes(pair) && isCalled(pair));
}

/** "امسال برای ارزاق چقدر دادیم": what stands behind "for" was paid for, also where nobody knows the word. */
export function paidForIn({ names }: Listener, unheard: string): string | undefined {
  const [, said] = /(?<!\p{L})(?:برای|بابت|واسه|برا|on|على|ع)\s+([\p{L}\u200c]{3,})/iu.exec(unheard) ?? [];
  const isNamed = (one: string) => !isOfQuestion(comparable(one)) && !isTime(one) && !isRelative(spelled(one));
  if (said && isNamed(said)) return said;
  // "عیدی‌هایی که دادیم", but not "خریدیم"
  const isThing = (one: string) => tellingWords(one.replace(/(?:یم|م)$/u, '')).length > 0;
  const isWritten = (one: string) => one.length > 3 && isNamed(one) && isThing(one) && names.titles(one).length > 0;
  return unheard.match(word)?.find(isWritten);
}

/** "موجودی حقوق نرگس و خرج خانه": the second account, where only the first was heard. */
export function otherAccountIn({ names }: Listener, text: string, { form, marks }: Meant): string | undefined {
  const [account, ...others] = marks.filter(({ slot }) => slot === 'account');
  if (form !== 'balance.one' || !account || others.length > 0) return;
  const behind = text.slice(text.indexOf(account.said) + account.said.length).replace(/[؟?.!]+$/u, '');
  const [, next = '', last = ''] = /^\s+(?:و|and)\s+(\S+)(?:\s+(\S+))?/u.exec(behind) ?? [];
  const isAccount = (said: string) => said !== '' && names.bearing(said, ['account']).length === 1;
  return [`${next} ${last}`.trim(), next].find(isAccount);
}

/** "راتب أمير ونرجس", where only the first was heard. */
export function otherPersonIn({ names }: Listener, text: string, marks: readonly Mark[]): string | undefined {
  const first = marks.find(({ slot }) => slot === 'who');
  if (!first || marks.some(({ slot }) => slot === 'who2')) return;
  const behind = text.slice(text.indexOf(first.said) + first.said.length);
  const other = /^\s+(?:(?:و|and|،|,)\s+|و)(\p{L}+)/u.exec(behind)?.[1]?.replace(/['’]s$/, '');
  return other && names.bearing(other, ['account', 'person']).length > 0 && isGivenName(spelled(other.toLowerCase()))
    ? other
    : undefined;
}

/** "How much do we have in the bank" is without the cash, and "how much cash" without the bank. */
export function placeIn(unheard: string, { form, marks }: Meant): string | undefined {
  // "What do we owe the bank?"
  if (
    /^(?:owing\.(?:all|one)|loans?\.(?:all|left|month|size))$/.test(form) &&
    !marks.some(({ slot }) => naming.includes(slot))
  )
    return unheard.match(word)?.find(isBank);
  if (!/^balance\.(?:one|all|most|least)$/.test(form) || marks.some(({ slot }) => slot === 'account')) return;
  const words = unheard.match(word) ?? [];
  const [place, ...others] = [isBank, isCash, areCards].flatMap((isPlace) => words.find(isPlace) ?? []);
  return others.length === 0 ? place : undefined;
}

export const isBill = (word: string): boolean =>
  formsOf(comparable(word)).some((form) => sameThings.get(form)?.join() === comparable('قبض'));
const isOfDues = (word: string): boolean =>
  isBill(word) || kindsSaid(word).some((kind) => kind === 'plan' || kind === 'cheque');

/** "چقدر باید قسط بدیم" asks of nothing else that is due, and "ماشین رفت تعمیرگاه" of nothing else that the car costs. */
export function narrowerIn({ names }: Listener, unheard: string, { form, marks }: Meant): string | undefined {
  const [thing, ...others] = marks.filter(({ slot }) => slot === 'what2' || naming.includes(slot));
  // "امسال چقدر قسط دادیم", "خرج دخترم": not all that was spent.
  if (!thing && /^spent\.(?:sum|count|rate|list)$/.test(form))
    return unheard.match(word)?.find((one) => isOfLoan(spelled(one)) || isRelative(spelled(one)));
  if (!thing)
    return /^due\.(?:list|sum|next|late|covered)$/.test(form) ? unheard.match(word)?.find(isOfDues) : undefined;
  const isCar =
    thing.slot === 'what' && sameThings.get(phraseKey([comparable(thing.said)]))?.join() === comparable('خودرو');
  return isCar && others.length === 0 && /^(?:spent|thing)\./.test(form) ? names.firstThing(unheard) : undefined;
}

const mostBeside = 2;

/** "الأكل" of "الأكل برا", "food" of "food orders": what has a name in several words is all of them. */
export function inFull({ names }: Listener, text: string, { form, marks }: Meant): readonly Mark[] {
  const kind = /^(?:asset|price)\./.test(form) ? 'asset' : /^(?:loan|due)\./.test(form) ? 'plan' : undefined;
  // "طلاهای ۱۸ عیارمون" is no coin, and "the car installment" one of several.
  const isNarrower = (full: string, said: string) => {
    // "The Esfahan trip"
    const place = aJourney.test(said) ? full.replace(said, '').trim() : '';
    if (/^\S+$/.test(place) && !isTime(place) && names.titles(place).length > 0) return true;
    const [some, all] = [full, said].map((one) => (kind ? names.bearing(one, [kind]).length : 0)) as [number, number];
    return some > 0 && (some < all || (all === 0 && isOfDues(said)));
  };
  const isFree = (one: string) => !marks.some(({ said }) => said.split(' ').includes(one));
  return marks.map((mark) => {
    const { slot, said } = mark;
    const at = slot.startsWith('what') ? text.indexOf(said) : -1;
    if (at < 0) return mark;
    const [before, behind] = [text.slice(0, at), text.slice(at + said.length)].map((part) => part.match(piece) ?? []);
    const wider = [mostBeside, 1].flatMap((many) => [
      { beside: behind!.slice(0, many), full: [said, ...behind!.slice(0, many)].join(' ') },
      { beside: before!.slice(-many), full: [...before!.slice(-many), said].join(' ') },
    ]);
    const isWider = ({ beside, full }: (typeof wider)[number]) =>
      beside.length > 0 && beside.every(isFree) && text.includes(full) && (isThing(full) || isNarrower(full, said));
    return { ...mark, said: wider.find(isWider)?.full ?? said };
  });
}

const once = /^(?:last|past|قبلی|گذشته|الماضي|الماضية|الفاتت)$/iu;
/** No school, which begins on a day, too. */
const isFeast = (word: string): boolean => isThing(word) && /^F(?!7-1$)/.test(plainWords(word));

/** "یلدای پارسال" is what was paid for it, on whichever day. */
export function asFeast({ names }: Listener, { form, marks }: Meant): readonly Mark[] {
  const named = marks.filter(({ slot }) => slot === 'what2' || naming.includes(slot));
  const bare = (word: string) => (isThing(word) ? word : word.replace(/ی$/u, ''));
  const feastIn = ({ said }: Mark) =>
    said
      .split(' ')
      .map(bare)
      .find((word) => isFeast(word) && names.titles(word).length > 0);
  const time = marks.find((mark) => mark.slot.startsWith('when') && feastIn(mark));
  const feast = time && feastIn(time);
  const isNamed = named.some((mark) => plainWords(feastIn(mark) ?? '') === plainWords(feast ?? ''));
  // "Since Yalda" is a time.
  const isSince = time && /\b(?:since|until|before|after|hence|ago)\b/.test(plainWords(time.said));
  if (!form.startsWith('spent.') || !feast || isSince || (named.length > 0 && !isNamed)) return marks;
  const isOther = (word: string) => bare(word) !== feast && !/^(?:شب|ليلة|night|of|عيد)$/iu.test(word);
  const rest = time.said.split(' ').filter(isOther).join(' ');
  const said = once.test(rest) ? 'last year' : rest;
  return [
    ...(isNamed ? [] : [{ slot: 'what' as const, said: feast }]),
    ...marks.flatMap((mark) => (mark === time ? (isTime(said) ? { ...mark, said } : []) : mark)),
  ];
}

const aThousand = /^(?:هزار|الف|thousand)$/;
const tellsSome = /^(?:spent\.(?:largest|smallest|top)|shared\.bill)$/;
const ofSum = /^(?:balance\.one|plan\.(?:afford|monthly|when_sum)|asset\.(?:enough|worth)|spent\.find|shared\.bill)$/;
const most = 20;

/** "The five largest expenses", "can we pay 40 million for it". */
export function numbersIn(unheard: string, { form, marks }: Meant): readonly Mark[] {
  const isSaid = (...slots: readonly Mark['slot'][]) => marks.some(({ slot }) => slots.includes(slot));
  if (ofSum.test(form) && !isSaid('amount', 'most', 'each')) {
    // "لاستیک بیست‌میلیون" holds its price.
    const [sum] = [unheard, ...marks.map(({ said }) => said)].flatMap((text) =>
      sumsIn(text).map(({ from, to }) => text.slice(from, to)),
    );
    return sum ? [{ slot: 'amount', said: sum }] : [];
  }
  if (isSaid('count')) return [];
  const words = wordsOf(unheard);
  // "هزار دلار چنده": a number right before what was heard.
  if (form === 'price.now')
    return words.flatMap(({ from, word: said }, at): readonly Mark[] => {
      const alone = aThousand.test(said) ? { value: 1000, isOrdinal: false, length: 1 } : {};
      const { value = 0, isOrdinal = true, length = 1 } = numberAt(words, at) ?? alone;
      const to = words[at + length - 1]!.to;
      const isBefore = !isOrdinal && value > 1 && /^\s*,/.test(unheard.slice(to));
      return isBefore ? [{ slot: 'count', said: unheard.slice(from, to) }] : [];
    });
  if (!tellsSome.test(form)) return [];
  const isCount = (_: unknown, at: number) => {
    const { value = 0, isOrdinal = true } = numberAt(words, at) ?? {};
    return !isOrdinal && value > 1 && value <= most;
  };
  const count = words.find(isCount);
  return count ? [{ slot: 'count', said: unheard.slice(count.from, count.to) }] : [];
}
