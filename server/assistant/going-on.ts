// How a sentence goes on with the last one: it changes its form or its slots, and nothing else is taken over.
import { decide } from './decide.ts';
import { type Heard, hear, onlyLeftOut } from './ear/hear.ts';
import { type Mark, type Meant, naming, type SlotName, unmarked } from './form.ts';
import { forms } from './forms.ts';
import { listOf } from './lists.ts';
import { asksOnly, isName, namesIn, read, refersBack, saysNothing, speaksOfAll } from './referring-words.ts';
import { isSum } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { isBank, isTheirSpouse, namesNothing } from './slots/slots.ts';
import { plainWords } from './slots/time-said.ts';
import { isTime } from './slots/when.ts';
import { isPaidFor } from './telling.ts';
import type { Turn } from './turns.ts';
import { isGivenName, isRelative, isSelf } from './words/people.ts';
import { spelled } from './words/spelling.ts';

export const isCard = (form: string): boolean => /^[td]\./.test(form);

const isPerson = (word: string): boolean =>
  isSelf(word) || isRelative(spelled(word)) || isGivenName(spelled(word.toLowerCase()));
/** "لمينا" */
const withoutTo = (word: string): string => word.replace(/^و?[لبع](?=\p{L}{3})/u, '');
/** Where "من" is no "from". */
export const ofSelf =
  /(?<!\p{L})(?:(?<=(?:مال|برای|واسه|حقوق|درآمد)\s)من|من(?=\s+چ)|بنده|خودم|mine|my(?= (?:wages?|salary|pay|income)\b)|مالي|مالتي|تبعي)(?!\p{L})/iu;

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

const besides = /(?<=\S)\s+(?:too|as well|only|alone|هم|فقط|تنها|أيضا|أيضًا|كمان|بس|لوحد\p{L}*|وحد\p{L}*)$/iu;

/** "And savings?" after an account is another account, whatever it looks like by itself. */
export function asUsed(form: string, marks: readonly Mark[]): readonly Mark[] {
  const uses = forms.get(form)?.uses ?? [];
  return marks.map(({ slot: heard, said: typed }) => {
    const bare = typed.replace(besides, '');
    // "وبعد باجر"
    const said = heard.startsWith('when') && isTime(bare.replace(/^و/u, '')) ? bare.replace(/^و/u, '') : bare;
    const first = single[heard];
    const alone = first && !marks.some((one) => one.slot === first) ? first : heard;
    // "ومينا", "من چی": whoever is named is no thing, and no time.
    const isNamed = isPerson(said.replace(/^و(?=\S)/, '')) || isTheirSpouse(said);
    const isSomebody = (alone === 'what' || alone === 'when') && uses.includes('who') && isNamed;
    const slot = isSomebody ? 'who' : alone;
    const own = slot === 'who' && isPerson(withoutTo(said)) ? withoutTo(said) : said;
    return { slot: naming.includes(slot) && !uses.includes(slot) ? (uses[0] ?? slot) : slot, said: own };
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
  // Something else may be paid from another account.
  const isOther = now.some(({ slot }) => slot === 'what' || slot === 'who');
  const shown = (isOther ? [] : (meant?.facts.shown ?? [])).filter(
    (one) => !marks.some(({ slot }) => slot === one.slot),
  );
  // "نه هر حلقه سه و چهارصد", where one cost three millions and 200
  const isOfOne = marks.some(({ slot }) => slot === 'each') && !marks.some(({ slot }) => slot === 'amount');
  const own = now.map((mark): Mark => (isOfOne && mark.slot === 'amount' ? { ...mark, slot: 'each' } : mark));
  return { form, marks: replaced([...shown, ...marks], own), ...(isCard(form) && !isSaved && { replaces: id }) };
}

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
  // "What about 40?" is no year.
  if (/^\p{N}{1,3}$/u.test(said)) return { slot: 'amount', said };
  // "وراتب زوجي؟" is no payday.
  const last = said.split(' ').at(-1)!;
  if (isPerson(last) || isPerson(withoutTo(last)))
    return { slot: 'who', said: namesIn(said)[0] === last ? last : said };
  return isTime(said) ? { slot: 'when', said } : { slot: 'what', said: namesIn(said).join(' ') || said };
}

/** "و شیر ۶۰", "والدوا ٣٥٠", "وغسلت السيارة", "also 80 for cheese": told in one go with the one before. */
const furthermore =
  /^(?:(?:oh|راستی|آها|اها|آه)[،,]?\s+)?(?:و\s|و(?=ال)|و\p{L}{2,}ت\s|(?:and|also|plus|then)\s|(?:(?:پری|دی|ام)روز|(?:یه|یک)\s\p{L}{3,})م\s)|\s(?:هم|also|too|as well|on top|كمان|أيض[ًا]+)(?=\s|[.!]*$)/iu;
/** "یکی دیگه ۱۴۰", "again today, 80", "وحدة ثانية": it was paid once more, and nothing is put right. */
const onceMore =
  /(?<!\p{L})و?(?:(?:یکی|یه|یک|دو|سه|[\d۰-۹]+)(?:\s?(?:تا|دونه|دانه|بار|دفعه))?\s(?:دیگه|دیگر|دگه)|دوباره|another|one more|again|a second (?:one|time)|(?:واحد|وحد|حب|مر)[ةه]?\s(?:[ثت]اني[ةه]?|[أا]خرى|كمان)|كمان (?:واحد|وحد|مر)[ةه]?)(?!\p{L})/iu;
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
  return (
    [furthermore, onceMore].some((one) => one.test(text)) ||
    isBoughtToo(text) ||
    (/^و./u.test(first) && isSum(first.slice(1)))
  );
};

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
  /** Its marks are only those of the sentence: with what is still spoken of. */
  readonly joined?: (own: readonly Mark[]) => readonly Mark[];
}

const isSaid = ({ slot, said }: Mark): boolean => !naming.includes(slot) || isName(said);

/** Of these another one is asked for its sum in another way. */
const tellsNoSum = /\.(?:when|paid|account|next|end|came|cashed|count|\w+_count)$/;

/** "رستوران؟", "و پارسال چقدر بود؟": nothing but a name or a time. */
function isOnlyNamed(text: string, marks: readonly Mark[], form: string): boolean {
  const asked = asksOnly(unmarked(text.replace(further, ''), marks, ' '));
  return marks.length > 0 && (asked === 'same' || (asked === 'sum' && !tellsNoSum.test(form)));
}

/** Whether it speaks of the last sentence, though by itself it could be said anew. */
const isOfLast = (text: string, heard: Heard, last: Meant, isSaved = false): boolean =>
  isCard(last.form) && (isAdded(text) || (!isSaved && isCompleting(heard, last)));

/** "و پارسال؟", "بی بنزین": the same question, for what is new in it. */
function askedAgain(heard: Heard, last: Meant, named: readonly Mark[], readings: readonly Meant[]): readonly Likely[] {
  const again = (one: Meant, share: number): Likely => {
    const other = one.form === last.form ? [] : heard.marksFor(one.form).filter(isSaid);
    const now = other.length > 0 ? other : named;
    // "Whom do we owe?" "How much to Mina?"
    const isOfPerson = now.some(({ slot, said }) => slot === 'who' || isPerson(said));
    const form = isOfPerson ? one.form.replace(/^(ow\w+)\.all$/, '$1.one') : one.form;
    const marks = asUsed(form, now);
    return { form, marks, joined: (own) => replaced(one.marks, own), share, isAgain: true };
  };
  // Who had the choice and goes on without it may still mean each.
  const open = readings.filter((one) => !isCard(one.form));
  if (open.length > 1) return open.map((one) => again(one, 1 / open.length));
  return [again(last, 1)];
}

/** "Which of them was the dearest?", and then "the day before?": of the payments of another time. */
function ofPayments(last: Meant, { meant: { facts } }: Spoken, named: readonly Mark[]): Meant {
  const [, most] = /^which\.(most|least)$/.exec(last.form) ?? [];
  const isOfTime = most && facts.rows?.[0]?.kind === 'transaction' && named.every(({ slot }) => slot === 'when');
  return isOfTime ? { form: most === 'most' ? 'spent.largest' : 'spent.smallest', marks: [] } : last;
}

/** What is paid or counted is something: "how many times did we go?" */
function lacksThing(text: string, { forms: [first], marksFor }: Heard, last: Meant): boolean {
  const isNamed = (marks: readonly Mark[]) => marks.some(({ slot }) => naming.includes(slot));
  const isOfThing =
    first !== undefined && (first.form === 'spent.count' || (/^spent\./.test(first.form) && isPaidFor(text)));
  const isSpoken = /^(?:thing|spent)\./.test(last.form) && isNamed(last.marks);
  return isOfThing && isSpoken && !speaksOfAll(text) && !isNamed(marksFor(first.form));
}

/** What sounds like another question is asked of what was just spoken of. */
const heardAfter: readonly (readonly [before: RegExp, heard: RegExp, meant?: string])[] = [
  // "Is that more than last month?", of what lies on an account; "and if I take out 2 million?"
  [/^balance\./, /\.(?:compare|dearer|change)$/, 'balance.one'],
  [/^balance\.one$/, /^plan\.(?:if|afford|after)$/, 'plan.afford'],
  // "A day?", after what may be spent; "is that enough until month end?"
  [/^(?:plan\.may|budget\.left)$/, /^(?:plan\.may|spent\.rate)$/],
  [/^budget\./, /^plan\.(?:month_end|may)$|^due\.covered$/, 'budget.left'],
  // "How much are we short?"
  [/\.covered$/, /^goal\.left$/],
  // "Are any late?", of the cheques
  [/^(?:cheques|owed|owing)\./, /^due\.late$/],
  // "اگه ماهی ۱۵ بذاریم چی"
  [/^goal\./, /^(?:plan|goal)\./, 'goal.when'],
];
const withSum = /^(?:plan\.afford|goal\.when)$/;

function askedOf(last: Meant, form: string, marks: readonly Mark[]): Meant | undefined {
  const after = heardAfter.find(([before, heard]) => before.test(last.form) && heard.test(form));
  const meant = after?.[2] ?? last.form;
  if (!after || (withSum.test(meant) && !marks.some(({ slot }) => slot === 'amount' || slot === 'each'))) return;
  const isBare = meant === 'balance.one' && !marks.some(({ slot, said }) => slot.startsWith('when') && isTime(said));
  const now = isBare
    ? [{ slot: 'when' as const, said: 'ماه قبل' }]
    : marks.map((mark) => (mark.slot === 'when2' ? { ...mark, slot: 'when' as const } : mark));
  return { form: meant, marks: replaced(last.marks, now) };
}

const enough = /(?<!\p{L})(?:cover|meet|manage|enough|کافی\p{L}*|كاف\p{L}*)(?!\p{L})/iu;

/** Persian has the same word for "few", which would make a time of "كم فيه". */
const howMuch = /(?<!\p{L})[وب]?كم(?!\p{L})/u;

/** "Is there 5 million in savings", also without its mark. */
const asksInEnglish =
  /^(?:(?:so|and|hey|ok|wait|but),?\s)*(?:(?:how|what|which|who|where|why|is|are|does)(?:['’]?(?:s|re))?\s|(?:do|did|can|could|have|has|will|would|should) (?:we|i|you|he|she|they|it|the|my|our|any)\s)/i;

/** All that it may mean, the likeliest first: one where that is clear. */
export function understand(text: string, heard: Heard, turn?: Spoken): readonly Likely[] {
  const { meant, ask } = turn?.meant ?? {};
  // "کتاب بود" and "۳۲۰" answer what was asked; "نه ۳۵۰ بود" says something else.
  const isShort = text.split(/\s+/).length < (meant && isCard(meant.form) ? fewWords + 2 : fewWords);
  if (meant && ask && (heard.goesOn || isShort)) {
    const marks = heard.marksFor(meant.form);
    const said = marks.length > 0 ? marks : [{ slot: ask.slot, said: text }];
    // "On what?" is no time, though one was asked for, and "how much is left then?" no sum.
    const isQuestion = /[؟?]\s*$/.test(text) || asksInEnglish.test(text) || read(text).has('when', 'which', 'amount');
    const isFit = /^(?:when2?|due)$/.test(ask.slot) ? isTime(text) : !isQuestion;
    if (marks.length > 0 || isFit) return [{ ...meant, marks: replaced(meant.marks, said), share: 1 }];
  }
  // What nobody could read is not spoken of any longer.
  const last = meant && ask ? { ...meant, marks: meant.marks.filter(({ slot }) => slot !== ask.slot) } : meant;
  // "And the Friday before?" is nothing but a time, whatever was marked in it.
  const bare = last && !isCard(last.form) ? namedAgain(text) : undefined;
  const whole = bare && isThingToo(bare, last!) ? { ...bare, slot: 'what' as const } : bare;
  const heardAgain = whole ? heard.marksFor(last!.form).filter(isSaid) : [];

  // "ومينا؟", where the ear marked nobody
  // "And to the bank?"
  const isCalled = whole !== undefined && (whole.slot === 'who' ? isPerson(withoutTo(whole.said)) : isBank(whole.said));
  const isPassedOver = heardAgain.length === 0 && isCalled;
  // "کی کامل میشه؟" asks for a time.
  // Nor is "more than last month?" only a time.
  const isAsked = read(text).has('when', 'which', 'more', 'fewer', 'left') || howMuch.test(text);
  const named = whole && ((whole.slot === 'when' && !isAsked) || isPassedOver) ? [whole] : heardAgain;
  // "Does the household account cover them?" asks something else.
  const [likeliest] = heard.forms;
  const isOther = enough.test(text) && likeliest?.form !== 'same' && likeliest?.form !== last?.form;
  if (last && !isOther && isOnlyNamed(text, named, last.form))
    return askedAgain(heard, ofPayments(last, turn!, named), named, turn!.meant.readings ?? []);
  const isFurther = heard.goesOn || refersBack(text) || (last && lacksThing(text, heard, last));
  if (!last || !(isFurther || isOfLast(text, heard, last, turn!.isSaved))) {
    // Who asks has paid nothing yet: "یورو به ۲۵۰ رسید؟"
    const isAsking = /[؟?]\s*$/.test(text) || asksInEnglish.test(text);
    // Nor does who names no sum tell now what was paid in another year: "Narges's freelance income in 1404".
    const isOver = ({ slot, said }: Mark) =>
      slot === 'when' && /\bY\d{4}|\byear@-|past year|year past/.test(plainWords(said));
    const isAsked = (form: string) => {
      const marks = isAsking ? [] : heard.marksFor(form);
      return isAsking || (marks.some(isOver) && !marks.some(({ slot }) => slot === 'amount' || slot === 'each'));
    };
    const possible = heard.forms.filter(({ form }) => form !== 'same' && !(form.startsWith('t.') && isAsked(form)));
    return decide(possible).map((one) => ({
      ...{ ...one, ...amongIn(one.form, heard) },
      // "How long till it is paid off?" names no "till".
      marks: isCard(one.form)
        ? heard.marksFor(one.form)
        : heard.marksFor(one.form).filter(({ slot, said }) => !naming.includes(slot) || !saysNothing(said)),
    }));
  }
  // "نه، ۲۵۱ بود" corrects the card that is open; "و پارسال؟" asks the same again.
  // "کی؟" names nothing of which the same could be asked.
  const isSame = isCard(last.form) || named.length > 0 || namedAgain(text).slot !== 'what' || namesIn(text).length > 0;
  const again = isCard(last.form) ? ['same', 'd.edit'] : ['same'];
  const shareOf = (isMeant: (form: string) => boolean) =>
    heard.forms.reduce((sum, { form, share }) => (isMeant(form) ? sum + share : sum), 0);
  // "و٥٠ بقشيش" is paid, too, and puts nothing right.
  const isAgain =
    !(isCard(last.form) && isAdded(text)) &&
    shareOf((form) => again.includes(form)) > shareOf((form) => form === last.form);
  const groupOf = (form: string) => forms.get(form)?.group;
  // "بهش بدهی نداریم؟" may be asked of all, but somebody was spoken of.
  const isOfPerson = last.marks.some(({ slot }) => slot === 'who');
  const ofThem = (form: string) => {
    const one = form.replace(/^(ow(?:ing|ed))\.all$/, '$1.one');
    return isOfPerson && one !== form && shareOf((other) => other === one) > hardly ? one : form;
  };
  const possible = heard.forms
    .filter(({ form }) => isSame || form !== 'same')
    .map(({ form, share }) => ({
      form: again.includes(form) ? last.form : ofThem(form),
      // "When does it finish?" is asked of the same loan as long as that can be.
      share: groupOf(form) === groupOf(last.form) ? share * ofTheSame : share,
    }));
  return decide(possible).map(({ form, share }): Likely => {
    const marks = heard.marksFor(form);
    const after =
      speaksOfAll(text) || marks.some(({ slot }) => naming.includes(slot)) ? undefined : askedOf(last, form, marks);
    if (after) return { ...after, share };
    if (form === last.form && isAgain) {
      const changes = marks.length > 0 ? marks : [namedAgain(text)];
      if (!isCard(form)) return { ...askedAgain(heard, last, changes, [])[0]!, share };
      if (turn!.isSaved && !isWrittenOver(turn!)) return { form: 'd.edit', marks: heard.marksFor('d.edit'), share };
      return { ...changed(turn!, last, asUsed(form, changes)), share, isAgain: true };
    }
    // "she'll pay back on 1 Bahman" belongs to the loan that was just told.
    // And "دو تاشو با هم دادم" to the instalment.
    const isLoan = form === last.form && /^t\.(?:lent|borrowed|instalment)$/.test(form);
    if (isLoan && !marks.some(({ slot }) => slot === 'amount' || slot === 'what'))
      return { ...changed(turn!, last, marks), share };
    // Of what was written down the person and the day are still spoken of: "and popcorn, 150k". Asked is whatever it was about:
    // "چند قسط دیگه مونده؟", "این ماه چقدر شد؟"
    const ofPayment: readonly SlotName[] = form === last.form ? ['who', 'when', 'account'] : ['who', 'when'];
    const ofCard: readonly SlotName[] = isPayment(form)
      ? ofPayment
      : isCard(form) || speaksOfAll(text)
        ? ['who']
        : ['who', 'what'];
    const uses = (forms.get(form)?.uses ?? []).filter((slot) => ofCard.includes(slot) || !isCard(last.form));
    // "بابت تعمیر پکیج" completes "یک و نیم میلیون دادم به مهدی".
    if (completes(last, form, marks)) return { ...changed(turn!, { ...last, form }, marks), share };
    // Another name takes the place of all names, while "از کارت ملی براش زدم" still speaks of the same person, and so does
    // "چکش کی پاس میشه".
    const names = isCard(form) ? naming.filter((slot) => slot !== 'account') : naming;
    const own = marks.filter(({ slot, said }) => !names.includes(slot) || (!namesNothing(said) && isName(said)));
    // "How much was the last one?", after all that was paid this year, is asked of the newest.
    const isNewest = /^(?:spent|earned)\./.test(last.form) && /^(?:thing|earned)\.(?:last|when)$/.test(form);
    // "Put 9 million towards Kish", and then "how much is missing?"
    const target: SlotName = uses.includes('account') ? 'account' : 'what';
    const spoken = isCard(form)
      ? last.marks
      : last.marks.map((mark) =>
          mark.slot === 'to'
            ? { ...mark, slot: target }
            : mark.slot === 'who2'
              ? { ...mark, slot: 'who' as const }
              : mark,
        );
    // For what a wage came nothing is paid.
    const isTurned = form.startsWith('spent.') && last.form.startsWith('earned.');
    const isLeft = (slot: SlotName) => (isNewest && slot === 'when') || (isTurned && slot === 'what');
    const kept = spoken.filter(({ slot }) => uses.includes(slot === 'what2' ? 'what' : slot) && !isLeft(slot));
    const joined = (said: readonly Mark[]): readonly Mark[] => {
      const has = (...slots: readonly SlotName[]) => said.some(({ slot }) => slots.includes(slot));
      const isOfNames = !has(...names) && !ofAll.test(form);
      const still = kept.filter(({ slot }) => isOfNames || !(names.includes(slot) || slot === 'what2'));
      return replaced(still, said);
    };
    return isCard(form) ? { form, marks: joined(own), share } : { form, marks: own, joined, share };
  });
}

/** "یک و نیم دادم به مهدی" may be several things: "بابت تعمیر پکیج" completes each of them, or says which one it was. */
export function understandOpen(text: string, open: readonly Meant[]): readonly Likely[] {
  if (!open[0] || !isCard(open[0].form)) return [];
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
