// How a sentence goes on with the last one: it changes its form or its slots, and nothing else is taken over.
import { kindsSaid } from './books/held.ts';
import { decide } from './decide.ts';
import { type Heard, hear, onlyLeftOut } from './ear/hear.ts';
import { type Mark, type Meant, naming, type SlotName, unmarked } from './form.ts';
import { forms } from './forms.ts';
import { listOf } from './lists.ts';
import { asksForPart, asksOnly, isName, namesIn, read, speaksOfAll } from './referring-words.ts';
import { isSum } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { isBank, isTheirSpouse, namesNothing } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isTime } from './slots/when.ts';
import type { Turn } from './turns.ts';
import { isGivenName, isRelative, isSelf } from './words/people.ts';
import { spelled } from './words/spelling.ts';

export const isCard = (form: string): boolean => /^[td]\./.test(form);

const isPerson = (word: string): boolean =>
  isSelf(word) || isRelative(spelled(word)) || isGivenName(spelled(word.toLowerCase()));
/** Where "من" is no "from". */
export const ofSelf = /(?<!\p{L})(?:(?<=(?:مال|برای|واسه|حقوق)\s)من|خودم|mine|مالي|مالتي|تبعي)(?!\p{L})/iu;

/** "حقوق من", and then "امیر چی": it is no longer mine. */
const ofNobody = ({ slot, said }: Mark): Mark => ({
  slot,
  said:
    slot === 'what'
      ? said
          .split(' ')
          .filter((word) => !isPerson(word))
          .join(' ') || said
      : said,
});

export function replaced(old: readonly Mark[], now: readonly Mark[]): readonly Mark[] {
  // Of "the doctor and the medicine" another thing takes the place of both.
  const isOld = ({ slot }: Mark) => now.some((one) => one.slot === slot || (slot === 'what2' && one.slot === 'what'));
  const kept = old.filter((one) => !isOld(one));
  // "What did Hasti cost us?", and then "Parsa?"
  const isSomebody = ({ slot, said }: Mark) => slot === 'what' && said.split(' ').every(isPerson);
  const ofOthers = now.some(({ slot }) => slot === 'who') ? kept.filter((one) => !isSomebody(one)).map(ofNobody) : kept;
  return [...ofOthers, ...now];
}

/** Beside nothing else there is no second thing. */
const single: Partial<Record<SlotName, SlotName>> = { what2: 'what', who2: 'who', to: 'account', when2: 'when' };

/** "And savings?" after an account is another account, whatever it looks like by itself. */
export function asUsed(form: string, marks: readonly Mark[]): readonly Mark[] {
  const uses = forms.get(form)?.uses ?? [];
  return marks.map(({ slot: heard, said: typed }) => {
    const said = typed.replace(/(?<=\S)\s+(?:too|as well|only|هم|فقط|أيضا|أيضًا|كمان|بس)$/iu, '');
    const first = single[heard];
    const alone = first && !marks.some((one) => one.slot === first) ? first : heard;
    // "ومينا", "من چی": whoever is named is no thing, and no time.
    const isNamed = isPerson(said.replace(/^و(?=\S)/, '')) || isTheirSpouse(said);
    const isSomebody = (alone === 'what' || alone === 'when') && uses.includes('who') && isNamed;
    const slot = isSomebody ? 'who' : alone;
    return { slot: naming.includes(slot) && !uses.includes(slot) ? (uses[0] ?? slot) : slot, said };
  });
}

/** Saved once more these take the place of what was saved; all else that was saved is changed. */
export const isWrittenOver = ({ meant: { card = '' } }: Pick<Turn, 'meant'>): boolean =>
  /^create_(?:reminder|budget)$/.test(card);

/** A card that waits gives way to the corrected one. */
export const changed = (
  { id = '-', isSaved }: Partial<Pick<Turn, 'id' | 'isSaved'>>,
  { form, marks }: Meant,
  now: readonly Mark[],
): Meant => ({
  ...{ form, marks: replaced(marks, now) },
  ...(isCard(form) && !isSaved && { replaces: id }),
});

/** What is left of "و بنزین چی؟" where no word was marked. */
const further =
  /^و(?=لل|أ|هال)|^(?:و|and|just|only|فقط|بس|what about|how about|وماذا عن|طيب و)\s+(?:(?:on|for|at|in|to|به|برای|واسه|بابت)\s+)?|[؟?.!]|\s(?:چی|چطور|هم|(?:رو |را )?(?:بگو|بده))(?=\s*[؟?]?$)/giu;

/** "من چی" after what somebody else spent, "تو کل سال چی" after what it was this month. */
function namedAgain(text: string): Mark {
  const typed = text.replace(further, '').trim();
  const leftOut = onlyLeftOut(typed);
  if (leftOut) return { slot: 'without', said: leftOut };
  // "وآني", "amirs"
  const bare = typed.replace(/^و(?=\S)|(?<=[a-z])['’]?s$/giu, '');
  const said = isPerson(bare) ? bare : typed;
  if (isTime(said)) return { slot: 'when', said };
  return isPerson(said.split(' ').at(-1)!)
    ? { slot: 'who', said }
    : { slot: 'what', said: namesIn(said).join(' ') || said };
}

/** "و شیر ۶۰", "والدوا ٣٥٠", "وغسلت السيارة", "also 80 for cheese": told in one go with the one before. */
const furthermore =
  /^(?:(?:oh|راستی|آها|اها|آه)[،,]?\s+)?(?:و\s|و(?=ال)|و\p{L}{2,}ت\s|(?:and|also|plus|then)\s)|\s(?:هم|also|too|as well|on top|كمان|أيض[ًا]+)(?=\s|[.!]*$)/iu;
const aMonth = /^G\d+$/;
/** "آب" is water after the electricity, and August after July. */
const isThingToo = ({ slot, said }: Mark, { marks }: Meant): boolean =>
  slot === 'when' &&
  aMonth.test(plainWords(said)) &&
  isThing(said) &&
  marks.some((mark) => mark.slot === 'what') &&
  !marks.some((mark) => mark.slot === 'when' && /G\d/.test(plainWords(mark.said)));

/** "وتمن بمليون ومية": another thing with its price. */
export const isBoughtToo = (text: string): boolean => {
  const [, price] = /^و(?!كان|صار|طلع|وصل)\p{L}{2,}\s+بـ?\s*(\S+)/u.exec(text) ?? [];
  return price !== undefined && isSum(price);
};
export const isAdded = (text: string): boolean => {
  const [first = ''] = text.split(' ', 1);
  return furthermore.test(text) || isBoughtToo(text) || (/^و./u.test(first) && isSum(first.slice(1)));
};

/** "از این مبلغ چقدر خوراک بود؟", "break that down" */
function isPartOf(text: string, { forms: [first] }: Heard, { form }: Meant): boolean {
  const topicOf = (one: string) => one.split('.')[0];
  return first !== undefined && topicOf(first.form) === topicOf(form) && asksForPart(text);
}

/** "السنة" is this year, while "کدوم روز" and "which year" tell none. */
const thisOne = /^و?ه?ال/u;

/** "السنة الماضية", of which only the year was found. */
function wholeTime(text: string, unit: string): string {
  const words = text
    .slice(text.indexOf(unit))
    .replace(/[؟?.!]+$/u, '')
    .split(/\s+/);
  return [3, 2].map((length) => words.slice(0, length).join(' ')).find(isTime) ?? unit;
}

const isPayment = (form: string) => /^t\.(?:expense|income|lent|borrowed|paid_back|got_back)$/.test(form);
/** A sum was told, and now what it was for. */
function completes(last: Meant, form: string, marks: readonly Mark[]): boolean {
  const [isTold, isNow] = [last.marks, marks].map(
    (all) =>
      (...slots: readonly SlotName[]) =>
        all.some(({ slot }) => slots.includes(slot)),
  ) as [(...slots: SlotName[]) => boolean, (...slots: SlotName[]) => boolean];
  const isOpen = isTold('amount') && !isTold('what') && isNow('what') && !isNow('amount', 'each');
  return isOpen && isPayment(last.form) && isPayment(form);
}

const isCompleting = ({ forms: heard, marksFor }: Heard, last: Meant): boolean =>
  heard.some(({ form, share }) => share > hardly && completes(last, form, marksFor(form)));

/** These ask for all there is, whatever was spoken of before. */
export const ofAll = /\.(?:all|most|least|over)$/;

/** "به غیر از او": whoever was spoken of. */
const nameIn = ({ marks }: Meant): string | undefined => marks.find(({ slot }) => naming.includes(slot))?.said;

const fewWords = 4;
const hardly = 0.1;

/** Of "the largest" it is not said of what: the lists that answer what else the sentence sounds like, the likeliest first. */
function amongIn(form: string, { forms: heard }: Heard): Pick<Meant, 'among'> {
  if (!form.startsWith('which.')) return {};
  const shares = new Map<string, number>();
  for (const one of heard) {
    const list = listOf(one.form);
    if (list) shares.set(list, (shares.get(list) ?? 0) + one.share);
  }
  return { among: [...shares].sort(([, a], [, b]) => b - a).map(([list]) => list) };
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
}

const isSaid = ({ slot, said }: Mark): boolean => !naming.includes(slot) || isName(said);

/** Of these another one is asked for its sum in another way. */
const tellsNoSum = /\.(?:when|paid|account|next|end|came|cashed|count|\w+_count)$/;

/** "رستوران؟", "و پارسال چقدر بود؟": nothing but a name or a time. */
function isOnlyNamed(text: string, marks: readonly Mark[], form: string): boolean {
  const asked = asksOnly(unmarked(text.replace(further, ''), marks, ' '));
  return marks.length > 0 && (asked === 'same' || (asked === 'sum' && !tellsNoSum.test(form)));
}

/** "مترو بود نه تاکسی" puts right the card that waits, unless it names something else: "تاریخ چک مدرسه رو عوض کن", "بنزین ۲۵۰ بود". */
function corrects(heard: Heard, last: Meant): boolean {
  const isOf = (one: string) => /^(?:d\.edit|same|no)$/.test(one);
  const share = heard.forms.reduce((sum, one) => (isOf(one.form) ? sum + one.share : sum), 0);
  const marks = heard.marksFor('d.edit');
  const isTold = (said: string) => last.marks.some((old) => said.includes(old.said) || old.said.includes(said));
  const hasSum = marks.some(({ slot }) => slot === 'amount');
  const isOther = ({ slot, said }: Mark) =>
    naming.includes(slot) && !namesNothing(said) && (kindsSaid(said).length > 0 || (hasSum && !isTold(said)));
  return share > 1 / 2 && !marks.some(isOther);
}

/** Whether it speaks of the last sentence, though by itself it could be said anew. */
const isOfLast = (text: string, heard: Heard, last: Meant, isSaved = false): boolean =>
  isCard(last.form)
    ? isAdded(text) || (!isSaved && (corrects(heard, last) || isCompleting(heard, last)))
    : isPartOf(text, heard, last);

/** Whether it became dearer says nothing of what it cost at another time. */
const asThen = (last: Meant, now: readonly Mark[]): Meant =>
  last.form === 'thing.dearer' && now.length > 0 && now.every(({ slot }) => slot === 'when')
    ? { ...last, form: 'thing.last' }
    : last;

/** "و پارسال؟", "بی بنزین": the same question, for what is new in it. */
function askedAgain(heard: Heard, last: Meant, named: readonly Mark[], readings: readonly Meant[]): readonly Likely[] {
  const again = (one: Meant, share: number): Likely => {
    const other = one.form === last.form ? [] : heard.marksFor(one.form).filter(isSaid);
    const own = asUsed(one.form, other.length > 0 ? other : named);
    const marks = replaced(one.marks, own);
    return { ...asThen(one, own), marks, share, isAgain: true };
  };
  // Who had the choice and goes on without it may still mean each.
  const open = readings.filter((one) => !isCard(one.form));
  if (open.length > 1) return open.map((one) => again(one, 1 / open.length));
  // Where the same cannot be told of it, it is what it sounds like: "دلار؟"
  const { form } = heard.forms.find((one) => one.form !== 'same' && one.form !== last.form)!;
  const isNamed = named.some(({ slot }) => naming.includes(slot));
  return [again(last, 1), ...(isNamed ? [{ form, marks: heard.marksFor(form), share: hardly }] : [])];
}

/** Persian has the same word for "few", which would make a time of "كم فيه". */
const howMuch = /(?<!\p{L})[وب]?كم(?!\p{L})/u;

/** All that it may mean, the likeliest first: one where that is clear. */
export function understand(text: string, heard: Heard, turn?: Spoken): readonly Likely[] {
  const { meant, ask } = turn?.meant ?? {};
  // "کتاب بود" and "۳۲۰" answer what was asked; "نه ۳۵۰ بود" says something else.
  const isShort = text.split(/\s+/).length < (meant && isCard(meant.form) ? fewWords + 2 : fewWords);
  if (meant && ask && (heard.goesOn || isShort)) {
    const marks = heard.marksFor(meant.form);
    const said = marks.length > 0 ? marks : [{ slot: ask.slot, said: text }];
    // "On what?" is no time, though one was asked for, and "how much is left then?" no sum.
    const isQuestion = /[؟?]\s*$/.test(text) || read(text).has('when', 'which');
    const isFit = /^(?:when2?|due)$/.test(ask.slot) ? isTime(text) : !isQuestion;
    if (marks.length > 0 || isFit) return [{ ...meant, marks: replaced(meant.marks, said), share: 1 }];
  }
  // What nobody could read is not spoken of any longer.
  const last = meant && ask ? { ...meant, marks: meant.marks.filter(({ slot }) => slot !== ask.slot) } : meant;
  // "And the Friday before?" is nothing but a time, whatever was marked in it; after a wage "معاش نرجس" is another one, and no payday.
  const bare = last && !isCard(last.form) ? namedAgain(text) : undefined;
  const whole = bare && isThingToo(bare, last!) ? { ...bare, slot: 'what' as const } : bare;
  const heardAgain = whole ? heard.marksFor(last!.form).filter(isSaid) : [];
  const isOfWages = last?.form.startsWith('earned.') && heardAgain.some(({ slot }) => slot === 'who');
  // "ومينا؟", where the ear marked nobody
  // "And to the bank?"
  const isCalled = whole !== undefined && (whole.slot === 'who' ? isPerson(whole.said) : isBank(whole.said));
  const isPassedOver = heardAgain.length === 0 && isCalled;
  // "کی کامل میشه؟" asks for a time.
  // Nor is "more than last month?" only a time.
  const isAsked = read(text).has('when', 'which', 'more', 'fewer') || howMuch.test(text);
  const named = whole && ((whole.slot === 'when' && !isOfWages && !isAsked) || isPassedOver) ? [whole] : heardAgain;
  const isLess = named.length > 0 && onlyLeftOut(text.replace(/[؟?.\s]+$/, '')) !== undefined;
  if (last && (isLess || isOnlyNamed(text, named, last.form)))
    return askedAgain(heard, last, named, turn!.meant.readings ?? []);
  if (!last || !(heard.goesOn || isOfLast(text, heard, last, turn!.isSaved))) {
    // Who asks has paid nothing yet: "یورو به ۲۵۰ رسید؟"
    const isAsking = /[؟?]\s*$/.test(text);
    const possible = heard.forms.filter(({ form }) => form !== 'same' && !(isAsking && form.startsWith('t.')));
    return decide(possible).map((one) => ({
      ...{ ...one, ...amongIn(one.form, heard) },
      marks: heard.marksFor(one.form),
    }));
  }
  // "نه، ۲۵۱ بود" corrects the card that is open; "و پارسال؟" asks the same again.
  // "لا، ميتين" says what is right instead.
  const isTold = isCard(last.form) && heard.marksFor(last.form).length > 0;
  // "کی؟" names nothing of which the same could be asked.
  const isSame = isCard(last.form) || named.length > 0 || namedAgain(text).slot !== 'what' || namesIn(text).length > 0;
  const again = isCard(last.form) ? ['same', 'd.edit', ...(isTold ? ['no'] : [])] : ['same'];
  const shareOf = (isMeant: (form: string) => boolean) =>
    heard.forms.reduce((sum, { form, share }) => (isMeant(form) ? sum + share : sum), 0);
  // "و٥٠ بقشيش" is paid, too, and puts nothing right.
  const isAgain =
    !(isCard(last.form) && isAdded(text)) &&
    shareOf((form) => again.includes(form)) > shareOf((form) => form === last.form);
  const groupOf = (form: string) => forms.get(form)?.group;
  const possible = heard.forms
    .filter(({ form }) => isSame || form !== 'same')
    .map(({ form, share }) => ({
      form: again.includes(form) ? last.form : form,
      // "When does it finish?" is asked of the same loan as long as that can be.
      share: groupOf(form) === groupOf(last.form) ? share * ofTheSame : share,
    }));
  const found = decide(possible).map(({ form, share }): Likely => {
    const marks = heard.marksFor(form);
    if (form === last.form && isAgain) {
      const changes = marks.length > 0 ? marks : [namedAgain(text)];
      if (turn!.isSaved && !isWrittenOver(turn!)) return { form: 'd.edit', marks: heard.marksFor('d.edit'), share };
      return { ...changed(turn!, asThen(last, changes), asUsed(form, changes)), share, isAgain: true };
    }
    // "she'll pay back on 1 Bahman" belongs to the loan that was just told.
    const isLoan = form === last.form && /^t\.(?:lent|borrowed)$/.test(form);
    if (isLoan && !marks.some(({ slot }) => slot === 'amount')) return { ...changed(turn!, last, marks), share };
    // Of what was written down only the person is still spoken of, and the day: "and popcorn, 150k".
    // And the thing, where nothing else is: "این ماه چقدر شد؟"
    const isOfThat = /^(?:spent|thing)\./.test(form) && !speaksOfAll(text);
    const ofPayment: readonly SlotName[] = form === last.form ? ['who', 'when', 'account'] : ['who', 'when'];
    const ofCard: readonly SlotName[] = isPayment(form) ? ofPayment : isOfThat ? ['who', 'what'] : ['who'];
    const uses = (forms.get(form)?.uses ?? []).filter((slot) => ofCard.includes(slot) || !isCard(last.form));
    // "بابت تعمیر پکیج" completes "یک و نیم میلیون دادم به مهدی".
    if (completes(last, form, marks)) return { ...changed(turn!, { ...last, form }, marks), share };
    // Another name takes the place of all names, while "از کارت ملی براش زدم" still speaks of the same person, and so does
    // "چکش کی پاس میشه".
    const names = isCard(form) ? naming.filter((slot) => slot !== 'account') : naming;
    const own = marks
      .filter(({ slot, said }) => !names.includes(slot) || (!namesNothing(said) && isName(said)))
      .map((mark) =>
        mark.slot === 'without' && !isName(mark.said) ? { ...mark, said: nameIn(last) ?? mark.said } : mark,
      );
    // "مال من کی میاد؟" after his wages
    const self = isCard(form) || own.some(({ slot }) => slot === 'who') ? undefined : ofSelf.exec(text)?.[0];
    if (self && uses.includes('who')) own.push({ slot: 'who', said: self });
    // "والسنة كلها شكد؟", where the ear passed over the year
    const { unit, has } = read(text);
    const isDated = own.some(({ slot }) => /^(?:when2?|due|per)$/.test(slot)) || has('rate', 'each');
    if (unit && !isCard(form) && !isDated && uses.includes('when') && thisOne.test(unit))
      own.push({ slot: 'when', said: wholeTime(text, unit) });
    const isNamed = own.some(({ slot }) => names.includes(slot));
    const isOfNames = !isNamed && !ofAll.test(form);
    // "How much was the last one?", after all that was paid this year, is asked of the newest.
    const isNewest = /^(?:spent|earned)\./.test(last.form) && /^(?:thing|earned)\.(?:last|when)$/.test(form);
    const kept = last.marks.filter(
      ({ slot }) =>
        uses.includes(slot) &&
        (isOfNames || !(names.includes(slot) || slot === 'what2')) &&
        !(isNewest && slot === 'when'),
    );
    // "امسال بیشتر شده؟" after last year's Dey is about this one.
    const isAgainst = form.endsWith('.compare') && form.split('.')[0] === last.form.split('.')[0];
    const then = last.marks.find(({ slot }) => slot === 'when');
    const isNow = (wanted: SlotName) => own.some(({ slot }) => slot === wanted);
    const against = isAgainst && then && isNow('when') && !isNow('when2') ? [{ ...then, slot: 'when2' as const }] : [];
    // "Who owes us money?" "By when?"
    const [, side] = /^(owed|owing)\.(?:all|one)$/.exec(last.form) ?? [];
    const ofSide = side && !isNamed && /^ow(?:ed|ing)\.when$/.test(form) ? `${side}.when` : form;
    const asked = form === last.form ? asThen(last, own).form : ofSide;
    return { form: asked, marks: [...replaced(kept, own), ...against], share, ...(isAgainst && { isAgain: true }) };
  });
  const [only, ...others] = found;
  const isBare = only !== undefined && !only.marks.some((mark) => !last.marks.includes(mark));
  // "كم مبلغه؟": where the books know nothing of that kind, the last answer tells it.
  return isBare && others.length === 0 && only.form !== last.form && !isCard(last.form) && !isCard(only.form)
    ? [only, { form: last.form, marks: replaced(last.marks, heard.marksFor(last.form)), share: hardly }]
    : found;
}

/** "یک و نیم دادم به مهدی" may be several things: "بابت تعمیر پکیج" completes each of them, or says which one it was. */
export function understandOpen(text: string, open: readonly Meant[]): readonly Likely[] {
  const found = open.flatMap((meant): readonly Likely[] => {
    if (!isCard(meant.form)) return [];
    const all = understand(text, hear(text, meant.form), { meant: { meant, facts: {} } });
    const first = all.find(({ form, replaces }) => replaces && open.some((one) => one.form === form));
    if (!first) return [];
    const { replaces, ...one } = first;
    return [{ ...one, share: 1 }];
  });
  return found.length === open.filter(({ form }) => isCard(form)).length ? found : [];
}
