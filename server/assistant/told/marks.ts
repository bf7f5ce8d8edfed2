// Before a card is made of what was told, its marks are held against the whole sentence: what the ear cut in two is joined, and what
// it put on the wrong side of a transfer changes places.

import { guessAccountType } from '#core/model/account-type.ts';
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { isTheirs, sizesOf } from '../books/usual.ts';
import { strangeWords } from '../ear/hear.ts';
import { hasSlot as has, type Mark, type Meant, markOf, type SlotName, sums, textBefore, unmarked } from '../form.ts';
import { isAdded, isName, refersBack, saysNothing } from '../referring-words.ts';
import { replaced } from '../replaced.ts';
import { isMeasure, isSum, readCount, sumsIn } from '../slots/money.ts';
import { isCash, type Slots } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative, isSelf, isTitle } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { isPerson } from './card.ts';
import { clientIn, isGivenToMe, isLoan, isPaidBy, lostIn, promises, tellsReturn, withoutRest } from './direction.ts';

interface Told {
  readonly text: string;
  readonly slots: Slots;
  readonly form: string;
  /** What was meant before. */
  readonly last: Meant | undefined;
}

type Change = (marks: readonly Mark[], told: Told) => readonly Mark[];

const periodOf = (slots: Slots, said: string) =>
  slots.isTime(said) ? slots.with([{ slot: 'when', said }]).period() : undefined;

const ofPurpose = /(?:^|\s)(?:for|of|بابت|برای|واسه|عن)\s+(?:the month of |ماه |شهر )?(?:\S+\s+)?$/iu;

/** "دفعة أولى" is a payment, and no first of the month; nor is "دست دوم" the second, or "half now" a day. */
const firstOf = /^(?:(?:ال)?(?:[أا]ولى|ثانية|[أا]خيرة)|دوم|سوم|second|third|.*half now)$/iu;
const opensDue = /(?:^|\s)(?:due|موعدش|سررسیدش|مهلتش|موعدها|موعده)\s+(?:on\s+|by\s+)?$/iu;

/** "نصف روز اینجا بود", "مثل ماه پیش", "اجاره بهمن رو پیش دادم": nothing was paid then. */
const noDay =
  /(?:^|\s)(?:(?:نصف|نیم|کل|تمام|half|نص)\s\S*(?:روز|شب|day|يوم|نهار|الليل)|(?:مثل|عین|برعکس|like|as|unlike|متل|زي)\s\S+(?:\s\S+)?|(?:رو|را)\s(?:هم\s)?(?:پیش|زودتر))$/iu;

const opensSince = /^(?:since|from|از|منذ|من(?=\s(?:ال|[أا]مس|[إا]?مبارح|يوم|[أا]سبوع|شهر|سن)))\s/iu;
/** "The ear has hurt since yesterday", "he owes me 3 million since last week": nothing was paid then, or has to be. */
const isSince = (text: string, said: string): boolean =>
  [said, (/\S+\s+$/u.exec(textBefore(text, said))?.[0] ?? '') + said].some((one) => opensSince.test(one));

const forgot = /^\s+(?:i\s)?(?:یادم رفت|فراموش|forgot|نسيت)|[،,.]\s*(?:نه|no|لا|wait|sorry|ببخشید|وایسا)(?!\p{L})/iu;

const isOfThing =
  /(?:\p{L}[یي]\s?که|(?<!\p{L})[اإ]?للي)\s(?:(?!پول|حق|رسید|دفع|فلوس)[^،,؛;.])*$|\s(?:who|that|which|i|we|s?he|they)\s\p{L}+ed\s(?:(?!got|paid|came)\p{L}+\s)*$/iu;
const paysLater =
  /^\s(?!(?:خرید|گرفت|خورد|داد|رفت|زد)(?:م|یم|ن)?(?!\p{L})).*(?:(?:پول|حق)\p{L}*\s|تسویه|رسید|خریدم|\b(?:paid|money|settled|bought)\b|دفع|فلوس|[أا]?شتري)/iu;
const untilToday = /^.+\s(?=(?:امروز|today|اليوم)$)/iu;

/** "Last month I paid 400k for petrol": what opens a sentence is when it was, also where it was not heard. */
const withOpeningTime: Change = (marks, { text, form, slots }) => {
  const isDated = !/^t\.(?:expense|income|refund|\w+_back)$/.test(form) || has(marks, 'when', 'due');
  const [time] = isDated ? [] : slots.timesIn(text);
  const isFirst = time?.before.every((word) => /^(?:in|on|during|back|في|تو|توی)$/iu.test(word));
  // "Friday football" is a thing.
  const isFree = isFirst && !marks.some(({ said }) => said.includes(time!.said));
  return isFree ? [...marks, { slot: 'when', said: time!.said }] : marks;
};

/** "The bill for Azar, paid it today": it is the day that counts, and not the month for which it was. */
const withOneDay: Change = (heard, { text, slots }) => {
  // "ترجمه‌ی ماه پیش امروز تسویه شد"
  const marks = heard.map(({ slot, said }) => ({ slot, said: slot === 'when' ? said.replace(untilToday, '') : said }));
  const all = marks.filter(({ slot }) => slot === 'when');
  const isDay = ({ said }: Mark) => periodOf(slots, said)?.kind === 'day';
  const isWhole = all.length < 2 || slots.isTime(all.map(({ said }) => said).join(' '));
  const isFor = (mark: Mark) => !isDay(mark) && ofPurpose.test(textBefore(text, mark.said));
  // "Due yesterday, paid today"
  const isDue = ({ said }: Mark) => opensDue.test(textBefore(text, said));
  // "دیشب یادم رفت بگم، پریروز خریدم", "دیروز زدم، نه وایسا، پریروز بود"
  const isForgotten = ({ said }: Mark) => forgot.test(text.slice(text.indexOf(said) + said.length));
  const isLess = (mark: Mark) =>
    isFor(mark) ||
    (all.length > 1 && isForgotten(mark) && (isDay(mark) || !isWhole)) ||
    // "مقاله‌ای که ماه پیش ترجمه کردم پولشو دادن", "the book I edited in autumn got paid"
    (isOfThing.test(textBefore(text, mark.said)) && paysLater.test(text.split(mark.said)[1] ?? '')) ||
    isDue(mark) ||
    firstOf.test(mark.said) ||
    isSince(text, mark.said) ||
    noDay.test(text.slice(0, text.indexOf(mark.said) + mark.said.length)) ||
    (!isWhole && !isDay(mark) && all.some(isDay));
  return marks.filter((mark) => !all.includes(mark) || !isLess(mark));
};

const untilBefore = /(?:^|\s)(?:تا|until|till|by|لحد|حتى|لغاية)\s+(?:the\s+)?$/iu;
const opensUntil = /^(?:تا|until|till|by|لحد|حتى|لغاية)\s/iu;

/** "تا حقوق بیاد": until when money is lent is not passed over, nor taken for the day on which it was. */
const withDue: Change = (heard, { text, form, slots }) => {
  if (!/^t\.(?:lent|borrowed)$/.test(form)) return heard;
  // "برای اجاره‌ی ماه بعد": a month for which it is, and none by which it has to come back.
  const isFor = ({ slot, said }: Mark) =>
    slot === 'due' && !opensUntil.test(said) && ofPurpose.test(textBefore(text, said));
  const month = heard.find(isFor);
  const thing = heard.find(({ slot, said }) => slot === 'what' && month && text.includes(`${said} ${month.said}`));
  const others = heard.filter((mark) => mark !== month && mark !== thing);
  const marks = month ? [...others, ...markOf('what', [thing?.said, month.said].filter(Boolean).join(' '))] : heard;
  // "قرض گرفتم چهارشنبه" was the last one.
  const isWeekday = (said: string) =>
    /^(?:day |on )?W\d$/.test(plainWords(said)) && !tellsReturn(text) && !promises(text);
  const slotOf = ({ slot, said }: Mark): SlotName => {
    if (slot !== 'when' && slot !== 'due') return slot;
    const before = textBefore(text, said);
    // "She'll pay me back on Monday"
    const isUntil = untilBefore.test(before) || opensUntil.test(said) || promises(before);
    return isUntil ? 'due' : isWeekday(said) ? 'when' : slot;
  };
  const isOver = ({ slot, said }: Mark) => slot === 'due' && isSince(text, said);
  const timed = marks.filter((mark) => !isOver(mark)).map((mark) => ({ ...mark, slot: slotOf(mark) }));
  if (has(timed, 'due')) return timed;
  const words = unmarked(text, marks).split(/\s+/);
  const at = words.findIndex((word) => opensUntil.test(`${word} `));
  const runs = [5, 4, 3, 2].map((length) => words.slice(at, at + length).join(' '));
  const time = at < 0 ? undefined : runs.find((run) => run.includes(' ') && slots.isTime(run));
  // A mark is cut to a word, since a comma would end what "for" begins.
  const said = time ?? slots.aheadIn(unmarked(text, marks, ' x '));
  return said ? [...timed, { slot: !time && isWeekday(said) ? 'when' : 'due', said }] : timed;
};

/** "سحبوا قسط السيارة والثلاجة" is two. */
const withPlans: Change = (marks, { text, form, slots }) => {
  const planOf = (said: string) => (form === 't.instalment' && said.length > 2 ? slots.named(said, 'plan') : [])[0]?.id;
  const known = new Set(marks.map(({ said }) => planOf(said)));
  const words = unmarked(text, marks).split(/[^\p{L}\p{M}\u200c]+/u);
  const more = words.filter((word) => planOf(word) && !known.has(planOf(word)) && known.add(planOf(word)));
  return [...marks, ...more.map((said): Mark => ({ slot: 'what', said }))];
};

const kindOfAccount = String.raw`(?:(?:the|my|our|of|card|account|کارت|حساب|بطاقة|كرت|كارت)\s+)*$`;
const opensSource = new RegExp(
  String.raw`(?:^|\s)(?:(?:from|with|using|از|با|من)\s+|ب(?=بطاق|كا?رت))${kindOfAccount}`,
  'iu',
);
const opensTarget = new RegExp(String.raw`(?:^|\s)(?:(?:to|into|به|إلى|الى)\s+|ل(?=حساب|بطاقة))${kindOfAccount}`, 'iu');

/** "With the card of Narges": what opens a name says on which side of a transfer it stands. */
const withSides: Change = (marks, { text, form, slots }) => {
  if (form !== 't.transfer') return marks;
  const sideOf = ({ slot, said }: Mark): SlotName => {
    const before = textBefore(text, said);
    const isSource = opensSource.test(before) || /^ب(?:بطاق|كرت|كارت)/u.test(said);
    return isSource ? 'account' : opensTarget.test(before) ? 'to' : slot;
  };
  const isPlace = ({ slot }: Mark) => slot === 'account' || slot === 'to';
  // Of "to my card" only the card may have been heard.
  const inFull = (said: string) => (/^card$/i.test(said) ? (ownCard.exec(text)?.[0] ?? said) : said);
  const places = marks.map((mark) => (isPlace(mark) ? { slot: sideOf(mark), said: inFull(mark.said) } : mark));
  // "حساب خونه خالی شده، از حساب خودم ریختم توش": where only one is said to be the source, the other is not.
  const isSource = ({ said }: Mark) => !text.includes(said) || opensSource.test(textBefore(text, said));
  const isOther = (mark: Mark) => mark.slot === 'account' && !has(places, 'to') && !isSource(mark);
  const isOne = places.some((mark) => mark.slot === 'account' && isSource(mark));
  const sides = places.map((mark): Mark => (isOne && isOther(mark) ? { ...mark, slot: 'to' } : mark));
  // The other one may have been passed over.
  const rest = unmarked(text, sides);
  const said = sides.filter(isPlace).length === 1 ? slots.accountIn(rest) : undefined;
  const missing: SlotName = has(sides, 'to') ? 'account' : 'to';
  return said && sideOf({ slot: missing, said }) === missing ? [...sides, { slot: missing, said }] : sides;
};

const beforeTarget = /^(?:برای?|واسه|به|to|for)$/iu;
const beforeOthers = /^(?:با|از|with|from|of|مع|عن|من)$/iu;

export const theirCard =
  /(?<!\p{L})(?:(?:his|her) (?:own )?(?:card|account)|(?:کارت|حساب)(?:ش| خودش)|ب?بطاقت(?:ه|ها|و))(?!\p{L})/iu;
/** "He paid with his card", "با کارتش حساب کرد" */
export const theirCardIn = (text: string): string | undefined =>
  /(?<!\p{L})(?:paid|used|حساب کرد|داد|دفعت?)(?!\p{L})/iu.test(text) ? theirCard.exec(text)?.[0] : undefined;
const ownCard =
  /(?<!\p{L})(?:my (?:own )?card|(?<=used )mine|(?:کارت|حساب)\p{L}? خودم|(?:ال)?كارط[ةه] ديالي)(?!\p{L})/iu;

const stressed =
  /(?:^|(?:رو|را|شد|[،,]|\p{N}|تومن|تومان|میلیون|هزار)\s)من\s(?:[^\s،,]+\s){0,3}?(?:دادم|حساب کردم|زدم|خریدم|گرفتم)(?!\p{L})|\b(?:i paid|خودم (?:دادم|حساب کردم))[\s.!]*$|[,;]\s(?:(?:and|but)\s)?i paid\b|(?<!\p{L})و?(?:[أا]نا|[آأا]ني)\s\p{L}+ت(?:ه|ها|و|لو|له|لها)?(?!\p{L})/iu;
/** "رو من دادم", "أنا دفعت": the verb alone would say who, so it matters. */
export const paidByI = (text: string): boolean => stressed.test(text);

const beside = /(?:^|\s)(?:با|with|مع)\s(?:my\s)?$/iu;
const together =
  /(?<!\p{L})(?:(?:خورد|رفت)(?:م|یم)|بودیم|had|ate|went|lunch|dinner|breakfast|coffee|[أا]كلنا|رحنا|تغدينا|تعشينا)(?!\p{L})/iu;
/** "با آیلین پیتزا خوردیم": whoever was there is no account. */
const isCompany = (text: string, said: string): boolean => together.test(text) && beside.test(textBefore(text, said));

/** "Got 700k cash", "my wife made 3 million": how it came and to whom is nothing for which it did. */
const withPlainSides: Change = (marks, { text, form, slots }) => {
  const isIncome = form === 't.income';
  if (!isIncome && form !== 't.expense') return marks;
  const accountOf = (said: string) => slots.named(said, 'account')[0]?.name;
  const paid = marks.filter(({ slot, said }) => slot !== 'account' || !isCompany(text, said));
  const all = paid.map(({ slot, said }): Mark => {
    if (slot === 'what' && guessAccountType(said, false) === 'cash') return { slot: 'account', said };
    // Of "كاش من" only the cash is an account, and "خانمم کارت" is hers.
    const place = accountOf(said) ? (slots.isRelative(said) ? accountOf(said) : said) : slots.accountIn(said);
    return { slot, said: (slot === 'account' && place) || said };
  });
  const rest = wordsOf(unmarked(text, all));
  const cash = has(all, 'account') ? undefined : rest.find(isCash);
  // "الهام یه مشتری رنگ داشت": for what it came may be passed over.
  const isWork = isIncome && !has(all, 'what');
  const isKnown = (word: string) => isName(word) && !accountOf(word) && slots.titles(word).length > 0;
  // Of "my New Year bonus" only the year may have been heard.
  const isEarned = (word: string) => everydayThings('daramad', [word], formsOf).length > 0;
  const named = all.filter(({ slot }) => slot === 'what').flatMap(({ said }) => wordsOf(said));
  const earning = isIncome && named.length > 0 && !named.some(isEarned) ? rest.find(isEarned) : undefined;
  if (earning) return replaced(all, markOf('what', earning));
  const thing =
    isWork && !(has(all, 'who') && isGivenToMe(text)) ? rest.filter(isKnown).join(' ') || clientIn(text) : '';
  return [...all, ...markOf('what', thing), ...markOf('account', cash)];
};

/** "My wife" is one. */
export const ownWords = (text: string): readonly string[] => text.match(/(?:my\s)?[\p{L}\p{M}\u200c]+/giu) ?? [];

/** "890k, Amir paid": whose account it may be is not passed over. */
const withPayer: Change = (heard, { text, form, slots }) => {
  // "کارت کشیدم" names none.
  const marks = heard.filter(({ slot, said }) => slot !== 'account' || !/^(?:کارت|card|بطاقة)$/iu.test(said));
  const theirs = has(marks, 'who') ? theirCard.exec(text)?.[0] : theirCardIn(text);
  const whose =
    theirs ?? (has(marks, 'who') ? undefined : ownCard.exec(text)?.[0].replace(/^(?:ال)?كارط[ةه]/u, 'كارت'));
  // Of "his card" only the card may have been heard.
  const isSaid = marks.some(({ slot, said }) => slot === 'account' && text.includes(said) && !theirs?.includes(said));
  const card = !isSaid && (theirs || !has(marks, 'account')) ? whose : undefined;
  if (card && form === 't.expense') return replaced(marks, [{ slot: 'account', said: card }]);
  // "با کارت خودش" is that of whoever is named.
  const isOpen = !marks.some(({ slot, said }) => slot === 'who' || (slot === 'account' && !isTheirs(said)));
  if (!isOpen || isLoan(text) || !/^t\.(?:expense|income|transfer|instalment)$/.test(form)) return marks;
  for (const word of ownWords(unmarked(text, marks))) {
    const [, before = ''] = /(\p{L}+)\s+$/u.exec(text.slice(0, text.indexOf(word))) ?? [];
    const name = word.replace(/^ل(?=\S{3})/u, '');
    // "کارت به کارت کردم به نرگس", "حولت لأمير"
    const isTarget = beforeTarget.test(before) || name !== word;
    const isMember = !isSelf(name) && slots.isMember(name) && slots.named(name, 'account').length === 1;
    const isOther = beforeOthers.test(before) || (isTarget && form !== 't.transfer');
    const slot = isTarget ? 'to' : /(?:كارت|كرت|بطاقة)$/u.test(before) ? 'account' : 'who';
    if (isMember && !isOther) return [...marks, { slot, said: name }];
  }
  return marks;
};

/** "کلاهم" is a hat: people buy it. */
export const isBought = (word: string): boolean =>
  word.length > 1 && everydayThings('hazine', [word], formsOf).length > 0;
const wordsOf = (text: string): readonly string[] => text.match(/[\p{L}\p{M}\p{N}\u200c]+/gu) ?? [];

/** "وقهوة", "وسحابات", but "ورد" is no "رد", and Persian "ویفر" is one word. */
export const withoutAnd = (said: string): string =>
  /^و(?!\S*[پچژگکی])\p{L}{3}/u.test(said) &&
  !isBought(said) &&
  (isBought(said.slice(1)) || strangeWords(said).length > 0)
    ? said.slice(1)
    : said;

/** "یه دفتر و دو تا خودکار ۱۴۰", "چسب و نوار ۳۰۰": what stands between a thing and its price is one, too. */
const restIn = (text: string, { said }: Mark, next: Mark | undefined): string =>
  /^\s(?:تا|و|and)\s\S{3,}(?=\s$)/iu.exec((next && text.split(said)[1]?.split(next.said)[0]) || '')?.[0] ?? '';

const behind = /^\s+(?:(?:و|and)\s+|و(?=ال))([^،,؛;.]+)/u;
const before = /(\S+)\s+(?:و\s+|and\s+|و)$/u;
const article = /^(?:تا|یه|یک|a|an|some|the)$/iu;
const mostBeside = 4;

/** "یه کیلو سیب و سه تا بسته ماکارونی", "نون ۳۰، ۹۰ تخم مرغ، ۴۵ ماست": no thing behind another or behind its price is passed over. */
const withThings: Change = (heard, { text, form }) => {
  const marks = heard.map((mark, at) =>
    mark.slot === 'what' ? { ...mark, said: withoutAnd(mark.said) + restIn(text, mark, heard[at + 1]) } : mark,
  );
  const isPrice = ({ slot }: Mark) => slot === 'amount' || slot === 'each';
  const isMany = marks.filter(isPrice).length > 1;
  const isPlain = (word: string) => !(isMeasure(word) || isSum(word) || article.test(word));
  return marks.flatMap((mark, at) => {
    if (form !== 't.expense' || !text.includes(mark.said)) return mark;
    const [next, rest] = [marks[at + 1], text.slice(text.indexOf(mark.said) + mark.said.length)];
    const isLast = !isMany || (next && !isPrice(next) && next.slot !== 'count');
    const beside = mark.slot === 'what' ? wordsOf(behind.exec(rest)?.[1] ?? '').slice(0, mostBeside) : [];
    const words = isPrice(mark) && !isLast ? wordsOf(next ? rest.split(next.said)[0]! : rest) : [];
    const [, first = ''] = (mark.slot === 'what' && before.exec(textBefore(text, mark.said))) || [];
    const isNew = (said: string) => isBought(said) && !marks.some((one) => one.said.includes(said));
    const said = [words.join(' '), ...words, ...beside.filter(isPlain).slice(0, 1)].find(isNew);
    // "ودگم وسحابات"
    const one = withoutAnd(first);
    return [...markOf('what', isNew(one) || one !== first ? one : ''), mark, ...markOf('what', said)];
  });
};

const boughtAt = /(?:^|\s)(?:از|توی?|سر|from|at|in|من|في)\s+(?:(?:the|فروشگاه|مغازه|سایت)\s+)?$/iu;

/** In Persian "من" is "I", and no "from". */
const isPlaceIn = (text: string, said: string): boolean =>
  boughtAt.test(textBefore(text, said).replace(/[یک]/u.test(text) ? /من\s+$/u : '', ''));

const orders =
  /([\p{L}\u200c]{2,})\s(?:سفارش داد|خرید|گرفت)(?:م|یم)(?!\p{L})|\b(?:bought|ordered)\s(?:an?\s|some\s|the\s)?(\p{L}+)\sfrom/iu;
/** "از دیجی کالا یه کتری گرفتم": the kettle was bought, and no shop. */
const withoutShop: Change = (marks, { text, form }) => {
  const [shop, ...others] = marks.filter(({ slot }) => slot === 'what');
  const isBeside = shop && isCompany(text, shop.said) && !isBought(shop.said);
  const isPlace = isBeside || (shop && (isGivenName(spelled(shop.said)) || isPlaceIn(text, shop.said)));
  if (!isPlace || !/^t\.(?:expense|refund)$/.test(form)) return marks;
  const rest = others.length === 0 && form === 't.expense' ? unmarked(text, marks) : '';
  const things = wordsOf(rest).filter((one) => isBought(one) && one !== 'خرید' && !isPlaceIn(text, one));
  // Nobody has to know what it is.
  const said = (things.length > 0 ? things : (orders.exec(rest)?.slice(1) ?? [])).flatMap((one) => markOf('what', one));
  return others.length + said.length > 0 ? marks.flatMap((mark) => (mark === shop ? said : mark)) : marks;
};

const besideThing = /^[\s،,]*(?:(?:و|and|plus|with|با|را|رو|برای|for|of|یه|یک|a|an|some|the|\p{N}+|تا)[\s،,]+)*و?$/iu;

const car = /(?<!\p{L})(?:car|tank|ماشین\p{L}*|باک|موتور|(?:ال)?سيار\p{L}*|(?:ال)?عربي\p{L}*)(?!\p{L})/iu;
/** What was done, and what that is called on a card: with a car, or with whatever stands for "*". */
const deeds = [
  [/\b(?:fill|top|gas)(?:ed|ped|sed)\b/iu, 'petrol'],
  [/(?<!\p{L})(?:پر|پرش) کرد/u, 'بنزین'],
  [/(?<!\p{L})ف?(?:فو[ّ]?ل|عب[ّ]?ي)/u, 'بنزين'],
  [/\b(?:ate|eat|dined|had (?:dinner|lunch|breakfast)) out\b/iu, 'restaurant'],
  [/(?:بیرون (?:غذا|شام|ناهار|صبحانه)|(?:غذا|شام|ناهار|صبحانه)\S* (?:رو |را )?بیرون) خورد/u, 'رستوران'],
  [/(?<!\p{L})(?:فطر|تغد|تعش|[أا]كل)\p{L}* بر[ّ]?[اةه](?!\p{L})/u, 'مطعم'],
  [/\bwashed\b/iu, 'car wash'],
  [/شستم|شستیم|شستن/u, 'کارواش'],
  [/غس[ّ]?ل(?!ا)/u, 'غسيل السيارة'],
  [/\bpainted\b/iu, 'painting'],
  [/\b(?:oil changed|changed (?:the|my|our) oil)/iu, 'oil change'],
  [/روغن(?:\s\S+)?(?:\s(?:رو|را))? (?:عوض|تعویض)/u, 'تعویض روغن'],
  [/غي[ّ]?رت?\S* (?:ال)?(?:دهن|زيت)/u, 'تغيير الزيت'],
  [/شیر(?:\s\S+)? عوض/u, 'شیر آب'],
  [/تعمیر(?!ات)|(?:درست|سرویس|راه)(?:ش)? (?:کرد|انداخت)/u, 'تعمیر *'],
  [/\b(?:repair\w*|fix(?:ed|ing)?|mended)\b/iu, '* repair'],
  [/(?<!\p{L})(?:ال|ل|ف)*(?:مصل[ّ]?ح|[أا]?صل[ّ]?ح|تصليح)/u, 'تصليح *'],
] as const;
/** What stands at home, or is worn. */
const isGoods = (said: string): boolean =>
  everydayThings('hazine', wordsOf(said), formsOf).some(({ row }) => /^(?:وسا|موبا|پوشا)/u.test(row.names[0] ?? ''));
export const isNew = /(?<!\p{L})(?:خرید|نو(?!\p{L})|new|bought|جديد|[أا]?شتر)/iu;

/** Where one thing that is told ends and the next begins: "…, so I took a taxi", "… فدفعته". */
const clauseEnd =
  /[،,؛;.!](?!\p{N})|(?<=ه بود)\s|\s(?=(?:so|since|because|but|and (?:i|we|he|she|they|it|nobody)|که|چون|ولی|پس|واسه همین|عشان|علشان|حيت|ل[أا]ن\p{L}*)\s|ف(?:دفع|[أا]خ[ذد]|اشتر|غسل|رح|صل[ّ]?ح)\p{L}+)/iu;
/** Those nearest to the sum come first: what it was for stands there, or right before. */
function clausesOf(text: string, marks: readonly Mark[]): readonly string[] {
  const all = text.split(clauseEnd);
  const sum = marks.find(({ slot, said }) => /^(?:amount|each)$/.test(slot) && text.includes(said))?.said;
  const paid = all.findIndex((clause) => sum !== undefined && clause.includes(sum));
  return [...all.slice(0, paid + 1).reverse(), ...all.slice(paid + 1)];
}

const buys =
  /(?<!\p{L})(?:bought|took|charged|got|ordered|grabbed|picked|گرفت|(?:رفت|خرید|گرفت)(?:م|یم)|[أا]خ[ذد]|[أا]?شتر\p{L}+|[أا]خ[ذد](?:ت|نا)|ركب\p{L}+|ف?رح(?:ت|نا))(?!\p{L})/iu;
/** "Bought a seat cushion for", "یه قاب نو گرفتم" */
const object =
  /\b(?:bought|ordered|found|picked up|needed|grabbed|got (?=an?\s))\s*(?:(?:an?|some|the|new|h(?:im|er)|them|us|me|myself)\s)*(?!(?:an?|some|the|new|ones?|it)\b)(?<en>\p{L}[\p{L} -]+?)(?=\s(?:for|at|from|with|by|on|today|yesterday)\b|\s*\p{N}|\s*$)|(?:یه|یک)\s(?!نو|دیگه)(?<fa>[\p{L}\u200c]+)(?:\sنو)?\s(?:خرید|گرفت)(?:م|یم)/iu;

/** "صفش طولانی بود، سنگک گرفتم", "Amir was in bed, so I filled up the car": a remark names nothing that was paid for. */
const withoutRemark: Change = (marks, { text, form, slots }) => {
  const things = marks.filter(({ slot }) => slot === 'what');
  if (form !== 't.expense' || marks.filter(({ slot }) => slot === 'amount' || slot === 'each').length > 1) return marks;
  const clauses = clausesOf(text, marks);
  const placeOf = ({ said }: Mark) => [...clauses, text].findIndex((clause) => clause.includes(said));
  // "نظارته" is نظارة. Beside a mechanic no car was paid for.
  const isKnown = ({ said }: Mark) =>
    !(things.length > 1 && car.test(said)) &&
    said.split(' ').some((word) => !isPerson(word) && !slots.isTime(word)) &&
    ([said, ...wordsOf(said)].some((one) => isBought(one) || isBought(one.replace(/ت(?:ه|ها|ي|نا)$/u, 'ة'))) ||
      slots.titles(said).length > 0);
  const known = things.filter(isKnown);
  const [thing] = things;
  const done = clauses.findIndex((clause) => deeds.some(([deed]) => deed.test(clause)));
  const called = deeds.find(([deed]) => deed.test(clauses[done] ?? ''))?.[1];
  // "یخچال خراب شد، تعمیرکار ۲ تومن گرفت": no fridge was bought.
  const isOpen = things.length === 1 && !isNew.test(text) && !deeds.some(([deed]) => deed.test(thing!.said));
  if (called?.includes('*') && isOpen && isGoods(thing!.said))
    return replaced(marks, markOf('what', called.replace('*', thing!.said)));
  // "غسلت السيارة" may be heard as what was bought.
  const isOfDeed = ({ said }: Mark) =>
    car.test(said) || deeds.some(([deed]) => deed.test(said) || deed.exec(clauses[done]!)?.[0].includes(said));
  const isBeside = (mark: Mark) =>
    placeOf(mark) === done
      ? isOfDeed(mark) || !isKnown(mark)
      : placeOf(mark) > done || (placeOf(mark) > 0 && !isKnown(mark));
  if (called && !called.includes('*') && things.every(isBeside))
    return [...marks.filter((mark) => !things.includes(mark)), ...markOf('what', called)];
  const place = Math.min(...things.map(placeOf));
  if (thing && place > 0) {
    const isThing = (word: string) =>
      isBought(word) &&
      !saysNothing(word) &&
      !isRelative(spelled(word)) &&
      !isPlaceIn(text, word) &&
      !/^بال/u.test(word);
    const thingIn = (clause: string) => wordsOf(unmarked(clause, marks)).find(isThing) ?? [];
    const objectIn = (clause: string) => Object.values(object.exec(clause)?.groups ?? {}).find(Boolean) ?? [];
    // "I missed the school bus, so I took a taxi"
    const nearer = clauses.slice(0, place).filter((clause) => buys.test(clause));
    // "She needed a costume for school, found one for 850k"
    const others = known.length === 0 || /\bones?\b/i.test(clauses[0]!) ? clauses.flatMap(objectIn) : [];
    // Of "خورده زمین و عینکش شکسته" only the glasses were bought.
    const isFall = /(?:خورد|افتاد)\p{L}*\s$/u.test(textBefore(text, thing.said));
    const half = isFall ? thing.said.split(' و ').filter(isBought) : [];
    const rest = known.length === 0 ? clauses.flatMap(thingIn) : half;
    const [said] = [...nearer.flatMap(objectIn), ...nearer.flatMap(thingIn), ...others, ...rest];
    if (said) return replaced(marks, markOf('what', said));
  }
  const nearest = Math.min(...known.map(placeOf));
  const ends = things.map(({ said }) => text.indexOf(said) + said.length);
  const isNext = things.map(({ said }, at) => besideThing.test(text.slice(ends[at - 1] ?? 0, text.indexOf(said))));
  return marks.filter((mark) => {
    const at = things.indexOf(mark);
    const isPaidFor = known.length === 0 || (known.includes(mark) && placeOf(mark) === nearest);
    return at < 0 || isPaidFor || (at > 0 && isNext[at]) || isNext[at + 1];
  });
};

/** "Compost and bark for the beds": what it was for is not what was bought. */
const purposeOf =
  /^(?:(?:i|we)\s)?(?:(?:bought|got|ordered)\s)?(?:(?:an?|some|new|the)\s)*((?!(?:i|we|it|paid|spent|gave|sent|put|was|money|had|went|cash)\b)[\p{L}-]+(?:\s(?:and\s)?(?!(?:paid|spent|was|went)\b)[\p{L}-]+){0,3}) for (?:the|our|my)\s(?:\p{L}+\s)?$/iu;

const owner = /(?<!\p{L})(?:my )?(\p{L}+)['’]s\s(?:\p{L}+\s)?$/iu;

/** "Parsa's toy", "داروی مامانم", "کادو تولد دوست هستی", "برق چاه": whose it is, and all that the household calls so, belongs to its name. */
const withWholeName: Change = (marks, { text, form, slots }) => {
  if (form !== 't.expense') return marks;
  const isSomebody = (word: string) => isPerson(word) && !isTitle(word);
  const isCalled = (said: string, more: string) =>
    isName(more) &&
    !marks.some((mark) => mark.said.includes(more)) &&
    slots.titles(said).some((one) => one.split(' ').includes(more));
  const own = marks.map(({ slot, said }): Mark => {
    if (slot !== 'what' || !text.includes(said)) return { slot, said };
    const [before, [between, first = '', second = '']] = [textBefore(text, said), text.split(said)[1]!.split(' ')];
    const [, head] = purposeOf.exec(before) ?? [];
    if (head) return { slot, said: head };
    const [whole = '', who = ''] = owner.exec(before) ?? [];
    const isTheirs = isSomebody(who) || (whole && slots.titles(whole + said).length > 0);
    if (isTheirs && !has(marks, 'who')) return { slot, said: whole + said };
    // "كتاب لبارسا", "دوست هستی", but no "ناهار مامانم داد"
    const isKin = isSomebody(first) && !isGivenName(spelled(first)) && !isPaidBy(text, first);
    const isChild = first.startsWith('ل') && isGivenName(spelled(first.slice(1)));
    const behind = isKin && isGivenName(spelled(second)) ? `${first} ${second}` : first;
    if (between === '' && (isKin || isChild || isCalled(`${said} ${first}`, first)))
      return { slot, said: `${said} ${behind}` };
    const [, last = ''] = /(\S+)\s$/u.exec(before) ?? [];
    return { slot, said: !isPerson(last) && isCalled(`${last} ${said}`, last) ? `${last} ${said}` : said };
  });
  const things = own.filter(({ slot }) => slot === 'what');
  return own.filter(({ slot, said }) => slot !== 'who' || !things.some((one) => one.said.includes(said)));
};

/** "Doctor 700 thousand and 230 for the medicine": nobody counts single tomans. */
const holdsTwo = /^(.*(?:thousand|هزار|الف))\s(?:and|و)\s?(\p{N}{2,3})$/iu;
const holdsThing = /^(.*\p{N}\S*(?:\s\p{L}+)*?)\s(?:و\s|and\s|و)?([\p{L}\u200c]{2,})\s(\p{N}.*)$/iu;

/** "٥٠ ونت ١٢٠" are two sums, and what the second was for; of "آزمایش ۸۲۰ دارو ۳۴۰" each has its own. */
const withSumsApart: Change = (heard) => {
  // "نان و سبزی خریدم، نان ۴۰ و سبزی ۱۲۰" names each once more with its price.
  const isList = ({ slot, said }: Mark, at: number) =>
    slot === 'what' && heard.slice(at + 1).some((one) => one.slot === 'what' && said.split(/\s/).includes(one.said));
  const marks = heard.filter((mark, at) => !isList(mark, at));
  return marks.flatMap((mark, at) => {
    const isOfMany = mark.slot === 'what' && marks[at + 1]?.slot === 'what';
    const [, one, price] = (isOfMany && /^(.*\p{L})\s+([\d۰-۹]{2,})$/u.exec(mark.said)) || [];
    if (one) return [...markOf('what', one), ...markOf('amount', price)];
    // "دویست انعام دادم به پیک و صد و بیست هزار تومان هم کرایه‌اش بود"
    const [inside] = mark.slot === 'what' ? sumsIn(mark.said) : [];
    const opening = inside && /^.+(?=\s(?:و|and)\s?$)/iu.exec(mark.said.slice(0, inside.from))?.[0];
    if (opening) return [...markOf('what', opening), ...markOf('amount', mark.said.slice(inside.from))];
    // "Milk 48 eggs 190": nobody buys 48 of it.
    if (
      mark.slot === 'count' &&
      /^\p{N}{2,}$/u.test(mark.said) &&
      marks[at - 1]?.slot === 'what' &&
      marks[at + 1]?.slot === 'what'
    )
      return [{ ...mark, slot: 'amount' }];
    const two = mark.slot === 'amount' && marks[at + 1]?.slot === 'what' ? holdsTwo.exec(mark.said) : null;
    if (two) return two.slice(1).map((said) => ({ ...mark, said }));
    const [, first = '', thing = '', second = ''] = (mark.slot === 'amount' && holdsThing.exec(mark.said)) || [];
    return isBought(thing) ? [{ ...mark, said: first }, ...markOf('what', thing), { ...mark, said: second }] : [mark];
  });
};

/** "کیلویی", "نفری", "هر کدوم", "@": the price of one stands behind it. */
const opensEach =
  /(?:^|\s)(?:at|@|[x×*]|ضربدر|times|(?:هر|كل)\s([\p{L}\u200c]+)|([\p{L}]{2,}?)[\s\u200c]?(?:ا?ی|یی))[\s،,:]*$/iu;
const closesEach =
  /^(?:\s\p{L}+ی)?\s*(?:(?:[x×*]|ضربدر|times)\s*\p{N}|each|apiece|(?:a|per)\s(?:head|person|piece|pop|kilo|night|hour)|ل?كل (?:واحد|نفر)\p{L}*|(?:ال|لل)واحد\p{L}*)(?!\p{L})/iu;
const pieces = /^(?:نفر|دونه|دانه|کدو?ام|یک|یکی|وا?حد[ةه]?)$/u;
const isPriced = /^t\.(?:expense|income|refund|\w+_back|lent|borrowed|cheque_(?:got|given))$/;
const ofOne = /(?:تومن|تومان|هزار|میلیون)ی$/u;
const data = /گیگ|gigs?|gb/iu;
const someTimes = /\S\s?(?:تا|بار|دفعه)(?!\p{L})/u;

/** "دو تا شیر ۹۵ تومنی", "two tickets at 150k", "سه تا کارگر، نفری یک و نیم", but not "۲۰ گیگ ۱۵۰ تومنی". */
const withEach: Change = (heard, { text, form }) => {
  if (!isPriced.test(form)) return heard;
  // "ناهارشونم ۴۰۰ شد", after three workers for 800 each
  const isNew = heard.some(({ slot, said }) => slot === 'amount' && text.includes(said));
  const marks = heard.filter(({ slot, said }) => !isNew || !/^(?:count|each)$/.test(slot) || text.includes(said));
  const slotOf = (mark: Mark, at: number): SlotName => {
    if (mark.slot !== 'amount' && mark.slot !== 'each') return mark.slot;
    const [opening = '', every, unit = every] = opensEach.exec(textBefore(text, mark.said)) ?? [];
    const around = textBefore(text, opening);
    // "سه نفری ۹۰۰" is the price of all.
    if (unit && isSum(wordsOf(around).at(-1) ?? '')) return 'amount';
    // "سه شب هتل، شبی ۲ میلیون": of what it is the price was said before.
    const isUnit = !unit || pieces.test(unit) || isMeasure(unit) || around.includes(` ${unit}`);
    const before = marks.slice(0, at).findLast(({ slot }) => slot === 'count' || slot === 'amount' || slot === 'each');
    const isMany = before ? before.slot === 'count' && !data.test(before.said) : someTimes.test(around || text);
    const behind = text.slice(text.indexOf(mark.said) + mark.said.length);
    const isOfOne = (opening && isUnit) || closesEach.test(behind) || (ofOne.test(mark.said) && isMany);
    return isOfOne ? 'each' : mark.slot;
  };
  const priced = marks.map((mark, at): Mark => ({ ...mark, slot: slotOf(mark, at) }));
  if (!has(priced, 'each')) return has(marks, 'each') ? priced.filter(({ slot }) => slot !== 'count') : priced;
  return priced.map((mark) => {
    // "صد و پنجاه کیلو پسته کیلویی ۸۵۰", "پنج طاقه"
    const [next = ''] = wordsOf(text.split(mark.said)[1] ?? '');
    if (mark.slot !== 'amount') return mark;
    if (isMeasure(next) || next === 'تا') return { slot: 'count', said: `${mark.said} ${next}` };
    return isSum(mark.said) ? mark : { ...mark, slot: 'count' };
  });
};

const someInstalments =
  /(?:^|\s)(\S+)\s(?:of (?:the|my|our)\s|(?:\S+\s)?installments|تا (?:از )?قسط)|(?<!\p{L})(قسطين|قسطان)(?!\p{L})/iu;

/** "برای خودم و نسرین", "حسن وزينب": how many are named one beside the other. */
function peopleIn(text: string, marks: readonly Mark[]): number {
  const isSomebody = (word = '') =>
    isSelf(word) || isPerson(word) || marks.some(({ slot, said }) => slot === 'who' && said === word);
  const groups = text.split(/\s*[،,]\s*|\s+(?:و|and)\s+(?:my\s)?|\s+و(?=\p{L}{3})/iu).map(wordsOf);
  const isNext = (words: readonly string[], at: number) => isSomebody(groups[at - 1]?.at(-1)) && isSomebody(words[0]);
  return 1 + groups.filter(isNext).length;
}

/** "Paid 2 of the car installments", "سه بار اسنپ گرفتم، هر بار ۸۰", "two cleaners, 600k each", "به آوا و ماهان نفری ۵۰۰" */
const withCount: Change = (marks, { text, form }) => {
  if (has(marks, 'count')) return marks;
  const [, count, pair] = (form === 't.instalment' && !has(marks, 'amount') && someInstalments.exec(text)) || [];
  if (pair || isSum(count ?? '')) return [{ slot: 'count', said: pair ?? count! }, ...marks];
  if (!isPriced.test(form) || !has(marks, 'each')) return marks;
  const others = marks.filter(({ slot }) => slot !== 'what' && slot !== 'who');
  const rest = unmarked(text, others);
  const isMany = (word: string, at: number, all: readonly string[]) =>
    isSum(word) && readCount(word).value > 1 && /\p{L}/u.test(`${all[at - 1] ?? 'x'}${all[at + 1] ?? ''}`);
  const [people, some] = [peopleIn(rest, marks), wordsOf(rest).find(isMany)];
  // "سه متر و نیم"
  const [more = some] = new RegExp(`${some}\\s\\S+\\s(?:و ?نی?م|و ?نصف?|and a half)(?!\\p{L})`, 'u').exec(rest) ?? [];
  return [...markOf('count', more ?? (people > 1 ? String(people) : undefined)), ...marks];
};

const ofCheques = /^\s*(?:تا\s|عدد\s)?(?:چک|قسط|cheque|شيك|صك)/iu;
/** "سه متر حریر برد متری ۶۰۰، نسیه": what is owed, or stands on a cheque, is the price of all. */
const withPriceOfAll: Change = (marks, { text, form, slots }) => {
  const read = slots.with(marks);
  const [each, count, said] = [read.money('each'), read.count(), read.in('count')[0]?.said ?? ''];
  const [rials, ...unclear] = each?.rials ? sizesOf(each, []) : [];
  const isOpen = isPriced.test(form) && !isPayment.test(form) && !has(marks, 'amount');
  if (!isOpen || !rials || unclear.length > 0 || !count || ofCheques.test(text.split(said)[1] ?? '')) return marks;
  return [...marks.filter(({ slot }) => !sums.includes(slot)), { slot: 'amount', said: `${rials * count} ریال` }];
};

/**
 * "بعد امروز زنگ زد، دو تومن دیگه هم زدم": the day that is said takes the place of the one before, as does a later one of the
 * same story: "yesterday I promised her an ice cream, and today I bought it for 180k".
 */
export const withOwnDay = (marks: readonly Mark[], { text, slots }: Pick<Told, 'text' | 'slots'>): readonly Mark[] => {
  const old = marks.find(({ slot }) => slot === 'when')?.said;
  if (!old) return marks;
  // "We had guests on Tuesday, so I paid 1.1 million for rice today"
  const [paid = ''] = clausesOf(text, marks);
  const later = `${text.slice(0, sumsIn(text)[0]?.from).split(old)[1] ?? ''} ${paid.includes(old) ? '' : paid}`;
  const behind = text.includes(old) ? later : text;
  const isToday = ({ said }: Pick<Mark, 'said'>) => /^(?:and )?D0(?!\d)/.test(plainWords(said));
  const day = slots.timesIn(behind.replace(/^(?:and\s|و)?(?:then|بعد\p{L}*)\s/iu, '')).find(isToday)?.said;
  const said = day ?? (behind === text ? slots.dayIn(text) : undefined);
  return said ? replaced(marks, markOf('when', said)) : marks;
};

const isPayment = /^t\.(?:expense|income)$/;

/** "همین‌قدر", "همینطور", "the same" */
export const asMuch =
  /(?<!\p{L})(?:(?:همین|همون|همان|اون)[\s\u200c]?(?:قدر|طور|قد|مبلغ|قیمت)\p{L}*|(?:the )?same(?: again| amount| price)?|نفس (?:الشي|المبلغ|السعر)\p{L}*|متلها|زيها)(?!\p{L})/iu;

/** Nobody knows "فیلترم" and "حملش", but everybody "فیلتر" and "حمل". */
export const withoutToo = (said: string): string =>
  /.[مش]$/u.test(said) && strangeWords(said).length > 0 && strangeWords(said.slice(0, -1)).length === 0
    ? said.slice(0, -1)
    : said;

/** "۷۵۰ هزار تومنم ویزیت", "وللدكتور مليون", "وخمسين ألفًا أجرة الحافلة", but "وصلني" and "ویزیت" are words of their own. */
export const isFurther = (text: string, marks: readonly Mark[]): boolean =>
  isAdded(text) ||
  /(?:تومن|هزار|میلیون)م(?!\p{L})/u.test(text) ||
  marks.some(({ said }) => {
    // "آزمایشم هشتصد"
    const rest = text.startsWith(said) ? (/^و(.+)$|^(.+)م$/u.exec(said)?.slice(1).find(Boolean) ?? '') : '';
    const isToo = isSum(rest) || withoutToo(said) !== said || wordsOf(rest).slice(0, 1).some(isBought);
    return isToo || /^و(?:لل?|ال|ب)?$/u.test(textBefore(text, said));
  });

/** "And popcorn, 150k" was paid on the same day, and from the same purse; "یکی دیگه هم ۱۴۰" for the same thing, too. */
const withOccasion: Change = (marks, told) => {
  const { text, form, last } = told;
  // "برگشتنی هم همین‌قدر"
  const isAsMuch = asMuch.test(text) && !has(marks, 'amount', 'each');
  if (!(isAsMuch || isFurther(text, marks)) || !last || ![form, last.form].every((one) => isPayment.test(one)))
    return marks;
  // "کلاهم" is a hat, and no "کلا".
  const isNew = (said: string) => isName(said) || (!saysNothing(said) && wordsOf(said).some(isBought));
  const rest = unmarked(text, marks);
  // "به علی هم ۲۰۰ دادم", where nobody was heard
  const somebody = wordsOf(text)
    .flatMap((word) => [word, word.replace(/^و?ل/u, '')])
    .find((word) => isGivenName(spelled(word)));
  const named = somebody ? replaced(marks, [{ slot: 'who', said: somebody }]) : marks;
  const own = named.filter(({ slot, said }) => slot !== 'what' || isNew(said));
  const isFor = /(?:^|\s)(?:(?:for|on|بابت|برای?|واسه|عن)\s+(?!the way)|و?لل)\p{L}/iu.test(rest);
  // "پنجاه تومنم کرایه‌ش شد"
  const thing =
    has(own, 'what') || isFor ? undefined : wordsOf(rest).find((word) => isBought(word) && !saysNothing(word));
  if (thing && !isAsMuch) return withOccasion([...own, ...markOf('what', thing)], told);
  const isNamed = own.some(({ slot, said }) => slot === 'what' || (slot === 'who' && text.includes(said)));
  // "هستی هم ۱۲۰" was for the same, too.
  const isOfOther =
    !has(own, 'what') && (isAsMuch || (has(own, 'who') && saysNothing(rest) && !/(?:^|\s)(?:به|to)\s|^ل/iu.test(text)));
  const isSame = form === last.form && (isOfOther || (!isNamed && !isFor));
  const again = new RegExp(`when|account${isSame ? '|what|who' : ''}${isAsMuch ? '|amount|each|count' : ''}`);
  return [...(isSame ? own : named), ...last.marks.filter(({ slot }) => again.test(slot) && !has(own, slot))];
};

/** "داداشم تصادف کرده، بهش قرض دادم", "یکی هم به مینا": nobody of whom is spoken is passed over, or stays for another. */
const withPerson: Change = (marks, { text, form, last }) => {
  const before = marks.find(({ slot }) => slot === 'who');
  if (!/^t\.(?:lent|borrowed|paid_back|got_back)$/.test(form) || (before && text.includes(before.said))) return marks;
  const named = ownWords(unmarked(text, marks)).find(isPerson);
  // "باز ۵۰۰ قرض گرفت" goes on with whoever had just paid something back.
  const isOfPeople = /_back$|^t\.(?:lent|borrowed)$|^ow/.test(last?.form ?? '');
  const isSame = !before && (refersBack(text) || isOfPeople) && !wordsOf(text).some(isBought);
  const said = named ?? (isSame ? last?.marks.find(({ slot }) => slot === 'who')?.said : undefined);
  return said ? [...marks.filter((mark) => mark !== before), { slot: 'who', said }] : marks;
};

const changes = [
  withOpeningTime,
  withOneDay,
  withDue,
  withPlans,
  withSumsApart,
  withoutShop,
  withoutRemark,
  withWholeName,
  withThings,
  withEach,
  withCount,
  withPriceOfAll,
  withSides,
  withPlainSides,
  withPayer,
  withOccasion,
  withOwnDay,
  withPerson,
];

const anyCard = `(?:card|account|wallet|کارت|حساب|کیف|(?:ال)?بطاق|(?:ال)?كرت|(?:ال)?كارت|محفظ)`;
/** "My card did not work", "I forgot the house card", "نونوایی بسته بود", "invited us for dinner", "because he cried": nothing was paid from that, or for it. */
const unused = new RegExp(
  String.raw`(?<!\p{L})ازمون(?=\sگرفت)|(?:(?:my|the|our|his|her)\s(?:\p{L}+\s)?)?${anyCard}\p{L}*(?:\s[\p{L}\u200c]+){0,3}?\s(?:(?:did|does|would|was)(?:n['’]t| not) work\p{L}*|declined|refused|empty|expired|کار ن\S+|جا (?:گذاشت|موند)\S*|خالی بود|همراهم نبود|ما (?:[أا]?شتغل|مشي)\S*|انرفض\S*)|(?:no|out of) (?:cash|money)(?: left)?|invited (?:us|me) (?:for|to) (?:\p{L}+\s)?\p{L}+|(?:شام|ناهار|صبحانه) دعوت\S* کرد\S*|عزمو?ت?نا\s\S+|(?:پول )?نقد نداشتم|ما كان معي كاش|(?:forgot|lost|left|نسيت)\s(?:\p{L}+\s){0,2}?${anyCard}\p{L}*(?: at home| behind| بال?بيت)?|(?:the\s)?[\p{L}\u200c]+\s(?:(?:was|were) (?:closed|shut)|(?:بسته|تعطیل) بود|(?:كان\p{L}*\s)?مسك[ّ]?ر)(?!\p{L})`,
  'iu',
);

const reason = /(?:^|\s)(?:because(?! of)|چون|ل[أا]ن\p{L}*)\s[^،,؛;.\p{N}]*(?=[،,؛;.]|$)/iu;

/** What could not pay names nothing of the card, though money may have been moved there. */
function withoutAside(told: Told, marks: readonly Mark[]): readonly [Told, readonly Mark[]] {
  if (told.form === 't.transfer') return [told, marks];
  const plain = told.text.replace(reason, (clause) => (sumsIn(clause).length > 0 ? clause : ' , '));
  const text = withoutRest(plain.replace(unused, ' , '));
  const lost = told.form === 't.expense' ? lostIn(text) : undefined;
  if (lost) return [told, replaced(replaced(markOf('account', 'cash'), marks), markOf('what', lost))];
  const isAside = ({ said }: Mark) => !isSum(said) && told.text.includes(said) && !text.includes(said);
  const kept = marks.filter((mark) => !isAside(mark));
  const isLost = (slot: SlotName) => has(marks, slot) && !has(kept, slot);
  const place = isLost('account') ? told.slots.accountIn(text) : undefined;
  const thing = isLost('what') && told.form === 't.expense' ? wordsOf(text).find(isBought) : undefined;
  return [{ ...told, text }, [...kept, ...markOf('what', thing), ...markOf('account', place)]];
}

export function heldAgainst(told: Told, marks: readonly Mark[]): readonly Mark[] {
  if (!told.form.startsWith('t.')) return marks;
  const [shorter, said] = withoutAside(told, marks);
  return changes.reduce((found, change) => change(found, shorter), said);
}
