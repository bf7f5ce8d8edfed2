// Before a card is made of what was told, its marks are held against the whole sentence: what the ear cut in two is joined, and what
// it put on the wrong side of a transfer changes places.
import { type Mark, type Meant, type SlotName, unmarked } from '../form.ts';
import { isAdded } from '../going-on.ts';
import { isName } from '../referring-words.ts';
import { shareOf } from '../slots/money.ts';
import type { Slots } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { isLoan } from './direction.ts';

interface Told {
  readonly text: string;
  readonly slots: Slots;
  readonly form: string;
  /** What was meant before. */
  readonly last: Meant | undefined;
}

type Change = (marks: readonly Mark[], told: Told) => readonly Mark[];

const has = (marks: readonly Mark[], slot: SlotName) => marks.some((mark) => mark.slot === slot);

const periodOf = (slots: Slots, said: string) =>
  slots.isTime(said) ? slots.with([{ slot: 'when', said }]).period() : undefined;

const opensPurpose = /(?:^|\s)(?:for|of|بابت|برای|واسه|عن)\s+(?:the month of |ماه |شهر )?$/iu;

/** "دفعة أولى" is a payment, and no first of the month; nor is "دست دوم" the second. */
const firstOf = /^(?:(?:ال)?(?:[أا]ولى|ثانية|[أا]خيرة)|دوم|سوم|second|third)$/iu;
const opensDue = /(?:^|\s)(?:due|موعدش|سررسیدش|مهلتش|موعدها|موعده)\s+(?:on\s+|by\s+)?$/iu;

/** "The bill for Azar, paid it today": it is the day that counts, and not the month for which it was. */
const withOneDay: Change = (marks, { text, form, slots }) => {
  const all = marks.filter(({ slot }) => slot === 'when');
  const isDay = ({ said }: Mark) => periodOf(slots, said)?.kind === 'day';
  const isWhole = all.length < 2 || slots.isTime(all.map(({ said }) => said).join(' '));
  const isFor = (mark: Mark) => !isDay(mark) && opensPurpose.test(text.slice(0, Math.max(0, text.indexOf(mark.said))));
  // "Due yesterday, paid today"
  const isDue = ({ said }: Mark) => opensDue.test(text.slice(0, Math.max(0, text.indexOf(said))));
  // "قسط بهمن رو زودتر دادیم"
  const isOfPlan = ({ said }: Mark) => form === 't.instalment' && /^M\d/.test(plainWords(said));
  const isLess = (mark: Mark) =>
    isFor(mark) ||
    isDue(mark) ||
    isOfPlan(mark) ||
    firstOf.test(mark.said) ||
    (!isWhole && !isDay(mark) && all.some(isDay));
  return marks.filter((mark) => !all.includes(mark) || !isLess(mark));
};

const ofPurpose = /(?:^|\s)(?:for|of|بابت|برای|واسه|عن)\s+(?:the month of |ماه |شهر )?(?:\S+\s+)?$/iu;

/** "برای اجاره‌ی ماه بعد": a month for which it is, and none by which it has to come back. */
const withMonthOfThing: Change = (marks, { text, form }) => {
  const due = /^t\.(?:lent|borrowed)$/.test(form) ? marks.find(({ slot }) => slot === 'due') : undefined;
  if (!due || opensUntil.test(due.said) || !ofPurpose.test(text.slice(0, Math.max(0, text.indexOf(due.said)))))
    return marks;
  const thing = marks.find(({ slot, said }) => slot === 'what' && text.includes(`${said} ${due.said}`));
  const all: Mark = { slot: 'what', said: thing ? `${thing.said} ${due.said}` : due.said };
  return [...marks.filter((mark) => mark !== due && mark !== thing), all];
};

const until = /^(?:تا|until|till|لحد|حتى|لغاية)$/iu;
const opensUntil = /^(?:تا|until|till|by|لحد|حتى|لغاية)\s/iu;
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
    const before = text.slice(0, Math.max(0, text.indexOf(said)));
    return opensSource.test(before) ? 'account' : opensTarget.test(before) ? 'to' : slot;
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

const theirs = /(?:خودش|حسابش|کارتش|حسابه)$|^(?:his|her)(?:\s|$)/iu;
const beforeTarget = /^(?:برای?|واسه|به|to|for)$/iu;
const beforeOthers = /^(?:با|از|with|from|of|مع|عن|من)$/iu;

/** "890k, Amir paid": whose account it may be is not passed over. */
const withPayer: Change = (marks, { text, form, slots }) => {
  // "با کارت خودش" is that of whoever is named.
  const isOpen = !marks.some(({ slot, said }) => slot === 'who' || (slot === 'account' && !theirs.test(said)));
  if (!isOpen || isLoan(text) || !/^t\.(?:expense|transfer|instalment)$/.test(form)) return marks;
  const words = unmarked(text, marks).split(/[^\p{L}\p{M}]+/u);
  for (const [at, word] of words.entries()) {
    const before = words[at - 1] ?? '';
    const name = word.replace(/^ل(?=\S{3})/u, '');
    // "کارت به کارت کردم به نرگس", "حولت لأمير"
    const isTarget = beforeTarget.test(before) || name !== word;
    const isMember = isGivenName(spelled(name)) && slots.named(name, 'account').length === 1;
    if (isMember && !beforeOthers.test(before) && !(isTarget && form !== 't.transfer'))
      return [...marks, { slot: isTarget ? 'to' : 'who', said: name }];
  }
  return marks;
};

const isPayment = /^t\.(?:expense|income)$/;

/** "And popcorn, 150k" was paid on the same day, and from the same purse; "یکی دیگه هم ۱۴۰" for the same thing, too. */
const withOccasion: Change = (marks, { text, form, last }) => {
  // "وخمسين ألفًا أجرة الحافلة", but "وصلني" is a word of its own.
  const isFurther =
    isAdded(text) ||
    (text.startsWith('و') && marks.some(({ said }) => [said, `و${said}`].some((one) => text.startsWith(one))));
  if (!isFurther || !last || ![form, last.form].every((one) => isPayment.test(one))) return marks;
  const own = marks.filter(({ slot, said }) => slot !== 'what' || isName(said));
  const isNamed = own.some(({ slot, said }) => slot === 'what' || (slot === 'who' && text.includes(said)));
  const isFor = /(?:^|\s)(?:(?:for|on|بابت|برای?|واسه|عن)\s+|لل)\p{L}/iu.test(unmarked(text, marks));
  const isSame = form === last.form && !isNamed && !isFor;
  const again: readonly SlotName[] = isSame ? ['what', 'who', 'when', 'account'] : ['when', 'account'];
  return [...(isSame ? own : marks), ...last.marks.filter(({ slot }) => again.includes(slot) && !has(own, slot))];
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
const withHalfCoin: Change = (marks, { form }) => {
  const isCoin = ({ said }: Mark) => /^(?:ال)?(?:سکه|سكة|coin)/iu.test(said);
  const half = marks.find(({ slot, said }) => slot === 'count' && shareOf(`${said} ال`) !== undefined);
  if (!half || !/^t\.(?:bought|sold)$/.test(form) || !marks.some(isCoin)) return marks;
  return marks.flatMap((one) => (one === half ? [] : isCoin(one) ? { ...one, said: `${half.said} ${one.said}` } : one));
};

const changes = [
  withHalfCoin,
  withOneDay,
  withMonthOfThing,
  withDue,
  withPlans,
  withSides,
  withPayer,
  withOccasion,
  withPerson,
];

export const heldAgainst = (told: Told, marks: readonly Mark[]): readonly Mark[] =>
  told.form.startsWith('t.') ? changes.reduce((found, change) => change(found, told), marks) : marks;
