// Before a card is made of what was told, its marks are held against the whole sentence: what the ear cut in two is joined, and what
// it put on the wrong side of a transfer changes places.
import { dayNumber } from '#core/model/day-number.ts';
import { type Mark, type Meant, type SlotName, unmarked } from '../form.ts';
import { isSum } from '../slots/money.ts';
import { isThing } from '../slots/same-things.ts';
import { isCash, type Slots } from '../slots/slots.ts';
import { isGivenName } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';

interface Told {
  readonly text: string;
  readonly slots: Slots;
  readonly form: string;
  /** What was meant before. */
  readonly last: Meant | undefined;
}

type Change = (marks: readonly Mark[], told: Told) => readonly Mark[];

const has = (marks: readonly Mark[], slot: SlotName) => marks.some((mark) => mark.slot === slot);

const endsInSum = /^(.+?)\s+(?:و\s?|and\s)([\d۰-۹٠-٩]{2,}\S*)$/u;

/** "۴ و میوه ۳۰۰" is no sum, but two with a thing between them, and "الباركنج و٣٤٠" is one behind a thing. */
const withSumsApart: Change = (marks) =>
  marks.flatMap((mark) => {
    const [, thing, sum] = (mark.slot === 'what' && endsInSum.exec(mark.said)) || [];
    if (thing && sum && isSum(sum))
      return [
        { ...mark, said: thing },
        { slot: 'amount', said: sum },
      ];
    const words = mark.said.split(/\s+/);
    const at = mark.slot === 'amount' ? words.findIndex((word) => isThing(word) && !isSum(word)) : -1;
    const [before, after] = [
      words
        .slice(0, at)
        .join(' ')
        .replace(/\s(?:و|and)$/u, ''),
      words.slice(at + 1).join(' '),
    ];
    return at > 0 && isSum(before) && isSum(after)
      ? [
          { ...mark, said: before },
          { slot: 'what', said: words[at]! },
          { ...mark, said: after },
        ]
      : mark;
  });

const periodOf = (slots: Slots, said: string) =>
  slots.isTime(said) ? slots.with([{ slot: 'when', said }]).period() : undefined;

/** Of "cinema the day before yesterday" the day is no cinema. */
const withWholeDays: Change = (marks, { text, slots }) => {
  const dayOf = (said: string) => {
    const period = periodOf(slots, said);
    return period?.kind === 'day' ? dayNumber(period.from) : undefined;
  };
  for (const when of marks.filter(({ slot }) => slot === 'when')) {
    const end = text.indexOf(when.said) + when.said.length;
    for (const thing of marks.filter(({ slot }) => slot === 'what')) {
      const from = text.indexOf(thing.said);
      const words = thing.said.split(' ');
      const starts = words.slice(1).map((_, at) => words.slice(0, at + 1).join(' '));
      const behind = (start: string) => text.slice(from + start.length, end).trim();
      const isOther = (start: string) => ![undefined, dayOf(when.said)].includes(dayOf(behind(start)));
      const start = from < 0 || from + thing.said.length > end ? undefined : starts.find(isOther);
      if (start !== undefined)
        return marks.map((mark) =>
          mark === when ? { ...mark, said: behind(start) } : mark === thing ? { ...mark, said: start } : mark,
        );
    }
  }
  return marks;
};

const opensPurpose = /(?:^|\s)(?:for|of|بابت|برای|واسه|عن)\s+(?:the month of |ماه |شهر )?$/iu;

/** "The bill for Azar, paid it today": it is the day that counts, and not the month for which it was. */
const withOneDay: Change = (marks, { text, slots }) => {
  const all = marks.filter(({ slot }) => slot === 'when');
  const isDay = ({ said }: Mark) => periodOf(slots, said)?.kind === 'day';
  const isWhole = all.length < 2 || slots.isTime(all.map(({ said }) => said).join(' '));
  const isFor = (mark: Mark) => !isDay(mark) && opensPurpose.test(text.slice(0, Math.max(0, text.indexOf(mark.said))));
  const isLess = (mark: Mark) => isFor(mark) || (!isWhole && !isDay(mark) && all.some(isDay));
  return marks.filter((mark) => !all.includes(mark) || !isLess(mark));
};

/** "Not a loan", "مو دين": nobody paid for a no. */
const withoutDenial: Change = (marks) =>
  marks.filter(({ slot, said }) => slot !== 'what' || !/^(?:not|no|نه|مو|مش|لا)$/iu.test(said));

const behindPurpose =
  /(?:^|\s)(?:for|on|بابت|برای|برا|واسه|عن)\s+(?:(?:the|my|our|some|a|an)\s+)?(?!(?:the|my|our|some|an?)(?!\p{L}))(\p{L}[\p{L}\p{M}\u200c'’]*(?:\s(?!(?:to|from|with|in|into|on|at|by|and|رو|را|به|از|با|و)\s)[\p{L}\p{M}\u200c'’]+)?)/giu;

/** "And 250 for parts", "the insurance refunded 1.4 million for the dentist": it was for what is said to be its purpose. */
const withPurpose: Change = (marks, { text, form, slots }) => {
  const isBack = form === 't.refund';
  if (!(isBack || form === 't.expense') || (has(marks, 'what') && !isBack)) return marks;
  const rest = unmarked(text, marks);
  const isOther = (said: string) => slots.isTime(said) || isGivenName(spelled(said)) || slots.isRelative(said);
  const said = [...rest.matchAll(behindPurpose)].map(([, one]) => one!).find((one) => !isOther(one));
  // Whoever gave it back was marked as the thing.
  const others = marks.map((mark): Mark => (mark.slot === 'what' ? { ...mark, slot: 'who' } : mark));
  return said ? [...others, { slot: 'what', said }] : marks;
};

/** "برای اجاره‌ی ماه بعد": the month is that of the rent. */
const withMonthOfThing: Change = (marks, { text, form }) => {
  const due = /^t\.(?:lent|borrowed)$/.test(form) ? marks.find(({ slot }) => slot === 'due') : undefined;
  const isOfDue = ({ slot, said }: Mark) =>
    slot === 'what' && text.includes(`${said} ${due!.said}`) && opensPurpose.test(text.slice(0, text.indexOf(said)));
  const thing = due && marks.find(isOfDue);
  return thing
    ? marks.flatMap((mark) =>
        mark === due ? [] : mark === thing ? { ...mark, said: `${mark.said} ${due.said}` } : mark,
      )
    : marks;
};

/** "The tenant still owes 3 million for Dey": a month for which it is, and none by which it has to come. */
const withMonthOwed: Change = (marks, { text, form, slots }) =>
  form === 't.lent' || form === 't.borrowed'
    ? marks.map((mark) => {
        const isFor = mark.slot === 'due' && opensPurpose.test(text.slice(0, Math.max(0, text.indexOf(mark.said))));
        const isNamed = isFor && periodOf(slots, mark.said)?.kind === 'month';
        return isNamed ? { ...mark, slot: 'what' } : mark;
      })
    : marks;

const until = /^(?:تا|until|till|لحد|حتى|لغاية)$/iu;
const longestTime = 5;

/** "تا حقوق بیاد": until when money is lent is not passed over. */
const withDue: Change = (marks, { text, form, slots }) => {
  if (!/^t\.(?:lent|borrowed)$/.test(form) || has(marks, 'due')) return marks;
  const words = unmarked(text, marks).split(/\s+/);
  const at = words.findIndex((word) => until.test(word));
  const runs = Array.from({ length: longestTime - 1 }, (_, less) => words.slice(at, at + longestTime - less).join(' '));
  const end = at < 0 ? undefined : runs.find((run) => run.includes(' ') && slots.isTime(run));
  // A mark is cut to a word, since a comma would end what "for" begins.
  const said = end ?? slots.aheadIn(unmarked(text, marks, ' x '));
  return said ? [...marks, { slot: 'due', said }] : marks;
};

/** "قسط ماشین و یخچالو دادم" is two, whichever of them was marked. */
const withPlans: Change = (marks, { text, form, slots }) => {
  const named = marks.filter(({ slot }) => slot === 'what');
  if (form !== 't.instalment' || named.length > 1) return marks;
  const planOf = (said: string) => {
    const [plan, ...others] = slots.named(said, 'plan');
    return others.length === 0 ? plan?.id : undefined;
  };
  const known = named.flatMap(({ said }) => planOf(said) ?? []);
  const others = marks.filter((mark) => !named.includes(mark));
  const rest = unmarked(text, others);
  const words = rest.split(/[^\p{L}\p{M}\u200c]+/u).filter((word) => word.length > 2);
  const plans = new Map(words.map((word) => [planOf(word), word]));
  const more = [...plans].flatMap(([plan, said]) => (plan && !known.includes(plan) ? said : []));
  if (more.length === 0) return marks;
  return [...(known.length > 0 ? marks : others), ...more.map((said): Mark => ({ slot: 'what', said }))];
};

/** These fall due later; whatever else was told happened. */
const isAhead = /^t\.(?:lent|borrowed|cheque_given|cheque_got|new_loan)$/;

const since = /(?:^|\s)(?:من|از|since|from)\s+$/iu;
const opensSince = /^(?:من|از|since|from)\s+/iu;

/** "On 6 Dey" holds no sum, and "پنجم دی" of a taxi is when one took it. */
const withDay: Change = (marks, { text, form, slots }) => {
  // "عندي دين من أول الشهر" is not due then.
  const isPast = ({ said }: Mark) =>
    !isAhead.test(form) || opensSince.test(said) || since.test(text.slice(0, Math.max(0, text.indexOf(said))));
  const happened = marks.map(
    (mark): Mark =>
      mark.slot === 'due' && !has(marks, 'when') && isPast(mark)
        ? { slot: 'when', said: mark.said.replace(opensSince, '') }
        : mark,
  );
  const number = happened.find(({ slot, said }) => slot === 'amount' && /^[\d۰-۹٠-٩]{1,2}$/.test(said));
  if (!number || has(happened, 'when')) return happened;
  const rest = unmarked(
    text,
    happened.filter((mark) => mark !== number),
  );
  const day = slots.dayIn(rest);
  return day?.split(' ').includes(number.said)
    ? happened.map((mark) => (mark === number ? { slot: 'when', said: day } : mark))
    : happened;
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
    const before = text.slice(0, Math.max(0, text.indexOf(said)));
    return opensSource.test(before) ? 'account' : opensTarget.test(before) ? 'to' : slot;
  };
  const isPlace = ({ slot }: Mark) => slot === 'account' || slot === 'to';
  const sides = marks.map((mark) => (isPlace(mark) ? { ...mark, slot: sideOf(mark) } : mark));
  // The other one may have been passed over.
  const rest = unmarked(text, sides);
  const said = sides.filter(isPlace).length === 1 ? slots.accountIn(rest) : undefined;
  const missing: SlotName = has(sides, 'to') ? 'account' : 'to';
  return said && sideOf({ slot: missing, said }) === missing ? [...sides, { slot: missing, said }] : sides;
};

const theirs = /(?:خودش|حسابش|کارتش|حسابه)$|^(?:his|her)(?:\s|$)/iu;
const beforeOthers = /^(?:برای?|واسه|به|با|از|for|with|to|from|of|مع|عن|من)$/iu;

/** "890k, Amir paid": whose account it may be is not passed over. */
const withPayer: Change = (marks, { text, form, slots }) => {
  // "با کارت خودش" is that of whoever is named.
  const isOpen = !marks.some(({ slot, said }) => slot === 'who' || (slot === 'account' && !theirs.test(said)));
  if (!isOpen || (form !== 't.expense' && form !== 't.transfer')) return marks;
  const rest = unmarked(text, marks);
  const payer = rest
    .split(/[^\p{L}\p{M}]+/u)
    .find(
      (word, at, words) =>
        isGivenName(spelled(word)) &&
        !beforeOthers.test(words[at - 1] ?? '') &&
        slots.named(word, 'account').length === 1,
    );
  return payer ? [...marks, { slot: 'who', said: payer }] : marks;
};

/** "نصفشو نقد دادم، بقیه‌شو با کارت ملی": each part has its purse, also where only one was marked. */
const withCash: Change = (marks, { text, form }) => {
  const isOpen = form === 't.expense' && marks.filter(({ slot }) => slot === 'account').length === 1;
  const sums = marks.filter(({ slot }) => slot === 'amount');
  const cash =
    isOpen && sums.length > 1
      ? unmarked(text, marks)
          .split(/[^\p{L}\p{M}]+/u)
          .find(isCash)
      : undefined;
  if (!cash) return marks;
  const at = text.indexOf(cash);
  const before = marks.filter(({ said }) => text.indexOf(said) < at);
  return [...before, { slot: 'account', said: cash }, ...marks.slice(before.length)];
};

const goesOn = /^(?:and|also|plus|و)\s|\s(?:هم|also|too|as well|كمان)(?=\s|[.!]|$)/iu;
const isPayment = /^t\.(?:expense|income)$/;

/** "And popcorn, 150k" was paid on the same day, and from the same purse. */
const withOccasion: Change = (marks, { text, form, last }) => {
  // "وخمسين ألفًا أجرة الحافلة", but "وصلني" is a word of its own.
  const isFurther =
    goesOn.test(text) ||
    (text.startsWith('و') && marks.some(({ said }) => [said, `و${said}`].some((one) => text.startsWith(one))));
  if (!isFurther || !last || ![form, last.form].every((one) => isPayment.test(one))) return marks;
  const kept = last.marks.filter(({ slot }) => (slot === 'when' || slot === 'account') && !has(marks, slot));
  return [...marks, ...kept];
};

const changes = [
  withoutDenial,
  withPurpose,
  withMonthOfThing,
  withMonthOwed,
  withSumsApart,
  withWholeDays,
  withDay,
  withOneDay,
  withDue,
  withPlans,
  withSides,
  withPayer,
  withCash,
  withOccasion,
];

export const heldAgainst = (told: Told, marks: readonly Mark[]): readonly Mark[] =>
  told.form.startsWith('t.') ? changes.reduce((found, change) => change(found, told), marks) : marks;
