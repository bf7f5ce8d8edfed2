// Which of the words that are left of a sentence name the thing. In Persian it comes first, and what it is like behind it: whoever or
// whatever stands before it did something, sold it, or was the occasion ("حاج آقا گل و خرما", "قصابی محل گوشت", "تولد پارسا یه لگو").
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { isFiller } from '../lexicon/read.ts';
import { meaningsOf, sameWord } from '../lexicon/same-words.ts';
import { languageOf, type Reading } from '../reading.ts';
import { formsOf } from '../words/endings.ts';
import { isAnd } from '../words/numbers.ts';
import { isGivenName, isRelative, isTitle, isWorker } from '../words/people.ts';
import { listed, spelled, wordsOf } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';

export interface Run {
  readonly first: number;
  readonly last: number;
  /** The place of the "for", "with" or "from" before it. */
  readonly link: number | undefined;
  /** What stands before it is a part of this: "اردو" of the "مدرسه". */
  readonly isOwner?: true;
}

/** A word as the table of everyday things may have it. */
export const readingsOf = (word: string): readonly string[] => [...formsOf(word), ...meaningsOf(word)];

export const occasions = listed('سفر مسافرت عیادت تولد عروسی عقد جشن مهمونی مهمانی ختم سالگرد');
const festive = listed('شب روز یلدا چله عید نوروز ولنتاین نامزدی پاتختی کادو کادوی هدیه');
const family = new Set(['فرزند', 'بچه'].map(sameWord));
const others = listed('حاج حاجی آقا خانم خانوم همسایه معلم زن مرد نوه نوه‌ام همکارا رفقا دوستا مستاجر مستأجر مستاجره');
export const shop =
  /.فروشی$|^(?:قصابی|داروخانه|داروخونه|سوپری|سوپر|سوپرمارکت|بقالی|نونوایی|نانوایی|ترهبار|میدون|میدان|بازار|فروشگاه|مغازه|هایپر|قنادی|عطاری|پاساژ)$/;
export const institution = /^(?:موسسه|آموزشگاه|اموزشگاه|شرکت|اداره|ناشر|انتشارات|مشتری|کارفرما)$/;
const place = listed('محل محله کوچه سر بغل خونه خیابون زبان ملی');

/** "همکاراش", "دوستام" */
const companions = /^(?:همکار|دوست|رفیق|رفقا)(?:ا|ها|ای|های)?(?:ش|م|شون|مون)?$/;

export const isPerson = (word: string): boolean =>
  companions.test(word) ||
  isRelative(word) ||
  isGivenName(word) ||
  isTitle(word) ||
  others.has(word) ||
  family.has(sameWord(word));

export const startsThing = (words: readonly string[]) =>
  (['hazine', 'daramad'] as const).some((flow) => everydayThings(flow, words, readingsOf).some(({ at }) => at === 0));

/** How many words come before the thing, and whether they are its occasion. */
function leadOf(own: readonly string[]): { readonly length: number; readonly isOccasion: boolean } | undefined {
  let at = 0;
  let isOccasion = false;
  let isSeller = false;
  for (; at < own.length; at++) {
    const word = own[at]!;
    if (isAnd(word)) return;
    const isFestive = occasions.has(word) || festive.has(word);
    isOccasion ||= isFestive;
    isSeller ||= shop.test(word) || institution.test(word);
    const isLead =
      isFestive || isPerson(word) || isTitle(own[at - 1] ?? '') || shop.test(word) || institution.test(word);
    if (!isLead && !isFiller(word) && !(isSeller && place.has(word))) break;
  }
  // "پول توجیبی", "حق التدریس"
  while (at > 0 && isFiller(own[at - 1]!) && !isPerson(own[at - 1]!) && startsThing(own.slice(at - 1))) at--;
  const rest = own.slice(at);
  // "سفر شمال"
  const isTrip = /^(?:سفر|مسافرت)$/.test(own[at - 1] ?? '');
  if (isTrip && everydayThings('hazine', rest, readingsOf).some((one) => one.at === 0 && one.row.names[0] === 'سفر'))
    return;
  return at > 0 && at < own.length && startsThing(rest) ? { length: at, isOccasion } : undefined;
}

const rides = listed('تاکسی اسنپ تپسی آژانس دربست وانت اتوبوس قطار مترو');
const going = listed('رفت اومد امد برگشت');

/** "از شیفت با اسنپ اومدم، ۱۸۵ شد": the ride was paid for, wherever one came from. */
export function rideFirst({ words }: Reading, runs: readonly Run[]): readonly Run[] {
  const ride = runs.find(
    ({ first, last, link }) =>
      link !== undefined && words[link]!.word === 'با' && first === last && rides.has(words[first]!.word),
  );
  const isGoing = words.some(({ word }) => going.has(verbOf(word)?.verb ?? ''));
  const others = runs.filter((run) => run !== ride);
  const isOther = others.some(({ first, last }) => startsThing(words.slice(first, last + 1).map(({ word }) => word)));
  return ride && isGoing && !isOther ? [{ ...ride, link: undefined }] : runs;
}

/** Of these one says whose they are: "دکتر پارسا". */
const personal = new Set(['درمان', 'آرایش', 'کلاس', 'مدرسه'].map(spelled));
export const isPersonal = (words: readonly string[]): boolean =>
  everydayThings('hazine', words, readingsOf).some(({ row }) => row.names.some((name) => personal.has(name)));

/** Without what only leads up to the thing; an occasion is kept behind it. */
export function thingsOnly({ words, text }: Reading, all: readonly Run[]): readonly Run[] {
  const wordsIn = ({ first, last }: Run) => words.slice(first, last + 1).map(({ word }) => word);
  // "پنج روز دیر داد"
  const isOfPeople = (run: Run) =>
    run.link === undefined && wordsIn(run).every((word) => isPerson(word) || isFiller(word) || word === 'روز');
  const isArabic = languageOf(text, 'fa') === 'ar';
  const things = all.filter((run) => !isOfPeople(run) && startsThing(wordsIn(run)));
  const isOfSomebody = things.some((run) => isPersonal(wordsIn(run)));
  // "ژاکت بافتم، پول کامواش شد ۷۸۰"
  const priced = all.filter(({ first }) => words[first - 1]?.word === 'پول');
  const named = priced.length === 1 ? all.filter((run) => run.link !== undefined || run === priced[0]) : all;
  const wages = /^(?:دستمزد|مزد|اجرت|جنس|و)$/;
  // "شیر آشپزخانه را عوض کرد. دستمزد و شیر روی هم …"
  const isSaidBefore = (run: Run, at: number) => {
    const before = named.slice(0, at).flatMap(wordsIn);
    return at > 0 && wordsIn(run).every((word) => wages.test(word) || before.includes(word));
  };
  const once = named.filter((run, at) => !isSaidBefore(run, at));
  const runs = things.length > 0 && !isOfSomebody ? once.filter((run) => !isOfPeople(run)) : once;
  return runs.flatMap((run): readonly Run[] => {
    if (run.link !== undefined || isArabic) return [run];
    const lead = leadOf(words.slice(run.first, run.last + 1).map(({ word }) => word));
    if (!lead) return [run];
    const thing = { ...run, first: run.first + lead.length };
    const before = { ...run, last: lastWordBefore(words, run.first, thing.first) };
    return lead.isOccasion ? [thing, before] : [thing];
  });
}

/** "تولد پارسا یه لگو": without the "یه". */
function lastWordBefore(words: Reading['words'], first: number, end: number): number {
  let last = end - 1;
  while (last > first && /^(?:یه|یک|یدونه)$/.test(words[last]!.word)) last--;
  return last;
}

const deedNouns = listed('عصبکشی سرویس شارژ تعمیر تمدید رنگ تعویض اصلاح ثبت نام ثبتنام رزرو بیمه نظافت هرس');

const givenAway = listed('انعام بیعانه دستمزد عیدی صدقه کادو هدیه کمک علی‌الحساب');

/** "به کارگر ساختمون انعام دادم": what was given comes first, and then to whom. */
export function giftFirst({ words }: Reading, runs: readonly Run[]): readonly Run[] {
  return runs.flatMap((run): readonly Run[] => {
    const isTo = run.link !== undefined && /^(?:به|برای|واسه|برا)$/.test(words[run.link]!.word);
    if (!isTo || run.first === run.last || !givenAway.has(words[run.last]!.word)) return [run];
    return [
      { first: run.last, last: run.last, link: undefined },
      { ...run, last: run.last - 1 },
    ];
  });
}

/** "کولر رو سرویس کردم", "کلاس زبان ثبت نام کردم": what was done comes first in a title. */
export function deedFirst({ words }: Reading, runs: readonly Run[]): readonly Run[] {
  const split = runs.flatMap((run): readonly Run[] => {
    let first = run.last + 1;
    while (first > run.first && deedNouns.has(words[first - 1]!.word)) first--;
    const isDone = verbOf(words[run.last + 1]?.word ?? '')?.verb === 'کرد';
    if (!isDone || first > run.last || first === run.first) return [run];
    return [
      { first: run.first, last: first - 1, link: run.link },
      { first, last: run.last, link: undefined },
    ];
  });
  const isDeed = ({ first, last, link }: Run) =>
    link === undefined &&
    words.slice(first, last + 1).every(({ word }) => deedNouns.has(word)) &&
    verbOf(words[last + 1]?.word ?? '')?.verb === 'کرد';
  const at = split.findIndex(isDeed);
  const before = split[at - 1];
  if (!before || before.link !== undefined) return split;
  return [...split.slice(0, at - 1), split[at]!, { ...before, isOwner: true }, ...split.slice(at + 1)];
}

export const craft =
  /^(?:خیاط|باغبان|نجار|نقاش|بنا|برق\s?کار|لوله\s?کش|کلیدساز|تعمیرکار|نصاب|کارگر|مکانیک|آهنگر|اهنگر|گچکار|کاشی\s?کار)$/;
const schools = listed('مدرسه دانشگاه مهد مهدکودک کلاس باشگاه آموزشگاه ساختمان ساختمون');

/** "مدرسه برای اردو ۶۰۰ گرفت": it was for the outing, and the school only took the money. */
export function withoutPayee({ words }: Reading, told: readonly Run[]): readonly Run[] {
  const isReason = (at: number) => /^(?:برای|واسه|برا|بابت)$/.test(words[at]!.word);
  const isTo = ({ link }: Run) => link !== undefined && words[link]!.word === 'به';
  // "داروی پارسا … به داروخانه دادم"
  const isShop = (run: Run) => isTo(run) && [shop, institution].some((one) => one.test(words[run.last]!.word));
  // "سرویس هستی … دادم به راننده"
  const isPaid = told.some(({ first, last, link }) => {
    const own = words.slice(first, last + 1).map(({ word }) => word);
    return link === undefined && !own.some((word) => givenAway.has(word)) && !own.every(isPerson);
  });
  // "به آقا رحمان باغبان دادم برای هرس درخت‌ها"
  const isReasoned = told.some(({ first, last, link }) => {
    const own = words.slice(first, last + 1).map(({ word }) => word);
    const isThing = startsThing(own) || startsThing(own.slice(1));
    return link !== undefined && isReason(link) && !isPerson(own[0]!) && isThing;
  });
  const isDoer = (run: Run) =>
    isTo(run) && ((isPaid && isWorker(words[run.first]!.word)) || (isReasoned && craft.test(words[run.last]!.word)));
  const kept = told.filter((run) => !isShop(run) && !isDoer(run));
  const isOnlyReason = kept.length === 1 && kept.length < told.length && isReasoned;
  const all = isOnlyReason ? [{ ...kept[0]!, link: undefined }] : kept.length > 0 ? kept : told;
  // "به هستی دادم برای اردوی مدرسه": it is her outing.
  const [given, purpose, ...others] = all;
  const isTheirs =
    given && isTo(given) && given.first === given.last && isGivenName(words[given.first]!.word) && others.length === 0;
  if (isTheirs && purpose?.link !== undefined && isReason(purpose.link))
    return [
      { ...purpose, link: undefined },
      { ...given, link: undefined, isOwner: true },
    ];
  const runs = all.flatMap((run): readonly Run[] => {
    const link = words.findIndex((_, at) => at > run.first && at < run.last && isReason(at));
    if (link < 0 || run.link !== undefined) return [run];
    return [
      { ...run, last: link - 1 },
      { first: link + 1, last: run.last, link },
    ];
  });
  const [payee, reason, ...more] = runs;
  const isTaken = words.some(({ word }) => /^(?:گرفت|گرفتن|خواست|خواسته|خواستن)$/.test(word));
  const isFor = reason?.link !== undefined && isReason(reason.link);
  if (!payee || !reason || !isFor || !isTaken || payee.link !== undefined || payee.first > reason.first) return all;
  const own = words.slice(reason.first, reason.last + 1).map(({ word }) => word);
  const who = words[payee.last]!.word;
  const isPayee = [shop, institution, /سازی$/].some((one) => one.test(who)) || schools.has(who) || isPerson(who);
  if (!isPayee || !startsThing(own) || isPerson(own[0]!)) return all;
  const isOf = payee.first === payee.last && schools.has(words[payee.first]!.word);
  return [{ ...reason, link: undefined }, ...(isOf ? [{ ...payee, isOwner: true as const }] : []), ...more];
}

/** "اردوی مدرسه", "شهریه‌ی کلاس" */
export const ownedBy = (title: string): string =>
  /[اوآ]$/u.test(title) ? `${title}ی` : /[^ا]ه$/u.test(title) ? `${title}\u200cی` : title;

const behind = /\s(?:برای|واسه|برا|با|از|به|تا)\s.*$/u;

/** "بستنی بچه‌ها" and "پیتزا با دوستام" are ice cream and pizza. */
export function thingItself(title: string): string {
  const thing = title.replace(behind, '');
  const own = wordsOf(thing);
  const last = own.findLastIndex(({ word }) => !isPerson(word));
  return last < 0 ? thing : thing.slice(0, own[last]!.to);
}

const presents = /^(?:کادوی|کادو|هدیه\u200c?ی|هدیهٔ|هدیه)\s+/u;

/** "روز معلم یه شال" is a shawl for that day, and "کادوی تولد سارا یه گلدون" a vase for her birthday. */
export function asReason(first: string, title: string, isArabic: boolean): string | undefined {
  const bare = title.replace(presents, '');
  const isPresent = /^(?:کادو|هدیه)/.test(first);
  // "هدیه به پارسا"
  if (/^(?:به|برای|واسه|از)\s/u.test(bare)) return;
  const isReason = occasions.has(first) || (festive.has(first) && !isArabic && (!isPresent || bare !== title));
  return isReason ? `برای ${bare}` : undefined;
}
