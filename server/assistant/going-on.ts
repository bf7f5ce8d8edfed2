// How a sentence goes on with the last one: it changes its form or its slots, and nothing else is taken over.
import { kindsSaid } from './books/held.ts';
import { decide, groupOf } from './decide.ts';
import { type Heard, hear, onlyLeftOut } from './ear/hear.ts';
import { type Ask, hasSlot, type Mark, type Meant, markOf, naming, type SlotName, unmarked } from './form.ts';
import { forms } from './forms.ts';
import { asSum } from './just-told.ts';
import { listOf } from './lists.ts';
import { asksOnly, isAdded, isName, namesIn, read, refersBack, saysNothing, speaksOfAll } from './referring-words.ts';
import { alike, nowadays, replaced } from './replaced.ts';
import { isMeasure } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { isBank, isTheirSpouse, namesNothing, saysOwnAccount } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isTime } from './slots/when.ts';
import { saysOwnWage, speaksOfSpending } from './telling.ts';
import type { Turn } from './turns.ts';
import { isPerson, isSelf } from './words/people.ts';

export const isCard = (form: string): boolean => /^[td]\./.test(form);

const withoutAnd = (said: string): string => said.replace(/^و(?=\S)/, '');
/** "لمينا" */
const withoutTo = (word: string): string => word.replace(/^و?[لبع](?=\p{L}{3})/u, '');

const besides = /(?<=\S)\s+(?:too|as well|only|alone|هم|فقط|تنها|أيضا|أيضًا|كمان|بس|لوحد\p{L}*|وحد\p{L}*|لحال\p{L}*)$/iu;

/** "And savings?" after an account is another account, whatever it looks like by itself. */
export function asUsed(form: string, marks: readonly Mark[]): readonly Mark[] {
  const uses = forms.get(form)?.uses ?? [];
  return marks.map(({ slot: heard, said: typed }) => {
    const said = typed.replace(besides, '');
    // "حقوقم چی؟", after his
    if (form.startsWith('earned.') && saysOwnWage(withoutAnd(said))) return { slot: 'who', said: 'أنا' };
    // "وأمس ٢٠٠"
    const bare = withoutAnd(said);
    // "مهرش چقدر بود؟", of what came in this year
    const time = [bare, bare.replace(/ش$/u, '')].find((one) => isTime(one) && !isThing(one));
    // "والمثقال؟", "مثقالش چی؟", after the price of a gram
    const measure = bare.replace(/^ال|ش$/gu, '');
    if (/^(?:price|asset)\./.test(form) && isMeasure(measure)) return { slot: 'count', said: measure };
    if ((heard === 'what' || heard === 'when') && time) return { slot: 'when', said: time };
    // "ومينا", "من چی": whoever is named is no thing, and no time.
    const isSomebody = (heard === 'what' || heard === 'when') && uses.includes('who') && isPerson(withoutAnd(said));
    // "And on mine?", after the house account: whose it is says which.
    const isWhose = heard === 'who' && (form.startsWith('balance.') || !uses.includes('who'));
    const slot = isSomebody ? 'who' : isWhose ? 'account' : heard;
    // "And I?"
    const named = /^i$/i.test(bare) ? 'me' : said;
    const isUsed = uses.includes(slot) || (slot === 'account' && form.endsWith('.covered'));
    return { slot: naming.includes(slot) && !isUsed ? (uses[0] ?? slot) : slot, said: named };
  });
}

/** Saved once more these take the place of what was saved; all else that was saved is changed. */
export const isWrittenOver = ({ meant: { card = '' } }: Pick<Turn, 'meant'>): boolean =>
  /^create_(?:reminder|budget)$/.test(card);

/** A card that waits gives way to the corrected one. */
export function changed(
  { id = '-', isSaved, meant }: Partial<Pick<Turn, 'id' | 'isSaved' | 'meant'>>,
  { form, marks }: Meant,
  now: readonly Mark[],
): Meant {
  const shown = (meant?.facts.shown ?? []).filter((one) => !hasSlot(marks, one.slot));
  return { form, marks: replaced([...shown, ...marks], now), ...(isCard(form) && !isSaved && { replaces: id }) };
}

/** What is left of "و بنزین چی؟" where no word was marked. */
const further =
  /^و(?=لل|أ|هال|ب?دون |بلا |غير )|^(?:و|and|just|only|فقط|بس|what about|how about|وماذا عن|طيب و)\s+(?:(?:on|for|at|in|to|به|برای|واسه|بابت|if (?:you|we|i))\s+)?|[؟?.!]|(?:\s(?:چی|چطور|هم|رو|را|بگو|بده))+(?=\s*[؟?]?$)/giu;

/** "من چی" after what somebody else spent, "تو کل سال چی" after what it was this month. */
function namedAgain(text: string): Mark {
  const typed = text.replace(further, '').trim();
  const leftOut = onlyLeftOut(typed.replace(besides, ''));
  if (leftOut) return { slot: 'without', said: leftOut };
  // "وآني", "وآب", "amirs"
  const bare = typed.replace(/^و(?=\S)|(?<=[a-z])['’]?s$/giu, '');
  // "With my card?!" asks how that one was paid.
  const words = bare.split(' ');
  const pairs = words.slice(1).map((word, at) => `${words[at]} ${word}`);
  const own = [...pairs, ...words].find((one) => saysOwnAccount(one) && !read(one).has('amount'));
  if (own && !/^(?:با|with)\s/u.test(bare) && words.length <= fewWords) return { slot: 'account', said: own };
  const said = isPerson(bare) || isTime(bare) ? bare : typed;
  // "What about 40?" is no year.
  if (/^\p{N}{1,3}$/u.test(said)) return { slot: 'amount', said };
  // "وراتب زوجي؟" is no payday.
  const last = said.split(' ').at(-1)!;
  if (isPerson(last)) return { slot: 'who', said: namesIn(said)[0] === last && !isTheirSpouse(said) ? last : said };
  return isTime(said) ? { slot: 'when', said } : { slot: 'what', said: namesIn(said).join(' ') || said };
}

const aMonth = /^(?:and )?G\d+$/;
/** "آب" is water after the electricity, and August after July. */
const withThings = (marks: readonly Mark[], last: Meant): readonly Mark[] =>
  marks.map((mark) => {
    const isThingToo = aMonth.test(plainWords(mark.said)) && isThing(withoutAnd(mark.said));
    return mark.slot === 'when' && isThingToo && hasSlot(last.marks, 'what') ? { ...mark, slot: 'what' } : mark;
  });

const isPayment = (form: string) => /^t\.(?:expense|income|lent|borrowed|paid_back|got_back)$/.test(form);
/** A sum was told, and now what it was for. */
const completes = (last: Meant, form: string, marks: readonly Mark[]): boolean =>
  isPayment(last.form) &&
  isPayment(form) &&
  !hasSlot(last.marks, 'what') &&
  hasSlot(marks, 'what') &&
  !hasSlot(marks, 'amount', 'each');

const isCompleting = ({ forms: heard, marksFor }: Heard, last: Meant): boolean =>
  heard.some(({ form, share }) => share > hardly && completes(last, form, marksFor(form)));

/** These ask for all there is, whatever was spoken of before. */
export const ofAll = /\.(?:all|most|least|over)$/;

const surelyOther = 0.9;
const surelyHeard = 0.8;
const fewWords = 4;
const hardly = 0.1;

/** Of "the largest" it is not said of what: the lists that answer what else the sentence sounds like, the likeliest first. */
function amongIn({ forms: heard }: Heard): readonly string[] {
  const shares = new Map<string, number>();
  for (const one of heard) {
    const list = listOf(one.form);
    if (list) shares.set(list, (shares.get(list) ?? 0) + one.share);
  }
  return [...shares].sort(([, a], [, b]) => b - a).map(([list]) => list);
}

/** So much likelier is another question about the same record. */
const ofTheSame = 3;

/** The turn with which a sentence may go on. */
type Spoken = Pick<Turn, 'meant'> & Partial<Pick<Turn, 'id' | 'isSaved'>>;

/** What was perhaps meant, with its share. */
export interface Likely extends Meant {
  readonly share: number;
  /** The same is asked again, only for what is new. */
  readonly isAgain?: true;
  /** The person could choose it before. */
  readonly isOffered?: boolean;
  /** Its marks are only those of the sentence: with what is still spoken of. */
  readonly joined?: (own: readonly Mark[]) => readonly Mark[];
}

const isSaid = ({ slot, said }: Mark): boolean => !naming.includes(slot) || isName(said);

/** Of these another one is asked for its sum in another way. */
const tellsNoSum = /^price\.|\.(?:when|paid|account|next|end|came|cashed|count|\w+_count)$/;

const pays = /(?<!\p{L})(?:داد(?:م|یم|ه)|پرداخت\p{L}*|pa(?:y|id)|دفع\p{L}*)(?!\p{L})/iu;

const wages = /(?<!\p{L})(?:و?(?:ال)?(?:راتب|معاش)|حقوق|(?:['’]s )?(?:salary|pay|wages?))(?!\p{L})/iu;

/** "رستوران؟", "و پارسال چقدر بود؟": nothing but a name or a time. */
function isOnlyNamed(text: string, marks: readonly Mark[], form: string): boolean {
  // "امیر چقدرش رو داده؟", of what was spent; "وراتب أمير؟", of when mine comes
  const known = form.startsWith('spent.') ? pays : form.startsWith('earned.') ? wages : undefined;
  const said = known && hasSlot(marks, 'who') ? text.replace(known, ' ') : text;
  const rest = unmarked(said.replace(further, ''), marks, ' ');
  // "والفواكه والخضرة", of which the ear marked one
  const things = namesIn(rest).filter((said) => isThing(withoutAnd(said)));
  const asked = asksOnly(things.reduce((left, said) => left.replace(said, ' '), rest));
  const isLeftOut =
    namedAgain(text).slot === 'without' ||
    (hasSlot(marks, 'without') && marks.length === 1 && namesIn(rest).every(speaksOfSpending));
  // "بیشترش کجا رفته؟ غیر از اجاره" asks something else.
  if (isLeftOut && !read(text).has('more', 'most', 'least', 'which', 'when')) return true;
  return marks.length > 0 && (asked === 'same' || (asked === 'sum' && !tellsNoSum.test(form)));
}

export const aCoin = /سکه|coin|مسكوكة/iu;

/** "و پارسال؟", "بی بنزین": the same question, for what is new in it. */
function askedAgain(last: Meant, now: readonly Mark[], readings: readonly Meant[] = []): readonly Likely[] {
  const again = (one: Meant, share: number): Likely => {
    // "Whom do we owe?" "How much to Mina?"
    const asked = hasSlot(now, 'per') ? one.form.replace(/^spent\.(?:largest|top|list)$/, 'spent.rate') : one.form;
    const form = hasSlot(now, 'who', 'account') ? asked.replace(/^(ow\w+)\.all$|^(balance)\.\w+$/, '$1$2.one') : asked;
    // Of two times it is the second that changes.
    const isOfTwo = hasSlot(one.marks, 'when2');
    const marks = asUsed(form, now).map(
      (mark): Mark => (isOfTwo && mark.slot === 'when' ? { ...mark, slot: 'when2' } : mark),
    );
    // "And Elham?", after what the taxi brought: she earns by something else.
    const isOther = form.startsWith('earned.') && hasSlot(marks, 'who');
    // "ربع سکه", after two grams of gold
    const isWeighed = ({ slot }: Mark) =>
      slot === 'count' && marks.some((one) => one.slot === 'what' && aCoin.test(one.said));
    const kept = one.marks.filter(
      (mark) => !isWeighed(mark) && (!isOther || mark.slot !== 'what' || read(mark.said).has('wages')),
    );
    return { form, marks, joined: (own) => replaced(kept, own), share, isAgain: true };
  };
  // Who had the choice and goes on without it may still mean each.
  const open = readings.filter((one) => !isCard(one.form));
  if (open.length > 1) return open.map((one) => again(one, 1 / open.length));
  return [again(last, 1)];
}

/** What sounds like another question is asked of what was just spoken of. */
const heardAfter: readonly (readonly [before: RegExp, heard: RegExp, meant?: string])[] = [
  // "Is that more than last month?", of what lies on an account; "and if I take out 2 million?"
  [/^balance\./, /\.(?:compare|dearer|change)$/, 'balance.one'],
  [/^balance\.one$/, /^plan\.(?:if|afford|after)$/, 'plan.afford'],
  // "What would that leave us with?"
  [/^plan\.afford$/, /^plan\.(?:after|month_end|may)$/],
  [/^budget\./, /^plan\.(?:month_end|may)$|^due\.covered$/, 'budget.left'],
  // "این ماه دادم؟", of what is paid each month
  [/^(?:thing\.|spent\.rate$)/, /^loan\.paid$/, 'thing.paid'],
  // "How much are we short?"
  [/\.covered$/, /^(?:goal\.|plan\.if$|balance\.one$)/],
  // "How much is that?", of the hours worked
  [/^work\./, /^(?:loan|due|ow(?:ed|ing)|earned|plan|spent|t)\./],
  // "Is that more than last year?", of what was put aside
  [/^saved\./, /\.(?:compare|dearer)$/],
  // "Are any late?", of the cheques
  [/^(?:cheques|owed)\.|^owing\.(?!all)/, /^due\.late$/],
  // "How many sessions was that?"
  [/^earned\./, /^spent\.count$/, 'earned.sum'],
  // "And when is the next?", of his wages
  [/^earned\./, /^(?:loan|due|thing|cheque)\.(?:next|when)$/, 'earned.when'],
  // "When do they pay?"
  [/^owed\./, /^(?:earned|thing|due)\.(?:when|next)$/, 'owed.when'],
  [/^owing\./, /^(?:earned|thing|due)\.(?:when|next)$/, 'owing.when'],
  // "And how much was the last time?"
  [/^ow(?:ed|ing)\.(?!all)/, /^(?:earned|thing)\.last$|^spent\.count$/, 'owed.back'],
  // "اگه ماهی ۱۵ بذاریم چی"
  [/^goal\./, /^(?:plan|goal)\./, 'goal.when'],
  [/^loan\./, /^plan\.(?:monthly|if)$/, 'loan.end'],
  // "How much have we paid so far?"
  [/^loan\./, /^(?:spent\.(?:sum|count)|owed\.back)$/, 'loan.paid_count'],
  // "What goes out for it every month?"
  [/^loan\./, /^(?:due\.fixed|loans\.month|spent\.rate)$/, 'loan.size'],
  // "And if I pay him 10 million a month?"
  [/^ow/, /^plan\.(?:when_sum|monthly|if)$/, 'plan.when_sum'],
];
const withSum = /^(?:plan\.(?:afford|when_sum)|goal\.when|loan\.end)$/;

function askedOf(last: Meant, form: string, { marksFor }: Heard): Meant | undefined {
  const after = heardAfter.find(([before, heard]) => before.test(last.form) && heard.test(form));
  const meant = after?.[2] ?? last.form;
  // "ماهی ۳۰ تومن بذارم چی": what is asked for otherwise has no mark for the sum that is named.
  const isSum = ({ slot }: Mark) => /^(?:amount|each)$/.test(slot);
  const sums = [form, meant, 'same'].map((one) => marksFor(one).filter(isSum)).find(({ length }) => length > 0) ?? [];
  const marks = [...marksFor(form).filter((mark) => !isSum(mark)), ...sums];
  if (!after || (withSum.test(meant) && sums.length === 0)) return;
  if (meant === 'owed.back' && !hasSlot(last.marks, ...naming)) return;
  if (meant === 'loan.paid_count' && form !== meant && hasSlot(marks, 'when')) return;
  if (meant === 'saved.sum' && !hasSlot(marks, 'when2')) return;
  const time = meant === 'saved.sum' ? 'when2' : 'when';
  const asMeant = (mark: Mark): Mark => (mark.slot.startsWith('when') ? { ...mark, slot: time } : mark);
  const now = marks.map(asMeant);
  return { form: meant, marks: replaced(last.marks, now) };
}

export const enough =
  /(?<!\p{L})(?:cover|meet|manage|enough|last|کافی\p{L}*|کفا[فی]\p{L}*|می\u200c?رسه|كاف\p{L}*|ب?[يت]كفي\p{L}*)(?!\p{L})/iu;

/** Persian has the same words for "few" and "night", which would make times of "كم فيه" and "شو راحت". */
const howMuch = /(?<!\p{L})(?:[وب]?كم|شو)(?!\p{L})/u;

/** "Is there 5 million in savings", also without its mark. */
const asksInEnglish =
  /^(?:(?:so|and|hey|ok|wait|but),?\s)*(?:(?:how|what|which|who|where|why|is|are|does)(?:['’]?(?:s|re))?\s|(?:do|did|can|could|have|has|will|would|should) (?:we|i|you|he|she|they|it|the|my|our|any)\s)/i;

const isAsking = (text: string): boolean => /[؟?]\s*$/.test(text) || asksInEnglish.test(text);

/** "کتاب بود" and "۳۲۰" answer what was asked; "نه ۳۵۰ بود" says something else. */
function answering(text: string, heard: Heard, meant: Meant, { slot }: Ask): Meant | undefined {
  if (!heard.goesOn && text.split(/\s+/).length >= fewWords) return;
  // "Never mind" answers nothing, though it may sound like a name.
  const [likeliest] = heard.forms;
  const isRefused = heard.forms.some(({ form, share }) => form === 'no' && share > hardly / 10);
  if (isRefused && /^(?:talk|other)$/.test(likeliest?.form ?? '')) return;
  const marks = heard.marksFor(meant.form);
  // "On what?" is no time, though one was asked for, and "how much is left then?" no sum.
  const isQuestion = isAsking(text) || read(text).has('when', 'which', 'amount');
  // "Is any building charge late?" answers nothing, though the charge would fit.
  const isNew = isQuestion && !heard.goesOn && likeliest?.form !== meant.form;
  if (isNew && asksOnly(unmarked(text.replace(/[؟?]/g, ''), marks, ' ')) !== 'same') return;
  const isNone = isQuestion || likeliest?.form === 'no';
  const isFit = /^(?:when2?|due)$/.test(slot) ? isTime(text) : !isNone;
  if (marks.length > 0) return { ...meant, marks: replaced(meant.marks, marks) };
  return isFit ? { ...meant, marks: replaced(meant.marks, [{ slot, said: text }]) } : undefined;
}

/** "And me with my coffees?", after what he spent: another one takes his place. */
export function otherIn(text: string, last: Meant | undefined): string | undefined {
  const [, person = ''] = /^(?:and |what about |how much (?:have|has|did|do|does) |و\s?)*(\p{L}+)/iu.exec(text) ?? [];
  // In Arabic that is "from".
  const isFrom = person === 'من' && /[ةيىكأإئ]/u.test(text);
  // "How much have I paid him?" is asked of the same debt.
  const isOfDebt = last?.form.startsWith('ow') && isSelf(person);
  if (!last || !hasSlot(last.marks, 'who') || !isPerson(person) || isFrom || isOfDebt) return;
  return /^i$/i.test(person) ? 'me' : person;
}

/** What is new in "و پارسال؟". */
function newIn(text: string, heard: Heard, last: Meant): readonly Mark[] {
  if (isCard(last.form)) return [];
  const bare = namedAgain(text);
  const [whole = bare, ...said] = withThings([bare, ...heard.marksFor(last.form).filter(isSaid)], last);
  const marked = [...said, ...(hasSlot(said, 'who') ? [] : markOf('who', otherIn(text, last)))];
  // "ومينا؟", "and to the bank?", where the ear marked nobody
  const isCalled = whole.slot === 'who' ? isPerson(withoutTo(whole.said)) : isBank(whole.said);
  const isPassedOver = /^(?:without|account)$/.test(whole.slot) || (marked.length === 0 && isCalled);
  // "And the Friday before?" is nothing but a time, whatever was marked in it; but "کی کامل میشه؟" asks for one.
  const isAsked = asksOnly(text) || read(text).has('when', 'which', 'more', 'fewer', 'left') || howMuch.test(text);
  // "حقوق من چی؟", after his
  const isOwnWage = last.form.startsWith('earned.') && saysOwnWage(whole.said);
  if (isPassedOver || ((whole.slot === 'when' || isOwnWage) && !isAsked)) return [whole];
  // "And the power?" names it, though none was asked for "up or down"; of "پارسال تا همین موقع" the year was heard alone.
  const again = heard.forms[0]?.form === 'same' ? heard.marksFor('same').filter(isSaid) : [];
  const isHeld = (mark: Mark) => again.some(({ slot, said }) => slot === mark.slot && said.includes(mark.said));
  return again.length > 0 && marked.every(isHeld) ? again : marked;
}

const isPast = (said: string): boolean => /\bY\d{4}|\byear@-|past year|year past/.test(plainWords(said));

/** What is meant by a sentence that goes on with nothing. */
function saidAnew(text: string, heard: Heard): readonly Likely[] {
  // Who asks has paid nothing yet: "یورو به ۲۵۰ رسید؟". Nor does who names a year without a sum: "خرج بنزین 1404".
  const isOver = ({ slot, said }: Mark) => slot === 'when' && isPast(said);
  const isAsked = (marks: readonly Mark[]) =>
    isAsking(text) || (marks.some(isOver) && !hasSlot(marks, 'amount', 'each'));
  const isPossible = (form: string) => form !== 'same' && !(form.startsWith('t.') && isAsked(heard.marksFor(form)));
  // "How long till it is paid off?" names no "till".
  const isNone = ({ slot, said }: Mark) => naming.includes(slot) && saysNothing(said) && !isPerson(said);
  return decide(heard.forms.filter(({ form }) => isPossible(form))).map((one) => ({
    ...{ ...one, among: amongIn(heard) },
    marks: heard.marksFor(one.form).filter((mark) => !isNone(mark)),
  }));
}

/** "And our debts?", after what others owe */
export const isOtherSide = (text: string, { form }: Meant): boolean =>
  (/^(?:owing|person)\./.test(form) && /(?<!\p{L})و?طلب/u.test(text)) ||
  (/^(?:owed|person)\./.test(form) &&
    /(?<!\p{L})(?:و?(?:بدهی|بدهکار|ديون)|debts?|we owe)/iu.test(text) &&
    ofUs.test(text));

const ofUs = /\p{L}{2}(?:یم|مون|مان|نا)(?!\p{L})|(?<!\p{L})(?:we|us|our)(?!\p{L})/iu;
const renamed: Partial<Record<SlotName, SlotName>> = { to: 'what', who2: 'who' };

/** What of the last sentence is still spoken of when another form is meant now. */
function stillSaid(text: string, last: Meant, form: string): readonly Mark[] {
  // Of what was written down only the person and the day: "and popcorn, 150k". Asked is whatever it was about: "این ماه چقدر شد؟"
  const ofCard: readonly SlotName[] =
    /^t\.transfer$/.test(form) || isPayment(form)
      ? ['who', 'when', ...(isAdded(text) ? ['account' as const] : [])]
      : isCard(form) || speaksOfAll(text)
        ? ['who']
        : ['who', 'what'];
  const uses = (forms.get(form)?.uses ?? []).filter((slot) => ofCard.includes(slot) || !isCard(last.form));
  // "How much was the last one?", after all that was paid this year, is asked of the newest.
  const isNewest = /^(?:thing|earned)\.(?:last|when)$/.test(form);
  // For what a wage came nothing is paid, and whose it was has no dues; what we spent is no more of one.
  const isTurned = last.form.startsWith('earned.') && /^(?:spent|due)\./.test(form);
  const isLeft = (slot: SlotName) =>
    (isNewest && slot === 'when') ||
    (isTurned && (slot === 'what' || (slot === 'who' && (form.startsWith('due') || ofUs.test(text)))));
  // "Why?", of the two times that were held against each other
  const asUsedNow = (slot: SlotName) => (slot === 'what2' ? 'what' : slot === 'when2' ? 'when' : slot);
  // "Put 9 million towards Kish", and then "how much is missing?"
  const kept = last.marks.map((mark): Mark => ({ ...mark, slot: renamed[mark.slot] ?? mark.slot }));
  return kept.filter(({ slot }) => uses.includes(asUsedNow(slot)) && !isLeft(slot));
}

/** Another question or card about what was just spoken of. */
function saidFurther(text: string, { marksFor }: Heard, last: Meant, form: string): Omit<Likely, 'share'> {
  // Another name takes the place of all names, while "از کارت ملی براش زدم" still speaks of the same person.
  const names = isCard(form) ? naming.filter((slot) => slot !== 'account') : naming;
  const marks = marksFor(form).filter(
    ({ slot, said }) => !names.includes(slot) || (!namesNothing(said) && isName(said)),
  );
  const kept = stillSaid(text, last, form);
  const joined = (said: readonly Mark[]): readonly Mark[] => {
    const isOfNames = !hasSlot(said, ...names) && (!ofAll.test(form) || refersBack(text));
    const still = kept.filter(({ slot }) => isOfNames || !(names.includes(slot) || slot === 'what2'));
    // "Was it dearer than Esfahan?", after the other journey
    const thing = last.marks.find(({ slot }) => slot === 'what');
    const other = form.endsWith('.versus') && !hasSlot(said, 'what2') ? thing : undefined;
    // "Was it less in summer?", after what autumn cost
    const isAgainst = form.endsWith('.compare') && !hasSlot(said, 'when2') && hasSlot(still, 'when');
    const second = other ? 'what' : isAgainst ? 'when' : undefined;
    const now = said.map((one): Mark => (one.slot === second ? { ...one, slot: `${second}2` } : one));
    return replaced(still, other ? [other, ...now] : now);
  };
  return { form, marks, joined };
}

/** All that it may mean, the likeliest first: one where that is clear. */
export function understand(text: string, heard: Heard, turn?: Spoken): readonly Likely[] {
  const { meant, ask } = turn?.meant ?? {};
  const answer = meant && ask && answering(text, heard, meant, ask);
  if (answer) return [{ ...answer, share: 1 }];
  if (!turn || !meant) return saidAnew(text, heard);
  // Who asks on, though a card was among the choices, had asked.
  const isOfGoal = meant.form === 'd.goal' && heard.forms[0]?.form.startsWith('goal.') === true;
  const question =
    isAsking(text) && isCard(meant.form) && !isOfGoal && turn.meant.readings?.find(({ form }) => !isCard(form));
  // What nobody could read is not spoken of any longer.
  // "And now?", after last year
  const isOver = ({ slot, said }: Mark) => slot.startsWith('when') && nowadays.test(text) && isPast(said);
  const last = question || { ...meant, marks: meant.marks.filter((one) => one.slot !== ask?.slot && !isOver(one)) };
  const named = newIn(text, heard, last);
  const [likeliest] = heard.forms;
  // "الان براش ریختم", after what is owed
  const { form: sounds = '', share: surety = 0 } = likeliest ?? {};
  const isTold = isCard(sounds) && surety > surelyOther && !alike.test(text);
  // "What are my dollars worth?", after what was spent; "and Reza's cheque?", after a budget
  const isWorth = !heard.goesOn && !otherIn(text, last) && surety > surelyHeard && /^(?:asset|price)\./.test(sounds);
  // "این ماه اومده؟" names nothing but a time, and asks whether.
  const isWhether = surety > surelyHeard && /\.(?:came|paid|cashed|put|covered)$/.test(sounds) && sounds !== last.form;
  if (isOtherSide(text, last)) return saidAnew(text, heard);
  // "When is my salary due?" is no day of what was just spent.
  const isOfWage = !heard.goesOn && surety > surelyHeard && /^earned\./.test(sounds) && read(text).has('wages');
  const isOther =
    isWhether ||
    (isOfWage && !/^(?:earned|spent\.share)/.test(last.form)) ||
    (isWorth && !/^(?:assets?|price|balance|goal)\./.test(last.form)) ||
    (last.form.startsWith('budget.') && kindsSaid(text).includes('cheque'));
  // "And how much was petrol?", after the largest
  const { has } = read(text);
  const form = has('amount') && !has('most', 'least') ? asSum(last.form) : last.form;
  if (!isTold && !isOther && isOnlyNamed(text, named, form))
    return askedAgain({ ...last, form }, named, turn.meant.readings);
  // "وأمير كم حول؟": the same, whatever else was said of it before.
  const isSameAsked = likeliest?.form === last.form && !isCard(last.form) && /^(?:و|and\s)/i.test(text);
  if (isSameAsked && !speaksOfAll(text) && !ofAll.test(last.form) && named.length > 0) return askedAgain(last, named);
  const isOfBudget = last.form.startsWith('budget.') && (sounds === 'plan.may' || enough.test(text));
  const isOpen = isCard(last.form) && !turn.isSaved && isCompleting(heard, last);
  // "How much have we paid since summer?", after the school bus: who pays, pays for something.
  const isPaidFor =
    (sounds === 'spent.count' || (sounds === 'spent.sum' && pays.test(text))) &&
    hasSlot(last.marks, 'what') &&
    !speaksOfAll(text);
  // "If I buy a dryer for 6 million, what is left?", of what lies on one account
  const isBought = last.form === 'balance.one' && /^plan\.(?:if|afford|after)$/.test(sounds) && read(text).has('left');
  // "ومليونين للتوفير", after what went from my account to another
  const isMore = isCard(last.form) && sounds === last.form && isAdded(text);
  // "How much did Amir earn?", after what I earned last month
  const isOfTimes = ({ form }: Meant) => /^(?:spent|earned)\.(?!came|when|last)/.test(form);
  const times = last.marks.filter(({ slot, said }) => slot === 'when' && isTime(said));
  const then = (own: readonly Mark[]) =>
    hasSlot(own, ...naming) && !hasSlot(own, 'when', 'when2', 'per') ? [...own, ...times] : own;
  if (!(heard.goesOn || isMore || isBought || refersBack(text) || isOfBudget || isOpen || isPaidFor))
    return saidAnew(text, heard).map((one) => ({ ...one, ...(isOfTimes(one) && isOfTimes(last) && { joined: then }) }));
  // "نه، ۲۵۱ بود" corrects the card that is open; "و پارسال؟" asks the same again.
  const again = isCard(last.form) ? ['same', 'd.edit'] : ['same'];
  // "کی؟" names nothing of which the same could be asked.
  const isSame = isCard(last.form) || named.length > 0 || namedAgain(text).slot !== 'what' || namesIn(text).length > 0;
  const possible = heard.forms
    .filter(({ form }) => isSame || form !== 'same')
    .map(({ form, share }) => ({
      form: again.includes(form) ? last.form : form,
      // "When does it finish?" is asked of the same loan as long as that can be.
      share: groupOf(form) === groupOf(last.form) ? share * ofTheSame : share,
    }));
  // "و٥٠ بقشيش" is paid, too, and puts nothing right.
  const isAgain =
    !(isCard(last.form) && isAdded(text)) &&
    again.includes(heard.forms.find(({ form }) => form === last.form || again.includes(form))?.form ?? '');
  const meantBy = (form: string): Omit<Likely, 'share'> => {
    const marks = heard.marksFor(form);
    const isNamed =
      (!isBought && hasSlot(marks, ...naming)) || (form === 'loan.paid' && kindsSaid(text).includes('plan'));
    const isAnew = speaksOfAll(text) || isNamed;
    const after = isAnew ? undefined : askedOf(last, form, heard);
    if (after) return after;
    if (form === last.form && isAgain) {
      const changes = marks.length > 0 ? withThings(marks, last) : [namedAgain(text)];
      if (!isCard(form)) return askedAgain(last, changes)[0]!;
      if (turn.isSaved && !isWrittenOver(turn)) return { form: 'd.edit', marks: heard.marksFor('d.edit') };
      return { ...changed(turn, last, asUsed(form, changes)), isAgain: true };
    }
    // "she'll pay back on 1 Bahman" belongs to the loan that was just told, and "دو تاشو با هم دادم" to the instalment.
    const isLoan = form === last.form && /^t\.(?:lent|borrowed|instalment)$/.test(form);
    if (isLoan && !hasSlot(marks, 'amount', 'what')) return changed(turn, last, marks);
    // "بابت تعمیر پکیج" completes "یک و نیم میلیون دادم به مهدی".
    if (completes(last, form, marks)) return changed(turn, { ...last, form }, marks);
    return saidFurther(text, heard, last, form);
  };
  return decide(possible).map(({ form, share }) => ({ ...meantBy(form), share }));
}

/** "یک و نیم دادم به مهدی" may be several things: "بابت تعمیر پکیج" completes each of them, or says which one it was. */
export function understandOpen(text: string, open: readonly Meant[]): readonly Likely[] {
  const cards = open.filter(({ form }) => isCard(form));
  const found = cards.flatMap((meant): readonly Likely[] => {
    const all = understand(text, hear(text, meant.form), { meant: { meant, facts: {} } });
    const first = all.find(({ form, replaces }) => replaces && open.some((one) => one.form === form));
    if (!first) return [];
    const { replaces, ...one } = first;
    return [{ ...one, share: 1 }];
  });
  return found.length === cards.length ? found : [];
}
