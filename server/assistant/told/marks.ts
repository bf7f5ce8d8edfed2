// Before a card is made of what was told, its marks are held against the whole sentence: what the ear cut in two is joined, and what
// it put on the wrong side of a transfer changes places.

import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { isTheirs } from '../books/usual.ts';
import { hasSlot as has, type Mark, type Meant, markOf, type SlotName, textBefore, unmarked } from '../form.ts';
import { replaced } from '../going-on.ts';
import { isAdded, isName, saysNothing } from '../referring-words.ts';
import { isMeasure, isSum, shareOf, sumsIn } from '../slots/money.ts';
import type { Slots } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative, isTitle } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { isPerson } from './card.ts';
import { isLoan, isPaidBy, promises, tellsReturn } from './direction.ts';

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

const opensPurpose = /(?:^|\s)(?:for|of|بابت|برای|واسه|عن)\s+(?:the month of |ماه |شهر )?$/iu;

/** "دفعة أولى" is a payment, and no first of the month; nor is "دست دوم" the second, or "half now" a day. */
const firstOf = /^(?:(?:ال)?(?:[أا]ولى|ثانية|[أا]خيرة)|دوم|سوم|second|third|.*half now)$/iu;
const opensDue = /(?:^|\s)(?:due|موعدش|سررسیدش|مهلتش|موعدها|موعده)\s+(?:on\s+|by\s+)?$/iu;

const forgot = /^\s+(?:i\s)?(?:یادم رفت|فراموش|forgot|نسيت)|[،,.]\s*(?:نه|no|لا|wait|sorry|ببخشید|وایسا)(?!\p{L})/iu;

/** "The bill for Azar, paid it today": it is the day that counts, and not the month for which it was. */
const withOneDay: Change = (marks, { text, slots }) => {
  const all = marks.filter(({ slot }) => slot === 'when');
  const isDay = ({ said }: Mark) => periodOf(slots, said)?.kind === 'day';
  const isWhole = all.length < 2 || slots.isTime(all.map(({ said }) => said).join(' '));
  const isFor = (mark: Mark) => !isDay(mark) && opensPurpose.test(textBefore(text, mark.said));
  // "Due yesterday, paid today"
  const isDue = ({ said }: Mark) => opensDue.test(textBefore(text, said));
  // "دیشب یادم رفت بگم، پریروز خریدم", "دیروز زدم، نه وایسا، پریروز بود"
  const isForgotten = ({ said }: Mark) => forgot.test(text.slice(text.indexOf(said) + said.length));
  const isLess = (mark: Mark) =>
    isFor(mark) ||
    (all.length > 1 && isForgotten(mark)) ||
    isDue(mark) ||
    firstOf.test(mark.said) ||
    (!isWhole && !isDay(mark) && all.some(isDay));
  return marks.filter((mark) => !all.includes(mark) || !isLess(mark));
};

const ofPurpose = /(?:^|\s)(?:for|of|بابت|برای|واسه|عن)\s+(?:the month of |ماه |شهر )?(?:\S+\s+)?$/iu;

/** "برای اجاره‌ی ماه بعد": a month for which it is, and none by which it has to come back. */
const withMonthOfThing: Change = (marks, { text, form }) => {
  const due = /^t\.(?:lent|borrowed)$/.test(form) ? marks.find(({ slot }) => slot === 'due') : undefined;
  if (!due || opensUntil.test(due.said) || !ofPurpose.test(textBefore(text, due.said))) return marks;
  const thing = marks.find(({ slot, said }) => slot === 'what' && text.includes(`${said} ${due.said}`));
  const all: Mark = { slot: 'what', said: thing ? `${thing.said} ${due.said}` : due.said };
  return [...marks.filter((mark) => mark !== due && mark !== thing), all];
};

const until = /^(?:تا|until|till|لحد|حتى|لغاية)$/iu;
const untilBefore = /(?:^|\s)(?:تا|until|till|by|لحد|حتى|لغاية)\s+(?:the\s+)?$/iu;
const opensUntil = /^(?:تا|until|till|by|لحد|حتى|لغاية)\s/iu;
const longestTime = 5;

/** "تا حقوق بیاد": until when money is lent is not passed over, nor taken for the day on which it was. */
const withDue: Change = (marks, { text, form, slots }) => {
  if (!/^t\.(?:lent|borrowed)$/.test(form)) return marks;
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
  // "He owes me 3 million since last week": neither by then nor on that day.
  const isSince = ({ slot, said }: Mark) =>
    (slot === 'when' || slot === 'due') && /^(?:since|از|من|منذ)\s/iu.test(said);
  const timed = marks.filter((mark) => !isSince(mark)).map((mark) => ({ ...mark, slot: slotOf(mark) }));
  if (has(timed, 'due')) return timed;
  const words = unmarked(text, marks).split(/\s+/);
  const at = words.findIndex((word) => until.test(word));
  const runs = Array.from({ length: longestTime - 1 }, (_, less) => words.slice(at, at + longestTime - less).join(' '));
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
  String.raw`(?:^|\s)(?:(?:from|with|using|از|با|من)\s+|ب(?=بطاقة|كرت|كارت))${kindOfAccount}`,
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
  // "My card" is not any card.
  const whose = (said: string) => (text.includes(`my ${said}`) ? `my ${said}` : said);
  const sides = marks.map((mark) => (isPlace(mark) ? { slot: sideOf(mark), said: whose(mark.said) } : mark));
  // The other one may have been passed over.
  const rest = unmarked(text, sides);
  const said = sides.filter(isPlace).length === 1 ? slots.accountIn(rest) : undefined;
  const missing: SlotName = has(sides, 'to') ? 'account' : 'to';
  return said && sideOf({ slot: missing, said }) === missing ? [...sides, { slot: missing, said }] : sides;
};

const beforeTarget = /^(?:برای?|واسه|به|to|for)$/iu;
const beforeOthers = /^(?:با|از|with|from|of|مع|عن|من)$/iu;

const theirCard =
  /(?<!\p{L})(?:(?:his|her) (?:own )?(?:card|account)|(?:کارت|حساب)(?:ش| خودش)|ب?بطاقت(?:ه|ها|و))(?!\p{L})/iu;
/** "He paid with his card", "با کارتش حساب کرد" */
export const theirCardIn = (text: string): string | undefined =>
  /(?<!\p{L})(?:paid|used|حساب کرد|داد|دفعت?)(?!\p{L})/iu.test(text) ? theirCard.exec(text)?.[0] : undefined;
const ownCard = /(?<!\p{L})(?:my (?:own )?card|(?<=used )mine|(?:کارت|حساب)\p{L}? خودم)(?!\p{L})/iu;

const ofWhom = /(?<=(?:بطاق|كارت|كرت|حساب)\p{L}*)\s(?:تبع|بتاع\p{L}*|مال|حق)(?=\s)/u;

/** "890k, Amir paid": whose account it may be is not passed over. */
const withPayer: Change = (marks, { text, form, slots }) => {
  const whose = has(marks, 'who') ? theirCard : ownCard;
  const isSaid = marks.some(({ slot, said }) => slot === 'account' && text.includes(said));
  // "بالبطاقة تبع البيت"
  const named = ofWhom.test(text) ? slots.accountIn(text.replace(ofWhom, '')) : undefined;
  const card = isSaid ? undefined : (named ?? (has(marks, 'account') ? undefined : whose.exec(text)?.[0]));
  if (card && form === 't.expense') return replaced(marks, [{ slot: 'account', said: card }]);
  // "با کارت خودش" is that of whoever is named.
  const isOpen = !marks.some(({ slot, said }) => slot === 'who' || (slot === 'account' && !isTheirs(said)));
  if (!isOpen || isLoan(text) || !/^t\.(?:expense|income|transfer|instalment)$/.test(form)) return marks;
  const words = unmarked(text, marks).split(/[^\p{L}\p{M}]+/u);
  for (const word of words) {
    const [, before = ''] = /(\p{L}+)\s+$/u.exec(text.slice(0, text.indexOf(word))) ?? [];
    const name = word.replace(/^ل(?=\S{3})/u, '');
    // "کارت به کارت کردم به نرگس", "حولت لأمير"
    const isTarget = beforeTarget.test(before) || name !== word;
    const isMember = isGivenName(spelled(name)) && slots.named(name, 'account').length === 1;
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

const behind = /^\s+(?:(?:و|and)\s+|و(?=ال))([^،,؛;.]+)/u;
const before = /(\S+)\s+(?:و\s+|and\s+|و)$/u;
const small = /^(?:تا|یه|یک|a|an|some|the)$/iu;
const mostBeside = 4;

/** "یه کیلو سیب و سه تا بسته ماکارونی", with one price for both. */
const withThings: Change = (marks, { text, form }) => {
  if (form !== 't.expense') return marks;
  const found: Mark[] = [];
  const add = (word: string | undefined): string | undefined => {
    const isHeard = [...marks, ...found].some(({ said }) => word && said.includes(word));
    if (!word || isHeard || !isBought(word)) return;
    found.push({ slot: 'what', said: word });
    return word;
  };
  const nextTo = (said: string): string | undefined => {
    const [, rest = ''] = behind.exec(text.slice(text.indexOf(said) + said.length)) ?? [];
    const words = wordsOf(rest).slice(0, mostBeside);
    return words.find((word) => !(isMeasure(word) || isSum(word) || small.test(word)));
  };
  for (const mark of marks) {
    const isThing = mark.slot === 'what' && text.includes(mark.said);
    if (isThing) add(before.exec(text.slice(0, text.indexOf(mark.said)))?.[1]);
    found.push(mark);
    for (let last: string | undefined = isThing ? mark.said : undefined; last; ) last = add(nextTo(last));
  }
  return found;
};

/** Of "یه هفته پیش لباسشویی" only the last word was mended. */
const withTimeBefore: Change = (marks, { text }) =>
  marks.flatMap((mark) => {
    const [, said] = (mark.slot === 'what' && /^(?:پیش|قبل)\s+(.+)$/u.exec(mark.said)) || [];
    const [when] = (said && /(?:\S+\s+)?(?:روز|هفته|ماه|سال)\s+(?:پیش|قبل)/u.exec(text)) || [];
    return when ? [...markOf('when', when), ...markOf('what', said)] : [mark];
  });

/** Of "آزمایش ۸۲۰، دارو ۳۴۰" each has its price. */
const withPrices: Change = (marks) =>
  marks.flatMap((mark, at) => {
    const isOfMany = mark.slot === 'what' && marks[at + 1]?.slot === 'what';
    const [, thing, price] = (isOfMany && /^(.*\p{L})\s+([\d۰-۹٠-٩]{2,})$/u.exec(mark.said)) || [];
    return thing ? [...markOf('what', thing), ...markOf('amount', price)] : [mark];
  });

/** "Parking 40k, bus 12k", "خبز بخمسين وحليب بسبعين": no price behind a thing is passed over. */
const withSums: Change = (marks, { text, form }) =>
  marks.flatMap((mark) => {
    const behind = text.slice(text.indexOf(mark.said) + mark.said.length);
    const [sum] = form === 't.expense' && mark.slot === 'what' && text.includes(mark.said) ? sumsIn(behind) : [];
    const next = /^\s(ب\p{L}{3,})/u.exec(mark.slot === 'what' ? behind : '')?.[1] ?? '';
    const said = sum && !behind.slice(0, sum.from).trim() ? behind.slice(sum.from, sum.to) : isSum(next) ? next : '';
    const isHeard = marks.some((one) => one.said.includes(said) || said.includes(one.said));
    return [mark, ...markOf('amount', (/\p{N}/u.test(said) || said === next) && !isHeard ? said : undefined)];
  });

const boughtAt = /(?:^|\s)(?:از|تو|from|at|من)\s+(?:(?:the|فروشگاه|مغازه|سایت)\s+)?$/iu;

/** "از دیجی کالا یه کتری گرفتم": the kettle was bought, and no shop. */
const withoutShop: Change = (marks, { text, form }) => {
  const [shop, ...others] = marks.filter(({ slot }) => slot === 'what');
  // "Hasti's teacher asked for 300k for the trip" bought no Hasti.
  const isPlace = shop && (isGivenName(spelled(shop.said)) || boughtAt.test(textBefore(text, shop.said)));
  if (!/^t\.(?:expense|refund)$/.test(form) || !isPlace) return marks;
  const isOpen = others.length === 0 && form === 't.expense';
  const things = isOpen ? wordsOf(unmarked(text, marks)).filter(isBought) : [];
  if (others.length === 0 && things.length === 0) return marks;
  const thing = things.map((said): Mark => ({ slot: 'what', said }));
  return marks.flatMap((mark) => (mark === shop ? thing : mark));
};

const besideThing = /^[\s،,]*(?:(?:و|and|plus|with|با|را|رو|برای|for|of|یه|یک|a|an|some|the|\p{N}+|تا)[\s،,]+)*و?$/iu;

const clauseEnd = /[،,;.](?!\p{N})/u;
const buys =
  /\p{N}|(?<!\p{L})(?:bought|got|grabbed|paid|خرید(?:م|یم)|گرفت(?:م|یم)|داد(?:م|یم)|تومن|تومان|[أا]?شتر(?:يت|ينا)|[أا]خ[ذد](?:ت|نا)|دفع(?:ت|نا)|[أا]لف|مليون)(?!\p{L})/iu;

/** "صفش طولانی بود، سنگک گرفتم", "it was raining, so I took a taxi": a remark names nothing that was bought. */
const withoutRemark: Change = (marks, { text, form }) => {
  const things = marks.filter(({ slot }) => slot === 'what');
  const isThing = ({ said }: Mark) => wordsOf(said).some(isBought) || isBought(said);
  const isPriced = marks.filter(({ slot }) => slot === 'amount' || slot === 'each').length > 1;
  if (form !== 't.expense' || things.length < 2 || isPriced || !things.some(isThing)) return marks;
  // "Mum's birthday is tomorrow, bought her flowers for 650k": where it was paid for.
  const isPaid = ({ said }: Mark) =>
    buys.test(textBefore(text, said).split(clauseEnd).at(-1) + text.slice(text.indexOf(said)).split(clauseEnd)[0]!);
  const all = things.filter(isThing);
  const bought = all.some(isPaid) ? all.filter(isPaid) : all;
  const ends = things.map(({ said }) => text.indexOf(said) + said.length);
  const isNext = things.map(({ said }, at) => besideThing.test(text.slice(ends[at - 1] ?? 0, text.indexOf(said))));
  return marks.filter((mark) => {
    const at = things.indexOf(mark);
    return at < 0 || bought.includes(mark) || (at > 0 && isNext[at]) || isNext[at + 1];
  });
};

const car = /(?<!\p{L})(?:car|tank|ماشین\p{L}*|باک|موتور|(?:ال)?سيار\p{L}*|(?:ال)?عربي\p{L}*)(?!\p{L})/iu;
/** What was done with it, and what that is called on a card. */
const deeds = [
  [/\b(?:fill|top|gas)(?:ed|ped|sed)\b/iu, 'petrol'],
  [/(?<!\p{L})(?:پر|پرش) کرد/u, 'بنزین'],
  [/(?<!\p{L})(?:فو[ّ]?ل|عب[ّ]?ي)/u, 'بنزين'],
  [/\bwashed\b/iu, 'car wash'],
  [/شستم|شستیم|شستن/u, 'کارواش'],
  [/غس[ّ]?ل/u, 'غسيل السيارة'],
] as const;

/** "Filled up Amir's car" paid for petrol, and for no car. */
const withDeed: Change = (marks, { text, form }) => {
  const [, said] = (form === 't.expense' && deeds.find(([deed]) => deed.test(text))) || [];
  const things = marks.filter(({ slot }) => slot === 'what');
  const isOfCar = things.length === 0 || (things.length === 1 && car.test(things[0]!.said));
  return said && isOfCar ? [...marks.filter((mark) => mark !== things[0]), ...markOf('what', said)] : marks;
};

const owner = /(?<!\p{L})(?:my )?(\p{L}+)['’]s\s(?:\p{L}+\s)?$/iu;

/** "Parsa's toy", "داروی مامانم", "کادو تولد دوست هستی": whose it is belongs to its name. */
const withOwner: Change = (marks, { text, form }) => {
  const isSomebody = (word: string) => isPerson(word) && !isTitle(word);
  const own = marks.map((mark) => {
    const at = form === 't.expense' && mark.slot === 'what' ? text.indexOf(mark.said) : -1;
    if (at < 0) return mark;
    const [whole = '', who = ''] = owner.exec(text.slice(0, at)) ?? [];
    if (isSomebody(who) && !has(marks, 'who')) return { ...mark, said: whole + mark.said };
    // "كتاب لبارسا", "دوست هستی", but no "ناهار مامانم داد"
    const [between, first = '', second = ''] = text.slice(at + mark.said.length).split(' ');
    const isKin = isSomebody(first) && !isGivenName(spelled(first)) && !isPaidBy(text, first);
    const isChild = first.startsWith('ل') && isGivenName(spelled(first.slice(1)));
    const behind = isKin && isGivenName(spelled(second)) ? `${first} ${second}` : first;
    return between === '' && (isKin || isChild) ? { ...mark, said: `${mark.said} ${behind}` } : mark;
  });
  return own.filter(
    ({ slot, said }) => slot !== 'who' || !own.some((one) => one.slot === 'what' && one.said.includes(said)),
  );
};

const unit = /^\s*(?:lit(?:re|er)s?|لیتر|لتر|ليتر|گیگ|gigs?|gb|متر|met(?:re|er)s?)(?!\p{L})/iu;

/** "Petrol, 60 litres, 180k": so much of it is no price. */
const withMeasure: Change = (marks, { text }) =>
  marks.flatMap((mark) => {
    // "Cashed in two coins" names no purse.
    if (mark.slot === 'account' && /^cashed$/i.test(mark.said)) return [];
    const isCount = mark.slot === 'amount' && unit.test(text.slice(text.indexOf(mark.said) + mark.said.length));
    const said = mark.slot === 'what' ? mark.said.replace(unit, '').trim() : mark.said;
    return said ? { slot: isCount ? 'count' : mark.slot, said } : [];
  });

const holdsThing = /^(.*\p{N}\S*(?:\s\p{L}+)*?)\s(?:و\s|and\s|و)?([\p{L}\u200c]{2,})\s(\p{N}.*)$/iu;

/** "٥٠ ونت ١٢٠" are two sums, and what the second was for. */
const withSumsApart: Change = (marks) =>
  marks.flatMap((mark) => {
    const [, first = '', thing = '', second = ''] = (mark.slot === 'amount' && holdsThing.exec(mark.said)) || [];
    return isBought(thing) ? [{ ...mark, said: first }, ...markOf('what', thing), { ...mark, said: second }] : [mark];
  });

const ofOne = /(?:تومن|تومان|هزار|میلیون)ی$/u;
const atPrice = /(?:^|\s)(?:at|@)\s*$/iu;
const aHead = /^\s+(?:a|per)\s(?:head|person|piece|pop)(?!\p{L})/iu;

/** "دو تا شیر ۹۵ تومنی", "two tickets at 150k": each of them cost that, but not of "۲۰ گیگ ۱۵۰ تومنی". */
const withEach: Change = (marks, { text, form }) =>
  marks.map((mark, at) => {
    const isOfOne = ofOne.test(mark.said) || atPrice.test(textBefore(text, mark.said));
    const before = marks.slice(0, at).findLast(({ slot }) => slot === 'count' || slot === 'amount' || slot === 'each');
    const isMany = before?.slot === 'count' && !/گیگ|gigs?|gb/iu.test(before.said);
    const isEach = (isOfOne && isMany) || aHead.test(text.slice(text.indexOf(mark.said) + mark.said.length));
    return form === 't.expense' && mark.slot === 'amount' && isEach ? { ...mark, slot: 'each' } : mark;
  });

/** "نون ۳۰، ۹۰ تخم مرغ، ۴۵ ماست": what stands behind one of several prices is not passed over. */
const withThingBehind: Change = (marks, { text, form }) => {
  const isSum = ({ slot }: Mark) => slot === 'amount' || slot === 'each';
  if (form !== 't.expense' || marks.filter(isSum).length < 2) return marks;
  return marks.flatMap((mark, at) => {
    const next = marks[at + 1];
    const isLast = !isSum(mark) || (next && !isSum(next) && next.slot !== 'count');
    const behind = text.slice(text.indexOf(mark.said) + mark.said.length, next && text.indexOf(next.said));
    const words = isLast ? [] : wordsOf(behind);
    const said = [words.join(' '), ...words].find(isBought);
    return said ? [mark, { slot: 'what', said }] : mark;
  });
};

const someInstalments =
  /(?:^|\s)(\S+)\s(?:of (?:the|my|our)\s|(?:\S+\s)?installments|تا (?:از )?قسط)|(?<!\p{L})(قسطين|قسطان)(?!\p{L})/iu;

const someTimes = /(?:^|\s)(\S+?)\s?(?:تا|بار|دفعه|times|مرات)(?!\p{L})/iu;

/** "Paid 2 of the car installments", "سه بار اسنپ گرفتم، هر بار ۸۰", "سه تا بلیط ۱۵۰ تومنی" */
const withCount: Change = (marks, { text, form }) => {
  const isOfOne = marks.some(({ slot, said }) => slot === 'each' || (slot === 'amount' && ofOne.test(said)));
  const isOfPlan = form === 't.instalment' && !has(marks, 'amount');
  const some = isOfPlan ? someInstalments : form === 't.expense' && isOfOne ? someTimes : undefined;
  const [, count = '', pair] = (!has(marks, 'count') && some?.exec(text)) || [];
  return pair || isSum(count) ? [{ slot: 'count', said: pair ?? count }, ...marks] : marks;
};

const timesBehind = /^\s*(?:[x×*]|ضربدر|times)\s*([\d۰-۹٠-٩]+)(?!\p{L})/iu;
const timesBefore = /(?<![\p{L}\d])([\d۰-۹٠-٩]+)\s*(?:[x×*]|ضربدر|times)\s*$/iu;

/** "600 x 4 sessions" is the price of one. */
const withTimes: Change = (marks, { text }) => {
  const sum = marks.find(({ slot, said }) => /^(?:amount|each)$/.test(slot) && text.includes(said))?.said ?? '';
  const before = textBefore(text, sum);
  const [, count] = timesBehind.exec(text.slice(before.length + sum.length)) ?? timesBefore.exec(before) ?? [];
  if (!sum || !count) return marks;
  const others = marks.filter(({ slot }) => !/^(?:amount|each|count)$/.test(slot));
  const bare = others.map((mark) => ({ ...mark, said: mark.said.replace(/[\s:]+\p{N}+$/u, '') }));
  return [...bare, ...markOf('each', sum), ...markOf('count', count)];
};

/**
 * "بعد امروز زنگ زد، دو تومن دیگه هم زدم": the day that is said takes the place of the one before, as does a later one of the
 * same story: "yesterday I promised her an ice cream, and today I bought it for 180k".
 */
export const withOwnDay = (marks: readonly Mark[], { text, slots }: Pick<Told, 'text' | 'slots'>): readonly Mark[] => {
  const old = marks.find(({ slot }) => slot === 'when')?.said;
  if (!old) return marks;
  const [behind = ''] = text.includes(old) ? [text.slice(0, sumsIn(text)[0]?.from).split(old)[1]] : [text];
  const isToday = ({ said }: Pick<Mark, 'said'>) => /^(?:and )?D0(?!\d)/.test(plainWords(said));
  const day = slots.timesIn(behind.replace(/^(?:and\s|و)?(?:then|بعد\p{L}*)\s/iu, '')).find(isToday)?.said;
  const said = day ?? (behind === text ? slots.dayIn(text) : undefined);
  return said ? replaced(marks, markOf('when', said)) : marks;
};

const ofThatMoney =
  /(?<!\p{L})(?:(?:from|with|out of) (?:that|the same) (?:money|cash)|(?:با|از) (?:همون|همین|همان|اون|این) پول\p{L}*|(?:من|ب)\s?(?:نفس\s|ها?)(?:ال)?(?:مصاري|فلوس))(?!\p{L})/iu;
/** What else such a thing may be: "شیر آب", "روغن موتور", "engine oil" */
const parts = (thing: string) => [`${thing} آب`, `${thing} موتور`, `${thing} محرك`, `engine ${thing}`];

/** After the plumber "شیر" is a tap, and no milk. */
const withMeaning: Change = (marks, { text, form, last }) => {
  if (form !== 't.expense') return marks;
  const kindsOf = (said: string) => everydayThings('hazine', wordsOf(said), formsOf);
  const before = last?.form === form ? last.marks.flatMap(({ slot, said }) => (slot === 'what' ? said : [])) : [];
  return marks.map((mark) => {
    const around = kindsOf([...before, text.replace(mark.said, ' ')].join(' ')).map(({ row }) => row.names[0]);
    const isNear = (said: string) =>
      kindsOf(said).some(({ row, length }) => length === wordsOf(said).length && around.includes(row.names[0]));
    const isOpen = mark.slot === 'what' && isBought(mark.said) && !isNear(mark.said);
    return { ...mark, said: (isOpen && parts(mark.said).find(isNear)) || mark.said };
  });
};

const isPayment = /^t\.(?:expense|income)$/;

/** "Moved 3 million into my own account", and then "paid the dentist": from there; "از همون پول" from where it came to. */
const withMoved: Change = (marks, { text, form, last }) => {
  const placeOf = (slot: SlotName) => last?.marks.find((mark) => mark.slot === slot)?.said;
  const isMoved = last?.form === 't.transfer' && marks.some(({ said }) => said === placeOf('account'));
  const place = isMoved ? placeOf('to') : ofThatMoney.test(text) ? placeOf('account') : undefined;
  const isSaid = marks.some(({ slot, said }) => slot === 'account' && text.includes(said));
  return form === 't.expense' && place && !isSaid ? replaced(marks, markOf('account', place)) : marks;
};

/** "And popcorn, 150k" was paid on the same day, and from the same purse; "یکی دیگه هم ۱۴۰" for the same thing, too. */
const withOccasion: Change = (marks, { text, form, last }) => {
  // "وخمسين ألفًا أجرة الحافلة", but "وصلني" is a word of its own.
  const isFurther =
    isAdded(text) ||
    (text.startsWith('و') && marks.some(({ said }) => [said, `و${said}`].some((one) => text.startsWith(one))));
  if (!isFurther || !last || ![form, last.form].every((one) => isPayment.test(one))) return marks;
  // "کلاهم" is a hat, and no "کلا".
  const isNew = (said: string) => isName(said) || (!saysNothing(said) && wordsOf(said).some(isBought));
  const rest = unmarked(text, marks);
  // "به علی هم ۲۰۰ دادم", where nobody was heard
  const somebody = wordsOf(rest).find((word) => isGivenName(spelled(word)));
  const named = somebody ? replaced(marks, [{ slot: 'who', said: somebody }]) : marks;
  const own = named.filter(({ slot, said }) => slot !== 'what' || isNew(said));
  const isNamed = own.some(({ slot, said }) => slot === 'what' || (slot === 'who' && text.includes(said)));
  const isFor = /(?:^|\s)(?:(?:for|on|بابت|برای?|واسه|عن)\s+(?!the way)|لل)\p{L}/iu.test(rest);
  // "هستی هم ۱۲۰" was for the same, too.
  const isOfOther = has(own, 'who') && !has(own, 'what') && saysNothing(rest) && !/(?:^|\s)(?:به|to)\s|^ل/iu.test(text);
  const isSame = form === last.form && (isOfOther || (!isNamed && !isFor));
  const again: readonly SlotName[] = isSame ? ['what', 'who', 'when', 'account'] : ['when', 'account'];
  return [...(isSame ? own : named), ...last.marks.filter(({ slot }) => again.includes(slot) && !has(own, slot))];
};

const ofPeople = /^t\.(?:lent|borrowed|paid_back|got_back)$/;

/** "یکی هم به مینا": whoever is named takes the place of the one before, and is not passed over. */
const withPerson: Change = (marks, { text, form }) => {
  const before = marks.find(({ slot }) => slot === 'who');
  if (!ofPeople.test(form) || (before && text.includes(before.said))) return marks;
  const words = unmarked(text, marks).split(/[^\p{L}\p{M}]+/u);
  const bare = (word: string) => [word, word.replace(/^ل(?=\p{L}{3})/u, '')].map(spelled);
  const said = words.find((word) => bare(word).some((one) => isGivenName(one) || isRelative(one)));
  return said ? [...marks.filter((mark) => mark !== before), { slot: 'who', said }] : marks;
};

/** "نص سكة" is a coin of its own, and no half of one. */
const withHalfCoin: Change = (marks, { text, form }) => {
  const [, part] = /سکه\S*\s(نیم|ربع)(?!\p{L})/u.exec(text) ?? [];
  if (part) return marks.map((mark) => (mark.slot === 'what' ? { ...mark, said: `${part} سکه` } : mark));
  const half = marks.find(({ slot, said }) => slot === 'count' && shareOf(`${said} ال`) !== undefined);
  const coin = marks.find(({ said }) => /^(?:ال)?(?:سکه|سكة|coin)/iu.test(said));
  if (!half || !coin || !/^t\.(?:bought|sold)$/.test(form)) return marks;
  return [...marks.filter((one) => one !== half && one !== coin), { ...coin, said: `${half.said} ${coin.said}` }];
};

const changes = [
  withHalfCoin,
  withOneDay,
  withMonthOfThing,
  withDue,
  withPlans,
  withTimeBefore,
  withMeasure,
  withPrices,
  withSumsApart,
  withSums,
  withoutShop,
  withoutRemark,
  withDeed,
  withOwner,
  withThings,
  withThingBehind,
  withCount,
  withEach,
  withTimes,
  withSides,
  withPayer,
  withOccasion,
  withOwnDay,
  withMoved,
  withMeaning,
  withPerson,
];

/** "…, because the driver needs money for repairs", but "because of the dinner" */
const reason = /(?<=\p{L}.*)(?<!\p{L})(?:because(?! of)|چون|آخه|ل[أا]ن(?:ه|ها|هم|و|ي|نا|هن)?)(?!\p{L})[^،,؛;.]*/iu;
const anyCard = `(?:card|account|wallet|کارت|حساب|کیف|(?:ال)?بطاق|(?:ال)?كرت|(?:ال)?كارت|محفظ)`;
/** "My card did not work", "I forgot the house card", "نونوایی بسته بود", "invited us for dinner": nothing was paid from that, or for it. */
const unused = new RegExp(
  String.raw`(?:(?:my|the|our|his|her)\s(?:\p{L}+\s)?)?${anyCard}\p{L}*(?:\s[\p{L}\u200c]+){0,3}?\s(?:(?:did|does|would|was)(?:n['’]t| not) work\p{L}*|declined|refused|empty|expired|کار ن\S+|جا (?:گذاشت|موند)\S*|خالی بود|همراهم نبود|ما (?:[أا]?شتغل|مشي)\S*|انرفض\S*)|(?:no|out of) (?:cash|money)(?: left)?|invited (?:us|me) (?:for|to) (?:\p{L}+\s)?\p{L}+|(?:شام|ناهار|صبحانه) دعوت\S* کرد\S*|عزمو?ت?نا\s\S+|(?:پول )?نقد نداشتم|ما كان معي كاش|(?:forgot|lost|left|نسيت)\s(?:\p{L}+\s){0,2}?${anyCard}\p{L}*(?: at home| behind| بال?بيت)?|(?:the\s)?[\p{L}\u200c]+\s(?:(?:was|were) (?:closed|shut)|(?:بسته|تعطیل) بود|(?:كان\p{L}*\s)?مسك[ّ]?ر)(?!\p{L})`,
  'iu',
);

/** Neither why money was needed nor what could not pay names anything of the card. */
function withoutAside(told: Told, marks: readonly Mark[]): readonly [Told, readonly Mark[]] {
  const { 0: why = '', index } = reason.exec(told.text) ?? {};
  const before = told.text.slice(0, index);
  // "چون مهمون داشتیم میوه گرفتم ۳۰۰" says all of it behind.
  const isTold = (sumsIn(before).length > 0 || wordsOf(before).some(isBought)) && sumsIn(why).length === 0;
  const text = (why && isTold ? told.text.replace(why, ' ') : told.text).replace(unused, ' , ');
  const isAside = ({ said }: Mark) => !isSum(said) && told.text.includes(said) && !text.includes(said);
  const kept = marks.filter((mark) => !isAside(mark));
  const isOpen = has(marks, 'account') && !has(kept, 'account') && told.form !== 't.transfer';
  const place = markOf('account', isOpen ? told.slots.accountIn(text) : undefined);
  const isNamed = !has(marks, 'what') || has(kept, 'what') || told.form !== 't.expense';
  const thing = markOf('what', isNamed ? undefined : wordsOf(text).find(isBought));
  return [{ ...told, text }, [...kept, ...thing, ...place]];
}

export function heldAgainst(told: Told, marks: readonly Mark[]): readonly Mark[] {
  if (!told.form.startsWith('t.')) return marks;
  const [shorter, said] = withoutAside(told, marks);
  return changes.reduce((found, change) => change(found, shorter), said);
}
